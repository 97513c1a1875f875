import { Hono } from 'hono';
import type { CarrierEnv } from '../state/state.ts';

/** The links of e-mails open the app with them, as a phone does. */
export const emailLinks = new Hono<CarrierEnv>();

emailLinks.get('/email/', (context) => context.redirect(`/?link=${encodeURIComponent(context.req.url)}`));
