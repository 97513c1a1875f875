import * as AppConstants from '../constants/app-constants';
import { AttachmentFile, ShipmentAttachment, SignatureAttachment } from '../records/attachment';
import { ShipmentCreation } from '../records/shipment-creation';
import { newShipmentInvoice, ShipmentInvoice, ShipmentItem } from '../records/shipment-invoice';
import { setShipmentDates } from '../utils/date-convert';
import { unFormat } from '../utils/string-util';

/** The customs invoice, and what came of the shipment once it was created. */
export function setShipmentCreation(stored: ShipmentCreation): ShipmentInvoice {
  const isElectronic = stored.sendCusInvElectronically === 'Y';
  const additionalInvoices = filesOf(stored.invoiceAttachments, AppConstants.FILE_UPLOAD_TYPE_UAI);
  return {
    ...newShipmentInvoice(),
    createInvoice: stored.invoiceType === AppConstants.SHIPMENTCREATE_CREATE_INV_TYPE,
    ownInvoice: stored.invoiceType === AppConstants.SHIPMENTCREATE_OWN_INV_TYPE,
    digitalCustInv: isElectronic,
    usingDigitalInvoice: isElectronic,
    invoiceNo: stored.invoiceNo || '',
    remarks: stored.remarks || '',
    sumShipContents: stored.summaryShipContent || '',
    totalInvoiceValue: stored.totalInvoiceValue || 0,
    ...items(stored.comodityDetails ?? []),
    ...taxNumbers(stored),

    uploadedInvoices: filesOf(stored.invoiceAttachments, AppConstants.FILE_UPLOAD_TYPE_UI),
    uploadedAddInvoices: additionalInvoices,
    addCustomInfo: additionalInvoices.length > 0,
    uploadedDigitalSignature: filesOf(stored.userAttachments, AppConstants.FILE_UPLOAD_TYPE_DS).map(signatureOf),
    uploadedCompanyLogo: filesOf(stored.userAttachments, AppConstants.FILE_UPLOAD_TYPE_CL).map(logoOf),
    shipmentAttachments: (stored.shipmentAttachment ?? []).map(documentOf),

    referenceNumber: String(stored.referenceNo ?? ''),
    shipmentId: stored.shipmentId || '',
    shipmentCreationDate: setShipmentDates(stored.shipmentCreationDate),
    shipmentDropOffDate: setShipmentDates(stored.dropOffDate),
    shipmentManifestationDate: stored.shipmentManifestationDate || '',
    shipmentManifestationTime: stored.shipmentManifestationTime || '',
    pendingPickupBooking: stored.pendingPickupBooking || 'N',
    dropOff: stored.dropOff || 'N',
    toBePickedUp: stored.toBePickedUp || 'N',
    bookingNo: stored.bookingNo || '',
    puDate: stored.puDate || '',
    readyTime: stored.readyTime || '',
    closeTime: stored.closeTime || '',
  };
}

function items(stored: ShipmentItem[]): Partial<ShipmentInvoice> {
  return {
    shipmentItems: stored.map((item, index) => ({ ...item, isShowItem: index === 0 })),
    shipItemTotalUnits: total(stored, () => '1'),
    shipItemTotalNetWeight: total(stored, ({ netWeight }) => netWeight),
    shipItemTotalGrossWeight: total(stored, ({ grossWeight }) => grossWeight),
  };
}

/** A line's weights are those of one unit. What isn't a number counts as nothing; rounding takes away only what binary fractions add. */
function total(lines: ShipmentItem[], perUnit: (line: ShipmentItem) => string | undefined): string {
  const numberOf = (text?: string) => Number(unFormat(text, false)) || 0;
  const sum = lines.reduce((subtotal, line) => subtotal + numberOf(line.qty) * numberOf(perUnit(line)), 0);
  return String(Number(sum.toFixed(6)));
}

function taxNumbers(stored: ShipmentCreation): Partial<ShipmentInvoice> {
  return {
    taxNumber: stored.taxNumber || '',
    taxNumberCd: stored.taxNumberCd || '',
    taxNumberCtryCd: stored.taxNumberCtryCd || '',
    taxNumberRegisTypeCd: stored.taxNumberRegisTypeCd || '',
    senderUKIMSNumber: stored.senderUKIMSNumber || '',
    senderUKIMSTypeCd: stored.senderUKIMSTypeCd || '',
    receiverUKIMSNumber: stored.receiverUKIMSNumber || '',
    receiverUKIMSTypeCd: stored.receiverUKIMSTypeCd || '',
  };
}

function filesOf<T extends ShipmentAttachment>(files: AttachmentFile<T>[] = [], type: string): AttachmentFile<T>[] {
  return files.filter(({ fileDetails }) => fileDetails.documentType === type);
}

function signatureOf({ fileDetails }: AttachmentFile<SignatureAttachment>): AttachmentFile<SignatureAttachment> {
  const { fileName, mimeType, attachment, documentType, name, title } = fileDetails;
  return { attachmentId: '', fileDetails: { fileName, mimeType, attachment, documentType, name, title } };
}

function logoOf({ fileDetails }: AttachmentFile): AttachmentFile {
  const { fileName, mimeType, attachment, documentType } = fileDetails;
  return { attachmentId: '', fileDetails: { fileName, mimeType, attachment, documentType } };
}

function documentOf({ fileName, mimeType, attachment, documentType, documentId }: ShipmentAttachment): ShipmentAttachment {
  return {
    fileName: fileName || '',
    mimeType: mimeType || '',
    attachment: attachment || '',
    documentType: documentType || '',
    documentId: documentId || '',
  };
}
