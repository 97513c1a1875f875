import { Injectable } from '@angular/core';
import { BiometricAuthError, BiometryType, NativeBiometric } from '@capgo/capacitor-native-biometric';
import { Capacitor } from '@capacitor/core';
import { Unavailable } from './unavailable';

/** 'other' reads something else, or more than one thing; 'locked' has refused too many tries for now. */
export type BiometricSensor = 'face' | 'finger' | 'other' | 'locked';

const KINDS: Partial<Record<BiometryType, BiometricSensor>> = {
  [BiometryType.FACE_ID]: 'face',
  [BiometryType.FACE_AUTHENTICATION]: 'face',
  [BiometryType.TOUCH_ID]: 'finger',
  [BiometryType.FINGERPRINT]: 'finger',
};

/** Confirms by face or finger that the device's owner is there. Phones only: a browser has no sensor to offer. */
@Injectable({ providedIn: 'root' })
export class Biometrics {
  /** The sensor that can be used; none when there is none, or nobody has enrolled. */
  async sensor(): Promise<BiometricSensor | undefined> {
    if (!Capacitor.isNativePlatform()) return undefined;
    const { isAvailable, biometryType, errorCode } = await NativeBiometric.isAvailable();
    if (isAvailable) return KINDS[biometryType] ?? 'other';
    const locked = errorCode === BiometricAuthError.USER_LOCKOUT || errorCode === BiometricAuthError.USER_TEMPORARY_LOCKOUT;
    return locked ? 'locked' : undefined;
  }

  /** Shows the device's prompt, with its PIN as the way round; fails when that is refused or cancelled. */
  async confirm(reason: string, fallbackTitle: string): Promise<void> {
    if (!Capacitor.isNativePlatform()) throw new Unavailable('biometrics');
    await NativeBiometric.verifyIdentity({ title: reason, reason, useFallback: true, fallbackTitle });
  }
}
