/*
 * Each request settles on a country first, then on a place in it, and last on the service points
 * around that place. `locatedIn` gives the points of the country their coordinates, the handler
 * orders them by distance and cuts the list, and `described` draws a card for each one left. The
 * search form has no action, so it comes back to the same handler, with country, unit and event
 * identifier in hidden fields.
 */
import { Hono } from 'hono';
import { html } from 'hono/html';
import { kilometresBetween, type Point } from '../data/coordinates.ts';
import { countryName } from '../data/countries.ts';
import { MAP_KEY } from '../data/country-settings.ts';
import { servicePointsOf } from '../data/service-points.ts';
import { byDistance, findSpot, spotIn, townAt, towns } from '../data/streets.ts';
import type { CarrierEnv } from '../state/state.ts';
import { page } from './page.ts';

type ServicePoint = ReturnType<typeof servicePointsOf>[number] & Point;

const MOST_SHOWN = 10;
const KILOMETRES_A_MILE = 1.609;

/** The service point locator: the nearest ones to an address or a position, on a map and in a list. */
export const servicePoints = new Hono<CarrierEnv>();

servicePoints.on('GET', ['/', '/results', '/ServicePointLocator/'], (context) => {
  const { countryCode, languageCountryCode, address = '', zipcode = '', latitude, longitude, u, eventIdentifier } = context.req.query();
  const here = latitude ? { lat: Number(latitude), lng: Number(longitude) } : undefined;
  // The first one that isn't empty counts: the country asked for, that of the town at the
  // position, that of the language, then GB.
  const countryCd = countryCode || (here && townAt(here)?.countryCd) || languageCountryCode || 'GB';
  // A postcode that the address already contains isn't added again: "9000 Ghent" with the zipcode
  // 9000 stays as it is, while "Ghent" becomes "Ghent 9000".
  const wanted = [address, !address.includes(zipcode) && zipcode].filter(Boolean).join(' ');
  const found = wanted ? findSpot(wanted, { countryCd }) : here;
  // Without a known place the list still starts from the country as a whole, but `found` stays
  // empty, so the cards show no distance. A typed place that isn't found doesn't fall back to the
  // position.
  const from = found ?? findSpot(countryName(countryCd), { countryCd });
  const nearest = from ? byDistance(locatedIn(countryCd), from).slice(0, MOST_SHOWN) : [];
  const distance = (point: Point) => found && inUnit(kilometresBetween(found, point), u === 'mi' ? 'mi' : 'km');

  return context.html(
    page(
      'Find a service point',
      html`<form class="search">
          ${Object.entries({ countryCode: countryCd, u, eventIdentifier }).map(
            ([name, value]) => html`<input type="hidden" name="${name}" value="${value}" />`,
          )}
          <label>City or postcode in ${countryName(countryCd)}<input name="address" value="${wanted}" /></label>
          <button>Search</button>
        </form>
        ${wanted && !found ? html`<p role="status">We don't know this place.</p>` : ''}
        ${nearest.length ? html`<div class="map" role="region" aria-label="Map"></div>` : html`<p>There are no service points here.</p>`}
        ${nearest.map((point) => described(point, distance(point)))}
        ${
          nearest.length
            ? html`<script src="/pages/service-points.js"></script>
                <script src="/pages/map/maps/api/js?key=${MAP_KEY}&callback=showServicePoints"></script>`
            : ''
        }`,
    ),
  );
});

/**
 * A point whose town or street can't be found is left out, since it would have no coordinates to
 * sort by.
 */
function locatedIn(countryCd: string): ServicePoint[] {
  return servicePointsOf(countryCd).flatMap((point) => {
    const town = towns().find(({ city, postcode, suburb }) => city === point.ctyNm && postcode === point.postCd && suburb === point.suburb);
    // Splits at the first blank only, and the group keeps the rest: "12 High Street" gives "12"
    // and "High Street".
    const [number, street] = point.addLn1.split(/ (.*)/);
    const spot = town && spotIn(town, street, Number(number));
    return spot ? { ...point, lat: spot.lat, lng: spot.lng } : [];
  });
}

/**
 * For example, 8.045 kilometres give "5.0 mi".
 */
const inUnit = (kilometres: number, unit: 'km' | 'mi'): string =>
  `${(unit === 'mi' ? kilometres / KILOMETRES_A_MILE : kilometres).toFixed(1)} ${unit}`;

const described = (point: ServicePoint, distance?: string) =>
  html`<section class="card" data-lat="${point.lat}" data-lng="${point.lng}">
    <h2>${point.svpName}</h2>
    <p>${point.addLn1}, ${point.postCd} ${point.ctyNm} ${distance && html`<span class="quiet">· ${distance}</span>`}</p>
    <p class="quiet">
      Monday to Friday ${point.open_Hour_Monday_to_Friday} – ${point.close_Hour_Monday_to_Friday}, Saturday ${point.open_Hour_Saturday} –
      ${point.close_Hour_Saturday}
    </p>
    <p class="actions">
      <button class="quiet">Show on the map</button>
      <a href="https://www.google.com/maps/dir/?api=1&destination=${point.lat.toFixed(5)},${point.lng.toFixed(5)}" target="_blank"
        >Directions</a
      >
    </p>
  </section>`;
