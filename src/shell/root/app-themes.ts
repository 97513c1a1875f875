import { effect, inject, Injectable, signal } from '@angular/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { Events } from '@app/core/events';
import { AppTheme, Globals } from '@app/core/globals/globals';
import { Latest } from '@app/core/latest';
import { DeviceTheme } from '@app/platform/device-theme';
import { CommonService } from '@app/services/country/common.service';

const DARK = AppConstants.APP_THEME_DARK;
const LIGHT = AppConstants.APP_THEME_LIGHT;
const AUTO = AppConstants.APP_THEME_AUTO;

/** index.html reads it, so that the next start begins in the same look. */
const LAST_LOOK = 'LOOK';

/** Light, dark or as the device is: what the user chose, in countries that have a dark theme. */
@Injectable({ providedIn: 'root' })
export class AppThemes {
  private readonly common = inject(CommonService);
  private readonly device = inject(DeviceTheme);
  private readonly globals = inject(Globals);
  private readonly latest = new Latest();
  private readonly theme = signal<AppTheme | undefined>(undefined);

  constructor() {
    inject(Events).subscribe(AppConstants.EVENT_SET_APP_THEME, (theme) => void this.setAppThemeConfig(theme));
    this.globals.isDarkThemeLoaded.set(document.body.classList.contains(DARK));
    effect(() => this.apply());
  }

  /** Without a theme the chosen one is applied. A country without a dark theme changes nothing of the choice. */
  async setAppThemeConfig(theme?: string): Promise<void> {
    const call = this.latest.next();
    const { userCountryCd } = this.globals.currentUser();
    const hasDarkTheme = !userCountryCd || (await this.common.hasDarkTheme(userCountryCd));
    if (call.aborted) return;
    if (hasDarkTheme) this.setAppTheme(userCountryCd ? theme : LIGHT);
    else this.theme.set(LIGHT);
  }

  private setAppTheme(wanted?: string): void {
    const theme = [wanted, this.globals.selectedAppTheme()].find(isTheme) ?? (this.device.available ? AUTO : LIGHT);
    this.theme.set(theme);
    this.globals.setSelectedAppTheme(theme);
  }

  private apply(): void {
    const theme = this.theme();
    if (!theme) return;
    const isDark = theme === DARK || (theme === AUTO && this.device.dark());
    document.body.classList.toggle(DARK, isDark);
    document.body.classList.toggle(LIGHT, !isDark);
    this.globals.isDarkThemeLoaded.set(isDark);
    localStorage.setItem(LAST_LOOK, isDark ? DARK : LIGHT);
  }
}

function isTheme(theme?: string): theme is AppTheme {
  return theme === DARK || theme === LIGHT || theme === AUTO;
}
