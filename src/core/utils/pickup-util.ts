import * as AppConstants from '../constants/app-constants';
import dayjs from './dayjs';

const STATUS_LABELS: Partial<Record<string, string>> = {
  [AppConstants.SCHEDULE_PICKUP_STATUS_CANCELLED]: 'schedule_cancelled',
  [AppConstants.SCHEDULE_PICKUP_STATUS_EXCEPTION]: 'shipmentdetail_exception',
  [AppConstants.SCHEDULE_PICKUP_STATUS_COMPLETED]: 'accountUpdated_completed',
  [AppConstants.SCHEDULE_PICKUP_STATUS_SCHEDULED]: 'schedule_scheduled',
  [AppConstants.SCHEDULE_PICKUP_STATUS_IN_PROGRESS]: 'schedule_progress',
};

/** Where the courier meets the sender: shown by label, sent as English text. */
const MEETING_POINTS = [
  { label: AppConstants.SCHEDULE_PICKUP_RECEPTION, text: AppConstants.SCHEDULE_PICKUP_RECEPTION_TEXT },
  { label: AppConstants.SCHEDULE_PICKUP_BACK, text: AppConstants.SCHEDULE_PICKUP_BACK_TEXT },
  { label: AppConstants.SCHEDULE_PICKUP_FRONT, text: AppConstants.SCHEDULE_PICKUP_FRONT_TEXT },
  { label: AppConstants.SCHEDULE_PICKUP_LOADING, text: AppConstants.SCHEDULE_PICKUP_LOADING_TEXT },
];

/** The label of a pickup's status in any letter case; an empty text for one that isn't known. */
export const getPUStatusTranslationKey = (status = ''): string => STATUS_LABELS[status.toUpperCase()] ?? '';

/** What is sent for a meeting point; what users wrote themselves goes as it is. */
export const getEnglishPURemarks = (remark: string): string => MEETING_POINTS.find(({ label }) => label === remark)?.text ?? remark;

/** The label of a meeting point that was sent. */
export const getPURemarksTranslationKey = (remark: string): string =>
  MEETING_POINTS.find(({ text }) => text === remark)?.label ?? AppConstants.SCHEDULE_PICKUP_OTHER;

/** A meeting point that was sent, as the user reads it: the usual ones in the user's language, their own words as they are. */
export function meetingPointText(remark: string, translate: (label: string) => string): string {
  const label = getPURemarksTranslationKey(remark);
  return label === AppConstants.SCHEDULE_PICKUP_OTHER ? remark : translate(label);
}

/**
 * Moves the limit of a time picker. Date and result are "YYYY-MM-DDTHH:mm", the interval is "HH:mm"; minutes, when given,
 * count instead.
 */
export function setNewDateTimePickerCutoff(dateTime: string, sign: '+' | '-', interval: string, minutes = 0): string {
  const [hours = 0, rest = 0] = interval.split(':').map(Number);
  const shift = minutes || hours * 60 + rest;
  return dayjs(dateTime, 'YYYY-MM-DD[T]HH:mm')
    .add(sign === '-' ? -shift : shift, 'minute')
    .format('YYYY-MM-DD[T]HH:mm');
}
