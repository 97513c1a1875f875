/*
 * Lets a signed-in receiver choose what the courier does when nobody is home. The sign-in routes
 * are mounted on the same app and given SITE as the path of their cookie, so the form below can
 * find the receiver from it. Choices live in a map kept with the carrier's state, under the
 * receiver's `_id`, and each request renders the form from that map.
 */
import { Hono } from 'hono';
import { html } from 'hono/html';
import { kept, type CarrierEnv } from '../state/state.ts';
import { signedInReceiver, signInFromApp } from './delivery-sign-in.ts';
import { page } from './page.ts';

const SITE = '/pages/delivery-preferences';
const INSTRUCTIONS = ['Come again the next day', 'Leave it with a neighbour', 'Leave it in a safe place', 'Take it to a service point'];

/** What each person has chosen, by their `_id`. */
const instructions = kept(() => new Map<string, string>());

/** The site on which people say what the courier does when nobody is home. */
export const deliveryPreferences = new Hono<CarrierEnv>();

deliveryPreferences.get('/api/auth/tvex', (context) => context.redirect(`${SITE}/auth/tvex.html`));
deliveryPreferences.route('/', signInFromApp(SITE));

deliveryPreferences.on(['GET', 'POST'], '/customer/standing-instruction.xhtml', async (context) => {
  const receiver = signedInReceiver(context);
  if (!receiver) return context.html(page('Not signed in', html`<p>Open your delivery preferences from the app.</p>`), 401);

  const chosen = instructions(context.var.state);
  const { instruction } = await context.req.parseBody<Record<string, string>>();
  // Stored before the options are built, so the response to a save already shows the new choice as
  // selected. A plain visit brings no instruction and leaves the stored one as it is.
  if (instruction) chosen.set(receiver._id, instruction);
  const options = INSTRUCTIONS.map((text) => html`<option ${text === chosen.get(receiver._id) ? 'selected' : ''}>${text}</option>`);
  const form = html`<form class="tvex-container" method="post">
    ${instruction && html`<p role="status">Saved.</p>`}
    <label for="instruction">When nobody is home</label>
    <select id="instruction" name="instruction">
      ${options}
    </select>
    <p><button>Save</button></p>
  </form>`;
  return context.html(page(`${receiver.firstNm}, your preferences`, form));
});
