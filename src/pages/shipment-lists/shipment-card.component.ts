/*
 * Draws one shipment as a card that can be swiped to delete and tapped to open. What it shows is
 * computed from the one listed input, so a new row object in its place redraws the card. Label
 * keys, days and times are turned into words here. Nothing is changed here: a tap and a swipe are
 * only emitted, and the parent acts on them.
 */
import { Component, computed, inject, input, output } from '@angular/core';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { ShipmentDates } from '@app/services/tracking/shipment-dates.service';
import { CardComponent } from '@app/ui/parts/card.component';
import { ChipComponent } from '@app/ui/parts/chip.component';
import { IconComponent } from '@app/ui/parts/icon.component';
import { RowComponent } from '@app/ui/parts/row.component';
import { SwipeComponent } from '@app/ui/parts/swipe.component';
import { injectColon } from '@app/ui/pipes/colon.pipe';
import { Fact, ListedShipment } from './listed-shipment';

/** One shipment of a list. */
@Component({
  selector: 'app-shipment-card',
  imports: [CardComponent, ChipComponent, IconComponent, RowComponent, SwipeComponent, TranslatePipe],
  template: `
    <app-card rows [class.urgent]="card().isUrgent">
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
          <span class="below">
            <span class="muted">{{ text() }}</span>
            <span class="link">{{ card().link | translate }}<app-icon name="go" [size]="16" /></span>
          </span>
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
    .urgent {
      outline: 1.5px solid var(--wrong);
      outline-offset: -1.5px;
    }
    .below {
      display: flex;
      flex-basis: 100%;
      flex-wrap: wrap;
      align-items: end;
      justify-content: space-between;
      gap: 0 12px;
    }
    .muted {
      white-space: pre-line;
    }
    .link {
      display: flex;
      flex: none;
      align-items: center;
      margin-inline-start: auto;
      font-size: var(--text-s);
    }
  `,
})
export class ShipmentCardComponent {
  private readonly dates = inject(ShipmentDates);
  private readonly translate = inject(TranslateService);
  private readonly withColon = injectColon();

  readonly listed = input.required<ListedShipment>();
  readonly open = output();
  readonly remove = output();

  protected readonly card = computed(() => this.listed().card);
  /**
   * Only an explicit INDICATOR_NO counts as unread; a shipment without a readStatus is drawn as
   * read.
   */
  protected readonly unread = computed(() => this.listed().shipment.readStatus === AppConstants.INDICATOR_NO);
  /**
   * Up to three lines: partner, fact and advice. The pre-line style of .muted is what makes the
   * line breaks visible.
   */
  protected readonly text = computed(() => {
    const { partnerLabel, partner, fact, advice } = this.card();
    // A missing part leaves a falsy entry here, which the filter below drops, so no blank line
    // appears between the others.
    const lines = [partner && this.withColon(this.words(partnerLabel), partner), fact && this.tell(fact), advice && this.words(advice)];
    return lines.filter(Boolean).join('\n');
  });

  /**
   * The default serves cards without a numberLabel, for which the template passes undefined.
   */
  protected words(key = ''): string {
    return this.translate.instant(key);
  }

  /**
   * Joins what there is with spaces, in a fixed order: words, day, time, estimate. A day that
   * contains a "T", as ISO date-times do, is parsed with 3, a plain day with 1.
   */
  private tell({ caption, words = [], day, time, estimate }: Fact): string {
    const said = [
      ...words.map((key) => this.words(key)),
      ...(day === undefined ? [] : [this.dates.getParsedDate(day, day.includes('T') ? 3 : 1, 'short_TW')]),
      ...(time === undefined ? [] : [this.dates.getParsedTime(time)]),
      ...(estimate === undefined ? [] : [this.dates.getEstimatedTime(estimate)]),
    ].join(' ');
    // The colon belongs to the caption; without one the joined text stands alone.
    return caption ? this.withColon(this.words(caption), said) : said;
  }
}
