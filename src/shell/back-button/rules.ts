import { WritableSignal } from '@angular/core';
import { PlainChannel } from '@app/core/channel-values/channel-values';
import * as AppConstants from '@app/core/constants/app-constants';
import { Globals } from '@app/core/globals/globals';

/** What pages leave in `Globals` to say how they want to be left. */
export type Flag = { [Name in keyof Globals]: Globals[Name] extends WritableSignal<boolean> ? Name : never }[keyof Globals];

/** What a press of the back button does with a page, or with what lies above the pages, unless that decides itself with `onBack`. */
export interface Rule {
  /** The path of the page or drawer; every one without it. */
  on?: string;
  /** Applies only while all of these flags are set. */
  when?: readonly Flag[];
  changes?: Partial<Record<Flag, boolean>>;
  /** The channel on which the page itself listens for the press. */
  tells?: PlainChannel;
  /** The page or drawer goes. */
  leaves?: true;
}

/** Drawers that want more than to be closed. */
export const RULES_ABOVE: readonly Rule[] = [
  { on: 'popover-pieces-content', leaves: true },
  { on: 'chat', tells: AppConstants.EVENT_CHAT_PROMPTLEAVINGCHAT },
  { on: 'change-delivery-address', leaves: true },
];

const PICKUP_HISTORY_LEFT = { isPickupCompleted: true, fromScheduleCompleted: false };

/** Pages that have another below them. The first rule that applies is the only one. */
export const PAGE_RULES: readonly Rule[] = [
  { on: 'schedule-pickup-history-list', when: ['fromScheduleCompleted'], changes: PICKUP_HISTORY_LEFT, leaves: true },
  { on: 'schedule-pickup-history-list' },
  { on: 'contactus', when: ['fromScheduleCompleted'], changes: PICKUP_HISTORY_LEFT, leaves: true },
  { on: 'schedule-pickup-dtm', changes: { isBackFromSchedulePickupComplete: true }, leaves: true },
  { leaves: true },
];
