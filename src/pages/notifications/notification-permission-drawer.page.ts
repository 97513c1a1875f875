/*
 * Offers the way to the phone's notification settings and has the user's answer stored. Each way
 * out tracks its action first, then lets NotificationPermission store the answer, and closes the
 * drawer last. These steps are awaited in turn, so a store that fails leaves the drawer open.
 */
import { Component, inject } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import * as AnalyticsConstants from '@app/core/constants/analytics-constants';
import { ADOBE_SUBMODULE_NOTIFICATION_PERMISSION_DRAWER as NAME } from '@app/core/constants/analytics';
import { DeviceAccess } from '@app/platform/device-access';
import { NotificationPermission } from '@app/shared/permissions/notification-permission.service';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { Overlays } from '@app/ui/navigation/overlays';
import { ButtonBarComponent } from '@app/ui/parts/button-bar.component';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { DrawerFrameComponent } from '@app/ui/parts/drawer-frame.component';
import { RowComponent } from '@app/ui/parts/row.component';
import { Analytics } from '@app/telemetry/analytics';

/**
 * Sent with the state and with each action here, so that all of them carry the same submodule.
 */
const CONTEXT = { [AnalyticsConstants.CTX_DATA_SUB_MODULE]: NAME };

/** Asks whose phone blocks the app's notifications to turn them on, and tells what they are good for. */
@Component({
  selector: 'app-notification-permission-drawer',
  imports: [ButtonBarComponent, ButtonComponent, DrawerFrameComponent, RowComponent, TranslatePipe],
  template: `
    <app-drawer-frame [heading]="'turnon_notification' | translate" (leave)="goBack()">
      <p>{{ 'turnon_notification_info' | translate }}</p>
      <div appRow icon="bell" [heading]="'turnon_notification_new_shipment' | translate"></div>
      <div appRow icon="truck" [heading]="'turnon_notification_new_delivery' | translate"></div>
      <div appRow icon="warn" [heading]="'turnon_notification_other' | translate"></div>
      <app-button-bar>
        <button appButton (click)="openNotificationPermission()">{{ 'turnon_notification_yes' | translate }}</button>
        <button appButton look="quiet" (click)="doNotShow()">{{ 'walkflow_dontShow' | translate }}</button>
      </app-button-bar>
    </app-drawer-frame>
  `,
})
export class NotificationPermissionDrawerPage {
  private readonly access = inject(DeviceAccess);
  private readonly alerts = inject(AlertUtil);
  private readonly analytics = inject(Analytics);
  private readonly overlays = inject(Overlays);
  private readonly permission = inject(NotificationPermission);

  constructor() {
    this.analytics.trackState(NAME, CONTEXT);
  }

  /**
   * Also bound to the frame's leave event. It stores the prompt time, as a yes does, and not the
   * refusal that doNotShow() passes on.
   */
  protected async goBack(): Promise<void> {
    this.analytics.trackAction(AnalyticsConstants.ACTION_NOTIFICAION_PERMISSION_GO_BACK, CONTEXT);
    await this.permission.setNotificationPromptTime();
    await this.close();
  }

  /** Where the settings can't be opened, the drawer stays and the user is told the way. */
  protected async openNotificationPermission(): Promise<void> {
    this.analytics.trackAction(AnalyticsConstants.ACTION_NOTIFICAION_PERMISSION_ENABLE_YES, CONTEXT);
    // Stored before the settings are tried, so the time is kept even when they can't be opened.
    await this.permission.setNotificationPromptTime();
    try {
      await this.access.openNotificationSettings();
    } catch (error) {
      console.error('The notification settings were not opened', error);
      // The return skips close() below, which is what keeps the drawer on screen.
      return this.alerts.showAlertToast('turnon_notification_byHand');
    }
    // Reached once openNotificationSettings() has resolved; whether the user then allowed anything
    // is not looked at here.
    await this.close();
  }

  protected async doNotShow(): Promise<void> {
    this.analytics.trackAction(AnalyticsConstants.ACTION_NOTIFICAION_PERMISSION__DO_NOT_SHOW, CONTEXT);
    // Takes the place of setNotificationPromptTime(), which the other two ways out call.
    await this.permission.doNotShow();
    await this.close();
  }

  private close(): Promise<void> {
    // The same string is this page's path in notificationsRoutes.
    return this.overlays.close('notification-permission-drawer');
  }
}
