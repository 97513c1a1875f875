import { Injectable } from '@angular/core';
import { SplashScreen } from '@capacitor/splash-screen';

/** The picture that the phone shows until the app has something to show; a browser has none. */
@Injectable({ providedIn: 'root' })
export class NativeSplash {
  hide(): Promise<void> {
    return SplashScreen.hide();
  }
}
