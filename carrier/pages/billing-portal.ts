import { Hono } from 'hono';
import { html } from 'hono/html';
import { readToken } from '../state/sessions.ts';
import type { CarrierEnv } from '../state/state.ts';
import { accountOf } from '../state/users.ts';
import { page } from './page.ts';

/** The Invora billing portal: who comes from the app is signed in by the token in the address. */
export const billingPortal = new Hono<CarrierEnv>();

billingPortal.get('/', async (context) => {
  const { state } = context.var;
  const { user } = await readToken(state, context.req.query('token'), 'access');
  const { firstNm, lastNm } = accountOf(state, user ?? { _id: '' });
  return context.html(
    page(
      'Invora',
      html`<p>Signed in as ${firstNm} ${lastNm}.</p>
        <p>All your invoices are paid.</p>`,
    ),
  );
});

/** Where the notice about a new invoice leads. */
billingPortal.get('/:invoiceNo', (context) =>
  context.html(page(`Invoice ${context.req.param('invoiceNo')}`, html`<p>Paid by direct debit within 14 days.</p>`)),
);
