import { Component, computed, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { RateOption } from '@app/core/records/rates';
import { PaymentNoteComponent } from '@app/shared/rates/payment-note.component';
import { PickupTimesNoteComponent } from '@app/shared/rates/pickup-times-note.component';
import { RateNoteComponent } from '@app/shared/rates/rate-note.component';
import { isPaidOnline } from './delivery-modes';
import { RatedMode } from './mode-rates';
import { dropOffPayments, isPayableOnline } from './next-steps';
import { RatedQuote } from './quote-results';

/** What an opened product says about handing the shipment over and paying for it. */
@Component({
  selector: 'app-product-notes',
  imports: [PaymentNoteComponent, PickupTimesNoteComponent, RateNoteComponent, TranslatePipe],
  template: `
    @let terms = rated().terms;
    @if (!isDroppedOff()) {
      <app-pickup-times-note
        [product]="product()"
        [originCountryCd]="rated().quote.ratesDTO.fromLocObj.ctryCd"
        [mask]="shown().masks.pickupTime"
      />
    } @else if (!terms.multiPieceNotSupported) {
      @if (shown().mode === 'counter') {
        <app-rate-note icon="store"><span [innerHTML]="'lbl_getaquote_payServicePtDesc' | translate"></span></app-rate-note>
      }
      <app-rate-note icon="clock">{{ 'delivery_dropoff_date_message' | translate }}</app-rate-note>
    }
    @if (isCreatedOnline()) {
      <app-rate-note icon="document">
        {{ (terms.isPickupMandatory ? 'clickflow_shippingDocumentsPickupMandatory' : 'clickflow_shippingDocuments') | translate }}
      </app-rate-note>
    }
    @if (isCreatedOnline() || isDropOffPaidOnline()) {
      <app-payment-note />
    }
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class ProductNotesComponent {
  readonly product = input.required<RateOption>();
  readonly shown = input.required<RatedMode>();
  readonly rated = input.required<RatedQuote>();

  protected readonly isDroppedOff = computed(() => ['counter', 'dropOff'].includes(this.shown().mode));
  protected readonly isCreatedOnline = computed(() => isPaidOnline(this.shown().mode) && this.rated().terms.createsOnline);
  protected readonly isDropOffPaidOnline = computed(() => {
    const { terms } = this.rated();
    const { mode, products } = this.shown();
    const isOffered = mode === 'dropOff' && terms.createsOnline && terms.walk && dropOffPayments(products, terms).online;
    return isOffered && isPayableOnline(this.product());
  });
}
