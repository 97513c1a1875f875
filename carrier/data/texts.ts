/** Texts that the backend keeps instead of the app, by "type/key". All are in English. */
const TEXTS: Record<string, string> = {
  'ShipmentProtectionLink/shipment-type_paragraph_insure-shipment': 'Protect your shipment against loss and damage.',
  'P/paymentDisclaimer': 'You pay {totalSum} now. If the shipment turns out heavier or larger than you said, we charge the difference.',
  'VatReceipt/trevik-vat-receipt': 'VAT receipt',
  'GarvioLabel/garvio-guarantee': 'On time or your money back, with the Garvio guarantee',
  'quote_label_discount/quote_label_discount-without-promo-code': 'Discount',
  'invoice/eur1-declaration-statement': 'EUR.1 (declaration of origin)',
  'invoice/cites-declaration-statement': 'CITES (declaration for protected species)',
  'invoice/nafta-declaration-statement': 'NAFTA (declaration of origin)',
  'certificate-of-origin/certificate-of-origin': 'Certificate of origin',
  'shipmentReceipt/shipment-receipt': 'Shipment receipt',
  'master reference number/master-reference-number_paragraph_add-mrn-mandatory':
    'Goods worth {mrnPriceValue}{mrnPriceCurrency} or more need an export declaration. Enter the number that customs gave you for it, so that your shipment can leave the country. {urlPlaceholder}',
  'master reference number/master-reference-number_paragraph_add-mrn-mandatory_url':
    '<a href="/content/export-guide">How to get the number</a>',
  'master reference number/master-reference-number-row_error_mrn-value-format': 'Enter 18 letters and digits, like 26BE1234567890ABC1.',
  'master reference number/master-reference-number_msg_mrn-is-optional': 'You can add the number of your export declaration.',
  'PUALERT/schedule-pickup_alert_total-weight': 'That’s heavy: please have it on a pallet or a trolley for the courier.',
  'PUALERT/schedule-pickup_error_max-total-weight': 'A courier can take {maxValue} at most.',
  'SHIPMENT PICKUP TSA/shipment-pickup_LB_TSA_paragraph-test_CMS': 'All cargo may be searched before it flies.',
  'I/shipment-type_paragraph_extended-liability-details':
    '<p>We pay up to 500 euros when documents are lost or damaged, instead of the cost of new ones alone.</p>',
  'I/insuranceKeyFacts':
    '<ul><li>Covers loss and damage on the way.</li><li>Pays the declared value.</li><li>Does not cover cash or jewellery.</li></ul>',
};

/** The text for a key; nothing when there is none. */
export function textOf(type: string, labelKey: string, origin: string): string | undefined {
  if (type === 'GarvioURL') return `${origin}/pages/guarantee`;
  if (type === 'T') return `The receiver’s ${labelKey} speeds the parcel through customs.`;
  return TEXTS[`${type}/${labelKey}`];
}
