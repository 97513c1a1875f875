/*
 * Serves help pages with fixed texts and a privacy notice drawn from the legal documents, all in
 * the frame of `page`. The locale in the path has to be there for a route to match, but no handler
 * reads it, so "/global-en/" and "/be-nl/" give the same page.
 */
import { Hono } from 'hono';
import { html } from 'hono/html';
import { LEGAL_DOCUMENTS } from '../data/legal.ts';
import type { CarrierEnv } from '../state/state.ts';
import { page } from './page.ts';

/** The public web site, as far as the app leads there: "/global-en/legal/privacy-notice.html". In English for every locale. */
export const webSite = new Hono<CarrierEnv>();

webSite.get('/:locale/legal/privacy-notice.html', (context) => {
  // Without a document of the type "PN" the page still comes, with an empty title and no
  // paragraphs.
  const notice = LEGAL_DOCUMENTS.find(({ type }) => type === 'PN');
  return context.html(page(notice?.title ?? '', html`${notice?.paragraphs.map((text) => html`<p>${text}</p>`)}`));
});

webSite.get('/:locale/help/tracking-number.html', (context) =>
  context.html(
    page(
      'Which numbers can I track?',
      html`<h2>Waybill numbers</h2>
        <p>Ten digits, like 1234567890. You find them on the receipt and on the label.</p>
        <h2>Numbers of single pieces</h2>
        <p>They begin with JTVK and stand below the barcode of each piece.</p>`,
    ),
  ),
);

webSite.get('/:locale/help/service-alerts.html', (context) =>
  context.html(
    page(
      'Service alerts',
      html`<h2>Suspended deliveries</h2>
        <p>Shipments to areas that we can't reach are held for ten days, and then returned free of charge.</p>
        <h2>What counts as a document?</h2>
        <p>Papers without commercial value, like letters, contracts and certificates.</p>`,
    ),
  ),
);
