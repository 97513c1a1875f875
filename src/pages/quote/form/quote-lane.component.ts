import { Component, computed, inject } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { CardComponent } from '@app/ui/parts/card.component';
import { ErrorLineComponent } from '@app/ui/parts/error-line.component';
import { RowComponent } from '@app/ui/parts/row.component';
import { QuoteForm } from './quote-form';
import { QuoteSteps } from './quote-steps';

/** The origin and the destination of the quote. */
@Component({
  selector: 'app-quote-lane',
  imports: [CardComponent, ErrorLineComponent, RowComponent, TranslatePipe],
  template: `
    <app-card rows>
      @for (side of sides; track side.label) {
        @let place = side.field().value();
        <button
          appRow
          chevron
          [class.missing]="side.field().touched() && !place"
          [icon]="side.icon"
          [label]="side.label | translate"
          [heading]="place?.locObj?.ctryNm ?? (side.placeholder | translate)"
          [text]="place?.location"
          (click)="side.choose()"
        ></button>
      }
    </app-card>
    <app-error-line [of]="missing()" />
  `,
  host: { class: 'stack' },
  styles: `
    .missing {
      background: var(--wrong-tint);
    }
  `,
})
export class QuoteLaneComponent {
  private readonly fields = inject(QuoteForm).fields;
  private readonly steps = inject(QuoteSteps);

  protected readonly sides = [
    {
      field: this.fields.origin,
      icon: 'out',
      label: 'common_from',
      placeholder: 'rates_tapSetOrigin',
      choose: () => this.steps.chooseOrigin(),
    },
    {
      field: this.fields.destination,
      icon: 'in',
      label: 'common_to',
      placeholder: 'rates_tapSetDestination',
      choose: () => this.steps.chooseDestination(),
    },
  ] as const;

  protected readonly missing = computed(() => this.sides.find(({ field }) => field().touched() && field().invalid())?.field);
}
