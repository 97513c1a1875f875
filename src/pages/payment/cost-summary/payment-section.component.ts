/*
 * Connects the payment controls on the page to PaymentChoice, which holds the data. A picked
 * method is passed on to the choice, and the heading is computed from what the choice contains.
 * The only state kept here is whether a missing method has to be pointed out: the page sets it
 * through showMissingChoice, and the next event from the methods clears it.
 */
import { Component, computed, inject, signal, viewChild } from '@angular/core';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { PaymentCard } from '@app/core/records/payment-card';
import { ContactLinesComponent } from '@app/shared/places/contact-lines.component';
import { CardComponent } from '@app/ui/parts/card.component';
import { CheckRowComponent } from '@app/ui/parts/check-row.component';
import { ChooserComponent } from '@app/ui/parts/chooser.component';
import { FactRowComponent } from '@app/ui/parts/fact-row.component';
import { FieldComponent } from '@app/ui/parts/field.component';
import { IconButtonComponent } from '@app/ui/parts/icon-button.component';
import { RadioGroupComponent } from '@app/ui/parts/radio-group.component';
import { RadioRowComponent } from '@app/ui/parts/radio-row.component';
import { CostSummary } from './cost-summary';
import { PaymentChoice } from './payment-choice';

/** The method and the billing address of a shipment that is paid online. */
@Component({
  selector: 'app-payment-section',
  imports: [
    CardComponent,
    CheckRowComponent,
    ChooserComponent,
    ContactLinesComponent,
    FactRowComponent,
    FieldComponent,
    IconButtonComponent,
    RadioGroupComponent,
    RadioRowComponent,
    TranslatePipe,
  ],
  templateUrl: './payment-section.component.html',
  host: { class: 'stack' },
  styles: `
    h2 {
      margin-block: 0;
    }
    img {
      max-inline-size: 64px;
      block-size: 28px;
      object-fit: contain;
    }
  `,
})
export class PaymentSectionComponent {
  private readonly translate = inject(TranslateService);
  /**
   * Undefined until a radio group is rendered, so focusing may have nothing to act on.
   */
  private readonly methods = viewChild(RadioGroupComponent);

  protected readonly choice = inject(PaymentChoice);
  /**
   * The summary's own signal, not a copy: it turns true as soon as a new price request makes the
   * shipment invalid.
   */
  protected readonly isLocked = inject(CostSummary).invalidShippingError;
  /** The user wanted to pay without having chosen a method. */
  protected readonly controlCheckboxes = signal(false);

  /**
   * After a failed payment the category is left out of the heading. The instant lookup isn't a
   * signal, so the text is worked out again when the payment data changes.
   */
  protected readonly heading = computed(() => {
    const { isPaymentError, paymentCategorySelected } = this.choice.data();
    if (isPaymentError) return this.translate.instant('clickflow_otherpaymentmethod');
    return this.translate.instant('payment_category', { category: paymentCategorySelected });
  });

  /**
   * Called by the page's confirm when no method is chosen; moves the focus to the methods so that
   * the user lands where the choice is missing.
   */
  showMissingChoice(): void {
    this.controlCheckboxes.set(true);
    this.methods()?.focus();
  }

  /**
   * Without a method only the hint is cleared, and the stored choice stays as it was.
   */
  protected onCheckedPayment(method?: PaymentCard): void {
    this.controlCheckboxes.set(false);
    if (method) void this.choice.choose(method);
  }
}
