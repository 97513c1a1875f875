import { countryFacts, EU_COUNTRIES, findCountry } from './countries.ts';
import { convert, CURRENCIES } from './currencies.ts';
import { INSURANCE_CODES, LIABILITY_CODES, PRODUCTS, type AddOn, type Product, type Zone } from './products.ts';

/** All that a price depends on. */
export interface Consignment {
  /** The country of whoever pays. */
  countryCd: string;
  from: string;
  to: string;
  /** YYYY-MM-DD */
  date: string;
  /** The real weight or that of the size, whichever is more. */
  kilograms: number;
  isDutiable: boolean;
  way: 'online' | 'account' | 'counter' | 'phone';
  /** The share of the transport that a promo code takes off. */
  discount: number;
  protection?: 'insurance' | 'liability';
  insuredEuros: number;
  /** Codes of the chosen add-ons and of the services for a home address ("TK") and for paid duties ("DD"). */
  services: readonly string[];
}

/** One line of a price, in euros without tax. */
interface Charge {
  name: string;
  code: string;
  /** "SCH" comes with the product, "XCH" was chosen. */
  serviceChrgCd: '' | 'SCH' | 'XCH';
  euros: number;
  labelKey?: string;
}

/** Express: euros for the first half kilogram and for each further kilogram, and working days on the way. */
const ZONES: Record<Zone, { first: number; perKilogram: number; days: number }> = {
  domestic: { first: 9, perKilogram: 0.9, days: 1 },
  continent: { first: 24, perKilogram: 3.2, days: 1 },
  world: { first: 46, perKilogram: 8.5, days: 3 },
};
const WAYS: Record<Consignment['way'], number> = { online: 1, account: 0.8, counter: 1.1, phone: 1.2 };
const SERVICES = [
  { code: 'TK', label: 'Residential address', price: 2.5 },
  { code: 'DD', label: 'Duties and taxes paid', price: 15 },
];
const VAT = 0.21;

/** Drop-offs cost the same however they are paid, and Economy is sold at service points alone. */
const WITH_DROP_OFF_RATES = ['DE'];

function zoneOf({ from, to }: Consignment): Zone {
  if (from === to) return 'domestic';
  return countryFacts(from)?.continent === countryFacts(to)?.continent ? 'continent' : 'world';
}

/** Every product that is sold on the lane, with its price, its charges and its add-ons as the backend lists them. */
export function priceList(consignment: Consignment) {
  const { countryCd, isDutiable } = consignment;
  const zone = zoneOf(consignment);
  return PRODUCTS.filter(({ onlyIn = countryCd }) => onlyIn === countryCd).flatMap((product) => {
    const code = product.codes[zone === 'domestic' ? 0 : isDutiable ? 2 : 1];
    if (!code) return [];
    const addOns = product.addOns.filter(({ zones }) => zones?.includes(zone) ?? true);
    const isAtCounter = product.factor < 1 && WITH_DROP_OFF_RATES.includes(countryCd);
    return {
      product,
      code,
      category: isAtCounter ? 'walkFlow' : product.category,
      days: ZONES[zone].days + product.slower,
      ...bill([...carriage(consignment, product, code), ...extras(consignment, product, addOns)], consignment),
      addonServices: addOns.map((addOn) => listed(addOn, consignment)),
    };
  });
}

function carriage(consignment: Consignment, { factor }: Product, code: string): Charge[] {
  const { countryCd, date, discount, kilograms, way } = consignment;
  const zone = zoneOf(consignment);
  const { first, perKilogram } = ZONES[zone];
  const wayFactor = way === 'counter' && WITH_DROP_OFF_RATES.includes(countryCd) ? 1 : WAYS[way];
  const transport = (first + perKilogram * (billed(kilograms) - 0.5)) * factor * wayFactor;
  const fuel = 0.12 + Number(date.slice(5, 7)) / 200;
  const charges: (Charge | false)[] = [
    { name: 'TRANSPORTATION CHARGES', code, serviceChrgCd: '', euros: transport },
    { name: 'Fuel surcharge', code: 'FF', serviceChrgCd: 'SCH', euros: transport * fuel },
    { name: 'Security check', code: 'SC', serviceChrgCd: 'SCH', euros: 0 },
    zone === 'world' && { name: 'Emergency situation', code: 'CR', serviceChrgCd: 'SCH', euros: billed(kilograms) * 0.8 },
    discount > 0 && { name: 'Discount', code: '', serviceChrgCd: '', euros: -transport * discount, labelKey: 'quote_label_discount' },
  ];
  return charges.filter((charge) => !!charge);
}

