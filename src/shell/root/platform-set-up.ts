import { effect, inject, Injectable } from '@angular/core';
import { Globals } from '@app/core/globals/globals';
import { OnScreenKeyboard } from '@app/platform/on-screen-keyboard';
import { PushMessages } from '@app/platform/push-messages';
import { StatusBar } from '@app/platform/status-bar';
import { TextZoom } from '@app/platform/text-zoom';

/** Per cent; texts larger than that would break the app's lines. */
const LARGEST_ZOOM = 100;

/** Settles the app on the phone: keyboard, size of texts, status bar, and whether notifications are let through. */
@Injectable({ providedIn: 'root' })
export class PlatformSetUp {
  private readonly globals = inject(Globals);
  private readonly push = inject(PushMessages);

  constructor() {
    const keyboard = inject(OnScreenKeyboard);
    effect(() => document.body.classList.toggle('keyboard-is-open', keyboard.visible()));

    const settings = [
      keyboard.showAccessoryBar(),
      inject(TextZoom).limit(LARGEST_ZOOM),
      inject(StatusBar).useDefaultStyle(),
      this.checkRemoteNotification(),
    ];
    for (const setting of settings) setting.catch((error: unknown) => console.error('The phone refused a setting', error));
  }

  private async checkRemoteNotification(): Promise<void> {
    this.globals.setGeneralSettings({ remoteNotificationStatus: (await this.push.permission()) === 'granted' });
  }
}
