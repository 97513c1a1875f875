import { inject, Injectable } from '@angular/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { Events } from '@app/core/events';
import { Navigator } from '@app/ui/navigation/navigator';
import { Overlays } from '@app/ui/navigation/overlays';

/** Does what pages want of the whole app: to have everything closed that lies above, to be at home. */
@Injectable({ providedIn: 'root' })
export class PageRequests {
  private readonly events = inject(Events);
  private readonly navigator = inject(Navigator);

  constructor() {
    const overlays = inject(Overlays);
    this.events.subscribe(AppConstants.EVENT_DISMISS_ALL_MODALS_AND_POPOVERS, () => void overlays.closeAll());
    this.events.subscribe(AppConstants.EVENT_GOTO_HOME, () => void this.goToHome());
  }

  /** A dashboard that is there already doesn't read what it's handed. */
  private async goToHome(): Promise<void> {
    await this.navigator.root('/dashboard', { goToHome: true });
    this.events.publish(AppConstants.EVENT_SLIDETOHOME);
  }
}
