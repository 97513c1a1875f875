/*
 * Plays through the questions about the user's position with scripted answers, and checks what is
 * asked, what is found and what is remembered. Each test gets its answers, a fake device and fake
 * popovers from `setUp`, then calls `locate` once or twice, because most rules concern what an
 * earlier answer does to the next try. The remembered states are read from `Globals`.
 */
import { TestBed } from '@angular/core/testing';
import { Failure } from '@app/core/failure';
import { Globals } from '@app/core/globals/globals';
import { Coordinates, POSITION_REFUSED, POSITION_TIMED_OUT } from '@app/platform/position';
import { provideTestDevice } from '@app/testing/device';
import { provideTestMedia, TestMedia } from '@app/testing/device-media';
import { Overlays } from '@app/ui/navigation/overlays';
import { LocationAccessService, LocationUse } from './location-access.service';

const GHENT = { latitude: 51.05, longitude: 3.72 };

describe('location access', () => {
  /** What the user answers, in order; the popovers that were shown are in `shown`. */
  function setUp(...answers: (string | undefined)[]) {
    const media = new TestMedia();
    media.access.allowed.location = false; // the system asks when the position is read
    const shown: string[] = [];
    const popover = async (path: string) => {
      shown.push(path.replace('locationaccess-', ''));
      // Once the answers are used up this gives undefined, just like a popover that is closed
      // without a choice.
      return answers.shift();
    };
    TestBed.configureTestingModule({
      providers: [provideTestDevice(), provideTestMedia(media), { provide: Overlays, useValue: { popover } }],
    });
    const access = TestBed.inject(LocationAccessService);
    // Keeps the order that the service asks for: first the permission, then the position.
    // Undefined can thus mean a no as well as a failed reading.
    const locate = async (use: LocationUse): Promise<Coordinates | undefined> =>
      (await access.checkShowLocationAccessPopover(use)) ? access.getCurrentLocation(use) : undefined;
    return { globals: TestBed.inject(Globals), locate, media, shown };
  }

  it('asks once: a yes counts everywhere, as soon as a position was read', async () => {
    const { globals, locate, media, shown } = setUp('allow');
    media.position.here = GHENT;

    expect(await locate('LOKRA')).toEqual(GHENT);
    expect(await locate('MAP')).toEqual(GHENT);
    // One popover for two uses: MAP wasn't asked anew. Both states are written only after a
    // position was read, not by the "allow" itself.
    expect(shown).toEqual(['popover']);
    expect([globals.locationDisplayedLOKRA(), globals.locationDisplayedMAP()]).toEqual(['ALLOWEDACCESS', 'ALLOWEDACCESS']);
  });

  // Each row is spread into the arguments, so its length is the number of popovers in the first
  // try. The same number at the end proves that the second try showed none.
  it.each([['skip', 'ok'], ['allow']])(
    'finds the user once the phone allows it, whatever became of the first try: %s',
    async (...answers) => {
      const { locate, media, shown } = setUp(...answers);
      media.position.here = new Failure(POSITION_TIMED_OUT);
      expect(await locate('LOKRA')).toBeUndefined();

      // The system's permission is checked before the stored answer, so even a remembered "SKIP"
      // no longer stands in the way.
      media.access.allowed.location = true;
      media.position.here = GHENT;
      expect(await locate('LOKRA')).toEqual(GHENT);
      expect(shown).toHaveLength(answers.length);
    },
  );

  it('takes a no for good, after the user has seen how to change it and could go back', async () => {
    const { globals, locate, shown } = setUp('skip', 'back', 'skip', 'ok');

    expect(await locate('SCLOKRA')).toBeUndefined();
    expect(await locate('SCLOKRA')).toBeUndefined();
    // All four belong to the first call: "back" leads to the first question again, and "ok" stores
    // the no. The second call finds that and asks nothing.
    expect(shown).toEqual(['popover', 'skip-popover', 'popover', 'skip-popover']);
    expect(globals.locationDisplayedSCLOKRA()).toBe('SKIP');
  });

  it('asks again next time when a popover went away without an answer', async () => {
    const { locate, media, shown } = setUp(undefined, 'allow');
    media.position.here = GHENT;

    // Nothing is stored without an answer, so the question is still open at the next call.
    expect(await locate('LOKRA')).toBeUndefined();
    expect(await locate('LOKRA')).toEqual(GHENT);
    expect(shown).toHaveLength(2);
  });

  // LOKRA turns its refusal into "SKIP" at the next check, while SPLASH leaves it alone. MAP
  // doesn't store a refused reading, so it asks again, and the script has no answer left by then.
  it.each<[LocationUse, string, string]>([
    ['SPLASH', 'DENYACCESS', 'DENYACCESS'],
    ['LOKRA', 'DENYACCESS', 'SKIP'],
    ['MAP', 'REQUESTACCESS', 'REQUESTACCESS'],
  ])('%s remembers a refusal by the system as %s, and later as %s', async (use, first, later) => {
    const { globals, locate, media } = setUp('allow');
    media.position.here = new Failure(POSITION_REFUSED);
    const states = { SPLASH: globals.locationDisplayedSplash, LOKRA: globals.locationDisplayedLOKRA, MAP: globals.locationDisplayedMAP };
    const state = states[use as keyof typeof states];

    expect(await locate(use)).toBeUndefined();
    expect(state()).toBe(first);
    expect(await locate(use)).toBeUndefined();
    expect(state()).toBe(later);
  });

  // SPLASH is used because it wants exact positions on every platform, and only then is a timeout
  // followed by a second reading.
  it('tries once more when exact positions were switched on too late for the first try', async () => {
    const { locate, media } = setUp('allow');
    const answers = [new Failure(POSITION_TIMED_OUT), GHENT];
    media.position.canAskForAccuracy = true;
    media.position.current = async () => {
      const answer = answers.shift();
      if (answer instanceof Failure) throw answer;
      return answer ?? GHENT;
    };

    expect(await locate('SPLASH')).toEqual(GHENT);
    // An empty list shows that the second reading took place.
    expect(answers).toEqual([]);
  });
});
