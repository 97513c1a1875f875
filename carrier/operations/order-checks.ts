import { promoFault } from '../data/promo-codes.ts';
import { priceList } from '../data/tariff.ts';
import { decline, refuse } from '../refusals.ts';
import { partyOf, type CreatedShipment } from '../state/created-shipments.ts';
import { faultOf } from '../state/customer-accounts.ts';

/** What the app sends to create or update a shipment. */
export type OrderRequest = CreatedShipment;

const PARTY = ['', 'Address1', 'CtyNm', 'CtryCd'];
const ALWAYS = [
  ...PARTY.flatMap((name) => [`sender${name}`, `receiver${name}`]),
  ...['transactionID', 'countryCd', 'shippingDate', 'weightUOM', 'packageDetails', 'productCode', 'productCurrency', 'productPrice'],
];

/** What else a request needs, and when. */
const NEEDED: Record<string, (request: OrderRequest) => boolean> = {
  shipmentAccntNo: (request) => isOnline(request) && !isByCard(request),
  billingAddress: isByCard,
  paymentProductId: (request) => isByCard(request) && request['paymentProvider'] === 'WL',
  schedulePickupData: (request) => isOnline(request) && request.isSchedulePickup === 'Y',
  comodityDetails: ({ invoiceType }) => invoiceType === 'M',
};

const isOnline = ({ type }: OrderRequest) => type === 'ClickFlow';

export function isByCard(request: OrderRequest): boolean {
  return isOnline(request) && request['paymentType'] === 'shipmentCreditCard';
}

/** Says no to a request that is incomplete, that can't be paid, or whose reference asks for a refusal. */
export function checkOrder(request: OrderRequest): void {
  const needed = [...ALWAYS, ...Object.keys(NEEDED).filter((name) => NEEDED[name](request))];
  const missing = needed.filter((name) => isEmpty(request[name]));
  if (missing.length) decline('SHP10005', { statusDesc: `Missing: ${missing.join(', ')}` });
  if (!(Number(request.totalShipmentWeight) > 0) || !isSold(request))
    decline('SHP10002', { statusDesc: 'No such product for this shipment' });

  const fault = askedRefusal(request) ?? accountFault(request) ?? (request.promocode && promoFault(request.promocode));
  // The provider's refusal of a payment method comes as an HTTP error.
  if (fault === 'SHP10014') refuse(fault);
  if (fault) decline(fault);
}

/** An empty text or list, or a record with nothing filled in. */
const isEmpty = (value: unknown) => !value || (typeof value === 'object' && !Object.values(value).some(Boolean));

const askedRefusal = ({ additionalReferenceInfo = '' }: OrderRequest) => /^(SHP\d{5}|pmc_\d{6})$/.exec(additionalReferenceInfo)?.[0];

function accountFault(request: OrderRequest): string | undefined {
  const { shipmentAccntNo = '' } = request;
  if (!isOnline(request) || isByCard(request)) return undefined;
  return faultOf(shipmentAccntNo) ?? (shipmentAccntNo.startsWith('96') ? '10005' : undefined);
}

function isSold(request: OrderRequest): boolean {
  const products = priceList({
    countryCd: String(request['countryCd']),
    from: partyOf(request, 'sender').ctryCd,
    to: partyOf(request, 'receiver').ctryCd,
    date: String(request['shippingDate']),
    kilograms: Number(request.totalShipmentWeight),
    isDutiable: request.dutiable === 'Y',
    way: isOnline(request) ? 'online' : 'counter',
    discount: 0,
    insuredEuros: 0,
    services: [],
  });
  return products.some(({ code }) => code === request['productCode']);
}
