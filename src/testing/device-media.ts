/*
 * Plays the parts of a phone that reach outside the app: browsers, camera, scanner, files,
 * position, calendar and store. A spec sets plain fields to decide what the phone answers, and
 * reads lists and counters to see what the app did with it. The same `TestMedia` must be the one
 * provided to Angular and the one the spec holds. Prepared values pass through one helper, which
 * turns a `Failure` into a thrown error.
 */
import { Provider } from '@angular/core';
import { Failure } from '@app/core/failure';
import { BrowserOptions } from '@app/platform/browser/browser-options';
import { BrowserEvent, BrowserWindow, ClosedBy } from '@app/platform/browser/browser-window';
import { AppStore } from '@app/platform/app-store';
import { Calendar, CalendarEvent } from '@app/platform/calendar';
import { Camera } from '@app/platform/media/camera';
import { CodeScanner } from '@app/platform/media/code-scanner';
import { DeviceAccess } from '@app/platform/device-access';
import { FileChooser } from '@app/platform/media/file-chooser';
import { Files } from '@app/platform/media/files';
import { Pictures, PictureSize } from '@app/platform/media/pictures';
import { Geocoder, Place } from '@app/platform/geocoder';
import { InAppBrowser } from '@app/platform/browser/in-app-browser';
import { Coordinates, Position, POSITION_UNKNOWN } from '@app/platform/position';
import { SystemBrowser } from '@app/platform/browser/system-browser';
import { Public } from './device';

/**
 * What a phone shows, sees and opens, played by the test: `media.scanner.code = '1234567890'`,
 * `media.browser.last.load('https://…')`, `media.browser.last.leave('closeDialog')`. A value that is a `Failure` is thrown.
 */
export class TestMedia {
  readonly browser = new TestInAppBrowser();
  readonly systemBrowser = new TestSystemBrowser();
  readonly scanner = new TestCodeScanner();
  readonly camera = new TestCamera();
  readonly chooser = new TestFileChooser();
  readonly files = new TestFiles();
  readonly pictures = new TestPictures();
  readonly position = new TestPosition();
  readonly geocoder = new TestGeocoder();
  readonly access = new TestDeviceAccess();
  readonly calendar = new TestCalendar();
  readonly appStore = new TestAppStore();
}

/**
 * Pass in a `TestMedia` of your own to steer it; the default one can be reached only through the
 * injected services.
 */
export function provideTestMedia(media = new TestMedia()): Provider[] {
  return [
    { provide: InAppBrowser, useValue: media.browser },
    { provide: SystemBrowser, useValue: media.systemBrowser },
    { provide: CodeScanner, useValue: media.scanner },
    { provide: Camera, useValue: media.camera },
    { provide: FileChooser, useValue: media.chooser },
    { provide: Files, useValue: media.files },
    { provide: Pictures, useValue: media.pictures },
    { provide: Position, useValue: media.position },
    { provide: Geocoder, useValue: media.geocoder },
    { provide: DeviceAccess, useValue: media.access },
    { provide: Calendar, useValue: media.calendar },
    { provide: AppStore, useValue: media.appStore },
  ];
}

/**
 * Called inside async methods, so the throw reaches the app as a rejected promise.
 */
function answer<T>(value: T | Failure): T {
  if (value instanceof Failure) throw value;
  return value;
}

/** A window of the in-app browser in which the test is the web page and the user. */
export class TestWindow {
  readonly scripts: string[] = [];
  readonly styles: string[] = [];
  readonly window: BrowserWindow;
  visible: boolean;

  constructor(
    /** The address, or the text of a document from memory. */
    readonly page: string,
    readonly options: BrowserOptions,
  ) {
    // A window opened with `hidden: 'yes'` starts unseen, until the app calls `show`.
    this.visible = options.hidden !== 'yes';
    // The commands that `BrowserWindow` gives to a real browser. Here they only leave traces to
    // check, except `close`, which ends the window with "app" as the one who closed it.
    this.window = new BrowserWindow(async (window) => ({
      show: () => void (this.visible = true),
      close: () => window.end('app'),
      run: (script) => void this.scripts.push(script),
      addStyle: (css) => void this.styles.push(css),
    }));
  }

  /** A page starts to load and has loaded. */
  load(address: string): void {
    this.tell('loadstart', address);
    this.tell('loadstop', address);
  }

  /**
   * For a single event, such as a page that starts to load and never finishes.
   */
  tell(event: BrowserEvent, text: string): void {
    this.window.report(event, text);
  }

  /**
   * The user closes the window; without an argument, by its close button.
   */
  leave(closedBy: ClosedBy = 'closeButton'): void {
    this.window.end(closedBy);
  }
}

