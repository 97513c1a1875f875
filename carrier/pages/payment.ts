/*
 * Plays a payment provider's checkout for an order that already has a payment. The checkout page
 * settles it directly or leads to the bank page, and both send their outcome to the same POST
 * route. That route updates the payment and sends the browser on to the return address. Each step
 * finds the order again by the checkout id in the path, so nothing is kept in the browser.
 */
import { Hono, type Context } from 'hono';
import { html } from 'hono/html';
import { refuse } from '../refusals.ts';
import { orders, type Order, type Payment } from '../state/orders.ts';
import type { CarrierEnv } from '../state/state.ts';
import { page } from './page.ts';

/** The payment provider's pages. No card is asked for: each button plays one way in which a payment can end. */
export const payment = new Hono<CarrierEnv>();

/** What a button makes of a payment. The labels of a paid shipment are never there at once. */
const OUTCOMES: Partial<Record<string, Pick<Payment, 'status' | 'delays'>>> = {
  pay: { status: 'paid', delays: ['SHP10009'] },
  confirm: { status: 'paid', delays: ['SHP10008', 'SHP10009'] },
  refuse: { status: 'refused', delays: [] },
  cancel: { status: 'cancelled', delays: [] },
};

payment.get('/checkout/:id', (context) => {
  const { shipment, payment } = orderOf(context);
  // The bank button overrides the form's method with GET, so it opens a page and settles nothing.
  // Its relative address replaces the last part of the path: from /checkout/ID it leads to
  // /checkout/ID/bank.
  const body = html`<div class="card">
      <h2>${shipment.productCurrency} ${shipment.productPrice}</h2>
      <p>${shipment.productName}, waybill ${shipment.shipmentId}</p>
      <p class="quiet">This is a test page. No money moves.</p>
    </div>
    <form method="post">
      <p><button name="outcome" value="pay">Pay</button></p>
      <p><button class="quiet" formmethod="get" formaction="${payment.hostedCheckoutId}/bank">Pay through my bank</button></p>
      <p><button class="quiet" name="outcome" value="refuse">Refuse the card</button></p>
      <p><button class="quiet" name="outcome" value="cancel">Cancel the payment</button></p>
    </form>`;
  return context.html(page('Pay Trevik', body));
});

payment.get('/checkout/:id/bank', (context) => {
  const { shipment, payment } = orderOf(context);
  // '../ID' leads from the bank page back to the checkout's POST route. 'Decide later' has no
  // name, so no outcome is sent and the payment stays open.
  const body = html`<p>Trevik asks for ${shipment.productCurrency} ${shipment.productPrice}.</p>
    <form method="post" action="../${payment.hostedCheckoutId}">
      <p><button name="outcome" value="confirm">Confirm</button></p>
      <p><button class="quiet">Decide later</button></p>
    </form>`;
  return context.html(page('Your bank', body));
});

payment.post('/checkout/:id', async (context) => {
  const { shipment, payment } = orderOf(context);
  const { outcome } = await context.req.parseBody<Record<string, string>>();
  // Only an open payment changes, so sending the form again cannot turn a paid one into a refused
  // one. The clone gives each payment its own `delays` array, and an unknown outcome assigns
  // nothing.
  if (payment.status === 'open') Object.assign(payment, structuredClone(OUTCOMES[outcome]));
  // Status 303 makes the browser fetch the next page with GET instead of repeating the POST.
  return context.redirect(`${shipment.returnUrl || '/pages/payment/done'}?hostedCheckoutId=${payment.hostedCheckoutId}`, 303);
});

/** Where a payment ends, unless the country names another address. */
export const paymentEnd = new Hono<CarrierEnv>().get('/', (context) =>
  context.html(page('Thank you', html`<p>You can close this page and go back to the app.</p>`)),
);

payment.route('/done', paymentEnd);

function orderOf({ req, var: { state } }: Context<CarrierEnv>): Required<Order> {
  const order = orders(state).find((each) => each.payment?.hostedCheckoutId === req.param('id'));
  // The order is copied, but `payment` is still the found order's own object, which is why the
  // POST route can change it in place.
  return order?.payment ? { ...order, payment: order.payment } : refuse('not_found', { statusCode: 404 });
}
