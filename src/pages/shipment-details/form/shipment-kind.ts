import { inject, Injectable } from '@angular/core';
import { ACTION_SWITCH_SHIPMENT } from '@app/core/constants/analytics-actions';
import { Globals } from '@app/core/globals/globals';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { KeptEntries } from './kept-entries';
import { ShipmentAddresses } from './shipment-addresses';
import { ShipmentAnalytics } from './shipment-analytics';
import { Entries, ShipmentEntries } from './shipment-entries';
import { ShipmentFlow } from './shipment-flow';
import { ShipmentForm } from './shipment-form';

/** The choices at the top: documents or packages, and at the counter in Mexico where to, which asks before it costs addresses. */
@Injectable()
export class ShipmentKind {
  private readonly addresses = inject(ShipmentAddresses);
  private readonly alerts = inject(AlertUtil);
  private readonly analytics = inject(ShipmentAnalytics);
  private readonly entries = inject(ShipmentEntries);
  private readonly flow = inject(ShipmentFlow);
  private readonly form = inject(ShipmentForm);
  private readonly globals = inject(Globals);
  private readonly kept = inject(KeptEntries);

  async switchShipmentType(typeOfShipment: Entries['typeOfShipment']): Promise<void> {
    if (this.entries.typeOfShipment()) this.analytics.trackAction(ACTION_SWITCH_SHIPMENT);
    this.kept.change({ typeOfShipment });
    if (this.entries.origin() || !this.flow.isMXWalkFlow()) await this.addresses.begin();
  }

  async switchDomesticIntlShipment(reach: Entries['reach']): Promise<void> {
    if (reach === 'domestic' && !this.flow.isWalkFlowAllowDomesticMX()) return this.alerts.showAlert('shipping_domSvcNotAvailable');
    if (!(await this.giveUpAddresses())) return;
    this.form.reset({ reach, direction: '' });
    if (reach === 'domestic') await this.addresses.begin();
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
    this.form.reset({ origin: null, destination: null, packages: [], declaredValue: '', insuredValue: '' });
    this.globals.tempData.originCountryForPackages.set(undefined);
    return true;
  }
}
