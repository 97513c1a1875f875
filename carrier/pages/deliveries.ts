import { Hono } from 'hono';
import { png, type Colour } from '../png.ts';
import { findParcel } from '../state/parcels.ts';
import type { CarrierEnv } from '../state/state.ts';

/** Pictures of parcels where couriers left them. */
export const deliveries = new Hono<CarrierEnv>();

deliveries.get('/:file{\\d{10}\\.png}', (context) => {
  const airWayBill = context.req.param('file').slice(0, -4);
  const parcel = findParcel(context.var.state, airWayBill);
  if (parcel?.stage.status !== 'DELIVERED') return context.notFound();
  return context.body(new Uint8Array(atTheDoor(Number(airWayBill))), 200, { 'Content-Type': 'image/png' });
});

const DOORS: readonly Colour[] = [
  [46, 82, 102],
  [112, 48, 48],
  [58, 92, 62],
  [72, 60, 96],
];

/** A parcel in front of somebody's door. */
function atTheDoor(house: number): Buffer {
  const areas: [left: number, top: number, right: number, bottom: number, colour: Colour][] = [
    [178, 168, 188, 216, [222, 198, 150]], // tape
    [140, 168, 226, 216, [176, 132, 84]], // parcel
    [206, 112, 214, 120, [232, 200, 90]], // handle
    [100, 24, 220, 200, DOORS[house % DOORS.length]],
    [0, 200, 320, 240, [150, 146, 140]], // pavement
  ];
  const wall: Colour = [206, 188, 170];
  return png(320, 240, (x, y) => areas.find(([left, top, right, bottom]) => x >= left && x < right && y >= top && y < bottom)?.[4] ?? wall);
}
