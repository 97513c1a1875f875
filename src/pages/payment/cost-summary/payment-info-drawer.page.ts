/*
 * Shows the payment information in a drawer with a single button that closes it. The text arrives
 * with the total already filled in, from PaymentChoice.openOtherPaymentInfo.
 */
import { Component, inject, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Overlays } from '@app/ui/navigation/overlays';
import { ButtonBarComponent } from '@app/ui/parts/button-bar.component';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { DrawerFrameComponent } from '@app/ui/parts/drawer-frame.component';

/** What the country wants its customers to know before they pay online. */
@Component({
  selector: 'app-shipment-creation-payment-info-drawer',
  imports: [ButtonBarComponent, ButtonComponent, DrawerFrameComponent, TranslatePipe],
  template: `
    <app-drawer-frame [heading]="'clickflow_paymentInfoimportant' | translate">
      @if (otherPaymentInfoText()) {
        <p>{{ otherPaymentInfoText() }}</p>
      }
      <p>{{ 'clickflow_paymentInfodet2' | translate }}</p>
      <app-button-bar>
        <button appButton (click)="closeDrawer()">{{ 'common_labelOk' | translate }}</button>
      </app-button-bar>
    </app-drawer-frame>
  `,
})
export class ShipmentCreationPaymentInfoDrawerPage {
  private readonly overlays = inject(Overlays);

  /**
   * Empty when the shipment has no text of its own; the paragraph is then left out and the general
   * one below it still appears.
   */
  readonly otherPaymentInfoText = input('');

  /**
   * Closes without a result. PaymentChoice waits for the drawer but reads nothing from it, because
   * the method was stored before it opened.
   */
  protected closeDrawer(): Promise<void> {
    return this.overlays.close('shipment-creation-payment-info-drawer');
  }
}
