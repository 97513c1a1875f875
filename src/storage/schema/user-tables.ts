/*
 * Describes the tables that hold a user's own data; `table` only builds objects, and nothing
 * reaches the database until statements made from them are run. The order of the columns here is
 * the order in which `createStatement` declares them. Since it says IF NOT EXISTS, a column added
 * here doesn't reach a table that a device already has, unless that is dropped first. The primary
 * key decides what `insertOrReplace` overwrites: a waybill stored under two `_id`s gives two
 * shipments, and the searched waybills have no key, so whoever writes them must keep them unique.
 */
import { table } from './table';

/** Tracked shipments, to and from the user. */
export const SHIPMENTS = table('TBL_SHIPMENTS', ['_id', 'airWayBill'], {
  _id: 'TEXT',
  airWayBill: 'TEXT',
  sender: 'TEXT',
  receiver: 'TEXT',
  status: 'TEXT',
  details: 'TEXT',
  pickupDate: 'VARCHAR(14)',
  pickupTime: 'VARCHAR(5)',
  eddDate: 'VARCHAR(14)',
  eddTime: 'VARCHAR(5)',
  deliveredDate: 'VARCHAR(14)',
  deliveredTime: 'VARCHAR(5)',
  isShipmentToMe: 'VARCHAR(1)',
  orgSrvCd: 'varchar(3)',
  destSrvCd: 'varchar(3)',
  senderReference: 'TEXT',
  senderAddress1: 'TEXT',
  senderAddress2: 'TEXT',
  senderAddress3: 'TEXT',
  senderCtryCd: 'TEXT',
  senderCtyNm: 'TEXT',
  senderCtyDist: 'TEXT',
  senderZip: 'TEXT',
  receiverAddress1: 'TEXT',
  receiverAddress2: 'TEXT',
  receiverAddress3: 'TEXT',
  receiverCtryCd: 'TEXT',
  receiverCtyNm: 'TEXT',
  receiverZip: 'TEXT',
  receiverServicePointName: 'TEXT',
  readStatus: 'TEXT',
  checkPoint: 'TEXT',
  isNCCheckpoint: 'VARCHAR(1)',
  vydLink: 'TEXT',
  shipmentCreatedDate: 'VARCHAR(14)',
  actionRequired: 'VARCHAR(3)',
  actionDesc: 'VARCHAR(50)',
  earliestCheckPoint: 'VARCHAR(3)',
  earliestCheckPointDate: 'VARCHAR(14)',
  earliestCheckPointTime: 'VARCHAR(5)',
  eta: 'VARCHAR(15)',
  popInd: 'VARCHAR(1)',
  receiverCtyDist: 'TEXT',
});

/** The waybills that somebody searched for, one row for each user and waybill. */
export const TRACKING = table('TBL_TRACK_SHIPMENT', [], {
  /** "0" for a guest */
  user_id: 'TEXT',
  airWayBill: 'TEXT',
  /** YYYY-MM-DD HH:mm:ss, the device's time */
  search_date: 'VARCHAR(20)',
});

/** Booked courier pickups. */
export const SHIPMENT_SCHEDULEPICKUP = table('TBL_SHIPMENTSCHEDULEPICKUP', ['bookingNo'], {
  _id: 'TEXT',
  bookingNo: 'TEXT',
  puStatus: 'TEXT',
  puDate: 'VARCHAR(14)',
  readyTime: 'VARCHAR(6)',
  closeTime: 'VARCHAR(6)',
  puRemarks: 'TEXT',
  puInstructions: 'TEXT',
  accNumber: 'varchar(50)',
  companyNm: 'TEXT',
  name: 'TEXT',
  addLn1: 'TEXT',
  addLn2: 'TEXT',
  addLn3: 'TEXT',
  ctryCd: 'TEXT',
  ctyNm: 'TEXT',
  suburb: 'TEXT',
  postCd: 'TEXT',
  email: 'TEXT',
  mobilePhoneNo: 'TEXT',
  noPieces: 'TEXT',
  dimensionWeight: 'TEXT',
  packageWeight: 'TEXT',
  dimensionUnit: 'TEXT',
  packageLength: 'TEXT',
  packageWidth: 'TEXT',
  packageHeight: 'TEXT',
  createdDt: 'VARCHAR(14)',
  updatedDt: 'VARCHAR(14)',
});

