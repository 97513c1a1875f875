import { TestBed } from '@angular/core/testing';
import { AppLife } from './app-life';

describe('links that open the app in a browser', () => {
  it('are told once, whether they start it or come while it runs', async () => {
    const first = 'https://delivery.trevik.example/verify/email/?tkn=a%2Bb&lang=de';
    const opened: string[] = [];
    location.hash = `link=${encodeURIComponent(first)}`;
    const links = TestBed.inject(AppLife).onLink((url) => opened.push(url));
    await vi.waitFor(() => expect(opened).toEqual([first]));
    expect(location.hash).toBe('');

    location.hash = 'link=second';
    await vi.waitFor(() => expect(opened).toEqual([first, 'second']));

    links.unsubscribe();
    location.hash = 'link=third';
    await new Promise((resolve) => setTimeout(resolve, 20));
    expect(opened).toHaveLength(2);
  });
});
