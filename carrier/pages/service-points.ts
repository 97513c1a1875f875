import { Hono } from 'hono';
import { html } from 'hono/html';
import { countryName } from '../data/countries.ts';
import { servicePointsOf } from '../data/service-points.ts';
import type { CarrierEnv } from '../state/state.ts';
import { page } from './page.ts';

type ServicePoint = ReturnType<typeof servicePointsOf>[number];

/** The service point locator: those of a country, first the ones that an address or postcode names. */
export const servicePoints = new Hono<CarrierEnv>();

servicePoints.get('/', (context) => {
  const { countryCode, languageCountryCode, address = '', zipcode = '' } = context.req.query();
  const countryCd = countryCode || languageCountryCode || 'GB';
  const wanted = `${address} ${zipcode}`.trim();
  return context.html(
    page(
      'Service points',
      html`<form>
          <input type="hidden" name="countryCode" value="${countryCd}" />
          <label>City or postcode in ${countryName(countryCd)}<input name="address" value="${wanted}" /></label>
          <button>Search</button>
        </form>
        ${nearest(countryCd, wanted).map(described)}`,
    ),
  );
});

function nearest(countryCd: string, wanted: string): ServicePoint[] {
  const words = wanted.toLowerCase().match(/[\p{L}\p{M}\d]+/gu) ?? [];
  const fits = ({ postCd, ctyNm, suburb }: ServicePoint) => {
    const place = `${postCd} ${ctyNm} ${suburb}`.toLowerCase();
    return words.filter((word) => place.includes(word)).length;
  };
  return servicePointsOf(countryCd).sort((a, b) => fits(b) - fits(a));
}

const described = (point: ServicePoint) =>
  html`<section class="card">
    <h2>${point.svpName}</h2>
    <p>${point.addLn1}, ${point.postCd} ${point.ctyNm}</p>
    <p class="quiet">
      Monday to Friday ${point.open_Hour_Monday_to_Friday} – ${point.close_Hour_Monday_to_Friday}, Saturday ${point.open_Hour_Saturday} –
      ${point.close_Hour_Saturday}
    </p>
  </section>`;
