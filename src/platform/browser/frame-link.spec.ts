/*
 * Checks whom FrameLink believes, what it allows a page to use, and how it fills in for pages that
 * don't report their loading. Messages are handed straight to hear(), and what the BrowserWindow
 * then reports is gathered in told.
 */
import { BrowserWindow } from './browser-window';
import { FrameLink } from './frame-link';

describe('a page in the in-app browser', () => {
  let frame: HTMLIFrameElement;
  let link: FrameLink;
  let told: string[];

  const say = (source: Window | null, origin: string, url: string, event = 'loadstart') =>
    link.hear(new MessageEvent('message', { source, origin, data: { frame: event, url } }));

  beforeEach(() => {
    frame = document.body.appendChild(document.createElement('iframe'));
    // Its controls never arrive, which doesn't matter here: report() reaches the handlers without
    // them.
    const window = new BrowserWindow(() => new Promise(() => undefined));
    told = [];
    window.on('loadstart', (address) => told.push(address));
    window.on('loadstop', (address) => told.push(`${address} is there`));
    link = new FrameLink(frame, window, 'https://pay.example/start');
  });
  afterEach(() => frame.remove());

  it('is believed only in its own frame and at the origin that was opened', () => {
    expect(say(globalThis.window, 'https://pay.example', 'from another frame')).toBe(false);
    // True although nothing is told: the message is the frame's own, so no other listener should
    // get it, but its content is ignored.
    expect(say(frame.contentWindow, 'https://evil.example', 'from another origin')).toBe(true);
    expect(say(frame.contentWindow, 'https://pay.example', 'https://pay.example/done')).toBe(true);
    expect(told).toEqual(['https://pay.example/done']);
  });

  it("gets the camera, the position, the clipboard and payments only when it is one of the carrier's", () => {
    expect(frame.getAttribute('allow')).toBe('fullscreen');

    // A second link on the same frame replaces the allow attribute that the first one set.
    new FrameLink(frame, new BrowserWindow(() => new Promise(() => undefined)), `${location.origin}/pages/service-points`);
    expect(frame.getAttribute('allow')).toContain('geolocation');
  });

  it('is known to be there also when it tells nothing itself', () => {
    vi.useFakeTimers();
    // Running the timers gets past the 200 ms that FrameLink waits after a load before it speaks
    // for the page.
    const load = () => {
      frame.dispatchEvent(new Event('load'));
      vi.runAllTimers();
    };
    load();
    // The page tells only its start here, so the load that follows adds just the missing loadstop.
    say(frame.contentWindow, 'https://pay.example', 'https://bank.example/');
    load();
    say(frame.contentWindow, 'https://pay.example', 'https://pay.example/done');
    say(frame.contentWindow, 'https://pay.example', 'https://pay.example/done', 'loadstop');
    // Adds nothing, because the page's own loadstop has cleared the address that was on its way.
    load();
    vi.useRealTimers();

    const addresses = ['https://pay.example/start', 'https://bank.example/', 'https://pay.example/done'];
    expect(told).toEqual(addresses.flatMap((address) => [address, `${address} is there`]));
  });
});
