import { inject, Injectable } from '@angular/core';
import { Globals } from '@app/core/globals/globals';
import { KeyValueStore } from '@app/platform/stores/key-value-store';
import { PushMessages } from '@app/platform/push-messages';
import { Overlays } from '@app/ui/navigation/overlays';

const PROMPT_TIME = 'NOTIFICATION_PROMPT_TIME';
const SHOW_PROMPT = 'SHOW_NOTIFICATION_PROMPT';
const HOUR = 3_600_000;

/** Asks who gets no push messages to turn them on: where the country wants it, now and then, and never again when told so. */
@Injectable({ providedIn: 'root' })
export class NotificationPermission {
  private readonly globals = inject(Globals);
  private readonly overlays = inject(Overlays);
  private readonly push = inject(PushMessages);
  private readonly store = inject(KeyValueStore);

  /** Opens the drawer when it is time; doesn't wait for its closing. */
  async checkNotificationStatus(): Promise<void> {
    if (!this.push.available || !this.globals.generalSettings().enableNotificationPermission) return;
    if ((await this.push.permission()) === 'granted') return;
    if ((await this.store.get<boolean>(SHOW_PROMPT)) === false) return;
    if (!(await this.isNotificationPermissionPromptTimePassed())) return;
    if (!this.overlays.isOpen('notification-permission-drawer')) void this.overlays.drawer('notification-permission-drawer');
  }

  /** The user has answered: the next prompt waits for as many hours as the country sets. */
  setNotificationPromptTime(): Promise<void> {
    return this.store.set(PROMPT_TIME, Date.now());
  }

  doNotShow(): Promise<void> {
    return this.store.set(SHOW_PROMPT, false);
  }

  private async isNotificationPermissionPromptTimePassed(): Promise<boolean> {
    const answered = await this.store.get<number>(PROMPT_TIME);
    if (answered === undefined) return true;
    const { notificationPermissionThreshold: hours } = this.globals.generalSettings();
    return hours !== undefined && Math.abs(Date.now() - answered) >= hours * HOUR;
  }
}
