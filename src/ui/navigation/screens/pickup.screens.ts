import { FromSideMenu } from './shell.screens';

export interface PickupScreens {
  /** The first page of booking a pickup. */
  'schedule-pickup-account': { inputs: FromSideMenu | undefined };
  'schedule-pickup-dtm': { inputs: undefined };
  'schedule-pickup-completed': { inputs: undefined };
  'schedule-pickup-history-list': { inputs: undefined };
}