/** The address book: the user's own addresses and contacts. */
export const USERADDRESS = table('TBL_USERADDRESS', ['_id'], {
  _id: 'TEXT',
  userObjID: 'TEXT',
  nickName: 'TEXT',
  addLn1: 'TEXT',
  addLn2: 'TEXT',
  addLn3: 'TEXT',
  ctryCd: 'TEXT',
  ctryDivNm: 'TEXT',
  ctyNm: 'TEXT',
  sbNm: 'TEXT',
  postCd: 'TEXT',
  isDefault: 'TEXT',
  lat: 'TEXT',
  lgtd: 'TEXT',
  addType: 'TEXT',
  isResidentialAddress: 'TEXT',
  name: 'TEXT',
  province: 'TEXT',
  companyNm: 'TEXT',
  ctryNm: 'TEXT',
  enableSetDefault: 'TEXT',
  shippingEmail: 'TEXT',
  shippingPhoneNo: 'TEXT',
  phoneNo: 'TEXT',
  phoneNoCtryCd: 'TEXT',
  businessContact: 'TEXT',
  taxID: 'TEXT',
  EORINumber: 'TEXT',
  shippingImportExport: 'TEXT',
  isFavouriteFrom: 'TEXT',
  isFavouriteTo: 'TEXT',
  isVatTaxID: 'TEXT',
  isTaxDocType: 'TEXT',
  taxDocTypeCode: 'TEXT',
  taxDocNumber: 'TEXT',
  /** "N" for a contact */
  isMyAddress: 'TEXT',
  phoneNoOtherType: 'TEXT',
  phoneType: 'TEXT',
  extension: 'TEXT',
  phoneNoOther: 'TEXT',
  phoneNoOtherCtryCd: 'TEXT',
  phoneNoOtherExtension: 'TEXT',
  isUSCITax: 'TEXT',
  USCINumber: 'TEXT',
  USCICode: 'TEXT',
  isCRNTax: 'TEXT',
  CRNNumber: 'TEXT',
  CRNCode: 'TEXT',
  /** When it was changed on this phone, in milliseconds. */
  changedAt: 'INTEGER',
});

/**
 * A replacing insert deletes the old row first, so one that names only `_id` and `languageCd`
 * leaves the logo and signature columns null; `updateOrInsert` keeps the columns that it isn't
 * given. SQLite allows nulls in a TEXT primary key and takes no two of them as equal, so records
 * without an `_id` pile up as new rows instead of replacing each other.
 */
export const USERSETTING = table('TBL_USERSETTING', ['_id'], {
  _id: 'TEXT',
  languageCd: 'Text',
  notifyShipment: 'TEXT',
  notifyPromotion: 'TEXT',
  notifyInfo: 'TEXT',
  logo: 'TEXT',
  logoMimeType: 'TEXT',
  logoFileName: 'TEXT',
  signature: 'TEXT',
  signatureMimeType: 'TEXT',
  signatureFileName: 'TEXT',
  signatureTitle: 'TEXT',
  signatureName: 'TEXT',
});

/** The user's customer account numbers. */
export const TVEXUSERACCNO = table('TBL_TVEXUSERACCNO', ['_id'], {
  _id: 'TEXT',
  accountNo: 'varchar(50)',
  localImp: 'varchar(1)',
});

/**
 * One row for each `commPrefType`; `_id` is an ordinary column here. Two records of the same type
 * replace each other even if their `_id` or `countryCd` differ, and the later one stays. The
 * billing portal's table takes its key and columns from this one, so a change here changes both,
 * though their rows stay apart.
 */
export const COMMPREFERENCE = table('TBL_COMM_PREFERENCE', ['commPrefType'], {
  _id: 'TEXT',
  commPrefType: 'TEXT',
  isActive: 'TEXT',
  countryCd: 'TEXT',
});

/** The same for the billing portal. */
export const INVORACOMMPREFERENCE = table('TBL_INVORA_COMM_PREFERENCE', COMMPREFERENCE.primaryKey, COMMPREFERENCE.types);

/** Announcements and offers of the user's country. */
export const NOTIFICATION = table('TBL_NOTIFICATION', ['id'], {
  id: 'TEXT',
  countryCd: 'TEXT',
  /** JSON */
  notificationDetails: 'TEXT',
  url: 'TEXT',
  expiryDt: 'TEXT',
  readStatus: 'TEXT',
  /** "I" for an announcement, "P" for an offer */
  notifyType: 'TEXT',
  publishDt: 'TEXT',
  isActive: 'TEXT',
});

/**
 * Keyed by the notice, not the waybill, so a shipment can have several rows. Replacing a row whose
 * `id` is already there also replaces `readStatus` and `ackDeliveryStatus`: a record without them
 * clears both. SQLite ignores letter case in table names, but a comparison of `name` in TypeScript
 * doesn't.
 */
export const SHIPMENT_NOTIFICATION = table('tbl_shipment_notification', ['id'], {
  id: 'TEXT',
  awbNumber: 'TEXT',
  /** "I" inbound, "O" outbound */
  shipmentType: 'TEXT',
  shipmentStatus: 'TEXT',
  actionRequired: 'TEXT',
  countryCd: 'TEXT',
  createdDt: 'TEXT',
  content: 'TEXT',
  readStatus: 'TEXT',
  isActive: 'TEXT',
  /** whether the backend knows of the delivery: "P" pending, "F" failed, "S" done */
  ackDeliveryStatus: 'TEXT',
  mngDlvryURL: 'TEXT',
});

/** Notices of the billing portal. */
export const INVORA_NOTIFICATION = table('TBL_INVORA_NOTIFICATION', ['id'], {
  id: 'TEXT',
  invoiceNo: 'TEXT',
  notifyType: 'TEXT',
  countryCd: 'TEXT',
  createdDt: 'TEXT',
  content: 'TEXT',
  readStatus: 'TEXT',
  isActive: 'TEXT',
  url: 'TEXT',
});
