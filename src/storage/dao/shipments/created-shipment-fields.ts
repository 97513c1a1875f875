import * as AppConstants from '@app/core/constants/app-constants';
import { FromMeShipmentCreation } from '@app/core/records/from-me-shipment';
import { ShipmentCreation } from '@app/core/records/shipment-creation';
import {
  SHIPMENTCREATION,
  SHIPMENTCREATION_COMODITYDETAILS,
  SHIPMENTCREATION_INVOICEADDITIONALCHARGES,
  SHIPMENTCREATION_INVOICEATTACHMENTS,
  SHIPMENTCREATION_MRNDATA,
  SHIPMENTCREATION_PACKAGEDETAILS,
  SHIPMENTCREATION_PRODUCTPRICEDETAILS,
  SHIPMENTCREATION_SHIPMENTATTACHMENT,
  SHIPMENTCREATION_SHIPMENTPICKUP,
  SHIPMENTCREATION_USERATTACHMENTS,
} from '../../schema/created-shipment-tables';
import { Mapping } from './mapping';

/** One of the lists that belong to a created shipment. */
export interface ChildList extends Mapping {
  /** What a shipment brings for the table; without anything, the stored rows stay. */
  elements(shipment: FromMeShipmentCreation): readonly object[] | undefined;
  sortedBy: string;
  /** What a row as read becomes, where it isn't the record itself. */
  record?: (row: Record<string, unknown>, index: number) => object;
}

/** File types that belong to the customs invoice. */
const INVOICE_TYPES: readonly unknown[] = [AppConstants.FILE_UPLOAD_TYPE_UI, AppConstants.FILE_UPLOAD_TYPE_UAI];

type Column = (typeof SHIPMENTCREATION.columns)[number];

/** Anything but "Y" reads as "N". */
const YES_OR_NO: readonly Column[] = [
  'senderIsVatTaxID',
  'senderIsTaxDocType',
  'senderIsTaxDocTypeRegex',
  'senderIsUSCITax',
  'senderIsUSCIRegex',
  'senderIsCRNTax',
  'senderIsCRNRegex',
  'receiverIsVatTaxID',
  'receiverIsTaxDocType',
  'receiverIsTaxDocTypeRegex',
  'receiverIsUSCITax',
  'receiverIsUSCIRegex',
  'receiverIsCRNTax',
  'receiverIsCRNRegex',
  'otherAccountPayment',
  'isThirdPartyTransportSrv',
  'hideTariff',
  'hidePickup',
  'hideTransittime',
  'eur1Declaration',
  'citiesDeclaration',
  'naftaDeclaration',
  'isCertificateOfOrigin',
];

const MAIN_FIELDS: Partial<Record<Column, keyof ShipmentCreation>> = {
  productEddDate: 'eddDate',
  productEddtime: 'eddTime',
  senderName: 'sender',
  senderAddLn1: 'senderAddress1',
  senderAddLn2: 'senderAddress2',
  senderAddLn3: 'senderAddress3',
  senderPostCd: 'senderZip',
  senderCountryCode: 'senderCtryCd',
  receiverName: 'receiver',
  receiverAddLn1: 'receiverAddress1',
  receiverAddLn2: 'receiverAddress2',
  receiverAddLn3: 'receiverAddress3',
  receiverPostCd: 'receiverZip',
  receiverCountryCode: 'receiverCtryCd',
  isTREVIKSrv: 'isDutyTaxesSrv',
};

const MAIN_READ: Partial<Record<Column, string>> = {
  senderCtryNm: displayName('senderCountryCode', 'senderCtryNm'),
  receiverCtryNm: displayName('receiverCountryCode', 'receiverCtryNm'),
  totalDimensionalWeight: 'upper(totalDimensionalWeight)',
  weightUOM: 'upper(weightUOM)',
  pendingPickupBooking: `ifnull(nullif(pendingPickupBooking, ''), 'N')`,
  dropOff: `ifnull(nullif(dropOff, ''), 'N')`,
  toBePickedUp: `ifnull(nullif(toBePickedUp, ''), 'N')`,
  ...Object.fromEntries(YES_OR_NO.map((column) => [column, `iif(${column} = 'Y', 'Y', 'N')`])),
};

export const MAIN: Mapping = {
  table: SHIPMENTCREATION,
  fields: MAIN_FIELDS,
  read: Object.fromEntries(SHIPMENTCREATION.columns.map((column) => [column, `ifnull(${MAIN_READ[column] ?? column}, '')`])),
};

/** By the field that holds the list when a created shipment is read. */
export const CHILD_LISTS = {
  comodityDetails: {
    table: SHIPMENTCREATION_COMODITYDETAILS,
    fields: { orgnCntryCd: 'orgnCtryCd' },
    read: { originCtryNm: displayName('orgnCntryCd', 'originCtryNm') },
    elements: ({ comodityDetails }) => some(comodityDetails),
    sortedBy: 'commCode',
    record: (row, index) => ({ ...row, itemNo: index + 1, isShowUnits: false, itemUOM: '', currency: '' }),
  },
  packageDetails: {
    table: SHIPMENTCREATION_PACKAGEDETAILS,
    elements: ({ packageDetails }) => some(packageDetails),
    sortedBy: 'packageType',
  },
  productPriceDetails: {
    table: SHIPMENTCREATION_PRODUCTPRICEDETAILS,
    elements: ({ productPriceDetails }) => some(productPriceDetails),
    sortedBy: 'name',
  },
  invoiceAttachments: {
    table: SHIPMENTCREATION_INVOICEATTACHMENTS,
    elements: ({ shipmentAttachments }) => some(shipmentAttachments)?.filter(({ documentType }) => INVOICE_TYPES.includes(documentType)),
    sortedBy: 'fileName',
    record: ({ attachmentId, ...fileDetails }) => ({ attachmentId, fileDetails }),
  },
  userAttachments: {
    table: SHIPMENTCREATION_USERATTACHMENTS,
    fields: { type: 'documentType' },
    elements: ({ userAttachments }) => some(userAttachments)?.map((file) => ({ ...file, documentType: file.type })),
    sortedBy: 'fileName',
    record: (fileDetails) => ({ fileDetails }),
  },
  invoiceAdditionalCharges: {
    table: SHIPMENTCREATION_INVOICEADDITIONALCHARGES,
    elements: ({ invoiceAdditionalCharges }) => some(invoiceAdditionalCharges),
    sortedBy: 'type',
  },
  shipmentAttachment: {
    table: SHIPMENTCREATION_SHIPMENTATTACHMENT,
    elements: ({ shipmentAttachments }) => some(shipmentAttachments),
    sortedBy: 'fileName',
  },
  /** Only shipments without a reference number are picked up; the table has no column for one. */
  schedulePickupData: {
    table: SHIPMENTCREATION_SHIPMENTPICKUP,
    elements: ({ referenceNo, schedulePickupData }) => (schedulePickupData && !referenceNo ? [schedulePickupData] : undefined),
    sortedBy: 'bookingNo',
  },
  mrnDetails: {
    table: SHIPMENTCREATION_MRNDATA,
    elements: ({ mrnDetails }) => some(mrnDetails),
    sortedBy: 'mrnNumber',
  },
} satisfies Record<string, ChildList>;

/** A country as the app calls it today, or as it was called when the shipment was stored. */
function displayName(code: string, stored: string): string {
  return `ifnull((SELECT nullif(cmsName, '') FROM TBL_COUNTRIES WHERE CtryCd = upper(${code})), ${stored})`;
}

function some<T>(elements?: readonly T[]): readonly T[] | undefined {
  return elements?.length ? elements : undefined;
}
