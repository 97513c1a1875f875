import { Component, inject } from '@angular/core';
import { FormField } from '@angular/forms/signals';
import { TranslatePipe } from '@ngx-translate/core';
import { PayersPrompt } from '@app/shared/payers/payers-prompt';
import { CardComponent } from '@app/ui/parts/card.component';
import { ChooserComponent } from '@app/ui/parts/chooser.component';
import { FactRowComponent } from '@app/ui/parts/fact-row.component';
import { FieldComponent } from '@app/ui/parts/field.component';
import { NoticeComponent } from '@app/ui/parts/notice.component';
import { ShipmentForm } from '../form/shipment-form';
import { ShipmentLane } from '../form/shipment-lane';
import { ShipmentPayment } from '../form/shipment-payment';

/** Who pays an online shipment: the way to choose it, or what has been chosen. */
@Component({
  selector: 'app-payment-section',
  imports: [CardComponent, ChooserComponent, FactRowComponent, FieldComponent, FormField, NoticeComponent, TranslatePipe],
  template: `
    <h2 class="question">{{ 'clickflow_pay' | translate }}</h2>
    @let payers = payment.selections();
    @if (payers && payment.paymentAccsSelected()) {
      <app-card rows>
        <app-fact-row
          icon="card"
          [label]="'clickflow_transportationpaidby' | translate"
          [heading]="payers.isThirdPartyTransportSrv ? ('clickflow_thirdParty' | translate) : payers.transportAcc"
          [action]="payment.isFixed() ? undefined : ('ui_edit' | translate)"
          (edit)="describePayment()"
        />
        @if (isDutiable()) {
          <app-fact-row
            icon="customs"
            [label]="'clickflow_paid' | translate"
            [heading]="payers.isThirdPartySrv ? ('clickflow_thirdParty' | translate) : payers.dutiesAcc"
          />
          <app-fact-row icon="document" [label]="'clickflow_customTerms' | translate" [heading]="payers.optionSelected" />
        }
      </app-card>
      @if (payment.isPaymentBlockCountry()) {
        <app-notice tone="wrong">{{ 'clickflow_paymentnotsupport_destination' | translate }}</app-notice>
      }
    } @else {
      <app-field [label]="'clickflow_transportationpaidby' | translate" [note]="payers && ('shipping_chooseDutiesPayer' | translate)">
        <button appChooser [formField]="field" [placeholder]="'common_tapToSelect' | translate" (click)="describePayment()"></button>
      </app-field>
    }
  `,
  host: { class: 'stack' },
})
export class PaymentSectionComponent {
  private readonly payers = inject(PayersPrompt);

  protected readonly field = inject(ShipmentForm).fields.payment;
  protected readonly isDutiable = inject(ShipmentLane).isDutiable;
  protected readonly payment = inject(ShipmentPayment);

  protected async describePayment(): Promise<void> {
    if (!(await this.payment.isReady())) return;
    const answer = await this.payers.ask(this.payment.offer(), this.payment.selections());
    if (answer && !('isReset' in answer)) this.field().value.set(answer);
    else if (answer?.isReset) this.field().value.set(null);
  }
}
