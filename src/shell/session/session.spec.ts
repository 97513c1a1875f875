import { TestBed } from '@angular/core/testing';
import * as AppConstants from '@app/core/constants/app-constants';
import { Events } from '@app/core/events';
import { Failure } from '@app/core/failure';
import { Globals } from '@app/core/globals/globals';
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
import { SignOut } from '../sign-out';
import { CountryDetection } from '../start-up/country-detection';
import { AccessTokenTimer } from './access-token-timer';
import { CountryWatch } from './country-watch';
import { EmailLinks } from './email-links';
import { EmailVerificationPoll } from './email-verification-poll';
import { GuestProof } from '@app/shared/verification/guest-proof';

const MINUTE = 60_000;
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
const changeCountry = vi.fn();

describe('whoever uses the app', () => {
  let events: Events;
  let globals: Globals;

  beforeEach(() => {
    vi.useFakeTimers();
    vi.resetAllMocks();
    forceLogout.mockImplementation(async () => void (user.signedIn = false));
    user.signedIn = true;
    const countries = [{ CtryCd: 'DE' }, { CtryCd: 'FR' }];
    TestBed.configureTestingModule({
      providers: [
        provideTestDevice(new TestDevice()),
        { provide: AlertUtil, useValue: { while: (work: () => Promise<unknown>) => work() } },
        {
          provide: CacheService,
          useValue: {
            supportedCountries: () => countries,
            getSupportedCountryByCode: (code?: string) => countries.find(({ CtryCd }) => CtryCd === code),
          },
        },
        { provide: CountryChangeService, useValue: { changeCountry } },
        { provide: CountryDetection, useValue: { deviceCountry: async () => 'FR' } },
        { provide: HttpService, useValue: { reValidateJWTAccessToken } },
        { provide: JWTService, useValue: { getAccessTokenRefreshTimeout, proveNumber } },
        { provide: Navigator, useValue: { forward: vi.fn() } },
        { provide: RegistrationService, useValue: { getVerifyEmailToken, validateUserDataV2 } },
        { provide: SecurityService, useValue: { userAlreadyLogin: () => user.signedIn } },
        { provide: SignedInUser, useValue: { callDashboard, setUserDetails: async () => undefined } },
        { provide: SignInService, useValue: { loginUser } },
        { provide: SignOut, useValue: { forceLogout } },
      ],
    });
    events = TestBed.inject(Events);
    globals = TestBed.inject(Globals);
    globals.tempData.isDashboardLoaded.set(true);
  });
  afterEach(() => vi.useRealTimers());

  describe('stays signed in', () => {
    const start = () => {
      globals.tempData.isDashboardLoaded.set(false);
      TestBed.inject(AccessTokenTimer);
      events.publish(AppConstants.EVENT_ACCESSTOKEN_REFRESH_SCHEDULER_RESTART);
    };

    it.each([
      ['a token that is kept though it expires', 0, 4],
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
      ['a refusal without a reason', 1, new Failure('Server Error')],
      ['a refusal', 1, new Failure('invalid_grant')],
    ])('when the renewal ends with %s, signed out %s times', async (_, times, failure) => {
      getAccessTokenRefreshTimeout.mockReturnValue(0);
      reValidateJWTAccessToken.mockRejectedValueOnce(failure).mockResolvedValue(true);
      start();
      await vi.advanceTimersByTimeAsync(2 * MINUTE);
      expect(forceLogout).toHaveBeenCalledTimes(times);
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
    await vi.advanceTimersByTimeAsync(1);
    expect(proveNumber).toHaveBeenCalledExactlyOnceWith('SHIPMENT_FLOW');
    ask();
    expect(proveNumber).toHaveBeenCalledTimes(2);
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

  describe('after registering', () => {
    const state = () =>
      globals.isPendingEmailVerify()
        ? 'pending'
        : globals.isEmailVerifyExpired()
          ? 'expired'
          : globals.isEmailResentMax()
            ? 'limit'
            : 'done';

    beforeEach(async () => {
      user.signedIn = false;
      await globals.setUserPassword('Trevik-2026');
      globals.setUser({ userEmail: 'nora@trevik.example', userMobileNo: '+31655555555', userCountryCd: 'NL', userLanguageCode: 'nl' });
      globals.setEmailVerification('pending');
      loginUser.mockResolvedValue({ access_token: 'a', refresh_token: 'r', client_id: 'c', responseDetail: {} });
    });

    it.each([
      ['is good', 'done', [true], () => Promise.resolve({ statusCode: '200' })],
      ['was followed wrongly too often', 'limit', [], () => Promise.resolve({ statusCode: 'DRG10007' })],
      ['is refused', 'expired', [], () => Promise.resolve({ statusCode: 'DRG10099' })],
      ['is too old', 'expired', [false], () => Promise.reject(new Failure('pin_expired'))],
      ['is unknown', 'done', [], () => Promise.reject(new Failure('invalid_request'))],
      ['can’t be checked now', 'pending', [], () => Promise.reject(new Failure('Server Error'))],
    ])('the registration whose link %s is %s, and the app begins anew for a user: %s', async (_, left, entered, answer) => {
      getVerifyEmailToken.mockImplementation(answer);
      await TestBed.inject(EmailLinks).open('https://trevik.example/verify/email/?tkn=a%2Bb&lang=de');
      expect(getVerifyEmailToken).toHaveBeenCalledExactlyOnceWith('a%2Bb', expect.objectContaining({ langCd: 'de', ctryCd: 'NL' }));
      expect([state(), globals.isEmailVerification(), callDashboard.mock.calls.flat()]).toEqual([left, false, entered]);
    });

    it.each([
      ['is confirmed', [{ statusCode: 'REG10005' }, { statusCode: 'REG10003' }], { statusCode: 'DRG10005' }, 'done', [true]],
      ['has expired', [{ statusCode: 'REG10005' }], { statusCode: 'DRG10006' }, 'expired', []],
      ['is forgotten', [{ statusCode: '200', formattedNumber: '+31655555555' }], {}, 'limit', []],
    ])('a registration is looked after until it %s', async (_, answers, signIn, left, entered) => {
      TestBed.inject(EmailVerificationPoll);
      for (const answer of answers) validateUserDataV2.mockResolvedValueOnce(answer);
      loginUser.mockResolvedValueOnce(signIn);
      events.publish(AppConstants.EMAIL_VERIFYSTARTSCHEDULER);
      events.publish(AppConstants.EMAIL_VERIFYSTARTSCHEDULER);
      await vi.advanceTimersByTimeAsync(MINUTE);
      expect(validateUserDataV2).toHaveBeenCalledTimes(answers.length);
      expect([state(), callDashboard.mock.calls.flat()]).toEqual([left, entered]);
    });

    it('a registration is not looked after any more when somebody has signed in', async () => {
      const answer = Promise.withResolvers<object>();
      TestBed.inject(EmailVerificationPoll);
      validateUserDataV2.mockReturnValue(answer.promise);
      events.publish(AppConstants.EMAIL_VERIFYSTARTSCHEDULER);
      await vi.advanceTimersByTimeAsync(5000);
      globals.setEmailVerification();
      await vi.advanceTimersByTimeAsync(MINUTE);
      answer.resolve({ statusCode: 'REG10003' });
      await vi.advanceTimersByTimeAsync(MINUTE);
      expect(validateUserDataV2).toHaveBeenCalledTimes(1);
      expect(callDashboard).not.toHaveBeenCalled();
    });

    it('nobody guesses at a password that the phone no longer has', async () => {
      await globals.removeUserPassword();
      TestBed.inject(EmailVerificationPoll);
      validateUserDataV2.mockResolvedValue({ statusCode: 'REG10005' });
      events.publish(AppConstants.EMAIL_VERIFYSTARTSCHEDULER);
      await vi.advanceTimersByTimeAsync(MINUTE);
      expect(loginUser).not.toHaveBeenCalled();
    });
  });
});
