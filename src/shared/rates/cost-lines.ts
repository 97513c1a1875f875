import { RateServiceLine, ShipmentCharge } from '@app/core/records/rates';

/** The charges of an offered product as the lines that a shipment keeps. */
export function costLinesOf(lines: readonly RateServiceLine[]): ShipmentCharge[] {
  return lines.map(
    ({ productName, productPrice, productTax, billableWeight, currency, serviceChrgCd, code, localCode, netPrice, taxLevel, taxRate }) => ({
      name: productName,
      price: productPrice,
      tax: productTax,
      billableWeight,
      currency,
      serviceChrgCd,
      code,
      localCode,
      desc: '',
      type: '',
      netPrice,
      taxLevel,
      taxRate,
    }),
  );
}
