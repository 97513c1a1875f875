import { TestBed } from '@angular/core/testing';
import { change } from '../../../carrier/state/changes';
import { GeneralSettings } from '@app/core/globals/general-settings';
import { annsPhone } from '@app/testing/signed-in';
import { MapPath, MapsUtil } from './maps-util';

describe('the map for an address in Germany, for a user in Belgium', () => {
  const widget = { mapDisplay: 'addressWidget' };

  it.each<[string, Partial<GeneralSettings>, string, MapPath | undefined]>([
    ['maps are hidden', { mapDisplay: 'hide' }, 'google', undefined],
    ['the widget is preferred', { ...widget, addressWidgetUnsupportedCountries: 'de^D^CN' }, 'bing', 'map-widget'],
    ["the widget doesn't know the country", { ...widget, addressWidgetUnsupportedCountries: 'CN^DE' }, 'google', 'new-map'],
    ["the provider doesn't know the country", { googleMapsUnsupportedCountries: 'DE' }, 'google', undefined],
    ['the country has another provider', { mapDisplay: 'map' }, 'bing', undefined],
    ["the user's own country decides", { useProfileCountryMap: 'Y', googleMapsUnsupportedCountries: 'DE' }, 'bing', 'new-map'],
  ])('when %s', async (_, settings, mapType, path) => {
    const { carrier, globals } = await annsPhone();
    change(carrier.state, 'DE', 'map_type', mapType);
    globals.setGeneralSettings(settings);

    expect(await TestBed.inject(MapsUtil).getMapToDisplay('DE')).toBe(path);
  });

  it("is unknown when the backend can't be asked", async () => {
    await annsPhone({ faults: { 'common/countrySettingsBySettingName': 'error' } });

    await expect(TestBed.inject(MapsUtil).getMapToDisplay('DE')).rejects.toThrow();
  });
});
