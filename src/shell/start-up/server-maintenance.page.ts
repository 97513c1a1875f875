import { Component, computed, inject, input, OnDestroy } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { TranslatePipe } from '@ngx-translate/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { AppLife } from '@app/platform/app-life';
import { DeviceInfo } from '@app/platform/device-info';
import { MaintenanceNotice } from '@app/core/records/maintenance-notice';
import { Navigator } from '@app/ui/navigation/navigator';
import { Overlays } from '@app/ui/navigation/overlays';
import { ButtonBarComponent } from '@app/ui/parts/button-bar.component';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { EmptyStateComponent } from '@app/ui/parts/empty-state.component';

/** Above Ionic's own handler, which would only close the notice. */
const BACK_PRIORITY = 110;

/** Tells of an outage. One that is only announced lets the app go on; during any other there is nothing to do but to come back later. */
@Component({
  selector: 'app-server-maintenance',
  imports: [ButtonBarComponent, ButtonComponent, EmptyStateComponent, IonContent, TranslatePipe],
  template: `
    <ion-content>
      <img src="assets/icon.svg" alt="Trevik" />
      <app-empty-state icon="settings" [heading]="notice()?.title || ('maintenance_title' | translate)">
        <p class="strong lines">{{ notice()?.timeWindow }}</p>
        <p class="muted">{{ notice()?.desc }}</p>
      </app-empty-state>
    </ion-content>
    <app-button-bar>
      <button appButton (click)="dismiss()">{{ (canClose() ? 'common_btnClose' : 'common_retry') | translate }}</button>
    </app-button-bar>
  `,
  styles: `
    img {
      display: block;
      inline-size: 44px;
      margin: calc(var(--ion-safe-area-top, 0px) + 16px) auto 0;
    }
    .lines {
      white-space: pre-line;
    }
  `,
})
export class ServerMaintenancePage implements OnDestroy {
  /** Only Android lets an app close itself. */
  private readonly canExit = inject(DeviceInfo).platform === 'Android';
  private readonly life = inject(AppLife);
  private readonly navigator = inject(Navigator);
  private readonly overlays = inject(Overlays);
  private readonly backButton = this.life.onBack(BACK_PRIORITY, () => (this.canExit ? this.life.exit() : this.dismiss()));

  readonly maintainStatusObj = input<MaintenanceNotice>();

  protected readonly notice = computed(() => this.maintainStatusObj() ?? this.navigator.handOver('server-maintenance')?.maintainStatusObj);
  private readonly isAnnouncement = computed(() => this.notice()?.typeDownOrNotify === AppConstants.MAINTENANCE_TYPE_NOTIFY);
  protected readonly canClose = computed(() => this.isAnnouncement() || this.canExit);

  ngOnDestroy(): void {
    this.backButton.unsubscribe();
  }

  async dismiss(): Promise<void> {
    if (this.isAnnouncement()) await this.overlays.close('server-maintenance');
    else if (this.canClose()) await this.life.exit();
    else await this.navigator.root('/splash');
  }
}
