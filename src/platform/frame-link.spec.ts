/*
 * Checks which window messages a FrameLink believes: `say` hands it made-up message events, and
 * `told` gathers the addresses that reach the window's loadstart listener.
 */
import { BrowserWindow } from './browser-window';
import { FrameLink } from './frame-link';

describe('a page in the in-app browser', () => {
  it('is believed only in its own frame and at the origin that was opened', () => {
    const frame = document.body.appendChild(document.createElement('iframe'));
    const window = new BrowserWindow(() => new Promise(() => undefined));
    const told: string[] = [];
    window.on('loadstart', (address) => told.push(address));
    const link = new FrameLink(frame, window, 'https://pay.example/start');
    const say = (source: Window | null, origin: string, url: string) =>
      link.hear(new MessageEvent('message', { source, origin, data: { frame: 'loadstart', url } }));

    expect(say(globalThis.window, 'https://pay.example', 'from another frame')).toBe(false);
    // True although the origin is wrong: the result doesn't tell whether a message was believed.
    // That shows in `told`, which must stay without this address.
    expect(say(frame.contentWindow, 'https://evil.example', 'from another origin')).toBe(true);
    expect(say(frame.contentWindow, 'https://pay.example', 'https://pay.example/done')).toBe(true);
    expect(told).toEqual(['https://pay.example/done']);
  });
});
