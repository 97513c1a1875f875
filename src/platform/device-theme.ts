import { Injectable, signal } from '@angular/core';

/** Whether the device's own look is dark, now and whenever that changes. */
@Injectable({ providedIn: 'root' })
export class DeviceTheme {
  private readonly query = matchMedia('(prefers-color-scheme: dark)');
  private readonly isDark = signal(this.query.matches);

  readonly dark = this.isDark.asReadonly();
  /** False where the device doesn't tell. */
  readonly available = matchMedia('(prefers-color-scheme)').matches;

  constructor() {
    this.query.addEventListener('change', () => this.isDark.set(this.query.matches));
  }
}
