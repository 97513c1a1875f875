import { inject, Injectable } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { CurrentUser } from '@app/core/globals/current-user';
import { Globals } from '@app/core/globals/globals';
import * as DeviceUtil from '@app/core/utils/device-util';
import { Biometrics } from '@app/platform/biometrics';
import { DeviceInfo } from '@app/platform/device-info';
import { KeyValueStore } from '@app/platform/stores/key-value-store';
import { AlertUtil } from '@app/ui/alert/alert.service';

const FINGER_PRINT_DATA = 'FINGER_PRINT_DATA';

/** Whether somebody who uses this phone wants to confirm a sign-in by face or finger. */
export interface FingerPrintEntry {
  /** The e-mail address, of somebody without one the mobile number. */
  key: string;
  value: boolean;
  userData: CurrentUser;
}

/** What people call the sensor of their phone. */
const LABELS = {
  other: {
    title: 'common_biometricID',
    enable: 'registration_biometric',
    errorTitle: 'account_biometricErrorTitle',
    errorMessage: 'account_biometricErrorMessage',
  },
  face: {
    title: 'account_faceid',
    enable: 'account_enablefaceid',
    errorTitle: 'account_faceidErrorTitle',
    errorMessage: 'account_faceidErrorMessage',
  },
  touch: {
    title: 'account_touchid',
    enable: 'account_enabletouchid',
    errorTitle: 'account_touchidErrorTitle',
    errorMessage: 'account_touchidErrorMessage',
  },
};

/** Sign-ins that are confirmed by face or finger: who wants that, and the phone's prompt for it. */
@Injectable({ providedIn: 'root' })
export class FingerPrintService {
  private readonly alerts = inject(AlertUtil);
  private readonly biometrics = inject(Biometrics);
  private readonly device = inject(DeviceInfo);
  private readonly globals = inject(Globals);
  private readonly store = inject(KeyValueStore);
  private readonly translate = inject(TranslateService);

  /** Remembers the current user's wish; those of other users stay. */
  async setUserFingerPrint(value: boolean): Promise<void> {
    const { userEmail, userMobileNo } = this.globals.currentUser();
    const entries = await this.entries();
    const known = entries.find((entry) => this.isOfUser(entry));
    const entry = { key: known?.key ?? (userEmail || userMobileNo || ''), value, userData: this.globals.currentUser() };
    await this.store.set(FINGER_PRINT_DATA, known ? entries.map((other) => (other === known ? entry : other)) : [...entries, entry]);
  }

  /** Takes over a changed profile. */
  async updateUserFingerPrint(): Promise<void> {
    const entry = (await this.entries()).find((candidate) => this.isOfUser(candidate));
    if (entry) await this.setUserFingerPrint(entry.value);
  }

  /** Removes the current user's entry, which holds their profile. */
  async forgetUser(): Promise<void> {
    const others = (await this.entries()).filter((entry) => !this.isOfUser(entry));
    await this.store.set(FINGER_PRINT_DATA, others);
  }

  async getUsersFingerPrint(): Promise<{ available: boolean; userData: CurrentUser | null }> {
    const entry = (await this.entries()).find((candidate) => this.isOfUser(candidate));
    return entry?.value ? { available: true, userData: entry.userData } : { available: false, userData: null };
  }

  async isFingerprintSensorAvailable(): Promise<boolean> {
    return !!(await this.biometrics.sensor());
  }

  async getFingerprintSensorType(): Promise<typeof AppConstants.BIOMETRICS_FACE | typeof AppConstants.BIOMETRICS_FINGER | 'none'> {
    const sensor = await this.biometrics.sensor();
    if (!sensor || sensor === 'locked') return 'none';
    if (sensor !== 'other') return sensor;
    return this.isFaceIdModel() ? 'none' : AppConstants.BIOMETRICS_FINGER;
  }

  /** Shows the phone's prompt; fails when it is refused or left. */
  doAuthenitcation(): Promise<void> {
    return this.biometrics.confirm(this.translate.instant(this.getBiometryTitleLabel()), this.translate.instant('common_usePin'));
  }

  getBiometryTitleLabel(): string {
    return this.labels().title;
  }

  getEnableBiometryLabel(): string {
    return this.labels().enable;
  }

  alertBiometryError(): Promise<void> {
    const { errorTitle, errorMessage } = this.labels();
    return this.alerts.showAlert(errorTitle, errorMessage);
  }

  private labels() {
    if (this.device.platform !== 'iOS') return LABELS.other;
    return this.isFaceIdModel() ? LABELS.face : LABELS.touch;
  }

  private isFaceIdModel(): boolean {
    return DeviceUtil.isSupportFaceId(this.device.model, this.globals.generalSettings().iPhoneModels);
  }

  private async entries(): Promise<FingerPrintEntry[]> {
    return (await this.store.get<FingerPrintEntry[]>(FINGER_PRINT_DATA)) ?? [];
  }

  /** Also by the id, or a change of the e-mail address would switch the protection off. */
  private isOfUser({ key, userData }: FingerPrintEntry): boolean {
    const { userId, userEmail, userMobileNo } = this.globals.currentUser();
    return (!!userId && userData.userId === userId) || (!!key && (key === userEmail || key === userMobileNo));
  }
}
