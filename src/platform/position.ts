import { Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { Failure } from '@app/core/failure';

export interface Coordinates {
  latitude: number;
  longitude: number;
}

/** Why there is no position: the `code` of the failure. */
export const POSITION_REFUSED = 'position_refused';
export const POSITION_UNKNOWN = 'position_unknown';
export const POSITION_TIMED_OUT = 'position_timedOut';

const REASONS: Record<string, string> = {
  // of a browser
  1: POSITION_REFUSED,
  2: POSITION_UNKNOWN,
  3: POSITION_TIMED_OUT,
  // of a phone
  'OS-PLUG-GLOC-0003': POSITION_REFUSED,
  'OS-PLUG-GLOC-0008': POSITION_REFUSED,
  'OS-PLUG-GLOC-0010': POSITION_TIMED_OUT,
};

const LONGEST_READ = 10_000;
/** For the system's question: a browser leaves it open for as long as nobody answers, and doesn't count that time. */
const TIME_TO_ANSWER = 2000;

/** Where the device is. The system asks the user first, when it hasn't yet. */
@Injectable({ providedIn: 'root' })
export class Position {
  async current(options: PositionOptions = {}): Promise<Coordinates> {
    const limit = (options.timeout ?? LONGEST_READ) + TIME_TO_ANSWER;
    const timeUp = new Promise<undefined>((resolve) => setTimeout(resolve, limit));
    const here = await Promise.race([this.read(options), timeUp]);
    if (!here) throw new Failure(POSITION_TIMED_OUT);
    return here;
  }

  /** Whether the system can offer the user to switch on exact positions: only Android does. */
  readonly canAskForAccuracy = Capacitor.getPlatform() === 'android';

  /** Offers it; false when the user declines. The system offers it itself as soon as an exact position is wanted. */
  async askForAccuracy(): Promise<boolean> {
    const { Geolocation } = await import('@capacitor/geolocation');
    const refusal = await Geolocation.getCurrentPosition({ enableHighAccuracy: true, timeout: 1000 }).then(
      () => undefined,
      (error: { code?: string }) => error.code,
    );
    return refusal !== 'OS-PLUG-GLOC-0009' && refusal !== 'OS-PLUG-GLOC-0003';
  }

  private async read(options: PositionOptions): Promise<Coordinates> {
    const { Geolocation } = await import('@capacitor/geolocation');
    try {
      const { coords } = await Geolocation.getCurrentPosition(options);
      return { latitude: coords.latitude, longitude: coords.longitude };
    } catch (error) {
      throw new Failure(REASONS[(error as { code: string }).code] ?? POSITION_UNKNOWN, error);
    }
  }
}
