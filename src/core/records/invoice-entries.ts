import { AttachmentFile } from './attachment';
import { ShipmentItem } from './shipment-invoice';

/** The app makes the invoice from the items, or the user has their own; empty until they have chosen. */
export type InvoiceMode = 'create' | 'own' | '';

/** Everything the user enters in the invoice step. */
export interface InvoiceEntries {
  mode: InvoiceMode;
  sumShipContents: string;
  invoiceNo: string;
  taxNumber: string;
  UKIMSNumber: string;
  UKIMSHolder: 'shipper' | 'receiver' | '';

  // An invoice that the app makes
  shipmentItems: ShipmentItem[];
  remarks: string;
  usingDigitalInvoice: boolean;
  uploadedDigitalSignature: AttachmentFile[];
  signerName: string;
  signerTitle: string;
  uploadedCompanyLogo: AttachmentFile[];
  saveDSCLProfileSettings: boolean;
  /** The signature and logo of the user's settings were filled in, or the user has gone on without them. */
  hadSavedPictures: boolean;

  // The user's own invoice
  totalInvoiceValue: string;
  digitalCustInv: boolean;
  uploadedInvoices: AttachmentFile[];
  addCustomInfo: boolean;
  uploadedAddInvoices: AttachmentFile[];
}
