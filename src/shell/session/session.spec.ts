import { TestBed } from '@angular/core/testing';
import { NavigationEnd, Router } from '@angular/router';
import { Subject } from 'rxjs';
import * as AppConstants from '@app/core/constants/app-constants';
import { Events } from '@app/core/events';
import { Failure } from '@app/core/failure';
import { Globals } from '@app/core/globals/globals';
import { UserRecord } from '@app/core/records/user-record';
import { OpenRegistration } from '@app/services/account/open-registration';
import { CacheService } from '@app/services/country/cache.service';
import { CountryChangeService } from '@app/services/country/country-change.service';
import { Outage } from '@app/services/backend/outage';
import { HttpService } from '@app/services/backend/http.service';
import { JWTService } from '@app/shared/verification/jwt.service';
import { RegistrationService } from '@app/services/account/registration.service';
import { SecurityService } from '@app/services/session/security.service';
import { SignedInUser } from '@app/shared/sign-in/signed-in-user';
import { SignInService } from '@app/services/account/sign-in.service';
import { provideTestDevice, TestDevice } from '@app/testing/device';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { Navigator } from '@app/ui/navigation/navigator';
import { Overlays } from '@app/ui/navigation/overlays';
import { SignOut } from '../sign-out';
import { CountryDetection } from '../start-up/country-detection';
import { AccessTokenTimer } from './access-token-timer';
import { ConfirmedRegistration } from './confirmed-registration';
import { CountryWatch } from './country-watch';
import { EmailLinks } from './email-links';
import { EmailVerificationPoll } from './email-verification-poll';
import { GuestProof } from '@app/shared/verification/guest-proof';

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;
const A_MONTH_AND_MORE = 2 ** 31 + MINUTE;

const user = { signedIn: true };
const forceLogout = vi.fn(async () => void (user.signedIn = false));
const callDashboard = vi.fn();
const reValidateJWTAccessToken = vi.fn();
const getAccessTokenRefreshTimeout = vi.fn();
const proveNumber = vi.fn();
const getVerifyEmailToken = vi.fn();
const validateUserDataV2 = vi.fn();
const loginUser = vi.fn();
const verifyPassowrd = vi.fn();
const changeCountry = vi.fn();
const deviceCountry = vi.fn();
const setUserDetails = vi.fn();
const showAlert = vi.fn();
const top = vi.fn();
const routerEvents = new Subject<NavigationEnd>();

