import { Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { TextZoom as Plugin } from '@capacitor/text-zoom';

/** How much Android enlarges the app's texts; elsewhere they follow the system by themselves. */
@Injectable({ providedIn: 'root' })
export class TextZoom {
  /** Lowers the zoom to that many per cent when the system asks for more. */
  async limit(percent: number): Promise<void> {
    if (Capacitor.getPlatform() !== 'android' || !Capacitor.isPluginAvailable('TextZoom')) return;
    const { value } = await Plugin.get();
    if (value > percent / 100) await Plugin.set({ value: percent / 100 });
  }
}
