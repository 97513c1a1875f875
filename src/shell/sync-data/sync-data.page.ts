/*
 * Runs the first sync on entering and leaves for the first page when it succeeds. `retrySync` is
 * the one way in, whether from entering, the button or the online event; it clears the failure,
 * which brings back the spinner, and a new failure brings back the button. After a success the
 * periodic sync is scheduled, and `goOn` leaves the navigation to WaitingLinks, which opens a
 * waiting link behind the first page.
 */
import { Component, inject, signal } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular';
import { IonContent } from '@ionic/angular/ion-content';
import { TranslatePipe } from '@ngx-translate/core';
import { Attempt } from '@app/core/attempt';
import * as AppConstants from '@app/core/constants/app-constants';
import { Events } from '@app/core/events';
import { failureMessage } from '@app/core/failure';
import { injectListen } from '@app/core/listen';
import { DataSyncService } from '@app/services/sync/data-sync.service';
import { TaskFailure } from '@app/services/sync/sequential-processor';
import { SyncError } from '@app/services/sync/sync-error';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { Navigator } from '@app/ui/navigation/navigator';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { EmptyStateComponent } from '@app/ui/parts/empty-state.component';
import { LoadingComponent } from '@app/ui/parts/loading.component';
import { WaitingLinks } from './waiting-links';

/** Fetches what the first page needs, and leads there; when that fails, waits for the network or for the user to try again. */
@Component({
  selector: 'app-sync-data',
  imports: [ButtonComponent, EmptyStateComponent, IonContent, LoadingComponent, TranslatePipe],
  template: `
    <ion-content>
      @if (failure(); as failure) {
        <app-empty-state icon="refresh" [heading]="'syncData_failed' | translate" [text]="'common_serverError' | translate">
          <button appButton (click)="retrySync()">{{ 'common_tap' | translate }}</button>
          @if (failure.errCode) {
            <button appButton look="link" class="code" (click)="showErrorMsg(failure.errMsg)">{{ failure.errCode }}</button>
          }
        </app-empty-state>
      } @else {
        <app-loading page [text]="'syncData_running' | translate" />
      }
    </ion-content>
  `,
  styles: `
    button.code {
      --link-size: var(--text-s);
      margin-block-start: 24px;
      color: var(--ink-3);
    }
  `,
})
export class SyncDataPage implements ViewWillEnter {
  private readonly alerts = inject(AlertUtil);
  private readonly events = inject(Events);
  private readonly navigator = inject(Navigator);
  private readonly sync = inject(DataSyncService);
  private readonly waitingLinks = inject(WaitingLinks);
  private readonly attempt = new Attempt();
  /**
   * Counts for as long as the page lives; another try doesn't set it back.
   */
  private numberOfClick = 0;

  /** The code is for the support, what stands behind it for who looks closely. */
  protected readonly failure = signal<{ errCode: string; errMsg: string } | undefined>(undefined);

  constructor() {
    // Being online again matters only while a failure is shown; a sync that is running or done
    // isn't started anew.
    injectListen()(AppConstants.EVENT_TRIGGER_ONLINE_EVENTS, () => (this.failure() ? this.retrySync() : undefined));
  }

  ionViewWillEnter(): void {
    void this.retrySync();
  }

  retrySync(): Promise<void> {
    return this.attempt.run(async () => {
      this.failure.set(undefined);
      try {
        await this.sync.init();
      } catch (error) {
        this.failure.set(describe(error));
        // A failed sync must neither schedule the periodic one nor leave the page.
        return;
      }
      this.sync.schedulePeriodicSync();
      await this.goOn();
    });
  }

  protected showErrorMsg(errMsg: string): void {
    this.numberOfClick++;
    // From the limit on, each further tap shows the message again.
    if (this.numberOfClick >= AppConstants.SYNC_CLICK_COUNT) void this.alerts.showAlertToast(errMsg);
  }

  private async goOn(): Promise<void> {
    // Only a handover from the page of the sign-in makes the side menu refresh; without a handover
    // this is false.
    const isAfterSignIn = this.navigator.handOver('sync-data')?.fromPage === AppConstants.SYNC_HOMENEWPAGE;
    if (isAfterSignIn) this.events.publish(AppConstants.SIDE_MENU_REFRESH);
    // Navigation is passed as a function because WaitingLinks has work on both sides of it: the
    // notification center is asked for before, a link is opened after.
    await this.waitingLinks.openWith(() => this.navigator.root('/side-menu'));
  }
}

/** Data without a code of their own show none. */
function describe(failure: unknown): { errCode: string; errMsg: string } {
  // A TaskFailure is only the wrapping; the code sits in the error inside. SyncError 'MENU01' with
  // a timeout as its detail gives the code 'MENU01' and the timeout's message, while another error
  // gives two empty strings, and the template then leaves out the code button.
  const error = failure instanceof TaskFailure ? failure.error : failure;
  return error instanceof SyncError ? { errCode: error.code, errMsg: failureMessage(error.detail) } : { errCode: '', errMsg: '' };
}
