/*
 * Publishes one promise in two forms, a web page and a PDF. Both are built from TITLE and PROMISE,
 * so a change to either constant reaches the two of them together.
 */
import { Hono } from 'hono';
import { html } from 'hono/html';
import { pdf } from '../documents/sheet.ts';
import type { CarrierEnv } from '../state/state.ts';
import { page } from './page.ts';

const TITLE = 'The Garvio guarantee';
const PROMISE = 'If your shipment arrives later than we said, you get the transport charges back.';

/** The delivery guarantee, as a page and as a document. */
export const guarantee = new Hono<CarrierEnv>();

guarantee.get('/', (context) => context.html(page(TITLE, html`<p>${PROMISE}</p>`)));
guarantee.get('/content/guarantee.pdf', async (context) =>
  context.body(new Uint8Array(await pdf([{ title: TITLE, blocks: [PROMISE] }])), 200, { 'content-type': 'application/pdf' }),
);
