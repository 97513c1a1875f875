import { Shipment, ShipmentsCategory } from '../../core/records/shipment';
import { PickupDropOffShipment } from '../../core/records/shipment-creation';
import { Tone } from '../../ui/parts/tone';

/** Something to know about a shipment: a caption and, one after the other, words, a day and a time. */
export interface Fact {
  caption?: string;
  words?: readonly string[];
  day?: string;
  time?: string;
}

/** What a shipment's card says. All words are label keys. */
export interface ShipmentCard {
  /** What the number is, where a list has several kinds. */
  numberLabel?: string;
  number?: string;
  partnerLabel: 'tome_from' | 'fromme_to';
  partner?: string;
  fact?: Fact;
  /** What the user should do. */
  advice?: string;
  chip?: { label: string; tone: Tone };
}

/** A row of a list: the shipment as stored, and all that the screen makes of it. */
export interface ListedShipment<Stored = Shipment | PickupDropOffShipment> {
  readonly id: string;
  readonly shipment: Stored;
  /** Its heading, by which it is also filtered: a label key ("s") or a day ("d"). */
  readonly category: Pick<ShipmentsCategory, 'shipmentsCategory' | 'shipmentsCategoryType'>;
  readonly card: ShipmentCard;
  readonly canBeDeleted: boolean;
}

export interface ShipmentGroup extends ShipmentsCategory {
  readonly shipments: readonly ListedShipment[];
}

/** Shipments under one heading, whatever pages they come from. */
export function groupsOf(shipments: readonly ListedShipment[], selected: string): ShipmentGroup[] {
  const groups = new Map<string, ListedShipment[]>();
  for (const shipment of shipments) {
    const { shipmentsCategory } = shipment.category;
    const group = groups.get(shipmentsCategory);
    if (group) group.push(shipment);
    else groups.set(shipmentsCategory, [shipment]);
  }
  return Array.from(groups, ([category, group]) => ({
    ...group[0].category,
    shipmentsCount: group.length,
    shipmentSelected: category === selected,
    shipments: group,
  }));
}
