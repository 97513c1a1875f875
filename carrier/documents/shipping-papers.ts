import { countryName } from '../data/countries.ts';
import { partyOf, type CreatedShipment } from '../state/created-shipments.ts';
import { pieceIds } from '../state/parcels.ts';
import { qrPicture } from './codes.ts';
import { pdf, type Block } from './sheet.ts';

interface Paper {
  /** Whether a shipment has it. */
  isFor: (shipment: CreatedShipment) => boolean;
  make: (shipment: CreatedShipment) => Promise<Buffer>;
}

const QR_CODE = 'QRCode_PNG';
const WITH_ANTI_DRUG_LETTER: readonly unknown[] = ['CO', 'MX'];

const isPrinted = ({ labelLess }: CreatedShipment) => labelLess !== 'Y';
const isPaperless = ({ invoiceType, sendCusInvElectronically }: CreatedShipment) => !!invoiceType && sendCusInvElectronically === 'Y';

/** The documents of an online shipment, by the `fileName` that the app knows them by. */
const PAPERS: Partial<Record<string, Paper>> = {
  transportLabel: { isFor: isPrinted, make: transportLabel },
  wayBillLabel: { isFor: isPrinted, make: waybill },
  [QR_CODE]: { isFor: (shipment) => !isPrinted(shipment), make: ({ shipmentId }) => qrPicture(shipmentId) },
  commercialInvoiceLabel: { isFor: (shipment) => shipment.invoiceType === 'M' && !isPaperless(shipment), make: customsInvoice },
  pltLabels: { isFor: isPaperless, make: customsInvoice },
  shipmentReceiptLabel: { isFor: () => true, make: receipt('Shipment receipt') },
  vatInvoiceLabel: { isFor: ({ otherAccountPayment }) => otherAccountPayment === 'Y', make: receipt('VAT receipt') },
  shipmentCOOLabel: {
    isFor: ({ isCertificateOfOrigin }) => isCertificateOfOrigin === 'Y',
    make: statement('Certificate of origin', 'The goods of this shipment were made in the countries that its invoice names.'),
  },
  idemnityLetter: {
    isFor: ({ indemnityLetterPrinting }) => indemnityLetterPrinting === 'Y',
    make: statement('Letter of indemnity', 'This shipment breaks no sanctions, and the sender answers for any claim that it does.'),
  },
  antiDrugLetter: {
    isFor: ({ senderCtryCd, dutiable }) => dutiable === 'Y' && WITH_ANTI_DRUG_LETTER.includes(senderCtryCd),
    make: statement('Anti-drug letter', 'This shipment holds no narcotics and nothing from which they are made.'),
  },
};

/** The documents as replies and lists name them; their content is fetched by `documentId`. */
export function papersOf(shipment: CreatedShipment) {
  const fileNames = Object.keys(PAPERS).filter((fileName) => PAPERS[fileName]?.isFor(shipment));
  return fileNames.map((fileName) => ({
    fileName,
    documentId: `${shipment.shipmentId}-${fileName}`,
    documentType: fileName === QR_CODE ? 'PNG' : 'PDF',
    mimeType: fileName === QR_CODE ? 'image/png' : 'application/pdf',
    attachment: '',
  }));
}

export function makePaper(shipment: CreatedShipment, documentId: string): Promise<Buffer> | undefined {
  const paper = papersOf(shipment).find((each) => each.documentId === documentId);
  return paper && PAPERS[paper.fileName]?.make(shipment);
}

function transportLabel(shipment: CreatedShipment): Promise<Buffer> {
  const { shipmentId, productName = '', totalShipmentWeight, weightUOM } = shipment;
  const { ctryCd, postCd, ctyNm } = partyOf(shipment, 'receiver');
  const sheets = pieceIds(shipmentId, Number(shipment.totalPackagePieces)).map((piece, index, all) => ({
    title: productName,
    blocks: [
      ...addresses(shipment),
      { large: `${ctryCd} ${postCd || ctyNm}` },
      `Piece ${index + 1} of ${all.length}, ${totalShipmentWeight} ${weightUOM} in all`,
      { barcode: shipmentId },
      { barcode: piece },
    ],
  }));
  return pdf(sheets, 'label');
}

function waybill(shipment: CreatedShipment): Promise<Buffer> {
  const { shipmentId, productName, totalPackagePieces, totalShipmentWeight, weightUOM, summaryShipContent, documentDescription } = shipment;
  const lines = [productName, `Pieces: ${totalPackagePieces}`, `Weight: ${totalShipmentWeight} ${weightUOM}`];
  const blocks = [
    'Hand this sheet to the courier. It does not go on the package.',
    ...addresses(shipment),
    { heading: 'Shipment', lines: [...lines, summaryShipContent || documentDescription] },
    { barcode: shipmentId },
  ];
  return pdf([{ title: 'Waybill', blocks }]);
}

function customsInvoice(shipment: CreatedShipment): Promise<Buffer> {
  const {
    shipmentId,
    invoiceNo,
    purpose,
    termsOfTrade,
    remarks,
    totalInvoiceValue = '',
    declaredValueCurrency,
    comodityDetails = [],
  } = shipment;
  const items = comodityDetails.map((item) => [item.description, item.commCode, item.orgnCtryCd, item.qty, item.totalUnitAmt]);
  const total = [`Total in ${declaredValueCurrency}`, '', '', '', totalInvoiceValue];
  const blocks = [
    ...addresses(shipment),
    { heading: `Waybill ${shipmentId}`, lines: [invoiceNo && `Invoice ${invoiceNo}`, purpose, termsOfTrade, remarks] },
    { table: [['Item', 'Code', 'Made in', 'Quantity', 'Value'], ...items, total] },
  ];
  return pdf([{ title: shipment.invoiceCategory === 'proforma' ? 'Pro forma invoice' : 'Commercial invoice', blocks }]);
}

function receipt(title: string): Paper['make'] {
  return (shipment) => {
    const {
      shipmentId,
      productName,
      shipmentManifestationDate,
      productCurrency = '',
      productPrice = '',
      productPriceDetails = [],
    } = shipment;
    const hasTaxLine = productPriceDetails.some(({ category }) => category === 'tax');
    const charges = productPriceDetails.map(({ name, price, netPrice }) => [name, (hasTaxLine && netPrice) || price]);
    const blocks = [
      ...addresses(shipment),
      { heading: `Waybill ${shipmentId}`, lines: [productName, shipmentManifestationDate] },
      shipment.hideTariff === 'Y'
        ? 'Charged to your account at its own rates.'
        : { table: [['Item', productCurrency], ...charges, ['Total', productPrice]] },
    ];
    return pdf([{ title, blocks }]);
  };
}

function statement(title: string, text: string): Paper['make'] {
  return (shipment) => pdf([{ title, blocks: [`Waybill ${shipment.shipmentId}`, ...addresses(shipment), text, 'Date and signature:'] }]);
}

function addresses(shipment: CreatedShipment): Block[] {
  return (['sender', 'receiver'] as const).map((side) => {
    const { name, companyNm, addLn1, addLn2, addLn3, postCd, ctyNm, ctryCd } = partyOf(shipment, side);
    const lines = [name, companyNm, addLn1, addLn2, addLn3, `${postCd} ${ctyNm}`.trim(), countryName(ctryCd)];
    return { heading: side === 'sender' ? 'From' : 'To', lines };
  });
}
