import { init as setDateFormats } from '@app/core/utils/date-display';
import { setClock, TEST_TIME } from './clock';

// Once for what a spec computes as it loads, and anew for each test.
setClock(TEST_TIME);
beforeEach(() => {
  vi.useRealTimers();
  setClock(TEST_TIME);
  setDateFormats([]); // spec files share their modules, and this one's state
  document.documentElement.lang = ''; // and their document, whose language says how numbers look
});

// What a spec waits for may take longer than the usual second on a busy machine.
const { waitFor, waitUntil } = vi;
vi.waitFor = (callback, options = 10_000) => waitFor(callback, options);
vi.waitUntil = (callback, options = 10_000) => waitUntil(callback, options);

// jsdom lacks what the app's controls and styles ask the browser for.
globalThis.matchMedia ??= ((query: string) =>
  Object.assign(new EventTarget(), { matches: false, media: query })) as unknown as typeof matchMedia;
Element.prototype.scrollIntoView = () => undefined;

// jsdom counts frames with an interval. One that began while a spec had faked intervals would never come, and Ionic's controls in all later files
// would wait for it.
const { setTimeout: wait, clearTimeout: stop } = globalThis;
globalThis.requestAnimationFrame = (draw) => Number(wait(() => draw(performance.now()), 16));
globalThis.cancelAnimationFrame = (frame) => stop(frame);

// The app's debug lines would bury a failure.
console.debug = () => undefined;
