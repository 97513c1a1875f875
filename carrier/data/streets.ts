import { centreOf, kilometresBetween, type Point } from './coordinates.ts';
import { countryFacts, countryName, HOME_COUNTRIES } from './countries.ts';
import { findPlaces, type Place } from './places.ts';

/** A known place with its point on the map. */
export type Town = Place & Point & { country: string };

/** Something on the map: a house, a street without a number, or a town as a whole. */
export interface Spot extends Point {
  town: Town;
  street?: string;
  number?: number;
}

/** The streets are invented: one grid for the whole world, with blocks of this many degrees. Those from west to east have names. */
export const BLOCK = { lat: 0.001, lng: 0.002 };
/** How far the streets reach around a town, in kilometres. */
export const TOWN_RADIUS = 6;
const HOUSE_WIDTH = 0.0002;
const HOUSES_A_SIDE = 60;
/** How far a house stands from its street. */
const FRONT_GARDEN = 0.0002;

const STREETS =
  `Station Square, Mill Lane, Church Street, Linden Avenue, Market Street, Harbour Road, School Lane, Park Avenue, Bridge Street,
  Orchard Way, Castle Road, Baker's Row, Meadow Lane, Canal Street, Maple Avenue, Garden Street, Tower Road, Weaver's Walk, Rose Lane,
  Abbey Street`.split(/,\s+/);

const wrapped = (index: number, length: number): number => ((index % length) + length) % length;

export const streetName = (row: number): string => STREETS[wrapped(row, STREETS.length)];

/** Some blocks are parks, in which there is no house. */
export const isPark = (row: number, column: number): boolean => wrapped(row * 7 + column * 11 + (row >> 2) * (column >> 1), 17) === 0;

let known: readonly Town[] | undefined;

/** All places on the map. The further postcodes of a city lie in rows beside its centre. */
export function towns(): readonly Town[] {
  return (known ??= Object.keys(HOME_COUNTRIES).flatMap(townsOf));
}

function townsOf(countryCode: string): Town[] {
  const country = countryName(countryCode);
  return findPlaces({ countryCode }).flatMap((place, index, all) => {
    const centre = centreOf(countryCode, place.city);
    const nth = all.slice(0, index).filter(({ city }) => city === place.city).length;
    return centre ? { ...place, country, lat: centre.lat + Math.floor(nth / 3) * 0.025, lng: centre.lng + (nth % 3) * 0.04 } : [];
  });
}

export function townAt(point: Point): Town | undefined {
  const [nearest] = byDistance(towns(), point);
  return kilometresBetween(nearest, point) <= TOWN_RADIUS ? nearest : undefined;
}

export function byDistance<T extends Point>(things: readonly T[], point: Point): T[] {
  return things.toSorted((a, b) => kilometresBetween(point, a) - kilometresBetween(point, b));
}

/** The address of a point; nothing outside the towns. Odd numbers stand north of their street. */
export function spotAt(point: Point): Spot | undefined {
  const town = townAt(point);
  if (!town) return undefined;
  const row = Math.round(point.lat / BLOCK.lat);
  const street = streetName(row);
  const isInPark = isPark(Math.floor(point.lat / BLOCK.lat), Math.floor(point.lng / BLOCK.lng));
  if (isInPark) return { town, street, lat: row * BLOCK.lat, lng: point.lng };
  const house = wrapped(Math.floor((point.lng - town.lng) / HOUSE_WIDTH), HOUSES_A_SIDE);
  return { ...point, town, street, number: house * 2 + (point.lat > row * BLOCK.lat ? 1 : 2) };
}

/** Where a house of a town stands, or a street begins. */
export function spotIn(town: Town, street?: string, number?: number): Spot {
  if (!street) return { town, lat: town.lat + FRONT_GARDEN, lng: town.lng + HOUSE_WIDTH / 2 };
  const first = Math.round(town.lat / BLOCK.lat) - STREETS.length / 2;
  const row = first + wrapped(STREETS.indexOf(street) - first, STREETS.length);
  const house = wrapped(Math.ceil((number ?? 1) / 2) - 1, HOUSES_A_SIDE);
  const side = number ? (number % 2 ? FRONT_GARDEN : -FRONT_GARDEN) : 0;
  return { town, street, number, lat: row * BLOCK.lat + side, lng: town.lng + (house + 0.5) * HOUSE_WIDTH };
}

export function addressOf({ town, street, number }: Spot): string {
  return [joined(number, street), town.suburb, joined(town.postcode, town.city), town.country].filter(Boolean).join(', ');
}

interface Search {
  /** Only in this country. */
  countryCd?: string;
  /** The nearest to this point first. */
  near?: Point;
}

/** The addresses that hold a text as it is typed: "12 Mill", "Mill Lane, 9000", "Ghen". */
export function suggestSpots(text: string, search: Search): Spot[] {
  const typed = words(text).trim();
  const number = Number(/^\d{1,3}(?= )/.exec(typed)?.[0]) || undefined;
  return townsFor(search)
    .flatMap((town) => [spotIn(town), ...STREETS.map((street) => spotIn(town, street, number ?? 1))])
    .filter((spot) => words(addressOf(spot)).includes(typed));
}

/** The best match for a whole address in any order. A country alone leads to its capital. */
export function findSpot(text: string, search: Search = {}): Spot | undefined {
  const holds = (part: string) => !!part && words(text).includes(words(part));
  const score = ({ countryCd, country, city, postcode, suburb }: Town) =>
    4 * Number(holds(city)) +
    3 * Number(holds(postcode)) +
    Number(holds(suburb)) +
    (holds(country) ? (city === countryFacts(countryCd)?.capital ? 2.5 : 2) : 0);
  const scored = townsFor(search).map((town) => ({ town, score: score(town) }));
  const [best] = scored.sort((a, b) => b.score - a.score);
  const street = STREETS.find(holds);
  if (!best || !(best.score || (street && search.near))) return undefined;
  return spotIn(best.town, street, (street && Number(/\b\d{1,3}\b/.exec(text)?.[0])) || undefined);
}

function townsFor({ countryCd, near }: Search): readonly Town[] {
  const found = countryCd ? towns().filter((town) => town.countryCd === countryCd.toUpperCase()) : towns();
  return near ? byDistance(found, near) : found;
}

const joined = (...parts: (string | number | undefined)[]): string => parts.filter(Boolean).join(' ');

/** With a blank around each word, so that only whole words are found, and without accents. */
const words = (text: string): string =>
  ` ${text
    .normalize('NFD')
    .replace(/\p{M}/gu, '')
    .toLowerCase()
    .replace(/[^\p{L}\d]+/gu, ' ')} `.replace(/ +/g, ' ');
