import * as createdShipments from './created-shipment-tables';
import { Table } from './table';
import { SHIPMENTS } from './user-tables';

/** Keep lists and look-ups quick with thousands of shipments. They are created after their tables and go with them. */
export const INDEXES: readonly string[] = [
  // All that the lists, their search and the unread counts look at, so that they pass over the wide rows.
  index(
    SHIPMENTS,
    ...['isShipmentToMe', 'status', 'isNCCheckpoint', 'deliveredDate', 'eddDate', 'shipmentCreatedDate', 'eddTime', 'readStatus'],
    ...['airWayBill', 'sender', 'receiver'],
  ),
  index(createdShipments.SHIPMENTCREATION, 'hasStatus', 'shipmentCreationDate'),
  ...Object.values<Table>(createdShipments).map((table) => index(table, 'shipmentId')),
];

function index({ name }: Table, ...columns: string[]): string {
  return `CREATE INDEX IF NOT EXISTS ${name}_BY_${columns[0]} ON ${name} (${columns.join(', ')})`;
}
