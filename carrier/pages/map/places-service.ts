/*
 * Plays the places service that an address widget calls: suggestions while typing, details of a
 * place, and geocoding in both directions. Requests under /api/places first pass a check of the
 * key and a possible typed fault, then look up spots in the street data. Suggestions carry a place
 * id that the detail route takes apart again, so no state is kept between the two calls. The pins
 * and the cookie page lie outside that path and need no key.
 */
import { Hono } from 'hono';
import { cors } from 'hono/cors';
import { html } from 'hono/html';
import settings from '../../../settings/local.json' with { type: 'json' };
import { bare } from '../../bare.ts';
import type { Point } from '../../data/coordinates.ts';
import { MAP_KEY, PLACES_KEY } from '../../data/country-settings.ts';
import { addressOf, findSpot, spotAt, spotIn, suggestSpots, towns, type Spot } from '../../data/streets.ts';
import { suffer, typedFault } from '../../faults.ts';
import type { CarrierEnv } from '../../state/state.ts';

const PINS: Record<string, string> = { green: '#1c7c54', red: '#cc3226', orange: '#e08600' };
/** Half the view in which a whole town is shown, in degrees. */
const TOWN_VIEW = 0.004;

/** The places service of the address widget, with its pins and the page that shares its cookie. */
export const placesService = new Hono<CarrierEnv>();

// CORS comes first so that a browser's preflight, which carries no key, is answered before the
// check. `token` must be allowed by name because it is a custom header, which the key route below
// reads.
placesService.use('/api/places/*', cors({ allowHeaders: ['token'] }), async (context, next) => {
  if (context.req.query('key') !== PLACES_KEY) return context.text('The key is not valid', 403);
  await suffer(typedFault(context.req.query()), context);
  return next();
});

placesService.get('/api/places/google/key', ({ req, json, text }) =>
  req.header('token') === settings.mapKeyToken ? json(MAP_KEY) : text('The token is not valid', 401),
);

placesService.get('/api/places/autocomplete', ({ req, json }) => {
  const { q = '', limit = '10', country, sw } = req.query();
  // `sw` is a corner of the caller's view, written as 'lat,lng', and serves as the point to search
  // near.
  const spots = suggestSpots(q, { countryCd: country, near: pointOf(sw) }).slice(0, +limit);
  return json(
    spots.map((spot) => ({
      address: addressOf(spot),
      mainText: addressOf(spot).split(',')[0],
      placeId: idOf(spot),
      providerId: 'local',
      countryCode: spot.town.countryCd,
    })),
  );
});

placesService.get('/api/places/detail', ({ req, json, text }) => {
  // Undoes `idOf`: '3/Main Street/12' is house 12 in the town at index 3. An id without a number
  // gives NaN, which becomes undefined, and a missing id finds no town and ends in the 404.
  const [index, street, number] = req.query('placeId')?.split('/') ?? [];
  const town = towns()[+index];
  return town ? json(addressResult(spotIn(town, street, +number || undefined))) : text('The place is unknown', 404);
});

placesService.get('/api/places/geocode', ({ req, json }) => {
  const { address = '', country, sw } = req.query();
  return json(asList(findSpot(address, { countryCd: country, near: pointOf(sw) })));
});

placesService.get('/api/places/reverse-geocode', ({ req, json }) =>
  json(asList(spotAt({ lat: Number(req.query('lat')), lng: Number(req.query('lng')) }))),
);

for (const [name, colour] of Object.entries(PINS))
  placesService.get(`/images/${name}-pin.png`, ({ body }) => body(pin(colour), 200, { 'Content-Type': 'image/svg+xml' }));

placesService.get('/xdomain_cookie.html', (context) =>
  context.html(
    html`<!doctype html><title>Cookie</title>
      <script src="/pages/map/shared-cookie.js"></script>`,
  ),
);

const asList = (spot: Spot | undefined) => (spot ? [addressResult(spot)] : []);
/**
 * The town is named by its position in `towns()`, so an id holds only while that order stays the
 * same. Missing parts become empty strings between the slashes.
 */
const idOf = ({ town, street = '', number }: Spot): string => [towns().indexOf(town), street, number].join('/');

function addressResult(spot: Spot) {
  const { town, street, number, lat, lng } = spot;
  // Only a spot without a street gets bounds, 0.004 degrees to each side of its point, so that the
  // whole town is in view.
  return bare({
    formattedAddress: addressOf(spot),
    latlng: { lat, lng },
    bounds: street ? undefined : { north: lat + TOWN_VIEW, south: lat - TOWN_VIEW, east: lng + TOWN_VIEW, west: lng - TOWN_VIEW },
    locationType: number ? 'ROOFTOP' : 'APPROXIMATE',
    placeId: idOf(spot),
    addressComponents: {
      streetNumber: number?.toString(),
      streetName: street,
      county: town.suburb,
      city: town.city,
      state: town.state,
      postCode: town.postcode,
      country: town.country,
    },
  });
}

function pointOf(text = ''): Point | undefined {
  // Empty text would parse to a latitude of 0, so the text itself is tested before a point is
  // returned.
  const [lat, lng] = text.split(',').map(Number);
  return text ? { lat, lng } : undefined;
}

const pin = (colour: string): string => `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 40 50">
  <path d="M20 49S3 32 3 19a17 17 0 0 1 34 0c0 13-17 30-17 30z" fill="${colour}" stroke="#fff" stroke-width="2" stroke-linejoin="round"/>
  <circle cx="20" cy="19" r="6" fill="#fff"/>
</svg>`;
