import { inject, Injectable } from '@angular/core';
import { toObservable } from '@angular/core/rxjs-interop';
import { filter, take } from 'rxjs';
import { Globals } from '@app/core/globals/globals';

/** What comes from outside may come before the app has started. It waits for the dashboard: only then is it known who is signed in. */
@Injectable({ providedIn: 'root' })
export class FirstDashboard {
  readonly isLoaded = inject(Globals).tempData.isDashboardLoaded.asReadonly();
  private readonly changes = toObservable(this.isLoaded);

  async loaded(): Promise<void> {
    if (!this.isLoaded()) await new Promise((resolve) => this.changes.pipe(filter(Boolean), take(1)).subscribe(resolve));
  }
}
