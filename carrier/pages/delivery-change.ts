import dayjs from 'dayjs';
import { Hono } from 'hono';
import { html } from 'hono/html';
import { findParcel, moveOn, type Parcel } from '../state/parcels.ts';
import type { CarrierEnv } from '../state/state.ts';
import { signedInReceiver, signInFromApp } from './delivery-sign-in.ts';
import { page, type Markup } from './page.ts';

/** The delivery site: a receiver chooses another day or pays what is due, and the parcel moves accordingly. */
export const deliveryChange = new Hono<CarrierEnv>();

deliveryChange.route('/', signInFromApp('/vyd-online'));

deliveryChange.get('/jsp/redirect_page.xhtml', (context) => context.redirect(`/vyd-online/delivery${new URL(context.req.url).search}`));

deliveryChange.get('/delivery', (context) => {
  const { state } = context.var;
  const parcel = findParcel(state, context.req.query('AWB') ?? '');
  const receiver = signedInReceiver(context)?.firstNm;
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