describe('whoever uses the app', () => {
  let device: TestDevice;
  let events: Events;
  let globals: Globals;

  beforeEach(() => {
    vi.useFakeTimers();
    vi.resetAllMocks();
    forceLogout.mockImplementation(async () => void (user.signedIn = false));
    deviceCountry.mockResolvedValue('FR');
    user.signedIn = true;
    const countries = [{ CtryCd: 'DE' }, { CtryCd: 'FR' }];
    device = new TestDevice();
    TestBed.configureTestingModule({
      providers: [
        provideTestDevice(device),
        { provide: AlertUtil, useValue: { while: (work: () => Promise<unknown>) => work(), showAlert } },
        {
          provide: CacheService,
          useValue: {
            supportedCountries: () => countries,
            getSupportedCountryByCode: (code?: string) => countries.find(({ CtryCd }) => CtryCd === code),
          },
        },
        { provide: CountryChangeService, useValue: { changeCountry } },
        { provide: CountryDetection, useValue: { deviceCountry } },
        { provide: HttpService, useValue: { reValidateJWTAccessToken } },
        { provide: JWTService, useValue: { proveNumber } },
        { provide: Navigator, useValue: { forward: vi.fn() } },
        { provide: Overlays, useValue: { top } },
        { provide: Router, useValue: { events: routerEvents } },
        { provide: RegistrationService, useValue: { getVerifyEmailToken, validateUserDataV2 } },
        { provide: SecurityService, useValue: { getAccessTokenRefreshTimeout, userAlreadyLogin: () => user.signedIn } },
        { provide: SignedInUser, useValue: { callDashboard, setUserDetails } },
        { provide: SignInService, useValue: { loginUser, verifyPassowrd } },
        { provide: SignOut, useValue: { forceLogout, endRefused: forceLogout } },
      ],
    });
    events = TestBed.inject(Events);
    globals = TestBed.inject(Globals);
    globals.tempData.isDashboardLoaded.set(true);
  });
  afterEach(() => vi.useRealTimers());

  describe('stays signed in', () => {
    const start = (isLetIn = true) => {
      globals.isGuest.set(!isLetIn);
      globals.tempData.isDashboardLoaded.set(false);
      TestBed.inject(AccessTokenTimer);
      events.publish(AppConstants.EVENT_ACCESSTOKEN_REFRESH_SCHEDULER_RESTART);
    };

    it.each([
      ['a token that is kept though it expires', 0, 3],
      ['a token that holds longer than a timer can', A_MONTH_AND_MORE, 0],
    ])('without asking back to back: %s', async (_, timeout, requests) => {
      getAccessTokenRefreshTimeout.mockReturnValue(timeout);
      reValidateJWTAccessToken.mockResolvedValue(false);
      start();
      await vi.advanceTimersByTimeAsync(3.5 * MINUTE);
      expect(reValidateJWTAccessToken).toHaveBeenCalledTimes(requests);
    });

    it.each([
      ['no answer', 0, new Outage('Server Error')],
      ["a firewall's page", 0, new Failure('Server Error', { statusCode: 403 })],
      ['a refusal', 1, new Failure('invalid_grant')],
    ])('when the renewal ends with %s, signed out %s times', async (_, times, failure) => {
      getAccessTokenRefreshTimeout.mockReturnValue(0);
      reValidateJWTAccessToken.mockRejectedValueOnce(failure).mockResolvedValue(true);
      start();
      await vi.advanceTimersByTimeAsync(2 * MINUTE);
      expect(forceLogout).toHaveBeenCalledTimes(times);
    });

    it('after a sign-in, whose tokens come before the user is let in', async () => {
      getAccessTokenRefreshTimeout.mockReturnValue(60 * MINUTE);
      reValidateJWTAccessToken.mockResolvedValue(true);
      start(false);
      globals.isGuest.set(false);
      await vi.advanceTimersByTimeAsync(62 * MINUTE);
      expect(reValidateJWTAccessToken).toHaveBeenCalledOnce();
    });

    it('in another tab, whoever this one knew when it began to wait', async () => {
      getAccessTokenRefreshTimeout.mockReturnValue(0);
      reValidateJWTAccessToken.mockRejectedValue(new Failure('invalid_grant'));
      start(false);
      await vi.advanceTimersByTimeAsync(2 * MINUTE);
      expect(forceLogout).not.toHaveBeenCalled();
    });

    it('when a renewal fails that was overtaken by another sign-in', async () => {
      const renewal = Promise.withResolvers<boolean>();
      getAccessTokenRefreshTimeout.mockReturnValueOnce(0).mockReturnValue(60 * MINUTE);
      reValidateJWTAccessToken.mockReturnValue(renewal.promise);
      start();
      await vi.advanceTimersByTimeAsync(1);
      events.publish(AppConstants.EVENT_ACCESSTOKEN_REFRESH_SCHEDULER_RESTART);
      renewal.reject(new Failure('outdated'));
      await vi.advanceTimersByTimeAsync(1);
      expect(forceLogout).not.toHaveBeenCalled();
    });
  });

  it.each([
    ['given', () => Promise.resolve(true)],
    ['refused', () => Promise.resolve(false)],
    ['impossible', () => Promise.reject(new Failure('Server Error'))],
  ])('as a guest is asked for one proof at a time, and again after one that was %s', async (_, prove) => {
    TestBed.inject(GuestProof);
    proveNumber.mockImplementation(prove);
    const ask = () => events.publish(AppConstants.EVENT_SHIPMENTCREATION_OTPREVALIDATE, 'JWTTOKEN_TYPE_MINUTE', 'SHIPMENT_FLOW', 'OTP');
    ask();
    ask();
    await vi.waitFor(() => expect(proveNumber).toHaveBeenCalled());
    expect(proveNumber).toHaveBeenCalledExactlyOnceWith('SHIPMENT_FLOW');
    ask();
    await vi.waitFor(() => expect(proveNumber).toHaveBeenCalledTimes(2));
  });

  it.each([
    ['NZ', true, 1, ['FR']],
    ['NZ', false, 0, ['FR']],
    ['DE', true, 0, []],
  ])('in %s (signed in: %s) is signed out %s times and moved to %s', async (userCountryCd, signedIn, signOuts, moves) => {
    user.signedIn = signedIn;
    globals.setUser({ userCountryCd });
    TestBed.inject(CountryWatch);
    events.publish(AppConstants.EVENT_CHECK_COUNTRY_UNSUPPORTED);
    events.publish(AppConstants.EVENT_CHECK_COUNTRY_UNSUPPORTED);
    await vi.advanceTimersByTimeAsync(1);
    expect(forceLogout).toHaveBeenCalledTimes(signOuts);
    expect(changeCountry.mock.calls.flat()).toEqual(moves);
  });

  it('stays in the country that was picked while the phone looked for its own', async () => {
    const found = Promise.withResolvers<string>();
    deviceCountry.mockReturnValue(found.promise);
    globals.setUser({ userCountryCd: 'NZ' });
    TestBed.inject(CountryWatch);
    events.publish(AppConstants.EVENT_CHECK_COUNTRY_UNSUPPORTED);
    await vi.advanceTimersByTimeAsync(1);
    globals.setUser({ userCountryCd: 'DE' });
    found.resolve('FR');
    await vi.advanceTimersByTimeAsync(1);
    expect([forceLogout.mock.calls, changeCountry.mock.calls]).toEqual([[], []]);
  });

  describe('after registering', () => {
    const NORA: UserRecord = {
      _id: 'nora',
      email: 'nora@trevik.example',
      mobilePhoneNo: '+31655555555',
      firstNm: 'Nora',
      lastNm: 'Bakker',
      countryCd: 'NL',
      languageCd: 'nl',
      notifyShipment: 'Y',
      notifyPromotion: 'N',
      notifyInfo: 'N',
    };
    const registration = () => TestBed.inject(OpenRegistration);
    const show = (page: string) => routerEvents.next(new NavigationEnd(1, page, page));
    const watch = () => {
      TestBed.inject(EmailVerificationPoll);
      show('/side-menu/dashboard/from-me');
      TestBed.tick();
    };

    beforeEach(() => {
      user.signedIn = false;
      top.mockReturnValue(undefined);
      void registration().begin(NORA, 'Trevik-2026', 'pending');
      validateUserDataV2.mockResolvedValue({ statusCode: 'REG10005' });
      globals.setUser({ userEmail: 'ann@trevik.example', userMobileNo: '+32470111111', userCountryCd: 'BE' }); // somebody else
      loginUser.mockResolvedValue({ access_token: 'a', refresh_token: 'r', client_id: 'c', responseDetail: NORA });
      setUserDetails.mockImplementation(() => registration().end());
    });

    it.each([
      ['is good', undefined, [true], [], () => Promise.resolve({ statusCode: '200' })],
      ['was followed wrongly too often', 'limit', [], [], () => Promise.resolve({ statusCode: 'DRG10007' })],
      ['is refused', 'expired', [], ['registration_emailExpired'], () => Promise.resolve({ statusCode: 'DRG10099' })],
      ['is too old', 'expired', [], ['registration_emailExpired'], () => Promise.reject(new Failure('pin_expired'))],
      ['is unknown', 'pending', [], ['registration_linkUnknown'], () => Promise.reject(new Failure('unknown_link'))],
      ['can’t be checked now', 'pending', [], [], () => Promise.reject(new Failure('Server Error'))],
    ])('the registration whose link %s is %s, and the app begins anew for a user: %s', async (_, left, entered, told, answer) => {
      getVerifyEmailToken.mockImplementation(answer);
      await TestBed.inject(EmailLinks).open('https://trevik.example/verify/email/?tkn=a%2Bb&lang=de');
      const owner = { ctryCd: 'NL', langCd: 'de', email: NORA.email, mobileNo: NORA.mobilePhoneNo };
      expect(getVerifyEmailToken).toHaveBeenCalledExactlyOnceWith('a%2Bb', owner);
      expect([registration().current()?.state, callDashboard.mock.calls.flat()]).toEqual([left, entered]);
      expect(showAlert.mock.calls.map(([heading]) => heading as string)).toEqual(told);
    });

    it('a good link whose sign-in breaks off is not called expired, and the home page signs in', async () => {
      getVerifyEmailToken.mockResolvedValue({ statusCode: '200' });
      validateUserDataV2.mockResolvedValue({ statusCode: 'REG10003' });
      const breakOff = vi.spyOn(TestBed.inject(ConfirmedRegistration), 'authenticateUser').mockRejectedValue(new Error('not loaded'));
      await TestBed.inject(EmailLinks).open('https://trevik.example/verify/email/?tkn=a');
      expect([registration().current()?.state, showAlert.mock.calls]).toEqual(['pending', []]);

      watch();
      await vi.advanceTimersByTimeAsync(6000);
      expect(breakOff).toHaveBeenCalledTimes(2);
      breakOff.mockRestore();
      await vi.advanceTimersByTimeAsync(6000);
      expect(callDashboard).toHaveBeenCalledExactlyOnceWith(true);
    });

    it('a link for another sign-up leads its owner to the sign-in, and leaves the one that waits here', async () => {
      getVerifyEmailToken.mockResolvedValue({ statusCode: '200' });
      loginUser.mockResolvedValue({ statusCode: 'DRG10005', responseDetail: NORA });
      const forward = vi.spyOn(TestBed.inject(Navigator), 'forward');
      await TestBed.inject(EmailLinks).open('https://trevik.example/verify/email/?tkn=a');
      expect(forward).toHaveBeenCalledExactlyOnceWith('/login');
      expect(registration().current()).toMatchObject({ email: NORA.email, password: 'Trevik-2026', state: 'pending' });
    });

    it('a link that was followed on another device before signs in here, too', async () => {
      getVerifyEmailToken.mockRejectedValue(new Failure('invalid_request'));
      validateUserDataV2.mockResolvedValue({ statusCode: 'REG10003' });
      await TestBed.inject(EmailLinks).open('https://trevik.example/verify/email/?tkn=a');
      expect([callDashboard.mock.calls, showAlert.mock.calls]).toEqual([[[true]], []]);
    });

    it('a link that was cut off on its way is explained, and the whole one noticed when it is followed on another device', async () => {
      await TestBed.inject(EmailLinks).open('https://trevik.example/verify/email/');
      expect(registration().current()?.state).toBe('pending');
      expect(showAlert).toHaveBeenCalledExactlyOnceWith('registration_linkUnknown', 'registration_linkUnknownDesc');

      validateUserDataV2.mockRejectedValueOnce(new Failure('Server Error')).mockResolvedValueOnce({ statusCode: 'REG10005' });
      verifyPassowrd.mockResolvedValueOnce({ statusCode: 'DRG10005' });
      watch();
      await vi.advanceTimersByTimeAsync(MINUTE / 4);
      validateUserDataV2.mockResolvedValue({ statusCode: 'REG10003' });
      await vi.advanceTimersByTimeAsync(MINUTE);
      expect(callDashboard).toHaveBeenCalledExactlyOnceWith(true);
    });

    it.each([
      ['is confirmed', [{ statusCode: 'REG10005' }, { statusCode: 'REG10003' }], { statusCode: 'DRG10005' }, undefined, [true]],
      ['has expired', [{ statusCode: 'REG10005' }], { statusCode: 'DRG10006' }, 'expired', []],
    ])('a registration is looked after until it %s', async (_, answers, signIn, left, entered) => {
      for (const answer of answers) validateUserDataV2.mockResolvedValueOnce(answer);
      verifyPassowrd.mockResolvedValueOnce(signIn);
      watch();
      await vi.advanceTimersByTimeAsync(MINUTE);
      expect(validateUserDataV2.mock.calls).toEqual(answers.map(() => [NORA.mobilePhoneNo, NORA.email, 'NL']));
      expect([registration().current()?.state, callDashboard.mock.calls.flat()]).toEqual([left, entered]);
    });

    it.each([
      ['that the backend does not know yet waits on', 'unknown', 'pending', 29 * MINUTE, 'pending'],
      ['that the backend has forgotten ends', 'unknown', 'pending', 31 * MINUTE, undefined],
      ['with too many e-mails can have another one half an hour later', 'waiting', 'limit', 31 * MINUTE, 'pending'],
      ['with too many wrong links, and so forgotten, ends', 'unknown', 'limit', 31 * MINUTE, undefined],
      ['that was given up ends', 'waiting', 'pending', 49 * HOUR, undefined],
    ] as const)('a registration %s', async (_, answer, state, time, left) => {
      const { mobilePhoneNo: formattedNumber } = NORA;
      validateUserDataV2.mockResolvedValue(answer === 'unknown' ? { statusCode: '200', formattedNumber } : { statusCode: 'REG10005' });
      verifyPassowrd.mockResolvedValue({ statusCode: 'DRG10005' });
      registration().change({ state });
      watch();
      await vi.advanceTimersByTimeAsync(time);
      expect(registration().current()?.state).toBe(left);
    });

    it('leaves nothing on the phone when it has ended', async () => {
      await registration().begin(NORA, 'Trevik-2026', 'expired');
      await vi.advanceTimersByTimeAsync(25 * HOUR);
      expect(await registration().read()).toBeUndefined();
      expect(await device.secrets.has('REGISTRATION')).toBe(false);
    });

    it.each([
      ['a quote', () => show('/getaquote')],
      ['a drawer', () => top.mockReturnValue({ path: 'shippingcountrydrawer', kind: 'drawer' })],
    ])('who is confirmed on another device is signed in only after leaving %s', async (_, begin) => {
      validateUserDataV2.mockResolvedValue({ statusCode: 'REG10003' });
      watch();
      begin();
      await vi.advanceTimersByTimeAsync(MINUTE);
      expect(callDashboard).not.toHaveBeenCalled();

      top.mockReturnValue(undefined);
      show('/side-menu/dashboard/home-page-new');
      await vi.advanceTimersByTimeAsync(MINUTE);
      expect(callDashboard).toHaveBeenCalledExactlyOnceWith(true);
    });

    it('who has a new password by then is asked to sign in', async () => {
      validateUserDataV2.mockResolvedValue({ statusCode: 'REG10003' });
      loginUser.mockRejectedValue(new Failure('invalid_grant'));
      watch();
      await vi.advanceTimersByTimeAsync(MINUTE);
      expect([registration().current()?.state, callDashboard.mock.calls.flat()]).toEqual(['confirmed', [false]]);
    });
  });
});
