import { inject, Injectable } from '@angular/core';
import { BiometricAuthError, BiometryType, NativeBiometric } from '@capgo/capacitor-native-biometric';
import { Capacitor } from '@capacitor/core';
import { KeyValueStore } from './stores/key-value-store';

/** 'other' reads something else, or more than one thing; 'locked' has refused too many tries for now. */
export type BiometricSensor = 'face' | 'finger' | 'other' | 'locked';

const KINDS: Partial<Record<BiometryType, BiometricSensor>> = {
  [BiometryType.FACE_ID]: 'face',
  [BiometryType.FACE_AUTHENTICATION]: 'face',
  [BiometryType.TOUCH_ID]: 'finger',
  [BiometryType.FINGERPRINT]: 'finger',
};

const PASSKEY = 'BIOMETRICS_PASSKEY';
/** The signatures that every device knows one of. */
const [ES256, RS256] = [-7, -257];

/** Confirms by face or finger that the device's owner is there. In a browser a passkey does it, which nobody else can use. */
@Injectable({ providedIn: 'root' })
export class Biometrics {
  private readonly store = inject(KeyValueStore);

  /** The sensor that can be used; none when there is none, or nobody has enrolled. */
  async sensor(): Promise<BiometricSensor | undefined> {
    if (!Capacitor.isNativePlatform()) return (await canUsePasskeys()) ? 'other' : undefined;
    const { isAvailable, biometryType, errorCode } = await NativeBiometric.isAvailable();
    if (isAvailable) return KINDS[biometryType] ?? 'other';
    const locked = errorCode === BiometricAuthError.USER_LOCKOUT || errorCode === BiometricAuthError.USER_TEMPORARY_LOCKOUT;
    return locked ? 'locked' : undefined;
  }

  /** Shows the device's prompt, with its PIN as the way round; fails when that is refused or cancelled. */
  async confirm(reason: string, fallbackTitle: string): Promise<void> {
    if (!Capacitor.isNativePlatform()) return this.usePasskey();
    await NativeBiometric.verifyIdentity({ title: reason, reason, useFallback: true, fallbackTitle });
  }

  /** Making a passkey asks for the owner in the same way as using it. One that was refused may be gone, so the next time makes another. */
  private async usePasskey(): Promise<void> {
    const known = await this.store.get<number[]>(PASSKEY);
    await focused();
    if (!known) return this.store.set(PASSKEY, await makePasskey());
    try {
      await navigator.credentials.get({
        publicKey: {
          challenge: random(),
          userVerification: 'required',
          allowCredentials: [{ type: 'public-key', id: new Uint8Array(known) }],
        },
      });
    } catch (error) {
      await this.store.remove(PASSKEY);
      throw error;
    }
  }
}

async function canUsePasskeys(): Promise<boolean> {
  return 'PublicKeyCredential' in window && (await PublicKeyCredential.isUserVerifyingPlatformAuthenticatorAvailable());
}

/** Gives the id of a new one, which stays on this device. */
async function makePasskey(): Promise<number[]> {
  const passkey = await navigator.credentials.create({
    publicKey: {
      rp: { name: 'Trevik' },
      user: { id: random(), name: 'Trevik', displayName: 'Trevik' },
      challenge: random(),
      pubKeyCredParams: [ES256, RS256].map((alg) => ({ type: 'public-key', alg })),
      authenticatorSelection: { authenticatorAttachment: 'platform', residentKey: 'discouraged', userVerification: 'required' },
    },
  });
  return [...new Uint8Array((passkey as PublicKeyCredential).rawId)];
}

/** A page that nobody looks at may not ask. */
async function focused(): Promise<void> {
  if (!document.hasFocus()) await new Promise((resolve) => addEventListener('focus', resolve, { once: true }));
}

/** Nobody checks the signature: that the browser gives one is the answer. */
const random = () => crypto.getRandomValues(new Uint8Array(32));
