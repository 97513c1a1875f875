/*
 * Runs the last step from entry to confirmation. On entry, an offer handed over by the navigator
 * goes into CostSummary, the payment choice is set up if the shipment is paid online, and the
 * submission is prepared. Label and button state are computed from CostSummary, so they follow
 * each new offer. Confirming checks the payment method, the terms and ShipmentSteps in that order,
 * and only then passes control to Submission. The providers belong to this component, so the
 * payment section below it works on the same PaymentChoice and CostSummary.
 */
import { Component, computed, inject, signal, viewChild } from '@angular/core';
import { IonContent } from '@ionic/angular';
import { TranslatePipe } from '@ngx-translate/core';
import { Attempt } from '@app/core/attempt';
import { ADOBE_SUBMODULE_SHIPMENT_CREATION_SHIPMENT_COST_SUMMARY } from '@app/core/constants/analytics';
import { ACTION_SHIPMENT_COST_SUMMARY_ACCEPT_CONTINUE } from '@app/core/constants/analytics-actions';
import { TransIdGenerator } from '@app/services/backend/trans-id-generator';
import { PromoCodeRowComponent } from '@app/shared/rates/promo-code-row.component';
import { CostCardComponent } from '@app/shared/shipment/cost-card.component';
import { ShipmentSteps } from '@app/shared/shipment/shipment-steps';
import { Navigator } from '@app/ui/navigation/navigator';
import { ButtonBarComponent } from '@app/ui/parts/button-bar.component';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { CardComponent } from '@app/ui/parts/card.component';
import { CheckRowComponent } from '@app/ui/parts/check-row.component';
import { NoticeComponent } from '@app/ui/parts/notice.component';
import { PageHeaderComponent } from '@app/ui/parts/page-header.component';
import { CardPayment } from '../submission/card-payment';
import { Submission } from '../submission/submission';
import { CarriageTermsComponent } from './carriage-terms.component';
import { CostSummary } from './cost-summary';
import { CostSummaryAnalytics } from './cost-summary-analytics';
import { HandInDayComponent } from './hand-in-day.component';
import { PaymentChoice } from './payment-choice';
import { PaymentSectionComponent } from './payment-section.component';

/** The last step of a shipment: what it costs, how it is paid, and the button that creates it. */
@Component({
  selector: 'app-shipment-creation-costsummary',
  imports: [
    ButtonBarComponent,
    ButtonComponent,
    CardComponent,
    CarriageTermsComponent,
    CheckRowComponent,
    CostCardComponent,
    HandInDayComponent,
    IonContent,
    NoticeComponent,
    PageHeaderComponent,
    PaymentSectionComponent,
    PromoCodeRowComponent,
    TranslatePipe,
  ],
  providers: [CardPayment, CostSummary, CostSummaryAnalytics, PaymentChoice, Submission],
  templateUrl: './cost-summary.page.html',
})
export class ShipmentCreationCostsummaryPage {
  private readonly analytics = inject(CostSummaryAnalytics);
  private readonly navigator = inject(Navigator);
  private readonly steps = inject(ShipmentSteps);
  private readonly submission = inject(Submission);
  private readonly transactions = inject(TransIdGenerator);
  /**
   * Undefined while no payment section is rendered, hence the optional call in confirm.
   */
  private readonly paymentSection = viewChild(PaymentSectionComponent);

  protected readonly choice = inject(PaymentChoice);
  protected readonly summary = inject(CostSummary);
  protected readonly confirming = new Attempt();
  /** At the counter the terms are accepted with a tick, online with the button. */
  protected readonly shipmentCostTnc = signal(false);

  /**
   * Payment matters only for an online shipment: with shipmentOnline false the label is
   * walkflow_confirmShipment, however it is paid.
   */
  protected readonly buttonLabel = computed(() => {
    if (!this.summary.isShipmentOnline()) return 'walkflow_confirmShipment';
    return this.summary.isPaidOnline() ? 'clickflow_acceptpay' : 'clickflow_acceptTnc';
  });
  /**
   * An invalid shipment blocks both ways of accepting. At the counter, shipmentCostTnc false gives
   * false and a tick gives true; online the tick isn't looked at.
   */
  protected readonly canConfirm = computed(
    () => !this.summary.invalidShippingError() && (this.summary.isShipmentOnline() || this.shipmentCostTnc()),
  );

  /**
   * Ionic calls this on each entry, also on coming back from a later page. Without a new offer an
   * open summary stays as it is; with nothing to show, the user goes to the side menu.
   */
  ionViewWillEnter(): void {
    const offer = this.navigator.takeHandOver('shipment-creation-costsummary');
    if (!offer) {
      if (!this.summary.isOpen()) void this.navigator.root('/side-menu');
      return;
    }
    this.transactions.setTransactionID();
    // Must come before the payment choice: on a first visit isPaidOnline is false until the offer
    // is set, and choice.open reads the rates from it.
    this.summary.open(offer);
    if (this.summary.isPaidOnline()) this.choice.open();
    this.submission.prepare();
    this.analytics.trackState(ADOBE_SUBMODULE_SHIPMENT_CREATION_SHIPMENT_COST_SUMMARY);
  }

  /** One tap, one shipment: the button stays locked through the guest's check, the submission and the payment. */
  protected confirm(): Promise<void> {
    return this.confirming.run(async () => {
      // A missing method ends the attempt here, so neither the step check nor the analytics action
      // runs.
      if (this.choice.isIncomplete()) return this.paymentSection()?.showMissingChoice();
      // canConfirm comes first, so that mayGoOn isn't asked about a shipment that can't be
      // confirmed anyway.
      if (!this.canConfirm() || !(await this.steps.mayGoOn(this.summary.rates().fromLocObj))) return;
      this.analytics.trackAction(ACTION_SHIPMENT_COST_SUMMARY_ACCEPT_CONTINUE);
      await this.submission.shipmentConfirm();
    });
  }

  protected navigateToShipmentDetails(): Promise<boolean> {
    return this.navigator.backTo('/shipment-quote-details', { reloadRates: true });
  }
}
