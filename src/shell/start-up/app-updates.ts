import { inject, Injectable } from '@angular/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { Globals } from '@app/core/globals/globals';
import { settings } from '@app/core/settings';
import * as DeviceUtil from '@app/core/utils/device-util';
import { AppLife } from '@app/platform/app-life';
import { DeviceInfo } from '@app/platform/device-info';
import { GenericService } from '@app/services/country/generic.service';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { NewerRelease } from '../newer-release';

/** How the backend calls the store of an Android app, by its type. */
const STORE_NAMES: Partial<Record<string, string>> = {
  [AppConstants.PLATFORM_ANDROID]: AppConstants.STORE_ANDROID,
  [AppConstants.PLATFORM_HUAWEI]: AppConstants.STORE_HUAWEI,
  [AppConstants.PLATFORM_TENCENT]: AppConstants.STORE_TENCENT,
};

/** Whether the app has to be updated before it can be used any further. */
@Injectable({ providedIn: 'root' })
export class AppUpdates {
  private readonly alerts = inject(AlertUtil);
  private readonly device = inject(DeviceInfo);
  private readonly globals = inject(Globals);
  private readonly life = inject(AppLife);
  private readonly newerRelease = inject(NewerRelease);
  private readonly service = inject(GenericService);

  /** True for an update that must be installed. One that may be is kept, and offered by the dashboard. */
  async checkAppVersionUpdate(): Promise<boolean> {
    // The backend wants this platform from every phone
    const newest = await this.service.getAppVersionUpdateService(
      this.device.appVersion,
      AppConstants.PLATFORM_ANDROID,
      this.setStoreDetails(),
    );
    if (!newest) return false;

    const { updateType, version = '', minOSSupVer = '' } = newest;
    this.globals.setGeneralSettings({ minimumSupportedOSVersion: minOSSupVer });
    if (updateType === AppConstants.OPTIONAL_UPDATE) await this.offer(version);
    if (updateType === AppConstants.MANDATORY_UPDATE || updateType === AppConstants.UPDATE_NOTREQUIRED) this.resetOptionalUpdate();
    return updateType === AppConstants.MANDATORY_UPDATE;
  }

  /** Never ends: the only ways out are the update and, where an app can close itself, leaving it. */
  async showUpdateAlert(): Promise<never> {
    const buttons = this.device.platform === 'Android' ? ['common_btnClose', 'common_btnUpdate'] : ['common_btnUpdate'];
    for (;;) {
      const question = { header: 'appUpdate_popup_title', message: 'forceupdate_popup_content', buttons };
      const pressed = await this.alerts.showAlertWithCustomButtons(question);
      if (pressed) await this.leaveFor(pressed).catch((error: unknown) => console.error('The way to the update is closed', error));
    }
  }

  /** A system that is being renewed needs no app in its way. */
  private async leaveFor(pressed: string): Promise<void> {
    if (pressed === 'common_btnClose' || (await this.newerRelease.install()) === 'settings') await this.life.exit();
  }

  private setStoreDetails(): string {
    if (!settings.appStore) return AppConstants.STORE_ANDROID;
    return (this.device.platform === 'Android' && STORE_NAMES[settings.appStore.toLowerCase()]) || '';
  }

  /** Whoever declined the last offer is asked again about a newer one. */
  private async offer(version: string): Promise<void> {
    const offered = await this.globals.getOptionalUpdate();
    if (DeviceUtil.compareVersion(offered, version) === -1) await this.globals.removeNeverAskAgain();
    await this.globals.setOptionalUpdate(version);
  }

  /** The start doesn't wait for it: whoever reads them later finds them gone. */
  private resetOptionalUpdate(): void {
    const removed = Promise.all([this.globals.removeOptionalUpdate(), this.globals.removeNeverAskAgain()]);
    removed.catch((error: unknown) => console.error('An outdated offer of an update is still there', error));
  }
}
