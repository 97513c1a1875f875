import { FieldTree } from '@angular/forms/signals';
import { emptyInvoice, ShipmentInvoice } from '@app/core/records/shipment-invoice';
import { decimalText } from '@app/core/utils/decimal-text';
import { printedNumber } from '@app/core/utils/printed-number';
import { newAttachment } from '@app/shared/pictures/attached-files';
import { copyFiles } from './invoice-entries';
import { InvoiceForm } from './invoice-form';
import { knownTaxNumber } from './invoice-terms';

type Fields = Partial<ShipmentInvoice>;

/** The value of a field that the user can see. One that has stopped applying, with another product or destination, isn't sent. */
function shown<T>(field: FieldTree<T>, otherwise: T): T {
  return field().hidden() ? otherwise : field().value();
}

/** The record of what is entered by now, complete or not. */
export function invoiceRecordOf(invoice: InvoiceForm): ShipmentInvoice {
  const earlier = invoice.earlier();
  const { invoiceNo, remarks } = invoice.model();
  const hasTotal = invoice.items().length > 0 || !!invoice.model().totalInvoiceValue;
  return {
    ...emptyInvoice(earlier?.referenceNumber),
    shipmentCreationDate: earlier?.shipmentCreationDate ?? '',
    shipmentDropOffDate: earlier?.shipmentDropOffDate ?? '',
    createInvoice: invoice.createInvoice(),
    ownInvoice: invoice.ownInvoice(),
    invoiceNo: invoiceNo.trim(),
    sumShipContents: shown(invoice.fields.sumShipContents, '').trim(),
    remarks: remarks.trim(),
    totalInvoiceValue: hasTotal ? invoice.total() : null,
    totalLineItem: String(invoice.items().length || 1),
    ...taxNumber(invoice),
    ...UKIMSNumber(invoice),
    ...items(invoice),
    ...(invoice.ownInvoice() ? documents(invoice) : pictures(invoice)),
  };
}

function items(invoice: InvoiceForm): Fields {
  if (!invoice.items().length) return {};
  const { units, netWeight, grossWeight } = invoice.totals();
  const currency = invoice.currencyCode();
  return {
    shipmentItems: structuredClone(invoice.items()).map((item, index) => ({ ...item, currency, isShowItem: index === 0 })),
    shipItemTotalUnits: decimalText(units, 0),
    shipItemTotalNetWeight: decimalText(netWeight, invoice.weightDecimals()),
    shipItemTotalGrossWeight: decimalText(grossWeight, invoice.weightDecimals()),
  };
}

/** The pictures stay when the invoice goes on paper, so that they are back when the user thinks again. */
function pictures({ model, fields, terms }: InvoiceForm): Fields {
  const { usingDigitalInvoice, uploadedDigitalSignature, uploadedCompanyLogo, signerName, signerTitle } = model();
  const signer = { name: signerName.trim(), title: signerTitle.trim() };
  return {
    usingDigitalInvoice: usingDigitalInvoice && (terms().enablePLT || !terms().isShipmentOnline),
    uploadedDigitalSignature: uploadedDigitalSignature.map(({ fileDetails }) => newAttachment({ ...fileDetails, ...signer })),
    uploadedCompanyLogo: copyFiles(uploadedCompanyLogo),
    saveDSCLProfileSettings: shown(fields.saveDSCLProfileSettings, false),
  };
}

function documents({ fields }: InvoiceForm): Fields {
  const digitalCustInv = shown(fields.digitalCustInv, false);
  return {
    digitalCustInv,
    usingDigitalInvoice: digitalCustInv,
    uploadedInvoices: copyFiles(shown(fields.uploadedInvoices, [])),
    addCustomInfo: shown(fields.addCustomInfo, false),
    uploadedAddInvoices: copyFiles(shown(fields.uploadedAddInvoices, [])),
  };
}

function taxNumber({ fields, terms }: InvoiceForm): Fields {
  const { tax } = terms();
  const typed = shown(fields.taxNumber, '').trim();
  const { number, countryCd } = knownTaxNumber(typed, tax) ?? { number: typed, countryCd: '' };
  return {
    taxNumber: number,
    taxNumberCd: tax?.customerFacingCode ?? '',
    taxNumberCtryCd: countryCd,
    taxNumberRegisTypeCd: tax?.registrationTypeCode ?? '',
  };
}

function UKIMSNumber({ fields, terms }: InvoiceForm): Fields {
  const typed = shown(fields.UKIMSNumber, '');
  const number = printedNumber(typed, (form) => !!terms().UKIMSNoRegex?.test(form)) ?? typed;
  const holder = number && fields.UKIMSHolder().value();
  const of = (party: string) => (holder === party ? [number, terms().UKIMSCode] : ['', '']);
  const [senderUKIMSNumber, senderUKIMSTypeCd] = of('shipper');
  const [receiverUKIMSNumber, receiverUKIMSTypeCd] = of('receiver');
  return { UKIMSNumber: number, senderUKIMSNumber, senderUKIMSTypeCd, receiverUKIMSNumber, receiverUKIMSTypeCd };
}
