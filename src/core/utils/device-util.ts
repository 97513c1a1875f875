import { dateNames } from './date-locale';
import dayjs from './dayjs';

/** The build that runs; `DeviceInfo` is one. */
export interface BuildInformation {
  appVersion: string;
  buildDate: Date;
}

/** "V4.2.1-BT20260115-CT2026030414": version, day of the build and the current hour, for web pages that the app opens. */
export function getBuildInformation({ appVersion, buildDate }: BuildInformation): string {
  return `V${appVersion}-BT${dayjs(buildDate).format('YYYYMMDD')}-CT${dayjs().format('YYYYMMDDHH')}`;
}

/** "4.2.1 15 Jan 2026": tells one build from the next. */
export function getBuildInformationDDMMMYYYY({ appVersion, buildDate }: BuildInformation): string {
  return `${appVersion} ${dayjs(buildDate).format('DD MMM YYYY')}`;
}

export function getBuildInformationDDMMMYYYYForDisplay({ appVersion, buildDate }: BuildInformation, locale: string): string {
  return `${appVersion} ${dayjs(buildDate).locale(dateNames(locale)).format('DD MMM YYYY')}`;
}

/** 1 when the first version is newer, -1 when the second is, 0 when they are the same; false when one is missing. */
export function compareVersion(a: string | undefined, b: string | undefined): 1 | 0 | -1 | false {
  if (a === undefined || b === undefined) return false;
  const [left, right] = [a, b].map((version) => version.split('.').map((piece) => Number.parseInt(piece, 10) || 0));
  const shorter = Math.min(left.length, right.length);
  const first = left.slice(0, shorter).findIndex((piece, index) => piece !== right[index]);
  return Math.sign(first < 0 ? left.length - right.length : left[first] - right[first]) as 1 | 0 | -1;
}

/** Whether a phone recognises faces: its model begins with one of the names that the setting joins with "^". */
export function isSupportFaceId(model: string | undefined, models: string | undefined): boolean {
  const names = models?.split('^').filter(Boolean) ?? [];
  return names.some((name) => model?.toLowerCase().startsWith(name));
}
