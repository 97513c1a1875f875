import relativeTime from 'dayjs/esm/plugin/relativeTime';
import dayjs, { Dayjs } from '@app/core/utils/dayjs';

dayjs.extend(relativeTime);

/** "5 hours ago" */
export const timeSince = (time?: string): string => read(time)?.fromNow() ?? '';

/** "04 Mar 2026" */
export const dayOf = (time?: string): string => read(time)?.format('DD MMM YYYY') ?? '';

function read(time?: string): Dayjs | undefined {
  const date = dayjs(time ?? null);
  return date.isValid() ? date : undefined;
}
