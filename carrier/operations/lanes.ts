/*
 * Looks up alerts for a lane and sanctions on a country in two fixed tables. Country codes are
 * compared as sent, so they must be in upper case. Alert ids are numbered by position in the
 * table, so a row inserted in the middle changes the ids of those after it.
 */
import { countryName } from '../data/countries.ts';
import type { OperationRequest, Operations } from './operation.ts';

const ANY = 'ALL';

/** Alerts by lane; `{origin}` stands for the address of the carrier's own pages. */
const ALERTS = [
  { from: 'ZA', to: ANY, message: '<p>Pickups in South Africa may be a day late during power cuts.</p>' },
  {
    from: ANY,
    to: 'UA',
    message:
      '<p>Deliveries to the east and south of Ukraine are suspended. Read more at {origin}/logistics/global-en/help/service-alerts.html</p>',
  },
  { from: ANY, to: 'UA', message: '<p>Shipments to Ukraine travel by road and take up to five days longer.</p>' },
  {
    from: ANY,
    to: 'IR',
    message:
      '<p>Only documents can be sent to Iran. <a href="{origin}/logistics/global-en/help/service-alerts.html">What counts as a document?</a></p>',
  },
  { from: 'BE', to: 'NZ', message: '<p>New Zealand inspects all food and plants from Belgium. Allow two more days.</p>' },
].map((alert, index) => ({ _id: `lane-${index + 1}`, ...alert }));

/** Countries under sanctions, and whether the sender signs a letter of indemnity. */
const SANCTIONS: Partial<Record<string, 'Y' | 'N'>> = { IR: 'Y', KP: 'Y', SO: 'N' };

/**
 * Both ends must match, each by its code or by ALL, and table order is kept: ZA to UA gives
 * lane-1, lane-2 and lane-3. A text passed to `replace` matches only once, so a message may hold
 * the placeholder only once.
 */
const laneAlerts = ({ data, origin }: OperationRequest<{ shipperCountryCode: string; receiverCountryCode: string }>) =>
  ALERTS.filter(({ from, to }) => [ANY, data.shipperCountryCode].includes(from) && [ANY, data.receiverCountryCode].includes(to)).map(
    ({ _id, message }) => ({ _id, message: message.replace('{origin}', origin) }),
  );

const sanction = ({ data: { countryCd } }: OperationRequest<{ countryCd: string }>) => {
  const indemnityLetterPrinting = SANCTIONS[countryCd];
  // Only a country missing from the table stops here. "N" is a filled text, so SO still gets its
  // description, with "N" for the letter.
  if (!indemnityLetterPrinting) return {};
  const desc = `<p><b>${countryName(countryCd)} is under United Nations sanctions.</b> Make sure that your goods and the receiver aren't affected before you ship.</p>`;
  return { _id: `sanction-${countryCd}`, desc, indemnityLetterPrinting };
};

export const laneOperations: Operations = {
  'shipments/laneAlertMessages': laneAlerts,
  'shipments/unSanctionCountry': sanction,
};
