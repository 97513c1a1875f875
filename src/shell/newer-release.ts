import { inject, Injectable } from '@angular/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { Globals } from '@app/core/globals/globals';
import { settings } from '@app/core/settings';
import { compareVersion } from '@app/core/utils/device-util';
import { DeviceAccess } from '@app/platform/device-access';
import { DeviceInfo } from '@app/platform/device-info';
import { SystemBrowser } from '@app/platform/browser/system-browser';
import { AlertUtil } from '@app/ui/alert/alert.service';

/** The way to a newer release of the app, for whoever offers or demands it. */
@Injectable({ providedIn: 'root' })
export class NewerRelease {
  private readonly access = inject(DeviceAccess);
  private readonly alerts = inject(AlertUtil);
  private readonly browser = inject(SystemBrowser);
  private readonly device = inject(DeviceInfo);
  private readonly globals = inject(Globals);

  /** Opens the store; a system that is too old for the release has to be renewed first, in its own settings. Tells which it was. */
  async install(): Promise<'store' | 'settings'> {
    const { minimumSupportedOSVersion } = this.globals.generalSettings();
    const isTooOld = minimumSupportedOSVersion && compareVersion(this.systemVersion(), minimumSupportedOSVersion) === -1;
    await (isTooOld ? this.showMinimumOSVersionAlert(minimumSupportedOSVersion) : this.openMarket());
    return isTooOld ? 'settings' : 'store';
  }

  /** Nothing where it is unknown: browsers report a made-up version, and a preview of Android a name instead of a number. */
  private systemVersion(): string | undefined {
    const { platform, platformVersion } = this.device;
    return platform !== 'browser' && /^\d/.test(platformVersion) ? platformVersion : undefined;
  }

  private async showMinimumOSVersionAlert(minSupportedVersion: string): Promise<void> {
    await this.alerts.showAlert('common_unsupported_android_title', ['common_unsupported_android_desc', { minSupportedVersion }]);
    await this.access.openSettings();
  }

  private async openMarket(): Promise<void> {
    const page = this.storePage();
    if (page) await this.browser.open(page);
  }

  /** Not every store has a page that can be opened. */
  private storePage(): string | undefined {
    if (this.device.platform === 'iOS') return AppConstants.APPLE_STORE_URL + settings.appleAppId;
    const store = this.globals.generalSettings().appStoreType?.toLowerCase();
    if (store === 'huawei') return undefined;
    return (store === 'tencent' ? AppConstants.TENCENT_STORE_URL : AppConstants.ANDROID_STORE_URL) + AppConstants.PRD_PUBLIC_PACKAGE;
  }
}
