import { Component, computed, inject } from '@angular/core';
import { FormField } from '@angular/forms/signals';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { Overlays } from '@app/ui/navigation/overlays';
import { CardComponent } from '@app/ui/parts/card.component';
import { ChooserComponent } from '@app/ui/parts/chooser.component';
import { FactRowComponent } from '@app/ui/parts/fact-row.component';
import { FieldComponent } from '@app/ui/parts/field.component';
import { NoticeComponent } from '@app/ui/parts/notice.component';
import { ShipmentForm } from '../form/shipment-form';
import { ShipmentLane } from '../form/shipment-lane';
import { ShipmentPayment } from '../form/shipment-payment';
import { ShipmentUser } from '../form/shipment-user';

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
        <button
          appChooser
          [formField]="field"
          [placeholder]="ways() || ('walkflow_tapFillDetail' | translate)"
          (click)="describePayment()"
        ></button>
      </app-field>
    }
  `,
  host: { class: 'stack' },
})
export class PaymentSectionComponent {
  private readonly overlays = inject(Overlays);
  private readonly translate = inject(TranslateService);
  private readonly user = inject(ShipmentUser);

  protected readonly field = inject(ShipmentForm).fields.payment;
  protected readonly isDutiable = inject(ShipmentLane).isDutiable;
  protected readonly payment = inject(ShipmentPayment);

  /** "Card · Bank account", as the carrier names them, or the account of a customer who has one. */
  protected readonly ways = computed(() => {
    if (this.user.expressAccUser()) return this.translate.instant('expressAccount_express');
    const names = this.payment.paymentOthersCategoryList().map(({ paymentCategory }) => paymentCategory);
    return names.join(' · ');
  });

  protected async describePayment(): Promise<void> {
    if (!(await this.payment.isReady())) return;
    const answer = await this.overlays.drawer('describe-payment', { offer: this.payment.offer(), chosen: this.payment.selections() });
    if (answer && !('isReset' in answer)) this.field().value.set(answer);
    else if (answer?.isReset) this.field().value.set(null);
  }
}
