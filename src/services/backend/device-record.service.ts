import { inject, Injectable } from '@angular/core';
import dayjs from '@app/core/utils/dayjs';
import * as AppConstants from '@app/core/constants/app-constants';
import { Globals } from '@app/core/globals/globals';
import { DeviceInfo } from '@app/platform/device-info';

/** What the backend wants to know about a device that signs in, registers or renews its token. */
@Injectable({ providedIn: 'root' })
export class DeviceRecordService {
  private readonly device = inject(DeviceInfo);
  private readonly globals = inject(Globals);

  getDeviceInfo() {
    const { pushToken, appStoreType, remoteNotificationStatus } = this.globals.generalSettings();
    const offset = dayjs().format('Z');
    return {
      device_unique_id: this.device.id,
      device_language: this.globals.currentUser().userLanguageCode,
      os_version: this.device.platformVersion,
      rooted: 'false',
      app_id: AppConstants.PRD_PUBLIC_PACKAGE,
      time_zone: `GMT${offset}`,
      deviceId: this.device.id,
      cordovaVer: this.device.runtimeVersion,
      deviceModel: this.device.model,
      platform: this.device.platform,
      version: this.device.platformVersion,
      manufacturer: this.device.manufacturer,
      gpsLoc: '',
      timeZone: offset,
      pushToken,
      appStore: appStoreType,
      osLevelNotificationEnabled: remoteNotificationStatus ? AppConstants.INDICATOR_YES : AppConstants.INDICATOR_NO,
    };
  }

  /** The device and its user, for a request that has to say who sends it. `contact` is the address or number that it is about. */
  getSender(contact?: { email: string } | { phone_number: string }) {
    const { userCountryCd, userLanguageCode } = this.globals.currentUser();
    return {
      device_info: this.getDeviceInfo(),
      user_info: { country: userCountryCd, language: userLanguageCode, ...contact, appVersion: this.device.appVersion },
    };
  }
}
