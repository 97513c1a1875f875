import { Component, computed, inject } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Globals } from '@app/core/globals/globals';
import { PaymentNoteComponent } from '@app/shared/rates/payment-note.component';
import { RateNoteComponent } from '@app/shared/rates/rate-note.component';
import { ShipmentFlow } from '../form/shipment-flow';
import { ShipmentUser } from '../form/shipment-user';

/** What to know before filling in an online shipment: that its labels must be printed, and how to pay without an account. */
@Component({
  selector: 'app-flow-notes',
  imports: [PaymentNoteComponent, RateNoteComponent, TranslatePipe],
  template: `
    @if (showCountryNotSupportingLabelfree()) {
      <app-rate-note icon="printer">{{ 'clickflow_notsupportlabelfreedesc' | translate }}</app-rate-note>
    }
    @if (showPaymentSupported()) {
      <app-payment-note />
    }
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class FlowNotesComponent {
  private readonly flow = inject(ShipmentFlow);
  private readonly settings = inject(Globals).generalSettings;
  private readonly user = inject(ShipmentUser);

  protected readonly showCountryNotSupportingLabelfree = computed(
    () => this.flow.shipmentOnline() && this.settings().shipmentCreationSupportLabelfree !== 'Y',
  );
  /** The prices of a quote have shown the logos already. */
  protected readonly showPaymentSupported = computed(
    () => this.flow.shipmentOnline() && !this.flow.getQuotesFlow() && !this.user.expressAccUser(),
  );
}
