/**
 * Holds the path data of the symbols as plain strings under their names, and the set of those that
 * are mirrored. `IconComponent` puts one string into the `d` of one path, so a symbol of several
 * strokes has to join them in a single string, each starting with an absolute `M`. Lines are
 * stroked with round caps, which is why a tiny step such as `h.1` or `v.1` shows as a dot. The
 * shapes shared by several symbols come first, because `ICONS` reads them as it is built. This one
 * is a circle around 12,12 with a radius of 9, made of two half arcs.
 */
const RING = 'M12 21a9 9 0 1 0 0-18 9 9 0 0 0 0 18z';
/**
 * Four open brackets at the corners of a square from 4 to 20, each with a corner rounded by a
 * radius of 1. The first runs from 4,8 up to 4,5, round to 5,4 and on to 8,4. Each side stays open
 * between 8 and 16, and what `scan` and `face` add is drawn in the middle. The added part has to
 * begin with an absolute `M`, as a relative move would count from where the last bracket ends, at
 * 4,16.
 */
const CORNERS = 'M4 8V5a1 1 0 0 1 1-1h3M16 4h3a1 1 0 0 1 1 1v3M20 16v3a1 1 0 0 1-1 1h-3M8 20H5a1 1 0 0 1-1-1v-3';
/**
 * A page from 6,3 to 18.5,21 whose upper right corner is cut off between 14,3 and 18.5,7.5. The
 * second stroke draws the fold, from 14,3 down to 14,7.5 and across to 18.5,7.5, so it meets both
 * ends of the cut; moving one of these points means moving the other stroke too. The symbols built
 * on it add their marks below the fold, from 12 downwards.
 */
const SHEET = 'M6 3h8l4.5 4.5V21H6zM14 3v4.5h4.5';
/**
 * An outline with points at 2.5,12 and 21.5,12. Each `S` takes its first control point by
 * mirroring the last one of the curve before: 6,5.5 mirrored at 12,5.5 gives 18,5.5, which keeps
 * the top smooth. At the right end the control point lies on the end point itself, so nothing is
 * mirrored and the corner stays sharp. `eye` and `unseen` share it, so that switching between them
 * changes only what is drawn inside or across.
 */
const EYE = 'M2.5 12S6 5.5 12 5.5 21.5 12 21.5 12 18 18.5 12 18.5 2.5 12 2.5 12z';