class TestInAppBrowser implements Public<InAppBrowser> {
  readonly opened: TestWindow[] = [];

  /**
   * Throws instead of giving undefined, so a spec that expected a window fails with a clear
   * message.
   */
  get last(): TestWindow {
    const last = this.opened.at(-1);
    if (!last) throw new Error('No in-app browser was opened');
    return last;
  }

  open = (page: string, options: BrowserOptions = {}): BrowserWindow => {
    this.opened.push(new TestWindow(page, options));
    return this.last.window;
  };

  /**
   * These two share the function and its list, and must stay below `open`, because fields are set
   * in the order they are written.
   */
  openDocument = this.open;
  openLink = this.open;
}

class TestSystemBrowser implements Public<SystemBrowser> {
  readonly opened: string[] = [];

  open = async (address: string) => void this.opened.push(address);
  /**
   * Ends up in `opened` too: calling "123" adds "tel:123".
   */
  call = (number: string) => this.open(`tel:${number}`);
}

class TestCodeScanner implements Public<CodeScanner> {
  /** Nothing: the user leaves without one. */
  code: string | Failure | undefined;

  scan = async () => answer(this.code);
}

class TestCamera implements Public<Camera> {
  /**
   * A file is the picture taken, a `Failure` is thrown, and undefined is passed on as it is.
   */
  picture: File | Failure | undefined;

  takePicture = async () => answer(this.picture);
}

class TestFileChooser implements Public<FileChooser> {
  file: File | Failure | undefined;

  choose = async () => answer(this.file);
}

class TestFiles implements Public<Files> {
  /** What can be downloaded, by address. */
  readonly web = new Map<string, Blob>();
  readonly opened: { name: string; content: Blob }[] = [];

  /**
   * An address that isn't in `web` fails with a 404, so a spec has to put each download there
   * first.
   */
  download = async (address: string) => answer(this.web.get(address) ?? new Failure('download', 404));
  open = async (name: string, content: Blob) => void this.opened.push({ name, content });
  /**
   * Nothing is stored; "a.png" just gives "kept:a.png".
   */
  keepPicture = async (name: string) => `kept:${name}`;
}

/** What counts as a picture in a spec: a file that begins with its size, like "1280x960". */
export function aPicture(name = 'picture.png', size = '100x80'): File {
  // The size is the whole content of the file, so no real image has to be decoded.
  return new File([size], name, { type: 'image/png' });
}

class TestPictures implements Public<Pictures> {
  async measure(picture: Blob): Promise<PictureSize> {
    // The first element, the whole match, is skipped. "1280x960" gives 1280 and 960; text that
    // doesn't begin with a size gives null, and so a `Failure`.
    const [, width, height] = answer(/^(\d+)x(\d+)/.exec(await picture.text()) ?? new Failure('no picture'));
    return { width: Number(width), height: Number(height) };
  }

  /**
   * Writes the requested size as the new content, so `measure` reads back just what the app asked
   * for. The type is kept, and proportions aren't corrected.
   */
  resize = async ({ type }: Blob, { width, height }: PictureSize) => new Blob([`${width}x${height}`], { type });
}

class TestPosition implements Public<Position> {
  /**
   * Until a spec sets coordinates, asking for the position fails as unknown.
   */
  here: Coordinates | Failure = new Failure(POSITION_UNKNOWN);
  canAskForAccuracy = false;
  accurate = true;

  current = async () => answer(this.here);
  askForAccuracy = async () => this.accurate;
}

class TestGeocoder implements Public<Geocoder> {
  places: Place[] | Failure = [];

  /**
   * Both directions give the same list, whatever is asked; an empty list means that nothing was
   * found.
   */
  find = async () => answer(this.places);
  placesAt = async () => answer(this.places);
}

class TestDeviceAccess implements Public<DeviceAccess> {
  allowed = { camera: true, location: true };
  settingsOpened = 0;

  /**
   * Reads `allowed` on each call, so a spec can grant or withdraw access midway.
   */
  camera = async () => this.allowed.camera;
  location = async () => this.allowed.location;
  hasLocation = this.location;
  openSettings = async () => void this.settingsOpened++;
  /**
   * Counted together with the general settings in `settingsOpened`.
   */
  openNotificationSettings = this.openSettings;
}

class TestCalendar implements Public<Calendar> {
  readonly events: CalendarEvent[] = [];

  add = async (event: CalendarEvent) => void this.events.push(event);
}

class TestAppStore implements Public<AppStore> {
  canAskForReview = true;
  reviewsAsked = 0;

  /**
   * Counts each request, even while `canAskForReview` is false; heeding that flag is up to the
   * app.
   */
  askForReview = async () => void this.reviewsAsked++;
}
