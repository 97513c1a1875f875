import { Component, inject } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { PaymentMethods } from './payment-methods';
import { RateNoteComponent } from './rate-note.component';

/** Shows the logos of the ways to pay online; nothing where there are none. The page provides `PaymentMethods`. */
@Component({
  selector: 'app-payment-note',
  imports: [RateNoteComponent, TranslatePipe],
  template: `
    @if (logos().length) {
      <app-rate-note icon="card">
        {{ 'clickflow_otherpaymentmethods' | translate }}
        <div class="logos">
          @for (logo of logos(); track $index) {
            <img [src]="logo.address" [alt]="logo.name" />
          }
        </div>
      </app-rate-note>
    }
  `,
  styles: `
    :host {
      display: contents;
    }
    .logos {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      gap: 8px;
      margin-block-start: 6px;
    }
    img {
      max-inline-size: 45px;
      max-block-size: 40px;
    }
  `,
})
export class PaymentNoteComponent {
  protected readonly logos = inject(PaymentMethods).logos;
}
