import * as shipping from '../data/shipping.ts';
import type { OperationName, OperationRequest, Operations } from './operation.ts';

type OfCountry = OperationRequest<{ countryCd: string }>;
type OfLane = OperationRequest<{ dstCountryCd: string; otherAccountPayment: string }>;

const ofCountry =
  (answer: (countryCd: string) => unknown) =>
  ({ data }: OfCountry) =>
    answer(data.countryCd.toUpperCase());

const switches = shipping.SWITCHES.map((name): [OperationName, Operations[OperationName]] => [
  `shipments/${name}`,
  ofCountry((countryCd) => shipping.switchOf(name, countryCd)),
]);

export const shipmentSettingOperations: Operations = {
  ...Object.fromEntries(switches),
  'shipments/shipmentDeclareValueSettings': ofCountry(shipping.maximumValue),
  'shipments/insuranceSettings': ofCountry(shipping.insuranceOf),
  'shipments/shipmentSettings': ofCountry((countryCd) => ({ pickupSettings: shipping.pickupSettingsOf(countryCd) })),
  'shipments/uomList': () => shipping.UNITS,
  'shipments/shipmentPurposeDetails': () => shipping.PURPOSES,
  'common/shipmentDocumentDescDetails': () => shipping.DOCUMENTS,
  'shipments/shipmentCommoditySettings': () => shipping.COMMODITIES,
  'shipments/shipmentCustomsTermsDetails': () => shipping.TERMS_OF_TRADE,
  'shipments/prohibitedItems': ({ data }: OfLane) => shipping.prohibitedItems(data.dstCountryCd, data.otherAccountPayment === 'Y'),
  'shipments/shipmentPaymentBlockedCountrySettings': () => shipping.BLOCKED_FOR_PAYMENT,
  'shipments/shipmentPaymentTypeSettings': ofCountry(shipping.paymentTypes),
  'shipments/shipmentPaymentMethodSettings': shipping.paymentMethods,
  'shipments/shipmentNaftaEnabledCountryListSettings': ofCountry(shipping.naftaDestinations),
  'shipments/mrnPaperworkSettings': ofCountry(shipping.mrnPaperwork),
  'shipments/mrnCustomProcedureList': () => shipping.CUSTOMS_PROCEDURES,
};
