import { inject, Injectable } from '@angular/core';
import * as SyncModules from '@app/core/constants/sync-module-names';
import { SyncModule } from '@app/services/sync/data-set';
import { DataSyncService } from '@app/services/sync/data-sync.service';

const NEWS: readonly SyncModule[] = [SyncModules.TOMESHIPMENTS, SyncModules.NOTIFICATIONS, SyncModules.SHIPMENT_NOTIFICATIONS];

/** What others do with the user's parcels, and tell the user. */
@Injectable({ providedIn: 'root' })
export class News {
  private readonly sync = inject(DataSyncService);

  /** Fetches it anew; nobody has to wait for that. */
  refresh(...others: SyncModule[]): void {
    for (const module of [...NEWS, ...others]) void this.sync.adhocSync(module);
  }
}
