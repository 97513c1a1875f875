import { Component, inject } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { SHIP_PAYMENTTIMEOUT_ERR } from '@app/services/backend/api-statuses';
import { Overlays } from '@app/ui/navigation/overlays';
import { ButtonBarComponent } from '@app/ui/parts/button-bar.component';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { PopoverFrameComponent } from '@app/ui/parts/popover-frame.component';
import { ColonPipe } from '@app/ui/pipes/colon.pipe';

/** Tells that a payment wasn't confirmed in time. */
@Component({
  selector: 'app-shipment-creation-payment-timeout',
  imports: [ButtonBarComponent, ButtonComponent, ColonPipe, PopoverFrameComponent, TranslatePipe],
  template: `
    <app-popover-frame icon="clock" [heading]="'clickflow_payment_connectiontimeout' | translate">
      <div class="prose">
        <p>{{ 'clickflow_payment_servicetoolong' | translate }}</p>
        <ul>
          <li>{{ 'clickflow_payment_servicetempnoavailable' | translate }}</li>
          <li>{{ 'clickflow_payment_checkmobileint' | translate }}</li>
        </ul>
      </div>
      <p class="muted">{{ 'clickflow_errorCode' | translate | colon: errorCode }}</p>
      <app-button-bar>
        <button appButton (click)="close()">{{ 'common_labelOk' | translate }}</button>
      </app-button-bar>
    </app-popover-frame>
  `,
})
export class ShipmentCreationPaymentTimeoutPage {
  private readonly overlays = inject(Overlays);

  protected readonly errorCode = SHIP_PAYMENTTIMEOUT_ERR;

  protected close(): Promise<void> {
    return this.overlays.close('shipment-creation-payment-timeout');
  }
}
