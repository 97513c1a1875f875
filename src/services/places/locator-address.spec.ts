import { TestBed } from '@angular/core/testing';
import { GeneralSettings } from '@app/core/globals/general-settings';
import { Globals } from '@app/core/globals/globals';
import { ServicePointLocatorParams } from '@app/core/records/service-point-locator-params';
import { useCarrier } from '@app/testing/carrier';
import { provideTestDatabase } from '@app/testing/database';
import { provideTestDevice } from '@app/testing/device';
import { LocatorAddress, SearchPlace } from './locator-address';

const TEMPLATE = 'https://points.example/results?c={countryCode}&a={address}&can={capabilities}&types={servicepointtype}';

/** The locator's address without what every one has, as a user in Belgium gets it. */
function addressOf(params: ServicePointLocatorParams, place: SearchPlace = {}, settings: Partial<GeneralSettings> = {}) {
  useCarrier();
  TestBed.configureTestingModule({ providers: [provideTestDevice(), provideTestDatabase()] });
  TestBed.inject(Globals).setUser({ userCountryCd: 'BE', userLanguageCode: 'en' });
  TestBed.inject(Globals).setGeneralSettings({ servicePointLocatorUrl: 'https://points.example/?', ...settings });
  const url = TestBed.inject(LocatorAddress).generateURL(params, place);
  return url.replace(/eventIdentifier=launchExtBrowser-&appVersion=[^&]+&language=en&languageCountryCode=BE&/, '…');
}

describe('the address of the service point locator', () => {
  it.each<[string, SearchPlace, string]>([
    ['where the user is', { here: { latitude: 50.8, longitude: 4.3 } }, '&latitude=50.8&longitude=4.3'],
    ['the default address', { ctryCd: 'NL', postCd: '1011 AB', ctyNm: 'Amsterdam' }, '&countryCode=NL&zipcode=1011%20AB'],
    ["the user's country", {}, '&countryCode=BE'],
  ])('starts at %s', (_, place, search) => expect(addressOf({}, place)).toBe(`https://points.example/?…${search}&u=`));

  it('leads to the service point that tracking knows', () => {
    const url = addressOf({ page: 'TrackingDetail', servicePointUrl: 'https://points.example/7?x=1' });
    expect(url).toBe('https://points.example/7?x=1&mobile=y&cookies=no&clientAppcode=Tvex&externalLinks=new_tab&…&countryCode=BE&u=');
  });

  const quote: ServicePointLocatorParams = { page: 'RatesAndTransit', countryCd: 'DE', cityNm: 'Köln & Deutz', zip: '50679' };
  it.each<[string, ServicePointLocatorParams, string]>([
    ['a quote', quote, '82,74'],
    ['a quote that may go without a label', { ...quote, labelfree: true, pageType: 'LOKRAFROM_QUOTEDETAILS' }, '82,75,76,74'],
    ['an account of the shipper', { ...quote, accountUser: true }, '81,74'],
  ])('asks for service points that can take %s', (_, params, capabilities) => {
    expect(addressOf(params, {}, { servicePointLocatorQVXUrlWalkFlow: TEMPLATE })).toBe(
      `https://points.example/results?c=DE&a=K%C3%B6ln%20%26%20Deutz+50679,+&can=${capabilities}&types=PRT,CTY,STN&…&zipcode=50679`,
    );
  });

  it('prefers codes over labels where the shipper has chosen one', () => {
    const params = { page: 'ShipmentCreationDropOff', pageType: 'SHIPMENTCREATION_LOKRAFROM_LABELFREEPOPOVER', countryCd: 'DE' };
    const own = { servicePointLocatorQVXUrlClickFlow: TEMPLATE, servicePointLocatorCapabilityLabelfreeNonAccountClickFlow: '1, 2' };
    expect(addressOf({ ...params, shipmentType: 'ClickFlow' }, {}, own)).toBe(
      'https://points.example/results?c=DE&a=,+&can=1,2,82,74&types=PRT,CTY,STN&defaultQrCode=y&…&u=',
    );
  });
});
