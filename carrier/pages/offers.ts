/*
 * Shows one fixed page about the weekend discount; no price is worked out here.
 */
import { Hono } from 'hono';
import { html } from 'hono/html';
import type { CarrierEnv } from '../state/state.ts';
import { page } from './page.ts';

/** Where the link of an offer leads. */
export const offers = new Hono<CarrierEnv>();

offers.get('/', (context) =>
  context.html(page('10% off at the weekend', html`<p>Ship on Saturday or Sunday. The price in the app is already the lower one.</p>`)),
);
