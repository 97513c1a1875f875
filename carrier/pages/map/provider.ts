/*
 * Acts as the map provider for pages that load its script. The script request is checked for the
 * key and answered with Leaflet and the interface script in one piece. That script then calls back
 * here for the stylesheet, tiles, geocoding and predictions, so the paths and the JSON shapes must
 * stay in step with it.
 */
import { Hono } from 'hono';
import { cors } from 'hono/cors';
import { readFile } from 'node:fs/promises';
import { MAP_KEY } from '../../data/country-settings.ts';
import { addressOf, findSpot, spotAt, suggestSpots, type Spot } from '../../data/streets.ts';
import { suffer, typedFault } from '../../faults.ts';
import type { CarrierEnv } from '../../state/state.ts';
import { drawTile } from './tiles.ts';

const MOST_PREDICTIONS = 5;

/** The map provider: its script, and the tiles and addresses that the script fetches. */
export const mapProvider = new Hono<CarrierEnv>().use(cors());

const leaflet = (file: string) => readFile(new URL(import.meta.resolve(`leaflet/dist/${file}`)), 'utf8');

mapProvider.get('/maps/api/js', async ({ req, body, text }) => {
  if (req.query('key') !== MAP_KEY) return text('The key is not valid', 403);
  // Leaflet has to stand first, because the interface script takes `window.L` as soon as it runs.
  // The newlines and semicolon between them keep the end of one file from running into the start
  // of the next.
  const scripts = await Promise.all([leaflet('leaflet.js'), readFile('carrier/pages/map/script.js', 'utf8')]);
  return body(scripts.join('\n;\n'), 200, { 'Content-Type': 'text/javascript' });
});

mapProvider.get('/leaflet.css', async ({ body }) => body(await leaflet('leaflet.css'), 200, { 'Content-Type': 'text/css' }));

// The patterns admit digits only, so the plus signs below always get whole numbers.
mapProvider.get('/tiles/:zoom{\\d\\d?}/:column{\\d+}/:row{\\d+}', async ({ req, body }) => {
  const { zoom, column, row } = req.param();
  const picture = String(await drawTile(+zoom, +column, +row));
  return body(picture, 200, { 'Content-Type': 'image/svg+xml', 'Cache-Control': 'max-age=3600' });
});

mapProvider.get('/geocode', async (context) => {
  const { address, lat, lng } = context.req.query();
  await suffer(typedFault(address), context);
  // Only a missing address means a search by coordinates. An empty one is still looked up as text.
  const spot = address === undefined ? spotAt({ lat: +lat, lng: +lng }) : findSpot(address);
  return context.json(spot ? [geocoded(spot)] : []);
});

mapProvider.get('/predictions', async (context) => {
  const { input = '', country } = context.req.query();
  await suffer(typedFault(input), context);
  const spots = suggestSpots(input, { countryCd: country }).slice(0, MOST_PREDICTIONS);
  return context.json(spots.map((spot) => ({ description: addressOf(spot) })));
});

function geocoded({ town, street, number, lat, lng }: Spot) {
  const components: [type: string, name: string | undefined, short?: string][] = [
    ['street_number', number?.toString()],
    ['route', street],
    ['sublocality_level_1', town.suburb],
    ['locality', town.city],
    ['administrative_area_level_1', town.state, town.stateCd],
    ['country', town.country, town.countryCd],
    ['postal_code', town.postcode],
  ];
  // A part without a name is left out, so a town without a suburb has no sublocality entry. Where
  // no short form is given the long one is repeated: a country may give 'Germany' and 'DE', a city
  // its name twice.
  return {
    address_components: components.flatMap(([type, name, short = name]) =>
      name ? { long_name: name, short_name: short, types: [type] } : [],
    ),
    geometry: { location: { lat, lng } },
  };
}
