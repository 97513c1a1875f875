/*
 * Shows one entry as a card, with its dates worded by NoticeDates, its text handed as HTML to
 * app-linked-text, and whatever the parent projects placed below it.
 */
import { Component, computed, inject, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { InfoOfferEntry } from '@app/core/records/notification';
import { LinkedTextComponent } from '../linked-text.component';
import { CardComponent } from '@app/ui/parts/card.component';
import { NoticeDates } from './notice-dates';

/** An announcement or an offer in full. */
@Component({
  selector: 'app-news-article',
  imports: [CardComponent, LinkedTextComponent, TranslatePipe],
  template: `
    <app-card class="stack">
      <div>
        <p class="muted">{{ published() }}</p>
        <h2 class="title">{{ entry().title }}</h2>
        @if (expiry()) {
          <p class="muted">{{ 'notifycenter_validUntil' | translate: { date: expiry() } }}</p>
        }
      </div>
      <app-linked-text [html]="contents()" />
      <ng-content />
    </app-card>
  `,
})
export class NewsArticleComponent {
  private readonly dates = inject(NoticeDates);

  readonly entry = input.required<InfoOfferEntry>();

  protected readonly published = computed(() => this.dates.timeSince(this.entry().publishDt));
  /**
   * An entry without a valid expiry date gives an empty string, which is falsy, so the template
   * leaves the line out.
   */
  protected readonly expiry = computed(() => this.dates.dayOf(this.entry().expiryDt));
  /**
   * The text is rendered through innerHTML, where a bare newline is mere white space, so each one
   * becomes a line break element. Missing contents become an empty text.
   */
  protected readonly contents = computed(() => (this.entry().contents || '').replaceAll('\n', '<br/>'));
}
