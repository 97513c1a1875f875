/*
 * Draws map tiles as SVG from the town and street data, without stored pictures. A tile's zoom,
 * column and row fix its place in a world measured in pixels, and `Tile` converts between those
 * pixels and degrees. Drawing picks the towns near the tile, uses their circles as a clip path,
 * and lays streets and parks inside it. Everything is computed from world coordinates, so lines
 * meet at the edges of neighbouring tiles.
 */
import { html } from 'hono/html';
import { kilometresBetween, type Point } from '../../data/coordinates.ts';
import { BLOCK, isPark, streetName, TOWN_RADIUS, towns, type Town } from '../../data/streets.ts';
import type { Markup } from '../page.ts';

const SIZE = 256;
/** The zooms from which streets, their names, and the names of the towns are drawn. */
const FROM = { streets: 14, streetNames: 15, townNames: 8 };

const STYLE = `
  :root { --land: #dde9d3; --town: #eceae4; --park: #c5e1b7; --street: #fff; --main: #fbe2a0; --ink: #56607a }
  @media (prefers-color-scheme: dark) {
    :root { --land: #15241f; --town: #1b2338; --park: #1d3a2e; --street: #333e59; --main: #55503c; --ink: #aab3c8 }
  }
  .land { fill: var(--land) } .town { fill: var(--town) } .park { fill: var(--park) }
  .street { stroke: var(--street) } .main { stroke: var(--main) }
  text { fill: var(--ink); font: 10px system-ui, sans-serif; text-anchor: middle; dominant-baseline: central }
  .name { font-size: 13px; font-weight: 600 }`;

/** One square of the web's usual map grid. */
class Tile {
  /**
   * Width of the whole world in pixels at this zoom: 256 at zoom 0, 512 at zoom 1. `left` and
   * `top` are the tile's corner within it.
   */
  private readonly world: number;
  private readonly left: number;
  private readonly top: number;
  readonly zoom: number;
  readonly northWest: Point;
  readonly southEast: Point;

  constructor(zoom: number, column: number, row: number) {
    this.zoom = zoom;
    // Must be set before the corners below, since `pointAt` divides by it.
    this.world = SIZE * 2 ** zoom;
    this.left = column * SIZE;
    this.top = row * SIZE;
    this.northWest = this.pointAt(this.left, this.top);
    this.southEast = this.pointAt(this.left + SIZE, this.top + SIZE);
  }

  /**
   * Measured along the tile's north edge, because in this projection the scale changes with
   * latitude.
   */
  get pixelsPerKilometre(): number {
    return SIZE / kilometresBetween(this.northWest, { ...this.northWest, lng: this.southEast.lng });
  }

  x(lng: number): number {
    return rounded((lng / 360 + 0.5) * this.world - this.left);
  }

  y(lat: number): number {
    // The Web Mercator formula, which `pointAt` reverses. Pixels grow southwards, hence the
    // subtraction: at zoom 0 the equator lies at 128, the middle of the tile.
    return rounded((0.5 - Math.asinh(Math.tan((lat * Math.PI) / 180)) / (2 * Math.PI)) * this.world - this.top);
  }

  private pointAt(x: number, y: number): Point {
    return { lat: (Math.atan(Math.sinh(Math.PI * (1 - (2 * y) / this.world))) * 180) / Math.PI, lng: (x / this.world - 0.5) * 360 };
  }
}

/** A square of the map as a picture: countryside, the towns, and in them the streets. */
export function drawTile(zoom: number, column: number, row: number): Markup {
  const tile = new Tile(zoom, column, row);
  // At least 3 pixels, so that a town stays visible as a dot when zoomed far out.
  const radius = Math.max(3, rounded(TOWN_RADIUS * tile.pixelsPerKilometre));
  // A tile's corner is about 181 pixels from its middle, so adding 256 keeps every circle that
  // touches the tile and leaves some room for names.
  const near = towns().filter(({ lat, lng }) => Math.hypot(tile.x(lng) - SIZE / 2, tile.y(lat) - SIZE / 2) < radius + SIZE);
  const outlines = near.map(({ lat, lng }) => html`<circle cx="${tile.x(lng)}" cy="${tile.y(lat)}" r="${radius}" />`);
  return html`<svg xmlns="http://www.w3.org/2000/svg" width="${SIZE}" height="${SIZE}">
    <style>
      ${STYLE}
    </style>
    <clipPath id="towns">${outlines}</clipPath>
    <rect class="land" width="${SIZE}" height="${SIZE}" />
    <g clip-path="url(#towns)">
      <rect class="town" width="${SIZE}" height="${SIZE}" />
      ${zoom >= FROM.streets ? streets(tile) : ''}
    </g>
    ${zoom >= FROM.townNames && zoom < FROM.streetNames ? near.map((town) => townName(tile, town)) : ''}
  </svg>`;
}

function streets(tile: Tile): Markup[] {
  // Latitude grows northwards and longitude eastwards, so rows start from the south-east corner
  // and columns from the north-west one.
  const rows = covering(tile.southEast.lat / BLOCK.lat, tile.northWest.lat / BLOCK.lat);
  const columns = covering(tile.northWest.lng / BLOCK.lng, tile.southEast.lng / BLOCK.lng);
  const blocks = rows.flatMap((row) => columns.map((column) => ({ row, column })));
  const [x, y] = [(column: number) => tile.x(column * BLOCK.lng), (row: number) => tile.y(row * BLOCK.lat)];
  // Streets are 7 pixels wide at zoom 15 and 1.6 times wider with each step: 11.2 at 16, 17.9 at
  // 17, then held at 22.
  const width = Math.min(22, 7 * 1.6 ** (tile.zoom - 15));
  const street = (index: number, path: string) =>
    html`<path class="${index % 6 ? 'street' : 'main'}" stroke-width="${width}" d="${path}" />`;
  // Thins the names out in a staggered pattern: one block in four at zoom 15, one in two from 16
  // on.
  const named = blocks.filter(({ row, column }) => tile.zoom >= FROM.streetNames && (row + column) % (tile.zoom > 15 ? 2 : 4) === 0);
  // Later shapes cover earlier ones, so parks come first and names last.
  return [
    ...blocks
      .filter(({ row, column }) => isPark(row, column))
      .map(({ row, column }) => html`<path class="park" d="M${x(column)} ${y(row)}H${x(column + 1)}V${y(row + 1)}H${x(column)}z" />`),
    ...columns.map((column) => street(column, `M${x(column)} 0v${SIZE}`)),
    ...rows.map((row) => street(row, `M0 ${y(row)}h${SIZE}`)),
    ...named.map(({ row, column }) => html`<text x="${x(column + 0.5)}" y="${y(row)}">${streetName(row)}</text>`),
  ];
}

/**
 * Used from zoom 8 to 14; from 15 on the street names take over.
 */
const townName = (tile: Tile, { lat, lng, city, suburb }: Town): Markup =>
  html`<text class="name" x="${tile.x(lng)}" y="${tile.y(lat)}">${suburb || city}</text>`;

/** The whole numbers around a range, with one more at each end for names that reach into the tile. */
function covering(from: number, to: number): number[] {
  // From 2.3 to 4.1 this gives 1 to 6: the surrounding 2 to 5, and one more at each end.
  return Array.from({ length: Math.ceil(to) - Math.floor(from) + 3 }, (_, index) => Math.floor(from) - 1 + index);
}

const rounded = (pixels: number): number => Math.round(pixels * 10) / 10;
