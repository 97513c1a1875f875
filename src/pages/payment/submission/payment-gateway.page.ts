import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular';
import { TranslatePipe } from '@ngx-translate/core';
import { NetworkState } from '@app/platform/network-state';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { Overlays } from '@app/ui/navigation/overlays';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { EmptyStateComponent } from '@app/ui/parts/empty-state.component';
import { PageHeaderComponent } from '@app/ui/parts/page-header.component';

/** Stands in for the provider's payment page while the phone has no network. */
@Component({
  selector: 'app-shipment-creation-payment-gateway',
  imports: [ButtonComponent, EmptyStateComponent, IonContent, PageHeaderComponent, TranslatePipe],
  template: `
    <app-page-header back [heading]="'clickflow_paymenttitle' | translate" />
    <ion-content>
      <app-empty-state icon="offline" [heading]="'common_lostConnection' | translate" [text]="'common_serverError' | translate">
        <button appButton (click)="retryLoad()">{{ 'common_tap' | translate }}</button>
      </app-empty-state>
    </ion-content>
  `,
})
export class ShipmentCreationPaymentGatewayPage {
  private readonly alerts = inject(AlertUtil);
  private readonly network = inject(NetworkState);
  private readonly overlays = inject(Overlays);

  protected retryLoad(): Promise<void> {
    if (!this.network.online()) return this.alerts.showAlertToast('common_lostConnection');
    return this.overlays.close('shipment-creation-payment-gateway', true);
  }
}
