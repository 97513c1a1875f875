import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular';
import { provideTranslateService } from '@ngx-translate/core';
import { change } from '../../../../carrier/state/changes';
import { EXPRESSACCOUNT, FEATURES } from '@app/core/constants/sync-module-names';
import { Globals } from '@app/core/globals/globals';
import { UserRecord } from '@app/core/records/user-record';
import { OpenRegistration } from '@app/services/account/open-registration';
import { DataSyncService } from '@app/services/sync/data-sync.service';
import { InitDao } from '@app/storage/dao/init.dao';
import { useCarrier } from '@app/testing/carrier';
import { provideTestDatabase } from '@app/testing/database';
import { provideTestDevice } from '@app/testing/device';
import { annsPhone } from '@app/testing/signed-in';
import { Navigator } from '@app/ui/navigation/navigator';
import { HomeNewPage } from './home-new.page';
import { HomeOffer } from './home-offer';

describe('the home page', () => {
  it.each<[string, (globals: Globals) => void, unknown[]]>([
    ['the owner of the phone was not recognised', ({ tempData }) => tempData.biometricAuthFailed.set(true), ['/login']],
    [
      'somebody has registered',
      () => TestBed.inject(OpenRegistration).begin({ email: 'nora@trevik.example' } as UserRecord, 'Trevik-2026', 'confirmed'),
      ['/login'],
    ],
    [
      'the link of an e-mail has opened the app',
      ({ tempData }) => {
        tempData.inEmailVerificationAfterAppLaunch.set(true);
        tempData.emailVerificationLinkAfterAppLaunch.set('a-link');
      },
      ['/login', { inEmailVerificationAfterAppLaunch: true, emailVerificationLinkAfterAppLaunch: 'a-link' }],
    ],
  ])('leads to the sign-in when %s, and a guest who comes back from there stays', async (_, happen, expected) => {
    useCarrier();
    const forward = vi.fn(async () => true);
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular(),
        provideTranslateService(),
        provideTestDatabase(),
        provideTestDevice(),
        { provide: Navigator, useValue: { forward } },
      ],
    });
    await TestBed.inject(InitDao).createTables();
    happen(TestBed.inject(Globals));
    const page = TestBed.createComponent(HomeNewPage).componentInstance;

    page.ionViewWillEnter();
    page.ionViewWillEnter();

    expect(forward.mock.calls).toEqual([expected]);
  });

  it.each([
    [['RatesClickFlow'], 'walkFlow'],
    [['RatesWalkFlow'], 'clickFlow'],
    [[], 'ALL'],
  ])('gets the packages for quotes of a country with prices of its own for pickups, without %j: %s', async (missing, category) => {
    const { carrier, globals } = await annsPhone({ operations: { 'registration/userAccNos': () => [] } });
    globals.setGeneralSettings({ samePickupDropoffRate: 'N' });
    for (const code of missing) change(carrier.state, 'BE', code, 'N');
    await TestBed.inject(DataSyncService).adhocSync(FEATURES);

    await TestBed.runInInjectionContext(() => new HomeOffer()).refreshHomePageOptions();

    expect(globals.generalSettings().countryRatesShipmentCategory).toBe(category);
  });

  it('offers what customers with an account number get as soon as the number has come, and asks for it once', async () => {
    const { carrier } = await annsPhone();
    const sync = TestBed.inject(DataSyncService);
    await sync.adhocSync(FEATURES);
    const offer = TestBed.runInInjectionContext(() => new HomeOffer());
    await offer.refreshHomePageOptions();
    expect(offer.current()?.shipmentDropOff).toBe(true);

    await sync.adhocSync(EXPRESSACCOUNT);
    await offer.refreshForAccounts();
    await offer.refreshHomePageOptions();
    expect(offer.current()?.shipmentDropOff).toBe(false);
    expect(carrier.sent.filter(({ name }) => name === 'registration/userAccNos')).toHaveLength(1);
  });
});
