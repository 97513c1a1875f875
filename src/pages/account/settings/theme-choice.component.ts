/*
 * Offers the themes as segments once the country is known to have a dark one. A tap publishes the
 * chosen theme and changes nothing here: the selected segment is read from the globals, so it
 * moves when the choice has arrived there. Which segments exist depends on the device, and whether
 * they show at all depends on the country.
 */
import { Component, computed, inject, resource } from '@angular/core';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { EVENT_SET_APP_THEME } from '@app/core/constants/channels';
import { APP_THEME_AUTO, APP_THEME_DARK, APP_THEME_LIGHT } from '@app/core/constants/device';
import { Events } from '@app/core/events';
import { Globals } from '@app/core/globals/globals';
import { DeviceTheme } from '@app/platform/device-theme';
import { CommonService } from '@app/services/country/common.service';
import { RowComponent } from '@app/ui/parts/row.component';
import { SegmentComponent } from '@app/ui/parts/segment.component';

/**
 * The segments appear in this order, since filter and map keep it.
 */
const THEMES = [
  { value: APP_THEME_AUTO, label: 'common_auto' },
  { value: APP_THEME_LIGHT, label: 'common_light' },
  { value: APP_THEME_DARK, label: 'common_dark' },
];

/** Light, dark or as the device is, in countries that have a dark theme. The root applies and stores the choice. */
@Component({
  selector: 'app-theme-choice',
  imports: [RowComponent, SegmentComponent, TranslatePipe],
  template: `
    @if (isDarkModeFeatureEnabled.value()) {
      <div appRow icon="contrast" [heading]="'common_chooseTheme' | translate"></div>
      <app-segment
        class="below-line"
        [label]="'common_chooseTheme' | translate"
        [options]="options()"
        [value]="globals.selectedAppTheme() ?? ''"
        (valueChange)="updateAppTheme($event)"
      />
    }
  `,
  host: { class: 'line ruled' },
  styles: `
    :host(:empty) {
      display: none;
    }
  `,
})
export class ThemeChoiceComponent {
  private readonly common = inject(CommonService);
  private readonly events = inject(Events);
  private readonly isDarkModeSupported = inject(DeviceTheme).available;
  private readonly translate = inject(TranslateService);

  protected readonly globals = inject(Globals);
  /**
   * Loaded once, for the country of that moment. While the value is missing or false, the template
   * leaves no element in the host; the :empty style then hides it, so no ruled line is left
   * behind.
   */
  protected readonly isDarkModeFeatureEnabled = resource({ loader: () => this.common.hasDarkTheme(this.globals.countryCd()) });

  /**
   * Where the device's own theme isn't available there is nothing for the automatic choice to
   * follow, so three options become two.
   */
  protected readonly options = computed(() =>
    THEMES.filter(({ value }) => value !== APP_THEME_AUTO || this.isDarkModeSupported).map(({ value, label }) => ({
      value,
      label: this.translate.instant(label),
    })),
  );

  protected updateAppTheme(theme: string): void {
    this.events.publish(EVENT_SET_APP_THEME, theme);
  }
}
