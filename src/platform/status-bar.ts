import { Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { StatusBar as Plugin, Style } from '@capacitor/status-bar';

/** The phone's own bar above the app; a browser has none. */
@Injectable({ providedIn: 'root' })
export class StatusBar {
  async useDefaultStyle(): Promise<void> {
    if (Capacitor.isNativePlatform()) await Plugin.setStyle({ style: Style.Default });
  }
}
