import { effect, inject, Injectable, untracked } from '@angular/core';
import { Database } from '@app/storage/database';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { Navigator } from '@app/ui/navigation/navigator';
import { onNextPage } from '@app/ui/navigation/on-next-page';
import { Overlays } from '@app/ui/navigation/overlays';

/**
 * Leads back to the start, which says what to do, when the tables turn out to be damaged or another tab has taken them: nothing can be
 * saved any more. In a full storage the app goes on, and the user reads what that means.
 *
 * A page that was in the browser's cache while another tab took the tables begins anew: it would go on renewing the sign-in of somebody who
 * may have left meanwhile, and sign out the next one.
 */
@Injectable({ providedIn: 'root' })
export class DatabaseWatch {
  private readonly alerts = inject(AlertUtil);
  private readonly navigator = inject(Navigator);
  private readonly overlays = inject(Overlays);

  constructor() {
    const database = inject(Database);
    let hadTables = false;
    effect(() => {
      const availability = database.availability();
      hadTables ||= availability === 'ready';
      const isLost = ['corrupt', 'in-use'].includes(availability);
      const beginsAnew = hadTables && availability === 'in-use';
      if (isLost && this.navigator.address !== '/splash') void this.leave().then(() => beginsAnew && location.reload());
    });
    effect(() => {
      if (database.isFull()) untracked(() => this.tellOfFullStorage());
    });
  }

  private async leave(): Promise<void> {
    await this.overlays.closeAll();
    await this.navigator.root('/splash');
  }

  private tellOfFullStorage(): void {
    if (this.navigator.address === '/splash') onNextPage(() => this.tellOfFullStorage());
    else void this.alerts.showAlert('splash_fullTitle', 'splash_full');
  }
}
