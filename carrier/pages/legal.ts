/*
 * Serves the terms and conditions, with or without a country in the address, and further legal
 * documents by their type. Both terms routes fill the same template and differ only in the words
 * that stand for the country. The language in the file name has to match the pattern but is not
 * read.
 */
import { Hono } from 'hono';
import { html } from 'hono/html';
import { countryName } from '../data/countries.ts';
import { LEGAL_DOCUMENTS } from '../data/legal.ts';
import type { CarrierEnv } from '../state/state.ts';
import { page } from './page.ts';

/** Terms and conditions: one English text for every country and language. */
export const legal = new Hono<CarrierEnv>();

legal.get('/:file{termsAndCondition-[a-zA-Z-]+\\.html}', (context) => context.html(terms('your country')));
legal.get('/:countryCd{[A-Z][A-Z]}/:file{termsAndCondition-[a-zA-Z-]+\\.html}', (context) =>
  context.html(terms(countryName(context.req.param('countryCd')))),
);
legal.get('/documents/:type', (context) => {
  // The type is compared exactly, and one that is not in the list ends in a 404.
  const document = LEGAL_DOCUMENTS.find(({ type }) => type === context.req.param('type'));
  if (!document) return context.notFound();
  return context.html(page(document.title, html`${document.paragraphs.map((text) => html`<p>${text}</p>`)}`));
});

/**
 * `country` lands in the middle of a sentence, so it must read well there, as 'your country' does.
 */
function terms(country: string) {
  return page(
    'Terms and conditions',
    html`
      <p>These terms apply to the use of Trevik's app in ${country}.</p>
      <h2>What the app does</h2>
      <p>
        You can follow parcels, ask for prices, create shipments and have them picked up. A price is an offer until the shipment is created.
      </p>
      <h2>What we ask of you</h2>
      <p>Describe what you send truthfully and keep your sign-in details to yourself. Goods that may not be carried are refused.</p>
      <h2>Your data</h2>
      <p>We use your contact details and those of your receivers to carry your shipments, and delete them when you delete your profile.</p>
    `,
  );
}
