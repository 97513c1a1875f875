import { init as setDateFormats } from '@app/core/utils/date-display';
import { setClock, TEST_TIME } from './clock';

// Once for what a spec computes as it loads, and anew for each test.
setClock(TEST_TIME);
beforeEach(() => {
  vi.useRealTimers();
  setClock(TEST_TIME);
  setDateFormats([]); // spec files share their modules, and this one's state
});

// jsdom lacks what the app's controls and styles ask the browser for.
globalThis.matchMedia ??= ((query: string) =>
  Object.assign(new EventTarget(), { matches: false, media: query })) as unknown as typeof matchMedia;
Element.prototype.scrollIntoView = () => undefined;

// The app's debug lines would bury a failure.
console.debug = () => undefined;
