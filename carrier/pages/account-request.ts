import { Hono } from 'hono';
import { html } from 'hono/html';
import type { CarrierEnv } from '../state/state.ts';
import { page } from './page.ts';

/** Where people ask for a customer account. */
export const accountRequest = new Hono<CarrierEnv>();

accountRequest.get('/', (context) =>
  context.html(
    page(
      'Request an account',
      html`<p>With a Trevik Express account you ship at your own rates and pay by monthly invoice.</p>
        <p>Here everybody gets one at once: add <b>950000123</b> in the app.</p>`,
    ),
  ),
);
