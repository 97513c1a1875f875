import { DateFormat } from '@app/core/utils/date-util';
import { toBase64 } from '@app/platform/media/base64';
import type { Labels } from '@app/services/backend/server-files.service';

// Files that come with the app. One that isn't there, or isn't what it should be, rejects.

export const getLabelsOffline = async (languageCode: string): Promise<Labels> =>
  (await read(`labels/${languageCode}.json`)).json() as Promise<Labels>;

export const getDateFormatData = async (): Promise<DateFormat[]> => (await read('data/dateFormat.json')).json() as Promise<DateFormat[]>;

/** What leads from each version of the device database to the next. */
type DbPatch = { version: number; queries: string[] };

export const getDbPatches = async (): Promise<DbPatch[]> => (await read('patch/db-patches.json')).json() as Promise<DbPatch[]>;

/** Brings the app's typeface into a page that comes from elsewhere. */
export async function getAppStyleForInappbrowser(): Promise<string> {
  const font = await toBase64(await (await read('figtree-latin-wght-normal.woff2')).blob());
  return `@font-face { font-family: Figtree; font-weight: 300 900; src: url(data:font/woff2;base64,${font}) format('woff2'); }`;
}

async function read(path: string): Promise<Response> {
  const response = await fetch(`assets/${path}`);
  if (!response.ok) throw new Error(`The app has no file ${path}`);
  return response;
}
