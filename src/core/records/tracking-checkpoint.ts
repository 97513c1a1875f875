/** One thing that happened to a shipment, and what the shipment's tracking says as a whole. */
export interface TrackingCheckpoint {
  /** As in "Wednesday, March 04, 2026". */
  date: string;
  time: string;
  description: string;
  location: string;
  /** Higher is newer. */
  counter: string;
  airWayBill: string;
  totalPieces: string;
  pIds: string[];

  eddDate?: string;
  eddTime?: string;
  /** Where the receiver changes the delivery. */
  vydLink?: string;
  servicePointUrl?: string;
  /** Only one checkpoint carries it, and not always the newest. */
  status?: string;
}
