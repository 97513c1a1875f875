/*
 * Runs the page against simulated settings, with a browser that records what it opened and a phone
 * whose network can be switched. One test goes from a missing address to the site being left, the
 * other from an offline start to a second try.
 */
import { TestBed } from '@angular/core/testing';
import { DataSets } from '@app/services/sync/data-sets';
import { annsSettings } from '@app/testing/settings';
import { AccountDeliveryPreferencePage } from './account-delivery-preference.page';

const SITE = 'https://preferences.trevik.example';

const fetchAddresses = () => Promise.all((['COUNTRIES', 'USERADDRESS'] as const).map((set) => TestBed.inject(DataSets).refresh(set)));

async function withSite() {
  const settings = await annsSettings();
  settings.globals.setGeneralSettings({ deliveryPreferenceDomainURL: `${SITE}/{countryCd}/` });
  // Waits, because the page opens the browser only after its look-up for an address.
  return { ...settings, opened: () => vi.waitUntil(() => settings.media.browser.opened.at(-1)) };
}

describe('delivery preferences', () => {
  it('asks for an own address first, then signs in on the site and leaves when it is closed', async () => {
    const { navigator, open, opened, overlays } = await withSite();
    // Plays the user who adds an address: the drawer resolves once the address is fetched, and the
    // page then looks again.
    overlays.drawer.mockImplementation(fetchAddresses);
    await (await open(AccountDeliveryPreferencePage)).tap('button', 'account_deliveryPreferenceUpdate');

    const browser = await opened();
    expect(browser.page).toBe(`${SITE}/be/api/auth/tvex`);
    browser.load(`${SITE}/be/auth/tvex.html`);
    await vi.waitFor(() => expect(browser.scripts[0]).toContain('standing-instruction.xhtml?src=tvex&locale=en-BE&'), 3000);
    browser.leave();
    await vi.waitFor(() => expect(navigator.backOr).toHaveBeenCalledOnce());
  });

  it('can be tried again once the phone is online', async () => {
    const { device, media, open, opened } = await withSite();
    // With an address already kept, the lack of a network is what stops the page.
    await fetchAddresses();
    device.network.go('none');
    const page = await open(AccountDeliveryPreferencePage);
    await page.shows('common_tap');
    expect(media.browser.opened).toEqual([]);

    device.network.go('wifi');
    await page.tap('button', 'common_tap');
    await opened();
  });
});
