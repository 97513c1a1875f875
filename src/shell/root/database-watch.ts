import { effect, inject, Injectable } from '@angular/core';
import { Database } from '@app/storage/database';
import { Navigator } from '@app/ui/navigation/navigator';
import { Overlays } from '@app/ui/navigation/overlays';

/** Leads back to the start, which says what to do, when the tables turn out to be damaged or another tab has taken them: nothing can be saved any more. */
@Injectable({ providedIn: 'root' })
export class DatabaseWatch {
  private readonly navigator = inject(Navigator);
  private readonly overlays = inject(Overlays);

  constructor() {
    const database = inject(Database);
    effect(() => {
      const isLost = ['corrupt', 'in-use'].includes(database.availability());
      if (isLost && this.navigator.address !== '/splash') void this.leave();
    });
  }

  private async leave(): Promise<void> {
    await this.overlays.closeAll();
    await this.navigator.root('/splash');
  }
}
