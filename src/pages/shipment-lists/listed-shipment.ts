import { Shipment, ShipmentsCategory } from '@app/core/records/shipment';
import { PickupDropOffShipment } from '@app/core/records/shipment-creation';
import { Tone } from '@app/core/tone';

/** Something to know about a shipment: a caption and, one after the other, words, a day and a time. */
export interface Fact {
  caption?: string;
  words?: readonly string[];
  day?: string;
  time?: string;
  /** A time still to come: the latest one, or a window. */
  estimate?: string;
}

/** What a shipment's card says. All words are label keys. */
export interface ShipmentCard {
  /** What the number is, where a list has several kinds. */
  numberLabel?: string;
  number?: string;
  partnerLabel: 'shipmentDetailsFull_shipper' | 'shipmentDetailsFull_receiver';
  partner?: string;
  fact?: Fact;
  /** What the user should do. */
  advice?: string;
  chip?: { label: string; tone: Tone };
  /** What a tap leads to. */
  link: 'common_view' | 'common_trackOrChange';
  /** Nothing moves until the user pays or acts. */
  isUrgent?: boolean;
}

/** What a group of shipments is listed under: a label key ("s") or a day ("d"), with the label key of what happens on it. */
export type Category = Pick<ShipmentsCategory, 'shipmentsCategory' | 'shipmentsCategoryType' | 'caption'>;

/** A row of a list: the shipment as stored, and all that the screen makes of it. */
export interface ListedShipment<Stored = Shipment | PickupDropOffShipment> {
  readonly id: string;
  readonly shipment: Stored;
  readonly category: Category;
  readonly card: ShipmentCard;
  readonly canBeDeleted: boolean;
}

export interface ShipmentGroup {
  readonly category: Category;
  readonly shipments: readonly ListedShipment[];
}

/** Some shipments of a group; the first of them tell its category. */
export interface GroupPart {
  readonly id: string;
  readonly category?: Category;
  readonly shipments: readonly ListedShipment[];
}

const PART_SIZE = 20;

/** Shipments under one heading, whatever pages they come from. */
export function groupsOf(shipments: readonly ListedShipment[]): ShipmentGroup[] {
  const groups = new Map<string, ListedShipment[]>();
  for (const shipment of shipments) {
    const { shipmentsCategory } = shipment.category;
    const group = groups.get(shipmentsCategory);
    if (group) group.push(shipment);
    else groups.set(shipmentsCategory, [shipment]);
  }
  return Array.from(groups.values(), (group) => ({ category: group[0].category, shipments: group }));
}

/** What a screen draws at a time. */
export function partsOf({ category, shipments }: ShipmentGroup): GroupPart[] {
  return Array.from({ length: Math.ceil(shipments.length / PART_SIZE) }, (_, index) => ({
    id: `${category.shipmentsCategory} ${index}`,
    category: index ? undefined : category,
    shipments: shipments.slice(index * PART_SIZE, (index + 1) * PART_SIZE),
  }));
}
