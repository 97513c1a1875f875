import { Injectable } from '@angular/core';
import { Capacitor, PermissionState, registerPlugin } from '@capacitor/core';
import { PushNotifications, PushNotificationSchema } from '@capacitor/push-notifications';
import { Subscription } from '@app/core/events';
import { listen } from './plugin-listener';
import { Unavailable } from './unavailable';

export interface PushMessage {
  title: string;
  message: string;
  additionalData: { type?: string; mngDlvryURL?: string; url?: string; userId?: string };
}

/** Part of the Android project. An app that was built without google-services.json crashes when it registers. */
const PushSetup = registerPlugin<{ check(): Promise<{ configured: boolean }> }>('PushSetup');

const NO_SUBSCRIPTION: Subscription = { unsubscribe: () => undefined };

/** Messages from the backend to this device. A browser gets none. */
@Injectable({ providedIn: 'root' })
export class PushMessages {
  readonly available = Capacitor.isNativePlatform();

  async permission(): Promise<PermissionState> {
    return this.available ? (await PushNotifications.checkPermissions()).receive : 'denied';
  }

  async requestPermission(): Promise<PermissionState> {
    return (await PushNotifications.requestPermissions()).receive;
  }

  /** Asks for the device's token, which `onToken` tells when it arrives. */
  async register(): Promise<void> {
    if (!this.available) throw new Unavailable('push messages');
    if (Capacitor.getPlatform() === 'android' && !(await PushSetup.check()).configured) throw new Unavailable('push messages');
    await PushNotifications.register();
  }

  onToken(handler: (token: string) => void): Subscription {
    if (!this.available) return NO_SUBSCRIPTION;
    return listen<{ value: string }>(
      (listener) => PushNotifications.addListener('registration', listener),
      ({ value }) => handler(value),
    );
  }

  onRegistrationError(handler: (error: string) => void): Subscription {
    if (!this.available) return NO_SUBSCRIPTION;
    return listen<{ error: string }>(
      (listener) => PushNotifications.addListener('registrationError', listener),
      ({ error }) => handler(error),
    );
  }

  /** A message that arrives while the app is in the foreground. `presentationOptions` of the phone project have the phone show it, too. */
  onMessage(handler: (message: PushMessage) => void): Subscription {
    if (!this.available) return NO_SUBSCRIPTION;
    return listen<PushNotificationSchema>(
      (listener) => PushNotifications.addListener('pushNotificationReceived', listener),
      (notification) => handler(toMessage(notification)),
    );
  }

  /** A message that the user tapped; one that started the app waits for the first listener. */
  onTap(handler: (message: PushMessage) => void): Subscription {
    if (!this.available) return NO_SUBSCRIPTION;
    return listen<{ notification: PushNotificationSchema }>(
      (listener) => PushNotifications.addListener('pushNotificationActionPerformed', listener),
      ({ notification }) => handler(toMessage(notification)),
    );
  }
}

function toMessage({ title, body, data }: PushNotificationSchema): PushMessage {
  const fields = (data ?? {}) as Record<string, unknown>;
  const text = (name: string) => (typeof fields[name] === 'string' ? fields[name] : undefined);
  return {
    title: title ?? text('title') ?? '',
    message: body ?? text('message') ?? '',
    additionalData: { type: text('type'), mngDlvryURL: text('mngDlvryURL'), url: text('url'), userId: text('userId') },
  };
}
