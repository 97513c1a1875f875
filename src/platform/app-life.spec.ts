/*
 * Checks how a link in the browser's address reaches the listeners of `AppLife`.
 */
import { TestBed } from '@angular/core/testing';
import { AppLife } from './app-life';

describe('a link that starts the app in a browser', () => {
  it('waits for the first listener, is told once and leaves the address', async () => {
    const link = 'https://delivery.trevik.example/verify/email/?tkn=a%2Bb&lang=de';
    // Must happen before the injection, because the link is taken during construction. Encoding
    // keeps the link's own `&lang=de` inside the one parameter.
    history.replaceState(null, '', `/?link=${encodeURIComponent(link)}`);
    const app = TestBed.inject(AppLife);
    expect(location.search).toBe('');

    const opened: string[] = [];
    app.onLink((url) => opened.push(url));
    app.onLink((url) => opened.push(`again ${url}`));
    // The link is told in a microtask, so one turn is enough.
    await Promise.resolve();

    expect(opened).toEqual([link]);
  });
});
