import { inject, Injectable } from '@angular/core';
import { ACTION_SWITCH_SHIPMENT } from '@app/core/constants/analytics-actions';
import { Globals } from '@app/core/globals/globals';
import { ShipmentDraft } from '@app/shared/shipment/shipment-draft';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { ShipmentAddresses } from './shipment-addresses';
import { ShipmentAnalytics } from './shipment-analytics';
import { Entries, nothingShipped, ShipmentEntries } from './shipment-entries';
import { ShipmentFlow } from './shipment-flow';
import { ShipmentForm } from './shipment-form';

/** The choices at the top: documents or packages, and at the counter in Mexico where to. A change asks before it costs entries. */
@Injectable()
export class ShipmentKind {
  private readonly addresses = inject(ShipmentAddresses);
  private readonly alerts = inject(AlertUtil);
  private readonly analytics = inject(ShipmentAnalytics);
  private readonly draft = inject(ShipmentDraft);
  private readonly entries = inject(ShipmentEntries);
  private readonly flow = inject(ShipmentFlow);
  private readonly form = inject(ShipmentForm);
  private readonly globals = inject(Globals);

  async switchShipmentType(typeOfShipment: Entries['typeOfShipment']): Promise<void> {
    const mayLosePackages = () => this.alerts.confirm('clickflow_editPackages', 'clickflow_editDesc', 'common_labelCancel');
    if (this.entries.packageSelected() && !(await mayLosePackages())) return;
    if (this.entries.typeOfShipment()) {
      this.draft.forgetCustoms();
      this.analytics.trackAction(ACTION_SWITCH_SHIPMENT);
    }
    this.form.reset({ typeOfShipment, ...nothingShipped(), summarizeShipmentContent: '' });
    if (this.entries.origin() || !this.flow.isMXWalkFlow()) await this.addresses.begin();
  }

  async switchDomesticIntlShipment(reach: Entries['reach']): Promise<void> {
    if (!(await this.giveUpAddresses())) return;
    const isRefused = reach === 'domestic' && !this.flow.isWalkFlowAllowDomesticMX();
    this.form.reset({ reach: isRefused ? '' : reach, direction: '' });
    if (isRefused) await this.alerts.showAlert('shipping_domSvcNotAvailable');
    else if (reach === 'domestic') await this.addresses.begin();
  }

  async switchImportExportShipment(direction: Entries['direction']): Promise<void> {
    if (!(await this.giveUpAddresses())) return;
    this.form.reset({ direction });
    await this.addresses.begin();
  }

  /** False when the user would rather keep them. */
  private async giveUpAddresses(): Promise<boolean> {
    if (!this.entries.origin() && !this.entries.destination()) return true;
    if (!(await this.alerts.confirm('walkflow_shipSvcChange', 'walkflow_shipSvcChangeDesc'))) return false;
    this.draft.forgetCustoms();
    this.form.reset({ origin: null, destination: null, ...nothingShipped(), summarizeShipmentContent: '' });
    this.globals.tempData.originCountryForPackages.set(undefined);
    return true;
  }
}
