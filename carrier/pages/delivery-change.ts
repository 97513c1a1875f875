import dayjs from 'dayjs';
import { Hono } from 'hono';
import { getCookie, setCookie } from 'hono/cookie';
import { html } from 'hono/html';
import { DELIVERY_API_KEY } from '../data/country-settings.ts';
import { refuse } from '../refusals.ts';
import { findParcel, moveOn, type Parcel } from '../state/parcels.ts';
import { readToken } from '../state/sessions.ts';
import type { CarrierEnv } from '../state/state.ts';
import { accountOf } from '../state/users.ts';
import { page, type Markup } from './page.ts';

/** The delivery site: a receiver chooses another day or pays what is due, and the parcel moves accordingly. */
export const deliveryChange = new Hono<CarrierEnv>();

/** Whoever comes from the app is signed in by the token that it fills in. */
deliveryChange.get('/auth/tvex.html', ({ html: show }) =>
  show(
    page(
      'One moment',
      html`<form id="jwtForm" method="post">
        <input type="hidden" name="key" /><input type="hidden" name="jwt" /><input type="hidden" name="page" />
      </form>`,
    ),
  ),
);

deliveryChange.post('/auth/tvex.html', async (context) => {
  const { state } = context.var;
  const { key, jwt, page } = await context.req.parseBody<Record<string, string>>();
  if (key !== DELIVERY_API_KEY) refuse('invalid_client');
  const { user } = await readToken(state, jwt, 'access');
  setCookie(context, 'receiver', accountOf(state, user ?? { _id: '' }).firstNm, { path: '/vyd-online' });
  return context.redirect(`/vyd-online${page}`, 303);
});

deliveryChange.get('/jsp/redirect_page.xhtml', (context) => context.redirect(`/vyd-online/delivery${new URL(context.req.url).search}`));

deliveryChange.get('/delivery', (context) => {
  const { state } = context.var;
  const parcel = findParcel(state, context.req.query('AWB') ?? '');
  const receiver = getCookie(context, 'receiver');
  return parcel
    ? context.html(page(receiver ? `${receiver}, your delivery` : 'Your delivery', form(parcel, state.now())))
    : context.html(page('Parcel not found', html`<p>Open the link once more.</p>`), 404);
});

deliveryChange.post('/delivery', async ({ req, var: { state }, html: show }) => {
  const parcel = findParcel(state, req.query('AWB') ?? '');
  const { days } = await req.parseBody();
  if (!parcel || !canChange(parcel)) return show(page('Too late', html`<p>This delivery can't be changed any more.</p>`), 409);
  if (isDue(parcel)) {
    moveOn(state, parcel, 'inTransit');
    return show(page('Paid', html`<p>Thank you. Your parcel is on its way again.</p>`));
  }
  moveOn(state, parcel, 'scheduled', Number(days) || 1);
  return show(page('Changed', html`<p>We come on ${parcel.dueOn.format('dddd, D MMMM')}.</p>`));
});

const canChange = ({ stage }: Parcel) => stage.due !== undefined;
const isDue = ({ stage }: Parcel) => stage.actionDesc === 'DTD';

function form(parcel: Parcel, now: Date): Markup {
  const days = [1, 2, 3].map((count) => html`<option value="${count}">${dayjs(now).add(count, 'day').format('dddd, D MMMM')}</option>`);
  if (!canChange(parcel)) return html`<p>Waybill ${parcel.airWayBill} has arrived.</p>`;
  // outside the app the site has a header
  return html`<div class="tvex-container" style="margin-top: 64px">
    <p>Waybill ${parcel.airWayBill} from ${parcel.sender.name}</p>
    <p><a href="https://www.google.com/maps/search/?api=1&query=${parcel.receiver.ctyNm}">Show ${parcel.receiver.ctyNm} on the map</a></p>
    <form method="post">
      ${
        isDue(parcel)
          ? html`<p>Duties and taxes: 12.40 EUR</p>
              <button>Pay</button>`
          : html`<label
                >Deliver on
                <select name="days">
                  ${days}
                </select></label
              >
              <button>Change delivery</button>`
      }
    </form>
  </div>`;
}
