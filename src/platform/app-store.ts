import { Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { Unavailable } from './unavailable';

@Injectable({ providedIn: 'root' })
export class AppStore {
  readonly canAskForReview = Capacitor.isNativePlatform();

  /** Shows the system's own rating dialog. The system decides whether it is time, and tells nobody. */
  async askForReview(): Promise<void> {
    if (!this.canAskForReview) throw new Unavailable('app review');
    const { InAppReview } = await import('@capacitor-community/in-app-review');
    await InAppReview.requestReview();
  }
}