/** The app's symbols: lines on a grid of 24. */
export const ICONS = {
  // ways through the app
  menu: 'M4 7h16M4 12h16M4 17h10',
  back: 'M15 5l-7 7 7 7',
  go: 'M9 5l7 7-7 7',
  up: 'M5 15l7-7 7 7',
  down: 'M5 9l7 7 7-7',
  arrow: 'M4 12h16M14 6l6 6-6 6',
  close: 'M6 6l12 12M18 6L6 18',
  more: 'M5 12.5a.5.5 0 1 0 0-1 .5.5 0 0 0 0 1zM12 12.5a.5.5 0 1 0 0-1 .5.5 0 0 0 0 1zM19 12.5a.5.5 0 1 0 0-1 .5.5 0 0 0 0 1z',
  home: 'M4 11l8-7 8 7v9h-5v-6H9v6H4z',
  find: 'M11 18a7 7 0 1 0 0-14 7 7 0 0 0 0 14zM16 16l4.5 4.5',
  filter: 'M4 7h16M7 12h10M10 17h4',
  sort: 'M8 5v14M4.5 15.5L8 19l3.5-3.5M16 19V5M12.5 8.5L16 5l3.5 3.5',
  list: 'M9 6.5h11M9 12h11M9 17.5h11M4.5 6.5h.1M4.5 12h.1M4.5 17.5h.1',
  external: 'M10 5H5v14h14v-5M14 4h6v6M20 4l-9 9',
  login: 'M14 4h5v16h-5M10 8l4 4-4 4M14 12H4',
  logout: 'M10 4H5v16h5M16 8l4 4-4 4M20 12H10',

  // what is done
  plus: 'M12 5v14M5 12h14',
  minus: 'M5 12h14',
  check: 'M5 12.5l4.5 4.5L19 7.5',
  edit: 'M4 20l1-4.5L16.5 4 20 7.5 8.5 19zM14 6.5l3.5 3.5',
  trash: 'M4 7h16M9 7V4h6v3M6 7l1 13h10l1-13M10 11v5.5M14 11v5.5',
  copy: 'M8.5 8.5H20V20H8.5zM15.5 8.5V4H4v11.5h4.5',
  share: 'M12 15V4M8 8l4-4 4 4M5 13v7h14v-7',
  download: 'M12 4v11M8 11l4 4 4-4M5 13v7h14v-7',
  upload: 'M12 20v-8M8.5 15l3.5-3.5 3.5 3.5M7 18a4.5 4.5 0 0 1-.5-9 6 6 0 0 1 11.5 1.5A3.8 3.8 0 0 1 17.5 18',
  attach: 'M20 11.5l-8 8a5 5 0 0 1-7-7l8.5-8.5a3.4 3.4 0 0 1 4.8 4.8L9.8 17.3a1.7 1.7 0 0 1-2.4-2.4l7.6-7.6',
  refresh: 'M20 11A8 8 0 0 0 5.5 7.2L4 9M4 4.5V9h4.5M4 13a8 8 0 0 0 14.5 3.8L20 15M20 19.5V15h-4.5',
  undo: 'M9 5L4.5 9.5 9 14M4.5 9.5H15a5 5 0 0 1 0 10h-4',
  send: 'M20.5 3.5L3 10l7 3.5L13.5 21zM20.5 3.5L10 13.5',
  scan: `${CORNERS}M8 8v8M12 8v8M16 8v8`,
  sign: 'M4 20h16M4.5 16C8 15 12.5 8.5 11.5 5.5c-1-2.5-4 2-3 6.5s4 2.5 4.8.5c.5 2.5 1.5 3 2.7 2s2.5-1 3.5 0',

  // parcels and what happens to them
  box: 'M12 3l8 4.2v9.6L12 21l-8-4.2V7.2zM4 7.2l8 4.3 8-4.3M12 11.5V21',
  truck: 'M3 6h11v10H3zM14 10h4l3 3v3h-7zM7 18.5a1.8 1.8 0 1 0 0-3.6 1.8 1.8 0 0 0 0 3.6zM17 18.5a1.8 1.8 0 1 0 0-3.6 1.8 1.8 0 0 0 0 3.6z',
  pickup: 'M3.5 4H6l3 11.5M11 14.8l9.5-2.5M9.3 6l6.8-1.8 1.7 6.3-6.8 1.8zM9.5 19.8a2.2 2.2 0 1 0 0-4.4 2.2 2.2 0 0 0 0 4.4z',
  quote: 'M4 6h16v12H4zM8 10h5M8 14h8',
  in: 'M12 4v11M7 10l5 5 5-5M4 20h16',
  out: 'M12 15V4M7 9l5-5 5 5M4 20h16',
  weight: 'M7 8.5h10L19.5 20h-15zM12 8.5a2.7 2.7 0 1 0 0-5.4 2.7 2.7 0 0 0 0 5.4z',
  document: `${SHEET}M9 12h6M9 16h6`,
  customs: `${SHEET}M9 14.5l2.2 2.2 3.8-4`,
  barcode: 'M4 6v12M7.5 6v12M10.5 6v12M14 6v12M16.5 6v12M20 6v12',
  qr: 'M4 4h6v6H4zM14 4h6v6h-6zM4 14h6v6H4zM14 14h2.5v2.5M20 14v.1M20 17.5V20h-3M14 20v.1',
  printer: 'M7 9V4h10v5M7 16.5H4V9h16v7.5h-3M7 14h10v6H7z',
  shield: 'M12 3l7.5 3v5.5c0 4.5-3 7.8-7.5 9.5-4.5-1.7-7.5-5-7.5-9.5V6zM9 12l2.2 2.2L15.2 10',

  // places
  pin: 'M12 21s7-6.2 7-11.5A7 7 0 0 0 5 9.5C5 14.8 12 21 12 21zM12 12a2.5 2.5 0 1 0 0-5 2.5 2.5 0 0 0 0 5z',
  map: 'M9 4.5L3.5 7v13L9 17.5l6 2.5 5.5-2.5v-13L15 7zM9 4.5v13M15 7v13',
  locate: 'M12 18.5a6.5 6.5 0 1 0 0-13 6.5 6.5 0 0 0 0 13zM12 2.5v3M12 18.5v3M2.5 12h3M18.5 12h3M12 12.1v-.1',
  route: 'M5 20v-6.5a4 4 0 0 1 4-4h11M16 5l4 4.5-4 4.5',
  store: 'M4.5 11.5V20h15v-8.5M5 4h14l2 5a2.8 2.8 0 0 1-4.5 1.8 3.8 3.8 0 0 1-4.5 0 3.8 3.8 0 0 1-4.5 0A2.8 2.8 0 0 1 3 9zM10 20v-5h4v5',
  building: 'M5 20V4h9.5v16M14.5 9.5H19V20M3 20h18M8.5 8h2.5M8.5 12h2.5M8.5 16h2.5',
  globe: `${RING}M3 12h18M12 3c4.5 5 4.5 13 0 18M12 3c-4.5 5-4.5 13 0 18`,
  language: 'M3.5 6h10M8.5 3.5V6M11.5 6c-.8 4-3.5 7-8 8.5M5.5 9c1.2 2.5 3 4.2 5.5 5M12 20.5l4.2-10 4.3 10M13.6 17h5.4',

  // people and ways to reach them
  user: 'M12 11.5a4 4 0 1 0 0-8 4 4 0 0 0 0 8zM4.5 20.5a7.5 7.5 0 0 1 15 0',
  users:
    'M9 11.5a3.7 3.7 0 1 0 0-7.4 3.7 3.7 0 0 0 0 7.4zM2.5 20a6.5 6.5 0 0 1 13 0M15.5 4.4a3.7 3.7 0 0 1 0 6.8M18 14.5a6.5 6.5 0 0 1 3.5 5.5',
  book: 'M6 3.5h13v17H6zM3.5 8H8M3.5 12H8M3.5 16H8M13 11.5a1.8 1.8 0 1 0 0-3.6 1.8 1.8 0 0 0 0 3.6zM10.3 16.5a2.8 2.8 0 0 1 5.4 0',
  phone: 'M5 4h4l1.5 4.5-2.3 2a11 11 0 0 0 5.3 5.3l2-2.3L20 15v4c0 .8-.7 1.5-1.5 1.5C10.5 20 4 13.5 3.5 5.5 3.5 4.7 4.2 4 5 4z',
  mobile: 'M7 3h10v18H7zM11 18h2',
  mail: 'M3.5 6h17v12.5h-17zM3.5 7l8.5 6.5L20.5 7',
  chat: 'M4 5h16v11.5h-8L7.5 20v-3.5H4zM8 9h8M8 12.5h5',
  bell: 'M6 16V11a6 6 0 0 1 12 0v5l1.5 2h-15zM10 20.5h4',
  megaphone: 'M4 9.5v5h3.5l9 4.5V5l-9 4.5zM19.5 9.5a4 4 0 0 1 0 5M8 14.5l1 5.5h2.5l-.7-4',
  tag: 'M4 4h8l8.5 8.5-8 8L4 12zM8.5 8.5h.1',

  // account, money, safety
  card: 'M3 6h18v12.5H3zM3 10.5h18M6.5 15h3',
  wallet: 'M18 7.5V4.5H5.5a1.5 1.5 0 0 0 0 3H20v12H5.5A1.5 1.5 0 0 1 4 18V6M16 13.5h.1',
  lock: 'M5.5 11h13v9.5h-13zM8 11V8a4 4 0 0 1 8 0v3M12 14.8v2',
  fingerprint:
    'M4.8 8.5a8.3 8.3 0 0 1 14.9 1.5M4 15.5c.4-1.3.5-2.5.5-4M8 20c1-2.5 1.3-5 1.3-8a2.7 2.7 0 0 1 5.4 0c0 3.5-.4 6.5-1.4 9M6 18c.5-1.8.7-3.7.7-6a5.3 5.3 0 0 1 8.5-4.2M17.3 11.5c0 3-.2 5.5-.8 8M20 13.5c0 1.5-.1 2.7-.3 4',
  face: `${CORNERS}M9 9v1.5M15 9v1.5M12 9v4h-1M9 15.5a4.5 4.5 0 0 0 6 0`,
  eye: `${EYE}M12 15a3 3 0 1 0 0-6 3 3 0 0 0 0 6z`,
  unseen: `${EYE}M4.5 4.5l15 15`,
  settings: 'M4 7.5h7M16 7.5h4M13.5 10a2.5 2.5 0 1 0 0-5 2.5 2.5 0 0 0 0 5zM4 16.5h3M12 16.5h8M9.5 19a2.5 2.5 0 1 0 0-5 2.5 2.5 0 0 0 0 5z',

  // time, pictures, light
  calendar: 'M4 6h16v14H4zM4 10.5h16M8 3.5V8M16 3.5V8',
  clock: `${RING}M12 7v5l3.5 2`,
  camera: 'M4 7.5h3.5L9 5h6l1.5 2.5H20V19H4zM12 16.2a3.3 3.3 0 1 0 0-6.6 3.3 3.3 0 0 0 0 6.6z',
  image: 'M4 5h16v14H4zM4 16.5L8.5 12l4 4 2.5-2.5 5 5M15.5 9h.1',
  star: 'M12 3.5l2.6 5.4 5.9.8-4.3 4.1 1 5.9-5.2-2.8-5.2 2.8 1-5.9L3.5 9.7l5.9-.8z',
  sun: 'M12 16a4 4 0 1 0 0-8 4 4 0 0 0 0 8zM12 2.5v2M12 19.5v2M2.5 12h2M19.5 12h2M5.3 5.3l1.4 1.4M17.3 17.3l1.4 1.4M5.3 18.7l1.4-1.4M17.3 6.7l1.4-1.4',
  contrast: `${RING}M12 3v18M12 7.5h7.5M12 12h9M12 16.5h7.5`,

  // how things stand
  info: `${RING}M12 11v5M12 7.6v.1`,
  help: `${RING}M9.5 9.7a2.5 2.5 0 1 1 3.7 2.2c-.8.4-1.2 1-1.2 1.8M12 16.6v.1`,
  ring: RING,
  done: `${RING}M8 12.3l2.8 2.8L16 9.5`,
  warn: `${RING}M12 8v5M12 16.5v.1`,
  offline:
    'M4 4l16 16M12 18.5h.1M9 15.3a4.3 4.3 0 0 1 4.5-1M5.5 12A9.5 9.5 0 0 1 10 9.5M2.5 8.5A14 14 0 0 1 7 6M11.5 5a14 14 0 0 1 10 3.5M15.5 10.2a9.5 9.5 0 0 1 3 1.8',
} as const satisfies Record<string, string>;

/**
 * Follows the keys of `ICONS`, which keep their exact names because the object is checked with
 * `satisfies` and not annotated as a `Record`, which would widen them to `string`. A new symbol is
 * therefore a valid name at once, and a removed one fails to compile where it is still used, as in
 * `TURNING`. The compiler doesn't notice a new symbol that is left out of `TURNING`; it simply
 * isn't mirrored.
 */
export type IconName = keyof typeof ICONS;

/** Symbols that point along the line of reading, and so turn round where it runs from right to left. */
export const TURNING: ReadonlySet<IconName> = new Set<IconName>([
  'menu',
  'back',
  'go',
  'arrow',
  'list',
  'external',
  'login',
  'logout',
  'undo',
  'send',
  'truck',
  'pickup',
  'quote',
  'route',
  'chat',
  'megaphone',
]);
