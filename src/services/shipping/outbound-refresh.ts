import { inject, Injectable } from '@angular/core';
import { EVENT_RELOAD_FROMMESHIPMENTCREATION, EVENT_SYNCH_COMPLETE } from '@app/core/constants/channels';
import { FROMMESHIPMENTS, SHIPMENT_SCHEDULEPICKUP, SHIPMENTS } from '@app/core/constants/sync-module-names';
import { Events } from '@app/core/events';
import { failureCode } from '@app/core/failure';
import { Globals } from '@app/core/globals/globals';
import { DataSyncService } from '@app/services/sync/data-sync.service';

/** Brings the list of sent shipments, its counters and the history of pickups up to date after a shipment was created. */
@Injectable({ providedIn: 'root' })
export class OutboundRefresh {
  private readonly events = inject(Events);
  private readonly globals = inject(Globals);
  private readonly sync = inject(DataSyncService);

  refresh(): void {
    this.events.publish(EVENT_SYNCH_COMPLETE, [SHIPMENTS]);
    this.events.publish(EVENT_RELOAD_FROMMESHIPMENTCREATION);
    // The backend keeps no list for a guest.
    if (this.globals.isGuest()) return;
    for (const list of [FROMMESHIPMENTS, SHIPMENT_SCHEDULEPICKUP] as const)
      this.sync.adhocSync(list).catch((error: unknown) => console.debug(`${list} was not synced:`, failureCode(error)));
  }
}
