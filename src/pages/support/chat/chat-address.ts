import { JRD_TEXTCHATCUSTOMERDATAED } from '@app/core/constants/chat';

/** By the names of their placeholders. */
export type ChatValues = Record<
  | 'customerName'
  | 'customerEmail'
  | 'identifier'
  | 'countryCode'
  | 'serviceTime'
  | 'customerLocale'
  | 'phoneNumber'
  | 'WayBill'
  | 'appVersion',
  string | undefined
>;

/** Fills the country's template for the address of the chat. Its "{launchcode}" is a fixed text: the team's own goes into "{identifier}". */
export function generateURL(template: string, values: ChatValues): string {
  const all = { ...values, customerQuery: '', launchcode: JRD_TEXTCHATCUSTOMERDATAED };
  return Object.entries(all).reduce((address, [name, value]) => address.replaceAll(`{${name}}`, encoded(value ?? '')), template);
}

/** As RFC 3986 wants it, which reserves five characters more than `encodeURIComponent` does. */
function encoded(value: string): string {
  return encodeURIComponent(value).replace(/[!'()*]/g, (character) => `%${character.charCodeAt(0).toString(16).toUpperCase()}`);
}
