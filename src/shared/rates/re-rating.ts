import { inject, Injectable } from '@angular/core';
import {
  SHIPMENTCREATE_RATES_TRANSPORTATION_COST,
  SHIPMENTCREATE_RATES_VATTAX_COST,
  XKT_SERVICECHARGECODE_XCH,
} from '@app/core/constants/charges';
import { Package } from '@app/core/records/package';
import { PartyAddress } from '@app/core/records/party-address';
import {
  AddOnService,
  findChosen,
  LocObj,
  RateOption,
  RatesData,
  RateServiceLine,
  RatesRequest,
  ShipmentCharge,
} from '@app/core/records/rates';
import { RatesService } from '@app/services/shipping/rates.service';
import { ShipmentDraft } from '@app/shared/shipment/shipment-draft';
import { Asked, askedNow } from './asked-now';
import { hasPrice, setMandatoryProductService } from './charge-lines';
import { costLinesOf } from './cost-lines';
import { RateFormats } from './rate-formats';

/** A shipment costs what its product costs by now: the last steps ask for the price once more. */
@Injectable({ providedIn: 'root' })
export class ReRating {
  private readonly draft = inject(ShipmentDraft);
  private readonly formats = inject(RateFormats);
  private readonly rates = inject(RatesService);

  /**
   * The chosen product with its add-ons at today's price, with the promo code of `shipment`; it may arrive later than it did before. The
   * draft notes when it was asked for. Nothing when it is no longer offered; fails as `RatesService.getRates` does.
   */
  async getNewRates(shipment: RatesData, chosen: RateOption): Promise<RateOption | undefined> {
    const { addonServices, isPLT, isLabelless, hideTariff, hidePickup, hideTransittime } = chosen;
    const asked = askedNow(shipment);
    const offers = await this.rates.getRates(setPrepareRates(shipment, chosen, asked), addonServices);
    const same = findChosen(offers, chosen);
    if (!same) return undefined;
    this.draft.changeValues(asked);
    const deliveryOptionDetailsNew = this.setDeliveryOptionDetails(same.deliveryOptionDetails, addonServices, shipment);
    return { ...same, addonServices, isPLT, isLabelless, hideTariff, hidePickup, hideTransittime, deliveryOptionDetailsNew };
  }

  /** Transport, services, the add-ons that weren't priced, tax. Only account holders see the lines that cost nothing. */
  private setDeliveryOptionDetails(
    lines: readonly RateServiceLine[],
    addOns: readonly AddOnService[],
    shipment: RatesData,
  ): ShipmentCharge[] {
    const hidesFreeLines = shipment.shipmentDropOff || !!shipment.otherAccountPayment;
    const shown = (some: readonly RateServiceLine[]) =>
      costLinesOf(
        (hidesFreeLines ? setMandatoryProductService(some) : some).map((line) => ({ ...line, productName: this.formats.lineName(line) })),
      );
    return [
      ...shown(lines.filter(isTransport).slice(0, 1)),
      ...shown(lines.filter((line) => !isTransport(line) && !isTax(line))),
      ...missingAddOns(lines, addOns).filter(({ price }) => !hidesFreeLines || hasPrice(price)),
      ...shown(lines.filter(isTax).slice(0, 1)),
    ];
  }
}

const isTransport = ({ productName }: RateServiceLine) => productName.toUpperCase() === SHIPMENTCREATE_RATES_TRANSPORTATION_COST;
const isTax = ({ productName }: RateServiceLine) => productName === SHIPMENTCREATE_RATES_VATTAX_COST;

/** Rates that price no service at all leave no add-on out. */
function missingAddOns(lines: readonly RateServiceLine[], addOns: readonly AddOnService[]): ShipmentCharge[] {
  const services = lines.filter(({ serviceChrgCd }) => serviceChrgCd === XKT_SERVICECHARGECODE_XCH);
  const isPriced = (addOn: AddOnService) => services.some(({ code, localCode }) => code === addOn.code && localCode === addOn.localCode);
  return addOns
    .filter((addOn) => services.length && !isPriced(addOn))
    .map(({ label = '', price, currency, code, localCode }) => ({
      name: label,
      price,
      currency,
      code,
      localCode,
      serviceChrgCd: XKT_SERVICECHARGECODE_XCH,
      desc: '',
      type: '',
    }));
}

function setPrepareRates(shipment: RatesData, { productCode, productLocalCode }: RateOption, asked: Asked): RatesRequest {
  const { timezoneOffset = '', otherAccountPayment } = shipment;
  return {
    productCode,
    productLocalCode,
    addOnsAllowed: true,
    timezoneOffset,
    ...asked,

    fromLocObj: placeOf(shipment.fromLocObj),
    toLocObj: placeOf(shipment.toLocObj),
    senderTaxId: shipment.fromLocObj.taxID,
    isShipmentDomestic: shipment.isShipmentDomestic,
    isShipmentExport: shipment.isShipmentExport,
    isShipmentImport: shipment.isShipmentImport,

    packages: shipment.packages as Package[],
    dimensionWeight: shipment.dimensionWeight,
    weightDecimalPlace: shipment.weightDecimalPlace ?? 2,
    dutiable: shipment.dutiable,
    currencyCode: shipment.currencyCode,
    declaredValue: shipment.declaredValue,
    declaredCurrency: shipment.declaredCurrency,

    isShipmentIns: shipment.isShipmentIns || 'N',
    insuredValue: shipment.insuredValue,
    isExtendedLiabilitySrv: shipment.isExtendedLiabilitySrv,
    isResidentialSrv: shipment.isResidentialSrv,

    isShipmentDropOff: shipment.shipmentDropOff,
    shipmentCategory: shipment.shipmentCategory,
    shipmentAccountType: shipment.shipmentAccountType,
    customerAccNo: otherAccountPayment ? null : shipment.customerAccNo,
    isThirdPartyTransportSrv: !!shipment.isThirdPartyTransportSrv,
    isDutyTaxesSrv: shipment.isTREVIKSrv,
    isThirdPartySrv: shipment.isThirdPartySrv,
    dtAccntCtryCd: shipment.dtAccntCtryCd,
    isPromocodeValid: shipment.isPromocodeValid,
    promocode: shipment.promocode,
  };
}

function placeOf({ ctryCd, ctryNm, ctyNm, sbNm = '', postCd, ctryDivNm = '' }: PartyAddress): LocObj {
  return { ctryCd, ctryNm, ctyNm, dist: sbNm, zip: postCd, cDivCd: '', cDivNm: ctryDivNm };
}
