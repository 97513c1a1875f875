/*
 * A visit starts at `/redirect/`, which decodes what the app hands over, stores it under the
 * reference id and leads on to `/visit/:id`. That page offers the payment; the form at `/pay/:id`
 * comes back to it with `paid`, and only then is the parcel made. From there on the same page
 * shows the waybill, the label and further links. The visits are held per carrier state, and the
 * visit and payment pages refuse an id that hasn't come through the redirect.
 */
import { Hono, type Context } from 'hono';
import { html } from 'hono/html';
import { pdf } from '../documents/sheet.ts';
import { refuse } from '../refusals.ts';
import { addParcel, someParty, type Parcel } from '../state/parcels.ts';
import type { Party } from '../state/parties.ts';
import { readToken } from '../state/sessions.ts';
import { listShipment } from '../state/shipments.ts';
import { kept, type CarrierEnv } from '../state/state.ts';
import { accountOf } from '../state/users.ts';
import { page, type Markup } from './page.ts';

/** The web portal in which some countries ship. It takes over what the app knows, has the shipment paid, and leads back to the app. */
export const shippingPortal = new Hono<CarrierEnv>();

interface HandOff {
  referenceId: string;
  token: string;
  payload: Record<'originAddress' | 'destinationAddress', { CtryCd: string; city: string; postalCode: string }>;
}

interface Visit {
  userId?: string;
  sender: Party;
  receiver: Party;
  /**
   * Missing until the payment is made; whether it is there decides which of the two pages the
   * visit shows.
   */
  parcel?: Parcel;
}

const PORTAL = '/pages/shipping-portal';

/** By the reference id that the app made. */
const visits = kept(() => new Map<string, Visit>());

shippingPortal.get('/', (context) => context.html(page('Trevik shipping', html`<p>Start a shipment in the app.</p>`)));

shippingPortal.get('/redirect/', async (context) => {
  const { state } = context.var;
  // The Base64 text isn't percent-encoded, so a "+" in it is no blank.
  const { referenceId, token, payload } = JSON.parse(atob(context.req.url.split('dtl=')[1] ?? '')) as HandOff;
  // An empty token means a guest: `user` stays undefined, and with it the account and the visit's
  // `userId`.
  const { user } = token ? await readToken(state, token, 'access') : {};
  const account = user && accountOf(state, user);
  // Lays the country, city and postcode from the app over a sample party, whose other fields stay.
  // Without a country the sample is used as it is; without a city the country code takes its
  // place.
  const place = ({ CtryCd, city, postalCode }: HandOff['payload']['originAddress'], party: Party) =>
    CtryCd ? { ...party, ctryCd: CtryCd, ctyNm: city || CtryCd, postCd: postalCode } : party;
  // A second hand-off with the same reference id replaces the visit, so it starts again without a
  // parcel.
  visits(state).set(referenceId, {
    userId: user?._id,
    sender: place(payload.originAddress, { ...someParty(0), name: account ? `${account.firstNm} ${account.lastNm}` : 'A guest' }),
    receiver: place(payload.destinationAddress, someParty(1)),
  });
  // Encoded, so that an id with a slash in it still fits the single `:id` segment.
  return context.redirect(`${PORTAL}/visit/${encodeURIComponent(referenceId)}`);
});

/** Also where a payment returns to, with `paid` when it was made. */
shippingPortal.get('/visit/:id', async (context) => {
  const { state } = context.var;
  const visit = visitOf(context);
  const { userId, sender, receiver } = visit;
  // The page can be loaded again with `paid` still in its address. The check for a parcel keeps
  // that from shipping twice.
  if (context.req.query('paid') && !visit.parcel) {
    visit.parcel = addParcel(state, { stage: 'announced', sender, receiver });
    listShipment(state, userId, { parcel: visit.parcel });
  }
  const url = new URL(context.req.url);
  // Buttons carry their request in `data-ask`, and one click listener posts it to the parent
  // window. With `location.origin` as the target, only a parent of the same origin receives it.
  const body = html`<p>${sender.name} ships from ${sender.ctyNm} to ${receiver.ctyNm}.</p>
    ${visit.parcel ? await shipped(visit.parcel, url) : unpaid(url)}
    <p><a href="${PORTAL}/?action=home">Back to the app</a></p>
    <script>
      addEventListener('click', ({ target }) => target.dataset.ask && parent.postMessage(target.dataset.ask, location.origin));
    </script>`;
  return context.html(page(visit.parcel ? 'Your shipment is ready' : 'Your shipment', body));
});

shippingPortal.get('/pay/:id', (context) => {
  // Called only for its refusal: an unknown id ends here with a 404 instead of a payment form.
  visitOf(context);
  // The form sends a GET request, so its button leads from `/pay/abc` to `/visit/abc?paid=yes`.
  const form = html`<form action="../visit/${context.req.param('id')}"><button name="paid" value="yes">Pay</button></form>`;
  return context.html(page('Pay Trevik', form));
});

/**
 * Both addresses come from the visit's own path: `/visit/abc` becomes `/pay/abc` for the payment
 * and stays as it is for the way back. A `payment` parameter, whatever its value, brings up the
 * note about the unfinished payment.
 */
function unpaid({ origin, pathname, searchParams }: URL): Markup {
  const request = {
    url: `Plivex_LaunchExtBrowser_Payment_${origin}${pathname.replace('/visit/', '/pay/')}`,
    callBackUrl: `Plivex_LaunchExtBrowser_Pay_Closure_${origin}${pathname}`,
    title: 'Payment',
  };
  return html`${searchParams.has('payment') && html`<p>The payment wasn't finished.</p>`}
    <p><button data-ask="${JSON.stringify(request)}">Pay and ship</button></p>`;
}

async function shipped({ airWayBill, sender, dueOn }: Parcel, { origin }: URL): Promise<Markup> {
  const label = await pdf([{ title: 'Trevik Express', blocks: [{ barcode: airWayBill }] }], 'label');
  const day = dueOn.format('YYYY-MM-DD');
  // The JSON goes into an attribute; the `html` template escapes its quotes, and the browser
  // restores them for `dataset`.
  const link = (path: string, title = '') => JSON.stringify({ url: `Plivex_LaunchExtBrowser_${origin}${path}`, title });
  const locator = link(`/pages/service-points?view=locator&countryCode=${sender.ctryCd}`);
  const event = link(`${PORTAL}/?action=addtocalendar&startDate=${day}&endDate=${day}`, `Shipment ${airWayBill}`);
  return html`<p>Waybill ${airWayBill}</p>
    <p><button data-ask="data:application/pdf;base64,${label.toString('base64')}">Print the label</button></p>
    <p><button class="quiet" data-ask="${locator}">Find a service point</button></p>
    <p><button class="quiet" data-ask="${event}">Add to my calendar</button></p>
    <p><a href="${PORTAL}/?action=fromme">My shipments</a></p>`;
}

/**
 * `refuse` throws, so callers get a visit or don't go on at all.
 */
function visitOf({ req, var: { state } }: Context<CarrierEnv>): Visit {
  return visits(state).get(req.param('id') ?? '') ?? refuse('not_found', { statusCode: 404 });
}
