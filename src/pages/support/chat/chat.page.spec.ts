/*
 * Drives the chat page through loading, failing, chatting and leaving, with faked timers standing
 * for the waiting. A helper prepares the settings, the user and the inputs, and hands back
 * functions that look into the rendered page. Looking has an effect: each look runs change
 * detection first, so the first one also initialises the page and starts its timers. From there
 * the tests move the clock, switch the network and send the frame's load event by hand.
 */
import { TestBed } from '@angular/core/testing';
import { aDrawer } from '@app/testing/drawer';
import { ChatPage } from './chat.page';

/**
 * Placeholder names are matched with their case: the address test expects {launchcode} to be
 * filled and {launchCode} to stay as it stands.
 */
const TEMPLATE = '/chat?n={customerName}&e={customerEmail}&t={identifier}&l={launchcode}&L={launchCode}&w={WayBill}';

async function aChat({ chatUrl = location.origin + TEMPLATE, jrdIncludeAWB = 'Y' } = {}) {
  const phone = await aDrawer('chat', ChatPage);
  phone.globals.setGeneralSettings({ chatUrl, jrdIncludeAWB });
  // The name carries an accent, a blank, an apostrophe and an ampersand, each of which has to be
  // escaped in the query; the undefined e-mail has to end as an empty value, not as the word
  // "undefined".
  phone.globals.setUser({ userFirstName: 'Zoë', userLastName: "O'Hara & Co", userEmail: undefined });
  phone.confirmLeaving.mockResolvedValue(true);
  // The clock is faked before the page exists, so the timers that the page starts when it
  // initialises are already under the tests' control.
  vi.useFakeTimers();
  const fixture = TestBed.createComponent(ChatPage);
  fixture.componentRef.setInput('identifier', 'cs team');
  fixture.componentRef.setInput('wayBill', '1000000002');
  const find = <E extends HTMLElement>(selector: string) => {
    fixture.detectChanges();
    return (fixture.nativeElement as HTMLElement).querySelector<E>(selector);
  };
  const frame = () => find<HTMLIFrameElement>('iframe');
  return { ...phone, find, frame, loaded: () => frame()?.dispatchEvent(new Event('load')) };
}

describe('chat page', () => {
  afterEach(() => vi.useRealTimers());

  it.each([
    ['Y', '1000000002'],
    ['y', ''],
  ])('fills the address; with the setting %s the waybill is "%s"', async (jrdIncludeAWB, wayBill) => {
    const { frame } = await aChat({ jrdIncludeAWB });
    expect(frame()?.src.split('?')[1]).toBe(
      `n=Zo%C3%AB%20O%27Hara%20%26%20Co&e=&t=cs%20team&l=TextChatCustomerDataED&L={launchCode}&w=${wayBill}`,
    );
  });

  it('opens wherever the country has its chat', async () => {
    const { frame } = await aChat({ chatUrl: 'https://chat.example/start' });
    expect(frame()?.src).toBe('https://chat.example/start');
  });

  it.each(['', 'http://chat.example/start'])('loads nothing from the address "%s"', async (chatUrl) => {
    const { frame, find } = await aChat({ chatUrl });
    expect(frame()).toBeNull();
    expect(find('[role=alert]')).not.toBeNull();
  });

  // The first try fails after 700 ms. If its 20-second timer outlived it, that timer would end the
  // second try after only 19,300 ms, so the frame still standing at 19,999 ms shows that a failure
  // stops the old timers.
  it('gives each try 20 seconds of its own, and keeps a chat that has loaded', async () => {
    const { frame, find, loaded, device } = await aChat();
    frame();
    device.network.go('none');
    vi.advanceTimersByTime(700);
    device.network.go('wifi');
    find('app-empty-state button')?.click();
    vi.advanceTimersByTime(19_999);
    expect(frame()).not.toBeNull();
    vi.advanceTimersByTime(1);
    expect(frame()).toBeNull();

    find('app-empty-state button')?.click();
    loaded();
    vi.advanceTimersByTime(60_000);
    expect(frame()).not.toBeNull();
  });

  it('notices within 700 ms that it loads without a network, and is then left at once', async () => {
    const { frame, device, pressBack, results } = await aChat();
    frame();
    device.network.go('none');
    vi.advanceTimersByTime(700);
    expect(frame()).toBeNull();
    // The failed page closes without the clock moving on: the five seconds for ending a chat apply
    // only where the page hasn't failed.
    await pressBack();
    expect(results).toHaveLength(1);
  });

  it('goes on in the same frame after a lost network, and says so as long as it is lost', async () => {
    const { frame, find, loaded, device } = await aChat();
    const before = frame();
    loaded();
    device.network.go('none');
    vi.advanceTimersByTime(60_000);
    expect([frame(), find('[role=status]')?.textContent]).toEqual([before, 'chat_offline']);

    device.network.go('wifi');
    expect([frame(), find('[role=status]')?.textContent]).toEqual([before, '']);
  });

  it('asks the frame to end the chat, and closes once, 5 seconds later', async () => {
    const { frame, loaded, pressBack, results, confirmLeaving } = await aChat();
    loaded();
    const postMessage = vi.fn();
    // The window is replaced on the very element that the page holds, so the page's own call ends
    // up in the mock.
    Object.defineProperty(frame(), 'contentWindow', { value: { postMessage } });
    confirmLeaving.mockResolvedValueOnce(false);
    await pressBack();
    expect(postMessage).not.toHaveBeenCalled();

    // The first of these two is confirmed and starts the leaving; the second arrives while the
    // page is leaving and must neither send the request again nor close the page twice.
    await pressBack();
    await pressBack();
    expect(postMessage.mock.calls).toEqual([['IFRAME_EVENT_JRD_SESSION_END_REQUEST', location.origin]]);
    vi.advanceTimersByTime(4999);
    expect(results).toHaveLength(0);
    vi.advanceTimersByTime(30_000);
    expect(results).toHaveLength(1);
  });
});
