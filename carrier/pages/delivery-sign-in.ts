import { Hono, type Context } from 'hono';
import { getCookie, setCookie } from 'hono/cookie';
import { html } from 'hono/html';
import { DELIVERY_API_KEY } from '../data/country-settings.ts';
import { refuse } from '../refusals.ts';
import { readToken } from '../state/sessions.ts';
import { kept, type CarrierEnv } from '../state/state.ts';
import { accountOf, users, type User } from '../state/users.ts';
import { page } from './page.ts';

/** The `_id` of who has signed in, by the value of their cookie. */
const visits = kept(() => new Map<string, string>());

/** The sign-in page of the delivery site at that path. Whoever comes from the app is signed in by the token that it fills in. */
export function signInFromApp(site: string): Hono<CarrierEnv> {
  const form = html`<form id="jwtForm" method="post">
    <input type="hidden" name="key" /><input type="hidden" name="jwt" /><input type="hidden" name="page" />
  </form>`;

  return new Hono<CarrierEnv>()
    .get('/auth/tvex.html', (context) => context.html(page('One moment', form)))
    .post('/auth/tvex.html', async (context) => {
      const { state } = context.var;
      const { key, jwt, page } = await context.req.parseBody<Record<string, string>>();
      if (key !== DELIVERY_API_KEY) refuse('invalid_client');
      const { user } = await readToken(state, jwt, 'access');
      const visit = crypto.randomUUID();
      visits(state).set(visit, accountOf(state, user ?? { _id: '' })._id);
      setCookie(context, 'receiver', visit, { path: site });
      return context.redirect(`${site}${page}`, 303);
    });
}

export function signedInReceiver(context: Context<CarrierEnv>): User | undefined {
  const { state } = context.var;
  return users(state).get(visits(state).get(getCookie(context, 'receiver') ?? '') ?? '');
}
