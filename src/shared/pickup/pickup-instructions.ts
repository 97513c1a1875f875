import { hidden, SchemaPathTree } from '@angular/forms/signals';
import { SCHEDULE_PICKUP_OTHER } from '@app/core/constants/pickup';
import { SchedulePickup } from '@app/core/records/schedule-pickup';
import { freeText } from '@app/shared/places/characters';
import { mandatory } from '@app/ui/forms/rules';

/** What the courier is told. */
export interface PickupInstructions {
  /** The `desc` of one of the country's places, or "schedule_other". */
  selectedMeetingPoint: string;
  selectedMeetingPoint_others: string;
  instruction: string;
}

export const noInstructions = (): PickupInstructions => ({ selectedMeetingPoint: '', selectedMeetingPoint_others: '', instruction: '' });

/** Call it while the form is made. */
export function instructionsSchema(path: SchemaPathTree<PickupInstructions>): void {
  mandatory(path.selectedMeetingPoint);
  hidden(path.selectedMeetingPoint_others, { when: ({ valueOf }) => valueOf(path.selectedMeetingPoint) !== SCHEDULE_PICKUP_OTHER });
  mandatory(path.selectedMeetingPoint_others);
  freeText(path.selectedMeetingPoint_others);
  freeText(path.instruction);
}

/** The meeting point as records hold it: the user's own words, where there are any. */
export function puRemarksOf({ selectedMeetingPoint, selectedMeetingPoint_others }: PickupInstructions): string {
  return (selectedMeetingPoint === SCHEDULE_PICKUP_OTHER && selectedMeetingPoint_others.trim()) || selectedMeetingPoint;
}

/** The instructions of a pickup that was entered earlier. */
export function instructionsOf({ puRemarks, puInstructions: instruction, isShowOthers }: SchedulePickup): PickupInstructions {
  return isShowOthers
    ? { selectedMeetingPoint: SCHEDULE_PICKUP_OTHER, selectedMeetingPoint_others: puRemarks, instruction }
    : { selectedMeetingPoint: puRemarks, selectedMeetingPoint_others: '', instruction };
}