/** Weight is billed by the half kilogram. */
export const billed = (kilograms: number): number => Math.max(Math.ceil(kilograms * 2 - 0.001) / 2, 0.5);

function extras(consignment: Consignment, { isInsured }: Product, addOns: readonly AddOn[]): Charge[] {
  const { protection = isInsured && 'insurance', services } = consignment;
  const wanted = protection === 'insurance' ? INSURANCE_CODES : LIABILITY_CODES;
  const protections = protection ? addOns.filter(({ code }) => wanted.includes(code)).slice(-1) : [];
  const chosen = [...addOns, ...SERVICES].filter(
    ({ code }) => services.includes(code) && ![...INSURANCE_CODES, ...LIABILITY_CODES].includes(code),
  );
  return [...protections, ...chosen].map((each) => ({
    name: each.label,
    code: each.code,
    serviceChrgCd: 'XCH',
    euros: eurosFor(each, consignment),
  }));
}

const eurosFor = ({ code, price }: Pick<AddOn, 'code' | 'price'>, { insuredEuros }: Consignment): number =>
  INSURANCE_CODES.includes(code) ? Math.max(price, insuredEuros * 0.015) : price;

/** Each line is rounded first, so that the lines add up to the total. */
function bill(charges: Charge[], consignment: Consignment) {
  const { from, to, kilograms } = consignment;
  const { currency, rounded, local } = moneyOf(consignment.countryCd);
  const taxRate = from === to || (EU_COUNTRIES.includes(from) && EU_COUNTRIES.includes(to)) ? VAT : 0;
  const lines = charges.map((charge) => ({ ...charge, net: local(charge.euros), tax: rounded(local(charge.euros) * taxRate) }));
  const sum = (part: 'net' | 'tax') => lines.reduce((total, line) => total + line[part], 0);
  const common = { currency, taxLevel: taxRate ? 1 : 0, taxRate: text(taxRate * 100), billableWeight: text(billed(kilograms)) };
  return {
    currency,
    productPrice: text(sum('net') + sum('tax')),
    deliveryOptionServiceDetails: [
      ...lines.map(({ name, code, serviceChrgCd, labelKey, net, tax }) => ({
        ...common,
        productName: name,
        productPrice: text(net + tax),
        netPrice: text(net),
        rateAmnt: text(tax),
        serviceChrgCd,
        code,
        localCode: code,
        labelKey,
      })),
      { ...common, productName: 'VAT/TAX', productPrice: text(sum('tax')) },
    ],
  };
}

function listed(addOn: AddOn, consignment: Consignment) {
  const { code, label, desc, hidden } = addOn;
  const { currency, local } = moneyOf(consignment.countryCd);
  const price = text(local(eurosFor(addOn, consignment)));
  return { type: 'S', code, localCode: code, name: label, label, desc, price, netPrice: price, currency, visible: hidden ? 'N' : 'Y' };
}

function moneyOf(countryCd: string) {
  const own = findCountry(countryCd)?.ISOCur ?? '';
  const currency = convert('1', 'EUR', own) ? own : 'EUR';
  const decimals = Number(CURRENCIES.find(({ ISOCur }) => ISOCur === currency)?.DecPlc ?? 2);
  const rounded = (amount: number) => Number(amount.toFixed(decimals));
  return { currency, rounded, local: (euros: number) => rounded(Number(convert(String(euros), 'EUR', currency))) };
}

/** The backend writes every amount with three decimals. */
const text = (amount: number): string => amount.toFixed(3);
