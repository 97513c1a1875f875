import * as Charges from '@app/core/constants/charges';
import { ShipmentCharge } from '@app/core/records/rates';
import { Decimal, decimalText, decimalValue } from '@app/core/utils/decimal-text';
import { ConfirmedShipment, CostLineNames } from './confirmed-shipment';

const {
  SHIPMENTCREATE_PRODUCTCATEGORY_PRODUCT: PRODUCT,
  SHIPMENTCREATE_PRODUCTCATEGORY_BUNDLEDSERVICE: BUNDLED,
  SHIPMENTCREATE_PRODUCTCATEGORY_OPTIONALSERVICE: OPTIONAL,
  SHIPMENTCREATE_PRODUCTCATEGORY_TAX: TAX,
  SHIPMENTCREATE_PRODUCTCATEGORY_DISCOUNTAPPLIED: DISCOUNT,
  XKT_SERVICECHARGECODE_XCH: CHARGEABLE,
} = Charges;

/** Services that count as a part of the product, whatever their charge code says. */
const BUNDLED_SERVICES: readonly unknown[] = [
  Charges.XKT_SERVICECODE_II,
  Charges.XKT_SERVICECODE_IB,
  Charges.XKT_SERVICECODE_TK,
  Charges.XKT_SERVICECODE_DD,
  Charges.XKT_SERVICECODE_DU,
  Charges.XKT_SERVICECODE_EA,
  Charges.XKT_SERVICECODE_IE,
  Charges.XKT_SERVICECODE_IG,
];

/** The product's cost lines as they are sent. A line that fits no category is left out. */
export function costLines({ product, lineNames, ratesCurrencyDecimal }: ConfirmedShipment): ShipmentCharge[] {
  const filled = (value: Decimal, decimals = ratesCurrencyDecimal) => (decimalValue(value) ? decimalText(value, decimals) : '');
  return product.deliveryOptionDetailsNew
    .map((line) => ({
      category: categoryOf(line, lineNames),
      name: line.name || '',
      price: filled(line.price),
      tax: filled(line.tax),
      billableWeight: filled(line.billableWeight, 2),
      currency: line.currency || '',
      serviceChrgCd: line.serviceChrgCd || '',
      code: line.code || '',
      localCode: line.localCode || '',
      desc: line.desc || '',
      type: line.type || '',
      netPrice: filled(line.netPrice),
      taxRate: filled(line.taxRate),
      taxLevel: decimalValue(line.taxLevel),
    }))
    .filter(({ category }) => category);
}

/** The first rule that fits decides. */
function categoryOf({ name, code, serviceChrgCd }: ShipmentCharge, names: CostLineNames): string {
  const isNamed = (label: string) => !!label && name?.toUpperCase() === label.toUpperCase();
  if (isNamed(names.transportationLabel)) return PRODUCT;
  if (serviceChrgCd === Charges.SHIPMENTCREATE_RATES_SCH || BUNDLED_SERVICES.includes(code)) return BUNDLED;
  if (isNamed(names.VATLabel)) return TAX;
  if (isNamed(names.discountLabel)) return DISCOUNT;
  return serviceChrgCd === CHARGEABLE ? OPTIONAL : '';
}

/** Taxes and discounts count in none of the sums. */
export function chargeTotals(lines: readonly ShipmentCharge[]) {
  const sum = (counts: (line: ShipmentCharge) => boolean) => lines.filter(counts).reduce((all, { price }) => all + decimalValue(price), 0);
  const isFuel = ({ localCode }: ShipmentCharge) => localCode === Charges.SHIPMENTCREATE_PRODUCT_FUEL;
  return {
    totalBaseCharges: sum((line) => line.category === PRODUCT),
    totalFuelCharges: sum((line) => line.category === BUNDLED && isFuel(line)),
    totalOtherCharges: sum((line) => line.category === BUNDLED && !isFuel(line)),
    totalAddOnsCharges: sum((line) => line.category === OPTIONAL),
  };
}

/** The services that the carrier books with an online shipment: those that follow from its choices, then those among its cost lines. */
export function rv9ServiceCharges({ rates, invoice, getQR }: ConfirmedShipment, lines: readonly ShipmentCharge[]): ShipmentCharge[] {
  if (!rates.shipmentOnline) return [];
  const paysTransport = String(rates.customerAccNo) === String(rates.transportationChargesAccForPayment);
  const hasThirdPartyAtHome = rates.isThirdPartySrv && rates.fromLocObj.ctryCd.toUpperCase() === rates.spAccntCtryCd?.toUpperCase();

  const chosen = [
    getQR && fixedService(Charges.XKT_SERVICECHARGECODE_TEC, Charges.XKT_SERVICECODE_PT),
    paysTransport && rates.isReceiverPaySrv && fixedService(Charges.XKT_SERVICECHARGECODE_TEC, Charges.XKT_SERVICECODE_DS),
    invoice.usingDigitalInvoice && fixedService(CHARGEABLE, Charges.XKT_SERVICECODE_WY),
    getQR && fixedService(Charges.XKT_SERVICECHARGECODE_TEC, Charges.XKT_SERVICECODE_PZ),
  ].filter((service) => !!service);

  const bookedByCode: readonly unknown[] = [
    Charges.XKT_SERVICECODE_AA,
    Charges.XKT_SERVICECODE_AG,
    ...(paysTransport && (rates.isTREVIKSrv || hasThirdPartyAtHome) ? [Charges.XKT_SERVICECODE_DD] : []),
    ...(rates.isResidentialSrv ? [Charges.XKT_SERVICECODE_TK] : []),
  ];
  const priced = lines.flatMap((line) => {
    if (bookedByCode.includes(line.code)) return pricedService(line, line.code);
    const isService = line.category === OPTIONAL || line.category === BUNDLED;
    return isService && line.serviceChrgCd === CHARGEABLE ? pricedService(line) : [];
  });
  return [...chosen, ...priced];
}

const fixedService = (serviceChrgCd: string, code: string) => pricedService({ name: '', serviceChrgCd, code }, code);

function pricedService(line: ShipmentCharge, usualLocalCode = ''): ShipmentCharge {
  const positive = (amount?: string | null) => (amount && decimalValue(amount) > 0 ? amount : '');
  return {
    category: '',
    name: line.name,
    price: positive(line.price),
    tax: line.tax ?? '',
    billableWeight: line.billableWeight ?? '',
    currency: line.currency ?? '',
    serviceChrgCd: line.serviceChrgCd || CHARGEABLE,
    code: line.code ?? '',
    localCode: line.localCode || usualLocalCode,
    desc: line.desc ?? '',
    type: line.type ?? '',
    netPrice: positive(line.netPrice),
    taxRate: positive(line.taxRate),
    taxLevel: line.taxLevel ?? 0,
  };
}
