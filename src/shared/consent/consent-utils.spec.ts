import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { openSession } from '../../../carrier/state/sessions';
import { findUser } from '../../../carrier/state/users';
import { GeneralSettings } from '@app/core/globals/general-settings';
import { Globals } from '@app/core/globals/globals';
import { UsedCarrier, useCarrier } from '@app/testing/carrier';
import { provideTestDevice } from '@app/testing/device';
import { provideTestMedia, TestMedia } from '@app/testing/device-media';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { ConsentUtils } from './consent-utils';
import { SecurityService } from '@app/services/session/security.service';

const ALL: Partial<GeneralSettings> = {
  createShipmentConsent: 'Y',
  schedulePickupConsent: 'Y',
  liveChatConsent: 'Y',
  registrationConsent: 'Y',
};
/** A page may have escaped its answer, or a part of it. */
const YES = 'about:document#consent-submitted?privacyConsent=Y%26marketingConsent%3DN&advertisingConsent=Y';

/** A lost answer is asked for again a second later. */
const PATIENCE = { timeout: 5000 };

interface Phone {
  user?: string;
  settings?: Partial<GeneralSettings>;
  carrier?: UsedCarrier;
}

/** A phone in Korea, where every consent is wanted, of a guest or of somebody who is signed in. */
async function open({ user, settings = ALL, carrier = useCarrier() }: Phone = {}) {
  const media = new TestMedia();
  const { browser } = media;
  let isBlocked = false;
  const alerts = {
    while: (work: () => Promise<unknown>) => {
      isBlocked = true;
      return work().finally(() => (isBlocked = false));
    },
    showAlert: vi.fn(),
  };
  TestBed.configureTestingModule({
    providers: [provideTestDevice(), provideTestMedia(media), provideTranslateService(), { provide: AlertUtil, useValue: alerts }],
  });
  const globals = TestBed.inject(Globals);
  globals.setUser({ userCountryCd: 'KR', userLanguageCode: 'en' });
  globals.setGeneralSettings(settings);
  globals.isGuest.set(!user);
  const account = findUser(carrier.state, `${user}@trevik.example`);
  if (account) TestBed.inject(SecurityService).keepTokens(await openSession(carrier.state, { user: account }));

  /** Uses a feature. The answer to the page is its hash; without one the user closes it. */
  const use = (feature: string, answer?: string) => outcomeOf(TestBed.inject(ConsentUtils).validateAndTriggerUserConsent(feature), answer);
  const signIn = (countryCd: string, answer?: string) => {
    const account = { countryCd, languageCd: 'en', firstNm: 'Jiwoo', lastNm: 'Kim' };
    return outcomeOf(TestBed.inject(ConsentUtils).validateAndTriggerConsentForSignIn(account), answer);
  };
  const outcomeOf = async (result: Promise<boolean>, answer?: string) => {
    await Promise.race([result, vi.waitUntil(() => browser.opened.length, PATIENCE)]);
    if (browser.opened.length) {
      browser.last.load('about:document');
      await vi.waitUntil(() => browser.last.visible);
      if (answer) browser.last.load(answer);
      browser.last.leave('closeButton');
    }
    return { isGiven: await result, asked: browser.opened.length > 0 };
  };
  return { account, browser, globals, isBlocked: () => isBlocked, signIn, told: alerts.showAlert, use };
}

const asked = (isGiven: boolean) => ({ isGiven, asked: true });
const FREE = { isGiven: true, asked: false };

describe('consent', () => {
  it.each([
    ['ShipmentCreation', 'createShipmentConsent', asked(true)],
    ['SchedulePickupGuest', 'schedulePickupConsent', asked(true)],
    ['RegisterOrLogin', 'registrationConsent', asked(true)],
    ['Chat', 'liveChatConsent', asked(true)],
    ['SchedulePickup', undefined, FREE],
  ] as const)('is asked of a guest before %s where the country wants it', async (feature, setting, expected) => {
    const wanted = await open();
    expect(await wanted.use(feature, YES)).toEqual(expected);
    const waits = feature !== 'Chat' && expected !== FREE;
    expect(wanted.globals.tempData.pendingConsentAgreementData()).toEqual(
      waits ? { privacyConsent: 'Y', marketingConsent: 'N', advertisingConsent: 'Y' } : null,
    );

    TestBed.resetTestingModule();
    const other = await open({ settings: setting ? { ...ALL, [setting]: 'N' } : ALL });
    expect(await other.use(feature)).toEqual(FREE);
  });

  it.each([
    ['a page closed without an answer', undefined],
    ['a refusal', 'about:document#cancel-clicked'],
    ['an answer without values', 'about:document#consent-submitted'],
    ['an answer of a page that it has led to', `https://elsewhere.example/${new URL(YES).hash}`],
  ])('is not given by %s', async (_, answer) => {
    const { globals, use } = await open();
    expect(await use('ShipmentCreation', answer)).toEqual(asked(false));
    expect(globals.tempData.pendingConsentAgreementData()).toBeNull();
  });

  it('is asked of a user once, and kept by the backend', async () => {
    const { account, browser, use } = await open({ user: 'jiwoo' });
    expect(await use('ShipmentCreation', YES)).toEqual(asked(true));
    expect(account?.consent).toMatchObject({ privacyConsent: 'Y', advertisingConsent: 'Y' });

    browser.opened.length = 0;
    expect(await use('SchedulePickup')).toEqual(FREE);
    expect(await use('Chat')).toEqual(FREE);
  });

  it('lets the user go nowhere else while the backend tells what it knows and takes the answer', async () => {
    const blocked: boolean[] = [];
    const answer = () => {
      blocked.push(phone.isBlocked());
      return {};
    };
    const operations = { 'registration/userConsent': answer, 'registration/addUserConsentForUser': answer };
    const phone = await open({ user: 'jiwoo', carrier: useCarrier({ operations }) });
    await phone.use('ShipmentCreation', YES);
    expect(blocked).toEqual([true, true]);
  });

  it('is asked of who signs in when the country of the account wants it', async () => {
    const { account, globals, signIn } = await open({ user: 'jiwoo', settings: {} });
    globals.isGuest.set(true);
    globals.setUser({ userCountryCd: 'BE' });
    expect(await signIn('BE')).toEqual(FREE);
    expect(await signIn('KR', YES)).toEqual(asked(true));
    expect(account?.consent).toMatchObject({ privacyConsent: 'Y' });
  });

  it('keeps nobody from signing in when it is unknown whether the country of the account wants it', async () => {
    const carrier = useCarrier({ faults: { 'common/countrySettingsBySettingName': 'outage' } });
    const { globals, signIn, told } = await open({ user: 'jiwoo', settings: {}, carrier });
    globals.isGuest.set(true);
    globals.setUser({ userCountryCd: 'BE' });

    expect(await signIn('KR')).toEqual(FREE);
    expect(told).not.toHaveBeenCalled();
  });

  it('is left to the terms where the country has the older kind', async () => {
    const { use } = await open({ settings: { ...ALL, legacyConsentEnabled: 'Y' } });
    expect(await use('RegisterOrLogin')).toEqual(FREE);
    expect(await use('ShipmentCreation')).toEqual(FREE);
  });

  it('is not given when the country has no page for it, and the user is told so', async () => {
    const { told, use } = await open({ carrier: useCarrier({ operations: { 'shipments/shipmentLabels': () => [] } }) });
    expect(await use('ShipmentCreation')).toEqual({ isGiven: false, asked: false });
    expect(told).toHaveBeenCalledOnce();
  });
});
