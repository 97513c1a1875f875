import { Component, computed, inject, input, output } from '@angular/core';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { ShipmentDates } from '@app/services/tracking/shipment-dates.service';
import { CardComponent } from '@app/ui/parts/card.component';
import { ChipComponent } from '@app/ui/parts/chip.component';
import { RowComponent } from '@app/ui/parts/row.component';
import { SwipeComponent } from '@app/ui/parts/swipe.component';
import { Fact, ListedShipment } from './listed-shipment';

/** One shipment of a list. */
@Component({
  selector: 'app-shipment-card',
  imports: [CardComponent, ChipComponent, RowComponent, SwipeComponent, TranslatePipe],
  template: `
    <app-card rows>
      <app-swipe icon="trash" [label]="'shipment_delete' | translate: card()" [disabled]="!listed().canBeDeleted" (act)="remove.emit()">
        <button
          appRow
          numeric
          [label]="words(card().numberLabel)"
          [heading]="card().number ?? ''"
          [unread]="unread()"
          (click)="open.emit()"
        >
          @if (card().chip; as chip) {
            <app-chip [tone]="chip.tone">{{ chip.label | translate }}</app-chip>
          }
          <span class="muted">{{ text() }}</span>
        </button>
      </app-swipe>
    </app-card>
  `,
  styles: `
    :host {
      display: block;
    }
    button {
      row-gap: 2px;
    }
    .muted {
      flex-basis: 100%;
      white-space: pre-line;
    }
  `,
})
export class ShipmentCardComponent {
  private readonly dates = inject(ShipmentDates);
  private readonly translate = inject(TranslateService);

  readonly listed = input.required<ListedShipment>();
  readonly open = output();
  readonly remove = output();

  protected readonly card = computed(() => this.listed().card);
  protected readonly unread = computed(() => this.listed().shipment.readStatus === AppConstants.INDICATOR_NO);
  protected readonly text = computed(() => {
    const { partnerLabel, partner, fact, advice } = this.card();
    const told = [partner && this.translate.instant(partnerLabel, { name: partner }), fact && this.tell(fact)];
    return [told.filter(Boolean).join(' · '), ...(advice ? [this.words(advice)] : [])].join('\n');
  });

  protected words(key = ''): string {
    return this.translate.instant(key);
  }

  private tell({ caption, words = [], day, time }: Fact): string {
    const said = [
      ...words.map((key) => this.words(key)),
      ...(day === undefined ? [] : [this.dates.getParsedDate(day, day.includes('T') ? 3 : 1, 'short_TW')]),
      ...(time === undefined ? [] : [this.dates.getParsedTime(time)]),
    ].join(' ');
    return caption ? `${this.words(caption)}: ${said}` : said;
  }
}
