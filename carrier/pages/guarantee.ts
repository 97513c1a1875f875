import { Hono } from 'hono';
import { html } from 'hono/html';
import { pdf } from '../pdf.ts';
import type { CarrierEnv } from '../state/state.ts';
import { page } from './page.ts';

const TITLE = 'The Garvio guarantee';
const PROMISE = 'If your shipment arrives later than we said, you get the transport charges back.';

/** The delivery guarantee, as a page and as a document. */
export const guarantee = new Hono<CarrierEnv>();

guarantee.get('/', (context) => context.html(page(TITLE, html`<p>${PROMISE}</p>`)));
guarantee.get('/content/guarantee.pdf', (context) =>
  context.body(new Uint8Array(pdf([TITLE, PROMISE])), 200, { 'content-type': 'application/pdf' }),
);
