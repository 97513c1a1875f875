/*
 * Extends the shared dayjs with strict format parsing and UTC mode before importers use it.
 */
import dayjs from 'dayjs/esm';
import customParseFormat from 'dayjs/esm/plugin/customParseFormat';
import utc from 'dayjs/esm/plugin/utc';

dayjs.extend(customParseFormat);
dayjs.extend(utc);

export type { Dayjs } from 'dayjs/esm';
export default dayjs;
