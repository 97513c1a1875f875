/*
 * Turns shipment records into parties and makes sample records. The fields of a party lie flat in
 * the record, with the side before the name, as in `senderZip`: `partyOf` gathers them, and
 * `party` writes them. `createdShipment` joins these with the dates, the flags for the waiting
 * state and the parts for pickup, product, contents and payment. Those parts are largely fixed
 * texts, so amounts that belong together have to be kept in step by hand.
 */
import dayjs from 'dayjs';
import { countryName } from '../data/countries.ts';
import { addressFields, type Party } from './parties.ts';
import type { Pickup } from './pickups.ts';
import type { State } from './state.ts';

/** A shipment as the app created it: what it sent, in the words of the outbound list. */
export interface CreatedShipment extends Partial<Record<TextField, string>> {
  /** "WalkFlow" is handed in at a service point, "ClickFlow" has its waybill from the start. */
  type: 'WalkFlow' | 'ClickFlow';
  /** The waybill number, of a "WalkFlow" shipment only once it is handed in. */
  shipmentId: string;
  referenceNo: string;
  /** Which of these is "Y" tells what it waits for. */
  dropOff: string;
  toBePickedUp: string;
  /**
   * "Y" along with `toBePickedUp` while a pickup is wanted but not booked yet.
   */
  pendingPickupBooking: string;
  /**
   * The row for the tax has no `code` and an empty `netPrice`.
   */
  productPriceDetails?: (Record<'category' | 'name' | 'price' | 'netPrice', string> & { code?: string })[];
  comodityDetails?: Record<'description' | 'commCode' | 'orgnCtryCd' | 'qty' | 'totalUnitAmt', string>[];
  /**
   * In a sample it is there only when a pickup is booked.
   */
  schedulePickupData?: Pickup;
  shipmentAttachments?: { documentId?: string; attachment?: string }[];
  /**
   * Lets any other field through as `unknown`, so reading one takes a cast, as in `partyOf`.
   */
  [field: string]: unknown;
}

/** The texts that the carrier itself reads. */
// prettier-ignore
type TextField =
  | 'additionalReferenceInfo' | 'bookingNo' | 'declaredValueCurrency' | 'documentDescription' | 'dutiable' | 'eddDate' | 'eddTime'
  | 'hideTariff' | 'invoiceCategory' | 'invoiceNo' | 'invoiceType' | 'isSchedulePickup' | 'productCurrency' | 'productName'
  | 'productPrice' | 'promocode' | 'returnUrl' | 'shipmentAccntNo' | 'summaryShipContent' | 'totalInvoiceValue'
  | 'totalPackagePieces' | 'totalShipmentWeight' | 'weightUOM';

export function partyOf(shipment: CreatedShipment, side: 'sender' | 'receiver'): Party {
  // The empty name reads the field `sender` or `receiver` itself, which holds the person's name. A
  // missing field becomes an empty text.
  const field = (name: string) => (shipment[side + name] as string | undefined) ?? '';
  return {
    name: field(''),
    companyNm: field('Company'),
    addLn1: field('Address1'),
    addLn2: field('Address2'),
    addLn3: field('Address3'),
    sbNm: field('SbNm'),
    postCd: field('Zip'),
    ctyNm: field('CtyNm'),
    ctryCd: field('CtryCd'),
    email: field('Email'),
    mobileNo: field('MobilePhoneNo'),
  };
}

/** What a shipment waits for. */
export type Waiting = 'dropOff' | 'pickup' | 'booking';

/** A shipment as somebody would have created it some days ago. */
export function createdShipment(
  state: State,
  given: Pick<CreatedShipment, 'type' | 'shipmentId' | 'referenceNo'> & {
    sender: Party;
    receiver: Party;
    /**
     * "pickup" means a booked one, "booking" one that still has to be booked.
     */
    waiting: Waiting;
    daysAgo: number;
  },
): CreatedShipment {
  const { type, shipmentId, referenceNo, sender, receiver, waiting, daysAgo } = given;
  const created = dayjs(state.now()).subtract(daysAgo, 'day');
  // Counts from the day of creation, not from today: with `daysAgo` 3, the pickup on `day(1)` was
  // two days ago and the delivery on `day(3)` is today.
  const day = (days: number) => created.add(days, 'day').format('YYYY-MM-DD');
  const flag = (value: boolean) => (value ? 'Y' : 'N');
  // The flags follow from `waiting`: "dropOff" sets only `dropOff`, "pickup" sets
  // `isSchedulePickup` and `toBePickedUp`, and "booking" sets `pendingPickupBooking` besides those
  // two. Only "pickup" gets booking details, as spreading `false` adds nothing.
  return {
    type,
    shipmentId,
    referenceNo,
    userLngCd: 'en',
    shipmentCreatedDate: day(0),
    shipmentManifestationDate: created.format('DD MMM YYYY'),
    shipmentManifestationTime: created.format('HH:mm'),
    isSchedulePickup: flag(waiting !== 'dropOff'),
    dropOff: flag(waiting === 'dropOff'),
    toBePickedUp: flag(waiting !== 'dropOff'),
    pendingPickupBooking: flag(waiting === 'booking'),
    dropOffDate: waiting === 'dropOff' ? day(5) : '',
    ...(waiting === 'pickup' && pickup(sender, day(1))),
    ...party('sender', sender),
    ...party('receiver', receiver),
    ...product(day(3)),
    ...contents(sender.ctryCd),
    ...payment,
  };
}

