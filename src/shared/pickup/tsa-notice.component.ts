import { Component, inject, input, resource } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { SHIPMENTLABELCMS_LABEL_SHIPMENTPICKUPTSA, SHIPMENTLABELCMS_TYPE_SHIPMENTPICKUPTSA } from '@app/core/constants/content-labels';
import { ShipmentLabelsService } from '@app/services/country/shipment-labels.service';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { Overlays } from '@app/ui/navigation/overlays';
import { NoticeComponent } from '@app/ui/parts/notice.component';

/** The aviation security notice. The link in its label opens the whole text, which the backend keeps for each country. */
@Component({
  selector: 'app-tsa-notice',
  imports: [NoticeComponent, TranslatePipe],
  template: `<app-notice><p [innerHTML]="'schedulepickup_tsa_info' | translate"></p></app-notice>`,
  host: { class: 'stack', '(click)': 'verifyBeforeOpenTSAInfoDetails($event)' },
})
export class TsaNoticeComponent {
  private readonly alerts = inject(AlertUtil);
  private readonly labels = inject(ShipmentLabelsService);
  private readonly overlays = inject(Overlays);

  readonly countryCd = input.required<string>();

  /** Empty when it can't be had. */
  private readonly details = resource({ params: this.countryCd, loader: () => this.fetchDetails() });

  protected async verifyBeforeOpenTSAInfoDetails(tap: Event): Promise<void> {
    if (!(tap.target as Element).closest('.tnc-shipmentcreation-viewmore')) return;
    tap.preventDefault();
    const TSADetails = this.details.value() || (await this.alerts.while(() => this.fetchDetails()));
    this.details.set(TSADetails);
    if (TSADetails) await this.overlays.drawer('shipment-creation-pickup-tsa-drawer', { data: { TSADetails } });
    else await this.alerts.showAlert('rates_infoUnavailableTitle', 'common_serverError');
  }

  private fetchDetails(): Promise<string> {
    return this.labels.textFor(this.countryCd(), SHIPMENTLABELCMS_TYPE_SHIPMENTPICKUPTSA, SHIPMENTLABELCMS_LABEL_SHIPMENTPICKUPTSA);
  }
}
