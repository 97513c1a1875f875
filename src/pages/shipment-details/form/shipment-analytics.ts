import { inject, Injectable } from '@angular/core';
import { ADOBE_SUBMODULE_SHIPMENT_CREATION } from '@app/core/constants/analytics';
import * as Actions from '@app/core/constants/analytics-actions';
import * as Context from '@app/core/constants/analytics-context';
import { EVENT_SETADOBEISCREATESHIPMENT } from '@app/core/constants/channels';
import { STEP_1_START_TIME } from '@app/core/constants/stored-keys';
import { KeyValues } from '@app/core/globals/key-values';
import { injectListen } from '@app/core/listen';
import { toIndicator } from '@app/core/records/indicator';
import { SchedulePickup } from '@app/core/records/schedule-pickup';
import { ShipmentDetailsData } from '@app/core/records/shipment-details-data';
import { isOwnSize } from '@app/shared/packages/package-line';
import { FROM_HOMEPAGE, injectStepAnalytics } from '@app/shared/shipment/step-analytics';
import { ShipmentFlow } from './shipment-flow';

const { ORIGIN, DESTINATION } = Context.CTX_SHIPPING_ADDRESS_MODE_OPTION;
const { BUSINESSPARTY, NONBUSINESS } = Context.CTX_BUSINESS_PARTY_MODE_OPTION;
const { SHIPPEREXPORTER, NONSHIPPEREXPORTER } = Context.CTX_SHIPPER_EXPORTER_MODE_OPTION;
const { RECEIVERIMPORTER, NONRECEIVERIMPORTER } = Context.CTX_RECEIVER_IMPORTER_MODE_OPTION;

/** What the first step tells analytics. */
@Injectable()
export class ShipmentAnalytics {
  private readonly analytics = injectStepAnalytics(ADOBE_SUBMODULE_SHIPMENT_CREATION, inject(ShipmentFlow).shipmentOnline);
  private readonly store = inject(KeyValues);

  constructor() {
    injectListen()(EVENT_SETADOBEISCREATESHIPMENT, (mode) =>
      this.analytics.trackState(ADOBE_SUBMODULE_SHIPMENT_CREATION, { [Context.CTX_CREATE_SHIPMENT_MODE]: mode }),
    );
  }

  trackAction(name: string): void {
    this.analytics.trackAction(name);
  }

  async trackHandOver(details: ShipmentDetailsData): Promise<void> {
    const { originAddress: sender, destinationAddress: receiver } = details;
    this.analytics.trackAction(Actions.ACTION_SAVE_SHIPMENT_DETAILS, { ...shipmentContext(details), ...(await this.timeSpent()) });
    this.analytics.trackAction(Actions.ACTION_SAVE_SHIPMENT_ORIGIN_DETAILS, {
      ...partyContext(ORIGIN, sender),
      [Context.CTX_SHIPPER_EXPORTER]: sender.exportImport === 'Y' ? SHIPPEREXPORTER : NONSHIPPEREXPORTER,
    });
    this.analytics.trackAction(Actions.ACTION_SAVE_SHIPMENT_DESTINATION_DETAILS, {
      ...partyContext(DESTINATION, receiver),
      [Context.CTX_RECEIVER_IMPORTER]: receiver.exportImport === 'Y' ? RECEIVERIMPORTER : NONRECEIVERIMPORTER,
    });
  }

  /** The seconds since a flow was chosen. */
  private async timeSpent(): Promise<Record<string, number>> {
    const start = await this.store.get<number>(STEP_1_START_TIME).catch(() => undefined);
    return start ? { [Context.CTX_TIME_SPENT]: (Date.now() - start) / 1000 } : {};
  }
}

function shipmentContext(details: ShipmentDetailsData) {
  const { packages, insuredValue } = details.ratesDTO;
  return {
    ...FROM_HOMEPAGE,
    [Context.CTX_SHIPMENT_TYPE]: details.selectedPackageType,
    [Context.CTX_IS_CUSTOM_PACKAGE]: isOwnSize(packages[packages.length - 1]),
    [Context.CTX_NUM_PACKAGE]: packages.length,
    [Context.CTX_SHIPMENT_REFERENCE]: details.shipmentReference ?? '',
    [Context.CTX_INSURED_VALUE]: insuredValue || '',
    ...(details.selectedPackageType === 'document'
      ? { [Context.CTX_ITEM_DESCRIPTION]: details.itemDescription ?? '' }
      : {
          [Context.CTX_SHIPMENT_PURPOSE]: details.shipmentPurpose ?? '',
          [Context.CTX_DUTY_TAX_PAID_BY]: details.dutiesTaxes ?? '',
          [Context.CTX_CUSTOMS_TERMS_OF_TRADE]: details.termsOfTrade ?? '',
        }),
  };
}

/** Of the tax numbers it tells only whether they were given. */
function partyContext(side: string, { businessContact, taxID, EORINumber }: SchedulePickup) {
  return {
    [Context.CTX_SHIPPING_ADDRESS_MODE]: side,
    [Context.CTX_BUSINESS_PARTY]: businessContact === 'Y' ? BUSINESSPARTY : NONBUSINESS,
    [Context.CTX_VAT_ID]: toIndicator(!!taxID),
    [Context.CTX_EORI_NUMBER]: toIndicator(!!EORINumber),
  };
}
