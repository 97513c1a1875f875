/*
 * Lists the payment categories it is given as buttons, marks the current one and closes with the
 * one that is clicked. It changes no payment data itself: PaymentChoice opens it, waits for the
 * result and applies it.
 */
import { Component, inject, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { ShipmentPaymentCategory } from '@app/core/records/payment-card';
import { ArrowKeysDirective } from '@app/ui/directives/arrow-keys.directive';
import { Overlays } from '@app/ui/navigation/overlays';
import { DrawerFrameComponent } from '@app/ui/parts/drawer-frame.component';
import { RowComponent } from '@app/ui/parts/row.component';

/** Offers the other kinds of payment after one has failed; closes with the one that was picked. */
@Component({
  selector: 'app-shipment-creation-payment-category-drawer',
  imports: [ArrowKeysDirective, DrawerFrameComponent, RowComponent, TranslatePipe],
  template: `
    <app-drawer-frame appArrowKeys [heading]="'clickflow_one' | translate">
      <h3 class="muted strong">{{ 'clickflow_other' | translate }}</h3>
      @for (entry of paymentOthersCategoryList(); track $index) {
        <button
          appRow
          [heading]="entry.paymentCategory"
          [chosen]="entry.paymentCategory.toLowerCase() === paymentCategorySelected().toLowerCase()"
          (click)="categorySelected(entry)"
        ></button>
      }
    </app-drawer-frame>
  `,
})
export class ShipmentCreationPaymentCategoryDrawerPage {
  private readonly overlays = inject(Overlays);

  readonly paymentOthersCategoryList = input<readonly ShipmentPaymentCategory[]>([]);
  /**
   * Compared without regard to case, so "card" marks an entry "Card". The default, an empty
   * string, marks no entry that has a name.
   */
  readonly paymentCategorySelected = input('');

  /**
   * The key of the result matters: PaymentChoice spreads the object into its payment data, where
   * the field is also called paymentCategorySelected.
   */
  protected categorySelected({ paymentCategory }: ShipmentPaymentCategory): Promise<void> {
    return this.overlays.close('shipment-creation-payment-category-drawer', { paymentCategorySelected: paymentCategory });
  }
}
