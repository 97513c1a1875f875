import { AttachmentFile } from '@app/core/records/attachment';
import { InvoiceEntries, InvoiceMode } from '@app/core/records/invoice-entries';
import { ShipmentInvoice, ShipmentItem } from '@app/core/records/shipment-invoice';
import { decimalValue } from '@app/core/utils/decimal-text';

export function emptyEntries(mode: InvoiceMode): InvoiceEntries {
  return {
    mode,
    sumShipContents: '',
    invoiceNo: '',
    taxNumber: '',
    UKIMSNumber: '',
    UKIMSHolder: '',
    shipmentItems: [],
    remarks: '',
    usingDigitalInvoice: false,
    uploadedDigitalSignature: [],
    signerName: '',
    signerTitle: '',
    uploadedCompanyLogo: [],
    saveDSCLProfileSettings: false,
    hadSavedPictures: false,
    totalInvoiceValue: '',
    digitalCustInv: false,
    uploadedInvoices: [],
    addCustomInfo: false,
    uploadedAddInvoices: [],
  };
}

/** Whether a record holds anything worth bringing back. */
export function hasContent(invoice: ShipmentInvoice | undefined): invoice is ShipmentInvoice {
  if (!invoice) return false;
  const contents = invoice.createInvoice
    ? [invoice.shipmentItems.length, invoice.remarks]
    : [
        invoice.sumShipContents,
        decimalValue(invoice.totalInvoiceValue),
        invoice.uploadedInvoices.length,
        invoice.uploadedAddInvoices.length,
      ];
  return [invoice.invoiceNo, ...contents].some(Boolean);
}

/** What was entered for the record of an earlier visit, or of a shipment that exists. */
export function entriesOf(invoice: ShipmentInvoice, mode: InvoiceMode): InvoiceEntries {
  const { senderUKIMSNumber, receiverUKIMSNumber } = invoice;
  const common: InvoiceEntries = {
    ...emptyEntries(mode),
    sumShipContents: invoice.sumShipContents ?? '',
    invoiceNo: invoice.invoiceNo ?? '',
    taxNumber: invoice.taxNumber ?? '',
    UKIMSNumber: invoice.UKIMSNumber || senderUKIMSNumber || receiverUKIMSNumber || '',
    UKIMSHolder: senderUKIMSNumber ? 'shipper' : receiverUKIMSNumber ? 'receiver' : '',
  };
  if (mode === 'own') {
    return {
      ...common,
      digitalCustInv: invoice.digitalCustInv,
      uploadedInvoices: copyFiles(invoice.uploadedInvoices),
      addCustomInfo: invoice.addCustomInfo,
      uploadedAddInvoices: copyFiles(invoice.uploadedAddInvoices),
    };
  }
  const signer = invoice.uploadedDigitalSignature.at(0)?.fileDetails;
  return {
    ...common,
    shipmentItems: structuredClone(invoice.shipmentItems),
    remarks: invoice.remarks ?? '',
    usingDigitalInvoice: invoice.usingDigitalInvoice,
    uploadedDigitalSignature: copyFiles(invoice.uploadedDigitalSignature),
    signerName: signer?.name ?? '',
    signerTitle: signer?.title ?? '',
    uploadedCompanyLogo: copyFiles(invoice.uploadedCompanyLogo),
    saveDSCLProfileSettings: !!invoice.saveDSCLProfileSettings,
    hadSavedPictures: invoice.usingDigitalInvoice,
  };
}

/** Entries that share no rows with those that they come from. */
export function copyEntries(entries: InvoiceEntries): InvoiceEntries {
  return {
    ...entries,
    shipmentItems: structuredClone(entries.shipmentItems),
    uploadedDigitalSignature: copyFiles(entries.uploadedDigitalSignature),
    uploadedCompanyLogo: copyFiles(entries.uploadedCompanyLogo),
    uploadedInvoices: copyFiles(entries.uploadedInvoices),
    uploadedAddInvoices: copyFiles(entries.uploadedAddInvoices),
  };
}

/** A form marks the rows of its lists, so it shares none with a record. The contents, which are large, aren't copied. */
export function copyFiles(files: readonly AttachmentFile[]): AttachmentFile[] {
  return files.map(({ attachmentId, fileDetails }) => ({ attachmentId, fileDetails }));
}

/** Weights and values of a line are those of one unit. */
export function itemTotals(items: readonly ShipmentItem[]): Record<'units' | 'netWeight' | 'grossWeight' | 'value', number> {
  const sum = (perUnit: (item: ShipmentItem) => string | undefined) =>
    items.reduce((total, item) => total + decimalValue(item.qty) * decimalValue(perUnit(item)), 0);
  return {
    units: sum(() => '1'),
    netWeight: sum(({ netWeight }) => netWeight),
    grossWeight: sum(({ grossWeight }) => grossWeight),
    value: sum(({ unitAmt }) => unitAmt),
  };
}
