import { comes, timeAt } from '../data/couriers.ts';
import { utcOffset } from '../data/places.ts';
import { promoFault } from '../data/promo-codes.ts';
import { priceList } from '../data/tariff.ts';
import { decline, deny, refuse } from '../refusals.ts';
import { partyOf, type CreatedShipment } from '../state/created-shipments.ts';
import { faultOf } from '../state/customer-accounts.ts';
import { consignmentOf } from './rates.ts';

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

/** Says no to a request that is incomplete or too late, that can't be paid, whose reference asks for a refusal, or whose price is stale. */
export function checkOrder(request: OrderRequest, now: Date): void {
  const needed = [...ALWAYS, ...Object.keys(NEEDED).filter((name) => NEEDED[name](request))];
  const missing = needed.filter((name) => isEmpty(request[name]));
  if (missing.length) deny(`Missing: ${missing.join(', ')}`);
  const late = tooLate(request, now);
  if (late) deny(late);
  const price = Number(request.totalShipmentWeight) > 0 ? priceOf(request) : undefined;
  if (!price) deny('No such product for this shipment');

  const fault = askedRefusal(request) ?? accountFault(request) ?? (request.promocode && promoFault(request.promocode));
  // The provider's refusal of a payment method comes as an HTTP error.
  if (fault === 'SHP10014') refuse(fault);
  if (fault) decline(fault);
  if (Number(request.productPrice) !== Number(price)) deny(`This shipment costs ${price}, not ${request.productPrice}`);
}

/** Nothing goes on a day that has passed, or with a courier who doesn't come then. */
function tooLate(request: OrderRequest, now: Date): string | undefined {
  const offset = (request['timezoneOffset'] as string | undefined) || undefined;
  const shippingDate = String(request['shippingDate']);
  if (!(shippingDate >= timeAt(offset, now).slice(0, 10))) return `It is too late for ${shippingDate}`;
  const pickup = isOnline(request) && request.isSchedulePickup === 'Y' ? request.schedulePickupData : undefined;
  if (!pickup) return undefined;
  const there = timeAt(utcOffset(pickup['serviceAreaCd'] as string, now) ?? offset, now);
  return comes(pickup, there) ? undefined : `No courier comes on ${pickup.puDate} from ${pickup.readyTime} to ${pickup.closeTime}`;
}

/** An empty text or list, or a record with nothing filled in. */
const isEmpty = (value: unknown) => !value || (typeof value === 'object' && !Object.values(value).some(Boolean));

const askedRefusal = ({ additionalReferenceInfo = '' }: OrderRequest) => /^(SHP\d{5}|pmc_\d{6})$/.exec(additionalReferenceInfo)?.[0];

function accountFault(request: OrderRequest): string | undefined {
  const { shipmentAccntNo = '' } = request;
  if (!isOnline(request) || isByCard(request)) return undefined;
  return faultOf(shipmentAccntNo) ?? (shipmentAccntNo.startsWith('96') ? '10005' : undefined);
}

/** What the tariff asks for the product, for the shipment as the request describes it. Nothing when it isn't sold on the lane. */
function priceOf(request: OrderRequest): string | undefined {
  const text = (name: string) => (request[name] as string | undefined) ?? '';
  const [from, to] = [partyOf(request, 'sender'), partyOf(request, 'receiver')];
  const packages = request['packageDetails'] as Record<'pieces' | 'weight' | 'length' | 'width' | 'height', string>[];
  const consignment = consignmentOf({
    countryCode: text('countryCd'),
    publishDate: text('shippingDate'),
    ...{ originCountryCode: from.ctryCd, originCity: from.ctyNm, originZip: from.postCd },
    ...{ destinationCountryCode: to.ctryCd, destinationCity: to.ctyNm, destinationZip: to.postCd },
    dimensionWeight: text('weightUOM'),
    packages: packages.map(({ pieces, weight, length, width, height }) => ({
      pieces,
      ...{ packageWeight: weight, packageLength: length, packageWidth: width, packageHeight: height },
    })),
    isDutiable: request.dutiable,
    currency: text('senderCurrency'),
    customerAccNo: isByCard(request) ? null : request.shipmentAccntNo,
    shipmentAccountType: text('shipmentAccountType'),
    shipmentCategory: request.type,
    isShipmentIns: text('isShipmentIns'),
    insuredValue: text('insuredValue'),
    isExtendedLiabilitySrv: text('isExtendedLiabilitySrv') === 'Y',
    isPromocodeValid: text('isPromocodeValid'),
    promocode: request.promocode,
    // The services that were chosen are known only by their cost lines.
    products: request.productPriceDetails?.map(({ code = '' }) => ({ code })),
  });
  return priceList(consignment).find(({ code }) => code === request['productCode'])?.productPrice;
}
