import { Component, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { AppendTerritoryPipe } from '../pipes/append-territory.pipe';
import { FlagComponent } from './flag.component';
import { IconComponent } from './icon.component';

/** In a field, before a phone number: the dialling code of its country, and the way to another one. */
@Component({
  selector: 'button[appDialCode]',
  imports: [AppendTerritoryPipe, FlagComponent, IconComponent, TranslatePipe],
  template: `
    <span class="unseen">{{ 'register_country' | appendTerritory | translate }} {{ label() }}</span>
    <app-flag [country]="country()" />
    <span class="num">{{ dialInNo() }}</span>
    <app-icon name="down" [size]="16" />
  `,
  host: { type: 'button' },
  styles: `
    :host {
      display: flex;
      flex: none;
      align-items: center;
      gap: 8px;
      min-block-size: 49px;
      margin-inline: -14px 0;
      padding-inline: 14px 12px;
      border-inline-end: 1.5px solid var(--line);
      border-start-start-radius: var(--r-field);
      border-end-start-radius: var(--r-field);
    }
    app-icon {
      color: var(--ink-3);
    }
    :host(:disabled) app-icon {
      display: none;
    }
  `,
})
export class DialCodeComponent {
  readonly country = input.required<string | undefined>();
  /** Its name, for screen readers. */
  readonly label = input<string>();
  /** With its plus sign. */
  readonly dialInNo = input.required<string>();
}
