import { toIndicator } from '@app/core/records/indicator';
import { ShipmentInvoice, ShipmentItem } from '@app/core/records/shipment-invoice';
import { decimalText } from '@app/core/utils/decimal-text';
import { ConfirmedShipment, getInvoiceType } from './confirmed-shipment';
import { sameNames, taken } from './fields';
import { FinalParts } from './final-parts';

const TEXTS = sameNames<ShipmentInvoice>('invoiceNo', 'remarks', 'taxNumber', 'taxNumberCd', 'taxNumberCtryCd', 'taxNumberRegisTypeCd');
const UKIMS = sameNames<ShipmentInvoice>('senderUKIMSNumber', 'senderUKIMSTypeCd', 'receiverUKIMSNumber', 'receiverUKIMSTypeCd');

// prettier-ignore
const COMMODITY_LINE = sameNames<ShipmentItem>(
  'description', 'commCode', 'qty', 'units', 'unitsCd', 'uomForPrint', 'netWeight', 'grossWeight', 'unitAmt', 'originCtryNm',
  'orgnCtryCd', 'obCommCd', 'hrmnCmdtCd', 'totalUnitAmt',
);

const VARIANTS = { '': withoutInvoice, M: withCreatedInvoice, O: withOwnInvoice };

/** The keys in which the three variants of a request differ. */
export function invoiceFields(shipment: ConfirmedShipment, parts: FinalParts): Record<string, unknown> {
  const invoiceType = getInvoiceType(shipment);
  return { invoiceType, ...VARIANTS[invoiceType](shipment, parts) };
}

/** Documents, goods that pass no customs, and goods whose invoice is brought to the counter. */
function withoutInvoice({ rates }: ConfirmedShipment) {
  return {
    invoiceNo: '',
    invoiceValue: '',
    totalInvoiceValue: '',
    totalLineItem: '1',
    summaryShipContent: rates.summarizeShipmentContent || '',
    sendCusInvElectronically: '',
    taxNumber: '',
    taxNumberCd: '',
    taxNumberCtryCd: '',
    taxNumberRegisTypeCd: '',
    comodityDetails: [],
    commodityTotalGrossWeight: '',
    commodityTotalNetWeight: '',
    commodityTotalQty: '',
    userAttachments: [],
    shipmentAttachments: [],
  };
}

function withAnyInvoice(shipment: ConfirmedShipment) {
  const { rates, invoice, currencyDecimal } = shipment;
  return {
    ...withoutInvoice(shipment),
    ...taken(invoice, TEXTS),
    ...(rates.shipmentOnline && taken(invoice, UKIMS)),
    invoiceValue: '0',
    totalInvoiceValue: decimalText(invoice.totalInvoiceValue, currencyDecimal),
    totalLineItem: String(invoice.totalLineItem || 1),
    summaryShipContent: invoice.sumShipContents || '',
    sendCusInvElectronically: toIndicator(invoice.usingDigitalInvoice),
  };
}

function withCreatedInvoice(shipment: ConfirmedShipment, parts: FinalParts) {
  const { shipItemTotalGrossWeight, shipItemTotalNetWeight, shipItemTotalUnits } = shipment.invoice;
  const ungrouped = (total?: string | null) => String(total ?? '').replaceAll(',', '');
  return {
    ...withAnyInvoice(shipment),
    comodityDetails: parts.commodityDetailsFinal.map((line) => taken(line, COMMODITY_LINE)),
    commodityTotalGrossWeight: ungrouped(shipItemTotalGrossWeight),
    commodityTotalNetWeight: ungrouped(shipItemTotalNetWeight),
    commodityTotalQty: ungrouped(shipItemTotalUnits),
    userAttachments: parts.userAttachment,
  };
}

function withOwnInvoice(shipment: ConfirmedShipment, parts: FinalParts) {
  return { ...withAnyInvoice(shipment), measTypeCd: '', shipmentAttachments: parts.uploadInvoicesFinal };
}
