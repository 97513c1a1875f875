import type { Hono } from 'hono';
import type { CarrierEnv } from '../state/state.ts';
import { accountRequest } from './account-request.ts';
import { billingPortal } from './billing-portal.ts';
import { chat } from './chat.ts';
import { deliveries } from './deliveries.ts';
import { deliveryChange } from './delivery-change.ts';
import { deliveryPreferences } from './delivery-preferences.ts';
import { emailLinks } from './email-links.ts';
import { exportGuide } from './export-guide.ts';
import { guarantee } from './guarantee.ts';
import { legal } from './legal.ts';
import { placesService } from './map/places-service.ts';
import { mapProvider } from './map/provider.ts';
import { offers } from './offers.ts';
import { payment, paymentEnd } from './payment.ts';
import { servicePoints } from './service-points.ts';
import { shippingPortal } from './shipping-portal.ts';
import { webSite } from './web-site.ts';

/** Web pages of the carrier and its partners, by the path under which they stand: a line for each area. */
export const pages: Record<string, Hono<CarrierEnv>> = {
  '/': placesService,
  '/content/export-guide': exportGuide,
  '/logistics': webSite,
  '/pages/account-request': accountRequest,
  '/pages/billing-portal': billingPortal,
  '/pages/chat': chat,
  '/pages/deliveries': deliveries,
  '/pages/delivery-preferences': deliveryPreferences,
  '/pages/guarantee': guarantee,
  '/pages/map': mapProvider,
  '/pages/offers': offers,
  '/pages/payment': payment,
  '/payment-redirect': paymentEnd,
  '/pages/service-points': servicePoints,
  '/pages/shipping-portal/': shippingPortal,
  '/static/legal': legal,
  '/verify': emailLinks,
  '/vyd-online': deliveryChange,
};
