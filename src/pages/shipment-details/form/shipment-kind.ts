import { inject, Injectable } from '@angular/core';
import { ACTION_SWITCH_SHIPMENT } from '@app/core/constants/analytics-actions';
import { Globals } from '@app/core/globals/globals';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { ShipmentAddresses } from './shipment-addresses';
import { ShipmentAnalytics } from './shipment-analytics';
import { Entries, noEntries, ShipmentEntries } from './shipment-entries';
import { ShipmentFlow } from './shipment-flow';
import { ShipmentForm } from './shipment-form';
import { ShipmentLane } from './shipment-lane';
import { ShipmentValues } from './shipment-values';

/** What each kind of shipment has for itself. */
function packed({ packages, declaredValue, insuranceTerms, insuredValue }: Entries) {
  return { packages, declaredValue, insuranceTerms, insuredValue };
}

/** The choices at the top: documents or packages, and at the counter in Mexico where to. A change asks before it costs entries. */
@Injectable()
export class ShipmentKind {
  private readonly addresses = inject(ShipmentAddresses);
  private readonly alerts = inject(AlertUtil);
  private readonly analytics = inject(ShipmentAnalytics);
  private readonly entries = inject(ShipmentEntries);
  private readonly flow = inject(ShipmentFlow);
  private readonly form = inject(ShipmentForm);
  private readonly globals = inject(Globals);
  private readonly lane = inject(ShipmentLane);
  private readonly values = inject(ShipmentValues);
  /** What was entered for the kind that isn't chosen, for whoever thinks again. */
  private readonly kept = new Map<string, Partial<Entries>>();

  async switchShipmentType(typeOfShipment: Entries['typeOfShipment']): Promise<void> {
    const former = this.entries.typeOfShipment();
    if (former) {
      this.kept.set(this.nameOf(former), packed(this.entries.model()));
      this.analytics.trackAction(ACTION_SWITCH_SHIPMENT);
    }
    this.form.reset({ typeOfShipment, ...(this.kept.get(this.nameOf(typeOfShipment)) ?? packed(noEntries())) });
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

  /** In other units or another currency its numbers mean something else. */
  private nameOf(type: Entries['typeOfShipment']): string {
    return [type, this.lane.weight_KG(), this.values.currency().currency].join();
  }

  /** False when the user would rather keep them. */
  private async giveUpAddresses(): Promise<boolean> {
    if (!this.entries.origin() && !this.entries.destination()) return true;
    if (!(await this.alerts.confirm('walkflow_shipSvcChange', 'walkflow_shipSvcChangeDesc'))) return false;
    this.form.reset({ origin: null, destination: null, ...packed(noEntries()) });
    this.globals.tempData.originCountryForPackages.set(undefined);
    return true;
  }
}
