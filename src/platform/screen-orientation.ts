import { Injectable } from '@angular/core';
import { OrientationLockType, ScreenOrientation as Plugin } from '@capacitor/screen-orientation';
import { Unavailable } from './unavailable';

/** Holds the screen in one position. Phones can; of the browsers only some, and only in full screen. */
@Injectable({ providedIn: 'root' })
export class ScreenOrientation {
  async lock(orientation: OrientationLockType): Promise<void> {
    await Plugin.lock({ orientation }).catch(() => {
      throw new Unavailable('screen orientation');
    });
  }

  async unlock(): Promise<void> {
    await Plugin.unlock().catch(() => undefined);
  }
}
