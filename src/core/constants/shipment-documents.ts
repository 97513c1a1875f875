/** File names by which the documents of a created shipment are recognised. */
export const SHIPMENTCREATE_TRANSPORTLABEL = 'transportLabel';
export const SHIPMENTCREATE_WAYBILLLABEL = 'wayBillLabel';
export const SHIPMENTCREATE_COMMERCIALINVOICELABEL = 'commercialInvoiceLabel';
export const SHIPMENTCREATE_VATINVOICELABEL = 'vatInvoiceLabel';
export const SHIPMENTCREATE_SHIPMENTRECEIPTLABEL = 'shipmentReceiptLabel';
export const SHIPMENTCREATE_SHIPMENTCOOLABEL = 'shipmentCOOLabel'; // certificate of origin
export const SHIPMENTCREATE_IDEMNITYLETTER = 'idemnityLetter'; // spelt as the backend sends it
export const SHIPMENTCREATE_ANTIDRUGLABEL = 'antiDrugLetter';
export const SHIPMENTCREATE_DIGITALCUSTOMINVOICELABEL = 'pltLabels'; // labels of paperless trade
export const SHIPMENTCREATE_QRCODE = 'QRCode_PNG'; // takes the place of a label