/**
 * Adds what `addressFields` is not relied on for; where both give the same name, the value from
 * here wins, since it is spread last.
 */
function party(side: 'sender' | 'receiver', address: Party): Record<string, string> {
  const fields = {
    Company: address.companyNm,
    Email: address.email,
    MobilePhoneNo: address.mobileNo,
    SbNm: address.sbNm,
    CtryNm: countryName(address.ctryCd),
    ResAdd: 'N',
  };
  return {
    ...addressFields(side, address),
    ...Object.fromEntries(Object.entries(fields).map(([name, value]) => [side + name, value ?? ''])),
  };
}

/**
 * The booking stands in the record twice, at the top level and within `schedulePickupData`; both
 * come from one object, so they can't differ.
 */
function pickup(sender: Party, puDate: string) {
  const booking = { bookingNo: 'TVK4711', puDate, readyTime: '10:00', closeTime: '17:00' };
  const { name, addLn1, postCd, ctyNm, ctryCd } = sender;
  const what = { noPieces: '1', packageWeight: '2.00', dimensionWeight: 'KG' };
  return {
    ...booking,
    schedulePickupData: { ...booking, ...what, puStatus: 'SCHEDULED', puRemarks: 'Reception', name, addLn1, postCd, ctyNm, ctryCd },
  };
}

/**
 * The sums agree: 40.00 and 8.20 net, with 21% tax of 8.40 and 1.72, make 48.40 and 9.92, together
 * 58.32. The tax row repeats 8.40 + 1.72 = 10.12, which those prices already include, so adding up
 * all three rows would count it twice.
 */
function product(eddDate: string) {
  const charge = { currency: 'EUR', taxLevel: '1', taxRate: '21.00', billableWeight: '2.000' };
  return {
    productName: 'Trevik Express',
    productCode: 'P',
    productLocalCode: 'P',
    productPrice: '58.32',
    productCurrency: 'EUR',
    eddDate,
    eddTime: 'By End of Day',
    baseCharges: '40.00',
    fuelCharges: '8.20',
    shipmentSpecialServicesCharges: '0.00',
    othercharges: '0.00',
    productPriceDetails: [
      {
        ...charge,
        category: 'product',
        name: 'Transportation charges',
        code: 'P',
        localCode: 'P',
        price: '48.40',
        netPrice: '40.00',
        tax: '8.40',
      },
      {
        ...charge,
        category: 'bundledService',
        name: 'Fuel surcharge',
        code: 'FF',
        localCode: 'FF',
        price: '9.92',
        netPrice: '8.20',
        tax: '1.72',
      },
      { ...charge, category: 'tax', name: 'VAT/TAX', price: '10.12', netPrice: '' },
    ],
  };
}

/**
 * Three pieces at 15.00 make the 45.00 that also stands as declared value and invoice total. The
 * goods take the sender's country as their origin.
 */
function contents(orgnCtryCd: string) {
  return {
    packageCategory: 'package',
    packageDetails: [
      {
        packageType: 'My own packaging',
        packageTyCd: 'OWN',
        pieces: '1',
        length: '30',
        width: '20',
        height: '15',
        weight: '2',
        dimensionWeight: 'KG',
        dimensionOthers: 'CM',
      },
    ],
    totalPackages: '1',
    totalPackagePieces: '1',
    totalShipmentWeight: '2.00',
    weightUOM: 'kg',
    chargeableWeight: '2.000',
    volumetricWeight: '1.80',
    summaryShipContent: 'Books',
    purpose: 'Gift',
    dutiable: 'Y',
    declaredValue: '45.00',
    declaredValueCurrency: 'EUR',
    totalInvoiceValue: '45.00',
    invoiceType: 'M',
    comodityDetails: [
      {
        description: 'Illustrated books',
        commCode: '4901.99',
        qty: '3',
        units: 'Pieces',
        unitsCd: 'PCS',
        netWeight: '0.6',
        grossWeight: '0.6',
        unitAmt: '15.00',
        totalUnitAmt: '45.00',
        orgnCtryCd,
      },
    ],
  };
}

/**
 * The account is one of the sample numbers in the customer accounts; its start, 95, marks it there
 * as one that can pay.
 */
const payment = { paymentType: 'shipmentAccount', shipmentAccntNo: '950000001', senderCurrency: 'EUR' };
