import { Indicator } from './indicator';
import { ShipmentCategory, ShipmentContent } from './shipment-types';

/** A package type that a country offers, and, with measures filled in, one package of a quote or shipment. */
export interface Package {
  id: number;
  countryCd: string;
  /** Titles by language code, or their JSON text. */
  box_title: string | Record<string, string>;
  /** The title in the user's language. */
  box_title_locale?: string;
  /** File name of the picture; empty for the user's own packaging. */
  box_image: string;
  metric: PackageMeasures<'KG', 'CM'>;
  imperial: PackageMeasures<'LBS', 'INCH'>;
  maxQuantityOfPackaging: string;
  active: Indicator;
  /** "Y" when the user enters the size. */
  customizable: Indicator;
  isDocument?: Indicator;
  shipmentType: ShipmentContent;
  packageTyCd?: string;
  shipmentCategory: string;
  packageType: string;
  cost?: string;
  label?: string;
  /** The order in which the sizes are shown. */
  dimensionLabel: string;

  pieces?: string;
  length?: string;
  width?: string;
  height?: string;
  weight?: string;
  dimensionWeight?: 'KG' | 'LBS';
  dimensionOthers?: 'CM' | 'INCH';
}

/** What decides which package types are offered, and how they are shown. */
export interface PackageOffer {
  originCd: string;
  /** Kilograms and centimetres; else pounds and inches. */
  weight_KG: boolean;
  typeOfShipment: 'package' | 'document';
  shipmentCategory?: ShipmentCategory | 'ALL';
  /** A drop-off shipment of a user in Mexico. A quote doesn't know that yet. */
  isMXWalkFlow?: boolean;
}

/** Decimal texts. Requests say "LB" and "IN" where package data says "LBS" and "INCH". */
export interface PackageMeasures<Weight extends string = 'KG' | 'LBS', Length extends string = 'CM' | 'INCH'> {
  weight: string;
  length: string;
  width: string;
  height: string;
  maxLength: string;
  maxWidth: string;
  maxHeight: string;
  maxWeight: string;
  /** The most that a drop-off import into Mexico should weigh. */
  maxImportWeight?: string;
  defaultWeight: string;
  dimensionWeight: Weight;
  dimensionOthers: Length;
}

/** Takes the given title, else the one in the language, else the English one. */
export function setBoxTitleLocale(type: Package, language: string, title?: string): Package {
  if (title) return { ...type, box_title_locale: title };
  const titles = readTitles(type.box_title);
  if (!titles) return type;
  const key = Object.keys(titles).find((code) => code.toLowerCase() === language.toLowerCase());
  return { ...type, box_title_locale: titles[key ?? 'en'] ?? '' };
}

function readTitles(titles: Package['box_title']): Record<string, string> | undefined {
  if (typeof titles !== 'string') return titles;
  try {
    return (JSON.parse(titles) as Record<string, string> | null) ?? undefined;
  } catch {
    return undefined;
  }
}

/** The user's own packaging, for a country that lists no package types. */
export function initLocalDefaultValue(countryCd: string): Package {
  const measures = {
    length: '0.00',
    width: '0.00',
    height: '0.00',
    maxLength: '0.00',
    maxWidth: '0.00',
    maxHeight: '0.00',
    maxWeight: '9999.00',
    defaultWeight: '0.10',
  };
  return {
    id: 0,
    countryCd: countryCd.toUpperCase(),
    box_title: '{"en" : "My Own Package"}',
    box_image: '',
    metric: { ...measures, weight: '0.10', dimensionWeight: 'KG', dimensionOthers: 'CM' },
    imperial: { ...measures, weight: '0.22', dimensionWeight: 'LBS', dimensionOthers: 'INCH' },
    maxQuantityOfPackaging: '10',
    active: 'Y',
    customizable: 'Y',
    shipmentType: '3',
    shipmentCategory: '',
    packageType: '',
    dimensionLabel: 'LWH',
  };
}

/** One package line of a created shipment. */
export interface ShipmentPackage {
  packageType?: string;
  packageTyCd?: string;
  length?: string;
  width?: string;
  height?: string;
  weight?: string;
  dimensionWeight?: string;
  dimensionOthers?: string;
  boxImage?: string;
  pieces?: string;
}
