import { computed, inject, Injectable, signal } from '@angular/core';
import { SHIPPING_TYPE_DOCUMENT, SHIPPING_TYPE_PACKAGE } from '@app/core/constants/shipment-flows';
import { Globals } from '@app/core/globals/globals';
import { Indicator, toIndicator } from '@app/core/records/indicator';
import { PackageOffer } from '@app/core/records/package';
import { RatesRequest } from '@app/core/records/rates';
import { ShipmentCategory } from '@app/core/records/shipment-types';
import { ShipmentEntries } from './shipment-entries';

const ONLY_TYPES: Partial<Record<string, PackageOffer['typeOfShipment']>> = {
  [SHIPPING_TYPE_PACKAGE]: 'package',
  [SHIPPING_TYPE_DOCUMENT]: 'document',
};

/** Which way the shipment goes, how the user came to the step, and what follows from that. */
@Injectable()
export class ShipmentFlow {
  private readonly entries = inject(ShipmentEntries);
  private readonly globals = inject(Globals);

  /** None until the flow is settled. */
  readonly shipmentCategory = signal<ShipmentCategory | undefined>(undefined);
  readonly getQuotesFlow = signal(false);
  /** The user has come back from a later step, or changes a shipment that exists. */
  readonly isEdit = signal(false);
  readonly promocode = signal<{ isPromocodeValid: Indicator; promocode: string }>({ isPromocodeValid: '', promocode: '' });

  readonly shipmentOnline = computed(() => this.shipmentCategory() === 'clickFlow');
  readonly shipmentDropOff = computed(() => this.shipmentCategory() === 'walkFlow');

  /** The only kind of shipment that the flow takes, where it doesn't take both. A quote that was priced for the other kind may keep it. */
  readonly onlyType = computed(() => {
    const { clickFlowShippingType, walkFlowShippingType } = this.globals.generalSettings();
    const only =
      this.shipmentCategory() && ONLY_TYPES[(this.shipmentOnline() ? clickFlowShippingType : walkFlowShippingType).toUpperCase()];
    return this.getQuotesFlow() && only !== this.entries.typeOfShipment() ? undefined : only;
  });

  // The counter in Mexico, which also takes imports. A quote has settled its lane already, and goes by the usual rules.

  readonly isMXWalkFlow = computed(() => this.shipmentDropOff() && this.globals.countryCd() === 'MX' && !this.getQuotesFlow());
  readonly isWalkFlowAllowDomesticMX = computed(() => this.globals.generalSettings().walkAllowDomesticShipment === 'Y');
  readonly isImport = computed(() => this.entries.model().direction === 'import');
  readonly service = computed<Pick<RatesRequest, 'isShipmentDomestic' | 'isShipmentExport' | 'isShipmentImport'>>(() => {
    const { reach, direction } = this.entries.model();
    return {
      isShipmentDomestic: reach && toIndicator(reach === 'domestic'),
      isShipmentExport: toIndicator(direction === 'export'),
      isShipmentImport: toIndicator(direction === 'import'),
    };
  });

  /** Everything above the addresses is answered. */
  readonly asksForAddresses = computed(() => {
    const { typeOfShipment, reach, direction } = this.entries.model();
    return !!typeOfShipment && (!this.isMXWalkFlow() || reach === 'domestic' || !!direction);
  });
}
