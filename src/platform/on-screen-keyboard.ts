import { inject, Injectable, signal } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { Keyboard } from '@capacitor/keyboard';
import { Platform } from '@ionic/angular/platform';

/** Pixels by which two measures of the same height may differ. */
const ROUNDING = 1;

@Injectable({ providedIn: 'root' })
export class OnScreenKeyboard {
  private readonly shown = signal(false);
  readonly visible = this.shown.asReadonly();

  constructor() {
    const platform = inject(Platform);
    // Ionic also reports a browser window that was made shorter, as a keyboard that covers nothing.
    platform.keyboardDidShow.subscribe(({ keyboardHeight }) => this.shown.set(Capacitor.isNativePlatform() || keyboardHeight > ROUNDING));
    platform.keyboardDidHide.subscribe(() => this.shown.set(false));
  }

  /** Whether people type on the screen here. In the app that is known; in a browser, a touch screen without a mouse is taken for it. */
  isInUse(): boolean {
    return Capacitor.isNativePlatform() ? this.visible() : matchMedia('(pointer: coarse)').matches;
  }

  async hide(): Promise<void> {
    if (Capacitor.isNativePlatform()) return Keyboard.hide();
    const field = document.activeElement;
    if (field instanceof HTMLInputElement || field instanceof HTMLTextAreaElement) field.blur();
  }

  /** The bar above the keyboard of an iPhone, with which one goes from field to field. */
  async showAccessoryBar(): Promise<void> {
    if (Capacitor.getPlatform() === 'ios') await Keyboard.setAccessoryBarVisible({ isVisible: true });
  }
}
