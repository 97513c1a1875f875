import * as AppConstants from '../constants/app-constants';
import { toIndicator } from '../records/indicator';
import { AddOnService, RateOption, ShipmentCharge } from '../records/rates';
import { ShipmentCreation } from '../records/shipment-creation';

/** In the order in which they are shown; of some there is only one. */
const SHOWN_CHARGES: readonly { category: string; single?: true }[] = [
  { category: AppConstants.SHIPMENTCREATE_PRODUCTCATEGORY_PRODUCT, single: true },
  { category: AppConstants.SHIPMENTCREATE_PRODUCTCATEGORY_BUNDLEDSERVICE },
  { category: AppConstants.SHIPMENTCREATE_PRODUCTCATEGORY_OPTIONALSERVICE },
  { category: AppConstants.SHIPMENTCREATE_PRODUCTCATEGORY_TAX },
  { category: AppConstants.SHIPMENTCREATE_PRODUCTCATEGORY_DISCOUNTAPPLIED, single: true },
];

const INSURANCES: readonly string[] = [
  AppConstants.SHIPMENTCREATE_RATES_II,
  AppConstants.SHIPMENTCREATE_RATES_IB,
  AppConstants.SHIPMENTCREATE_RATES_IE,
  AppConstants.SHIPMENTCREATE_RATES_IG,
];

/** The product that was chosen, with what it cost. */
export function setShipmentCreationXKT(stored: ShipmentCreation): RateOption {
  const charges = stored.productPriceDetails ?? [];
  return {
    name: stored.productName || '',
    amount: stored.productPrice || '',
    currency: stored.productCurrency || '',
    productCode: stored.productCode || '',
    productLocalCode: stored.productLocalCode || '',
    eddDate: stored.eddDate || '',
    eddTime: stored.eddTime || '',
    latestBooking: stored.productLatestBooktime || '',
    addonServices: setAddOnservices(charges),
    deliveryOptionDetails: [],
    deliveryOptionDetailsNew: setDeliveryOptionDetailsNew(charges),
    windowCutOffTimes: [],
    isLabelless: stored.labelLess === 'Y',
    isPLT: stored.isPLT === 'Y',
    senderSrvaCd: stored.senderSrvaCd || '',
    senderFcId: stored.senderFcId || '',
    senderFcCd: stored.senderFcCd || '',
    receiverSrvaCd: stored.receiverSrvaCd || '',
    receiverFcId: stored.receiverFcId || '',
    receiverFcCd: stored.receiverFcCd || '',
    quotedDlvdtm: stored.quotedDlvdtm || '',
    quotedDlvdtmOffSet: stored.quotedDlvdtmOffSet || '',
    quotedDlvdtmTycd: stored.quotedDlvdtmTycd || '',
    puDate: stored.puDate || '',
    puStartTime: '',
    serviceEndTime: '',
    hideTariff: toIndicator(stored.hideTariff),
    hidePickup: toIndicator(stored.hidePickup),
    hideTransittime: toIndicator(stored.hideTransittime),
  };
}

function setDeliveryOptionDetailsNew(charges: ShipmentCharge[]): ShipmentCharge[] {
  return SHOWN_CHARGES.flatMap(({ category, single }) => charges.filter((charge) => charge.category === category).slice(0, single && 1));
}

function setAddOnservices(charges: ShipmentCharge[]): AddOnService[] {
  return charges
    .filter((charge) => isAddOn(charge) && charge.name?.toUpperCase() !== AppConstants.SHIPMENTCREATE_RATES_TRANSPORTATION_COST)
    .map((charge) => ({ ...charge, code: charge.code ?? '' }));
}

function isAddOn({ category, code = '' }: ShipmentCharge): boolean {
  if (category === AppConstants.SHIPMENTCREATE_PRODUCTCATEGORY_OPTIONALSERVICE) return true;
  return category === AppConstants.SHIPMENTCREATE_PRODUCTCATEGORY_BUNDLEDSERVICE && INSURANCES.includes(code.toUpperCase());
}
