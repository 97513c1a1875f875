import type { Fault } from '../faults.ts';
import type { StageName } from './parcel-stages.ts';

/** Waybill numbers that everybody can track: one in every state. */
export const SAMPLES: Record<string, StageName> = {
  '1000000001': 'announced',
  '1000000002': 'pickedUp',
  '1000000003': 'inTransit',
  '1000000004': 'overdue',
  '1000000005': 'scheduled',
  '1000000006': 'outForDelivery',
  '1000000007': 'dutiesDue',
  '1000000008': 'readyForCollection',
  '1000000009': 'exception',
  '1000000010': 'partialDelivery',
  '1000000011': 'delivered',
  '1000000012': 'deliveredDamaged',
  '1000000013': 'passedOn',
  '1000000014': 'broker',
  '1000000015': 'returned',
  '1000000016': 'closed',
  '1000000017': 'stopped',
  '1000000018': 'disposed',
  '1000000019': 'unnamed',
  '0012345678': 'inTransit',
  '2000000102': 'inTransit',
  '2000000412': 'inTransit',
  '1234567890': 'outForDelivery', // the example in the app's own texts
};

/** Numbers that bring trouble; they end like the HTTP statuses that mean the same. */
export const TROUBLES: Record<string, Fault> = {
  '2000000102': 5000,
  '2000000408': 'hang',
  '2000000444': 'drop',
  '2000000500': 'error',
};

export const NEEDS_CAPTCHA = '2000000412';
export const BLOCKED = '2000000403';
