import { ContactDetails } from './contact-details';
import { Indicator } from './indicator';

export { formatShippingDate as convertDate } from '../utils/date-convert';

/** One courier pickup: the form, the stored booking and the body of the request. It also carries an address through shipment creation. */
export interface SchedulePickup extends ContactDetails {
  /** YYYY-MM-DD */
  puDate: string;
  serviceAreaCd: string;
  facilityCd: string;
  /** HH:mm, as are the other times */
  readyTime: string;
  closeTime: string;
  minTimeDiff: string;
  /** The meeting point. */
  puRemarks: string;
  puInstructions: string;
  accNumber: string;
  mobilePhoneNo: string;
  email: string;
  companyNm: string;
  name: string;
  addLn1: string;
  addLn2: string;
  addLn3: string;
  ctryCd: string;
  ctryNm: string;
  ctyNm: string;
  suburb: string;
  postCd: string;
  ctryDivNm: string;
  ctryDivCd: string;
  userLngCd: string;
  noPieces: number | string;
  /** The weight unit, "KG" or "LB". */
  dimensionWeight: string;
  /** The length unit, "CM" or "IN". */
  dimensionUnit: string;
  packageWeight: string;
  packageLength: string;
  packageWidth: string;
  packageHeight: string;
  puStatus: string;
  totalShipmentWeight: string;

  _id?: string;
  bookingNo?: string;
  puCutOffTime?: string;
  /** "S" today, "A" a later day. */
  puType?: string;
  /** The created shipment or waybill to fetch; empty when booked for an account. */
  shipmentId?: string;
  nickName?: string;
  phoneNo?: string;
  phoneNoCtryCd?: string;
  shippingEmail?: string;
  isFavouriteFrom?: Indicator;
  isFavouriteTo?: Indicator;
  relationshipType?: string;
  exportImport?: Indicator;
  srvaCd?: string;
  facCd?: string;
  timezoneOffset?: string;
  isPickUp?: boolean;
  isDropOff?: boolean;
  /** The meeting point is in the user's own words. */
  isShowOthers?: boolean;
  cutOffInfo?: CutOffInfo | null;
  userConsentAgreement?: unknown;
  userId?: string;
  showDetails?: boolean;
  createdDt?: string;
  updatedDt?: string;
}

/** A pickup with everything that is given and filled; the rest is empty. */
export function newSchedulePickup(given: object = {}): SchedulePickup {
  return {
    puDate: '',
    serviceAreaCd: '',
    facilityCd: '',
    readyTime: '',
    closeTime: '',
    minTimeDiff: '',
    puRemarks: '',
    puInstructions: '',
    accNumber: '',
    mobilePhoneNo: '',
    email: '',
    companyNm: '',
    name: '',
    addLn1: '',
    addLn2: '',
    addLn3: '',
    ctryCd: '',
    ctryNm: '',
    ctyNm: '',
    suburb: '',
    postCd: '',
    ctryDivNm: '',
    ctryDivCd: '',
    userLngCd: '',
    noPieces: 0,
    dimensionWeight: '',
    dimensionUnit: '',
    packageWeight: '',
    packageLength: '',
    packageWidth: '',
    packageHeight: '',
    puStatus: '',
    totalShipmentWeight: '',
    ...Object.fromEntries(Object.entries(given).filter(([, value]) => value)),
  };
}

/** A copy with its times as requests have them: forms keep hours and minutes only. */
export function withSeconds(pickup: SchedulePickup): SchedulePickup {
  const [readyTime, closeTime] = [pickup.readyTime, pickup.closeTime].map((time) => time && `${time}:00`);
  return { ...pickup, readyTime, closeTime, puCutOffTime: pickup.puCutOffTime && `${pickup.puCutOffTime}:00` };
}

export interface SchedulePickupGroupData {
  shipmentSchedulePickupGroup: { shipmentSchedulePickup: SchedulePickup[] }[];
}

/** One account in the filter of the pickup history. */
export interface AccountNumberOption {
  accNumber: string;
  accNumberCount: number;
  accNumberSelected: boolean;
}

/** The pickup booked with a created shipment, as stored with it; without fields when there is none. */
export interface PickupBooking {
  bookingNo?: string;
  puStatus?: string;
  puDate?: string;
  readyTime?: string;
  closeTime?: string;
  puRemarks?: string;
  puInstructions?: string;
  accNumber?: string;
  email?: string;
  mobilePhoneNo?: string;
  companyNm?: string;
  name?: string;
  addLn1?: string;
  addLn2?: string;
  addLn3?: string;
  ctryCd?: string;
  ctyNm?: string;
  suburb?: string;
  ctryDivNm?: string;
  ctryDivCd?: string;
  postCd?: string;
  noPieces?: number | string;
  dimensionWeight?: string;
  packageWeight?: number | string;
}

/** Until when today's pickups can be booked at the origin. */
export interface CutOffInfo {
  orgFcCd: string;
  orgFcId: string;
  orgSrvACd: string;
  /** The first possible pickup date, YYYY-MM-DD. */
  publishDt: string;
  serviceEndTm: string;
  serviceStrtTm: string;
  windowCutOffTimes: PickupWindow[];
}

/** Times are HH:mm. */
export interface PickupWindow {
  puCutoffTm: string;
  bkgCutoffTm: string;
  /** The shortest time between ready and closing. */
  minPuBkgTimeDiff: string;
}
