import { inject, Injectable } from '@angular/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { Events } from '@app/core/events';
import { Globals } from '@app/core/globals/globals';
import { NetworkState } from '@app/platform/network-state';

/** Tells everybody when the network goes and comes back; the first time once there are labels to say it with. */
@Injectable({ providedIn: 'root' })
export class NetworkService {
  private readonly events = inject(Events);
  private readonly network = inject(NetworkState);
  private isInitialized = false;

  constructor() {
    if (this.network.online()) inject(Globals).setGeneralSettings({ networkAvailable: true });
  }

  init(): void {
    if (this.isInitialized) return;
    this.isInitialized = true;
    if (!this.network.online()) this.events.publish(AppConstants.EVENT_NETWORK_OFFLINE);
    this.network.onChange((online) => this.events.publish(online ? AppConstants.EVENT_NETWORK_ONLINE : AppConstants.EVENT_NETWORK_OFFLINE));
  }
}
