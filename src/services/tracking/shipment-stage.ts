import * as AppConstants from '@app/core/constants/app-constants';
import { Shipment } from '@app/core/records/shipment';
import { Tone } from '@app/core/tone';

/** How far a shipment has come. */
export interface Stage {
  /** Of the four steps, counted from 0. */
  position: number;
  label: string;
  tone: Tone;
}

/** What the four steps are called as long as nothing out of the ordinary happens. */
const STEPS = ['shipmentdetail_modPickedUp', 'common_intransit', 'shipmentdetail_outForDelivery', 'common_delivered'];

const PICKED_UP: Stage = { position: 0, label: 'shipmentdetail_modPickedUp', tone: 'info' };
const IN_TRANSIT: Stage = { position: 1, label: 'common_intransit', tone: 'info' };
const OUT_FOR_DELIVERY: Stage = { position: 2, label: 'shipmentdetail_outForDelivery', tone: 'info' };

const STAGES: Partial<Record<string, Stage>> = {
  [AppConstants.CHECK_POINT_STATUS_PICKED_UP]: PICKED_UP,
  [AppConstants.CHECK_POINT_STATUS_IN_TRANSIT]: IN_TRANSIT,
  [AppConstants.CHECK_POINT_STATUS_OUT_FOR_DELIVERY]: OUT_FOR_DELIVERY,
  [AppConstants.CHECK_POINT_STATUS_READY_FOR_COLLECTION]: { position: 2, label: 'shipmentdetail_readyForCollection', tone: 'info' },
  [AppConstants.CHECK_POINT_STATUS_EXCEPTION]: { position: 2, label: 'shipmentdetail_exception', tone: 'wrong' },
  [AppConstants.CHECK_POINT_STATUS_PARTIAL_DELIVERY]: { position: 3, label: 'shipmentdetail_partialDelivery', tone: 'care' },
  [AppConstants.CHECK_POINT_STATUS_DELIVERED]: { position: 3, label: 'common_delivered', tone: 'good' },
  [AppConstants.CHECK_POINT_STATUS_RETURNED]: { position: 3, label: 'shipmentdetail_returned', tone: 'wrong' },
};

/** The stage that a status in any letter case names; nothing for one that isn't known. */
export function stageNamed(status = ''): Stage | undefined {
  return STAGES[status.toUpperCase()];
}

/** Nothing while the shipment has no status; one that isn't known stands at the first step. */
export function stageOf({ status, checkPoint }: Pick<Shipment, 'status' | 'checkPoint'>): Stage | undefined {
  if (!status) return undefined;
  const stage = stageNamed(status) ?? PICKED_UP;
  return stage === IN_TRANSIT && checkPoint === AppConstants.SHIPMENT_CHECKPOINT_WC ? OUT_FOR_DELIVERY : stage;
}

export function stepsOf({ position, label }: Stage): string[] {
  return STEPS.with(position, label);
}
