/**
 * Describes each kind of packaging once, in metric units, and expands it into the records of a
 * country's list. packageTypesOf picks the ways of shipping that apply and pairs them with the
 * table in its order; record then builds the entry, taking the title by code and working out the
 * metric and imperial halves with one function. A new kind therefore needs a row in the table and
 * titles under the same code.
 */
interface PackageType {
  code: string;
  /** A file under static/img/packages. */
  picture: string;
  /** What it holds: goods, papers or both. */
  holds: '1' | '2' | '3';
  /** Length, width and height in centimetres; the largest ones of the user's own packaging. */
  size: readonly [number, number, number];
  /** Kilograms. */
  weight: number;
  maxWeight: number;
}

const OWN = 'OWN';

const TYPES: readonly PackageType[] = [
  { code: OWN, picture: '', holds: '3', size: [120, 80, 80], weight: 0, maxWeight: 70 },
  { code: 'ENV', picture: 'envelope.svg', holds: '2', size: [32, 24, 1], weight: 0.2, maxWeight: 0.5 },
  { code: 'BAG', picture: 'bag.svg', holds: '3', size: [38, 30, 4], weight: 0.5, maxWeight: 3 },
  { code: 'BXS', picture: 'box.svg', holds: '1', size: [30, 20, 10], weight: 1, maxWeight: 5 },
  { code: 'BXM', picture: 'box.svg', holds: '1', size: [40, 30, 20], weight: 5, maxWeight: 15 },
  { code: 'BXL', picture: 'box.svg', holds: '1', size: [60, 40, 35], weight: 10, maxWeight: 30 },
  { code: 'TUB', picture: 'tube.svg', holds: '3', size: [95, 12, 12], weight: 1, maxWeight: 5 },
];

const TITLES: Record<string, Record<string, string>> = {
  OWN: { en: 'My own packaging', de: 'Eigene Verpackung', es: 'Mi propio embalaje', fr: 'Mon propre emballage', nl: 'Eigen verpakking' },
  ENV: { en: 'Envelope', de: 'Umschlag', es: 'Sobre', fr: 'Enveloppe', nl: 'Envelop' },
  BAG: { en: 'Padded bag', de: 'Polstertasche', es: 'Bolsa acolchada', fr: 'Pochette rembourrée', nl: 'Luchtkussenzak' },
  BXS: { en: 'Small box', de: 'Kleine Schachtel', es: 'Caja pequeña', fr: 'Petite boîte', nl: 'Kleine doos' },
  BXM: { en: 'Medium box', de: 'Mittlere Schachtel', es: 'Caja mediana', fr: 'Boîte moyenne', nl: 'Middelgrote doos' },
  BXL: { en: 'Large box', de: 'Große Schachtel', es: 'Caja grande', fr: 'Grande boîte', nl: 'Grote doos' },
  TUB: { en: 'Tube', de: 'Rolle', es: 'Tubo', fr: 'Tube', nl: 'Koker' },
};

/** Mexico keeps a list for each way of shipping; elsewhere one serves both. */
const FLOWS: Partial<Record<string, readonly string[]>> = { MX: ['clickFlow', 'walkFlow'] };

/** Kilograms; what a package should weigh at most that is imported through a service point. */
const MAX_IMPORT_WEIGHT = 20;

/** The package types that a country offers for one way of shipping, or for "ALL". */
export function packageTypesOf(countryCd: string, shipmentCategory: string) {
  // Outside Mexico the single empty flow passes the filter whatever is asked, which gives seven
  // records with an empty shipmentCategory. In Mexico "ALL" gives fourteen, "CLICKFLOW" in any
  // letter case seven, and an unknown category none.
  return (FLOWS[countryCd] ?? [''])
    .filter((flow) => !flow || shipmentCategory === 'ALL' || flow.toLowerCase() === shipmentCategory.toLowerCase())
    .flatMap((flow) => TYPES.map((type) => record(countryCd, flow, type)));
}

function record(countryCd: string, shipmentCategory: string, { code, picture, holds, size, weight, maxWeight }: PackageType) {
  const isOwn = code === OWN;
  // Converts first and rounds to two decimals afterwards, so both halves start from the exact
  // metric value: 120 cm becomes "120.00" and "47.24", 70 kg becomes "70.00" and "154.32".
  const measures = (inUnits: (kilograms: number) => number, inLengths: (centimetres: number) => number) => {
    const [length, width, height] = size.map((centimetres) => inLengths(centimetres).toFixed(2));
    // The user's own packaging starts at zero and its table size serves as the maximum alone; for
    // the rest the size is fixed and equals the maximum.
    const fixed = isOwn ? { length: '0.00', width: '0.00', height: '0.00' } : { length, width, height };
    const usual = inUnits(weight).toFixed(2);
    return {
      ...fixed,
      weight: usual,
      defaultWeight: usual,
      maxLength: length,
      maxWidth: width,
      maxHeight: height,
      maxWeight: inUnits(maxWeight).toFixed(2),
      ...(isOwn && shipmentCategory === 'walkFlow' && { maxImportWeight: inUnits(MAX_IMPORT_WEIGHT).toFixed(2) }),
    };
  };
  // Dropping empty parts keeps a doubled hyphen out of the id: "BE-ENV" without a flow,
  // "MX-walkFlow-ENV" with one.
  return {
    _id: [countryCd, shipmentCategory, code].filter(Boolean).join('-'),
    countryCd,
    box_title: TITLES[code],
    label: '',
    box_image: picture,
    maxQuantityOfPackaging: '10',
    active: 'Y',
    customizable: isOwn ? 'Y' : 'N',
    isDocument: holds === '2' ? 'Y' : 'N',
    shipmentType: holds,
    packageTyCd: code,
    shipmentCategory,
    cost: '0',
    metric: { ...measures(same, same), dimensionWeight: 'KG', dimensionOthers: 'CM' },
    imperial: { ...measures(pounds, inches), dimensionWeight: 'LBS', dimensionOthers: 'INCH' },
  };
}

/**
 * Lets the metric half go through the same code as the imperial one.
 */
const same = (value: number): number => value;
const pounds = (kilograms: number): number => kilograms / 0.45359237;
const inches = (centimetres: number): number => centimetres / 2.54;
