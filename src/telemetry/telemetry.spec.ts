/*
 * Checks what telemetry hands to the phone's kits: usage analytics, the crash log and surveys. The
 * specs run the real services against the test device and read back, by kind, the entries that its
 * recorder has kept. Settings of the country are switched through the globals, and a callback
 * given to the recorder plays a kit that fails. The masking of personal data is a plain function
 * and is tested on text alone.
 */
import { TestBed } from '@angular/core/testing';
import * as AnalyticsConstants from '@app/core/constants/analytics-constants';
import { Failure } from '@app/core/failure';
import { Globals } from '@app/core/globals/globals';
import { Recorder } from '@app/platform/recorder';
import { provideTestDevice } from '@app/testing/device';
import { Analytics } from './analytics';
import { CrashLog } from './crash-log';
import { Medallia } from './medallia';
import { withoutPersonalData } from './personal-data';

/**
 * Sets the user and the country's switches before a spec injects the service it tests. The country
 * goes in as "be" and is expected back as "BE" or "Belgium (BE)", so the specs also cover that
 * conversion.
 */
function setUp() {
  TestBed.configureTestingModule({ providers: [provideTestDevice()] });
  const globals = TestBed.inject(Globals);
  globals.setUser({ userCountryCd: 'be', userLanguageCode: 'nl' });
  globals.setGeneralSettings({ enableAdobeAnalytics: true, enableMedalliaSdkCountryLvl: true });
  return { globals, recorder: TestBed.inject(Recorder) };
}

describe('what leaves the phone', () => {
  // The last two rows guard against hiding too much. "2026-03-04" and "12500.00" both have the
  // seven digits that a long number needs, and stay only because they look like a date and an
  // amount. "next@capacitor" has no dot and ending after the @, so it is no e-mail address.
  it.each([
    ['No user jean-pierre@trevik.example', 'No user (e-mail)'],
    ['Call +32 470 12.34.56 first', 'Call (number) first'],
    ['{"accountNumber":"AB-12","message":"refused"}', '{"accountNumber":(hidden),"message":"refused"}'],
    ['/reset?token=abc&lang=nl', '/reset?token=(hidden)&lang=nl'],
    ['Bad header eyJhbGciOiJI.eyJzdWIiOiIx.c2ln', 'Bad header (token)'],
    ['Server Error 500 at 2026-03-04T10:00, 12500.00 EUR', 'Server Error 500 at 2026-03-04T10:00, 12500.00 EUR'],
    ['next@capacitor://localhost/main.js:12:345', 'next@capacitor://localhost/main.js:12:345'],
  ])('%s', (text, expected) => expect(withoutPersonalData(text)).toBe(expected));

  it('counts tax and account numbers without telling them', () => {
    const { recorder } = setUp();
    // A number that is there becomes "Y", while the text "None" counts as no number and becomes
    // "N".
    TestBed.inject(Analytics).trackAction(AnalyticsConstants.ACTION_GET_QUOTE, {
      [AnalyticsConstants.CTX_VAT_ID]: 'BE0403',
      [AnalyticsConstants.CTX_EXPRESS_ACCOUNT_NUMBER]: 'None',
    });
    expect(recorder.entries('action')[0].context).toMatchObject({ 'vomo.vat.id': 'Y', 'vomo.express.account.number': 'N' });
  });

  it('names a failure by its place and what it says, and keeps the reply of the backend', () => {
    const { recorder } = setUp();
    const crashLog = TestBed.inject(CrashLog);
    // Three kinds of error: a failure whose data must stay out of the line, a plain object of
    // which only the status code and message are kept, and a failure whose message was overwritten
    // afterwards, where the later text counts.
    crashLog.logError('Login', 'Login:next()', new Failure('Server Error', { name: 'Jean' }));
    crashLog.logError('Login', 'Login:next()', { statusCode: 500, message: 'refused', name: 'Jean' });
    crashLog.logError('Login', 'Login:next()', Object.assign(new Failure('failed'), { message: 'no such table: FEATURES' }));
    expect(recorder.entries('crash-line').map((entry) => entry.message)).toEqual([
      'Server Error',
      '{"statusCode":500,"message":"refused"}',
      'no such table: FEATURES',
    ]);
    expect(recorder.entries('crash-exception')[0].error).toMatchObject({ message: 'Login:next()' });
    expect(recorder.entries('crash-key')[0].value).toBe('BE');
  });
});

describe('usage analytics', () => {
  it('sends only the first screens where the country has them off', () => {
    const { globals, recorder } = setUp();
    globals.setGeneralSettings({ enableAdobeAnalytics: false });
    const analytics = TestBed.inject(Analytics);
    // The third state is held back from analytics, yet the survey still learns of it as its latest
    // parameter.
    for (const state of ['SPLASH', 'TERMS-AND-CONDITION', 'NEW-SETTINGS']) analytics.trackState(state);
    analytics.trackAction(AnalyticsConstants.ACTION_REGISTER);
    expect(recorder.entries('state').map((entry) => entry.name)).toEqual(['SPLASH', 'TERMS-AND-CONDITION']);
    expect(recorder.entries('action')).toEqual([]);
    expect(recorder.entries('survey-parameter').at(-1)?.value).toBe('NEW-SETTINGS');
  });

  it('goes on when the kit fails', async () => {
    const { recorder } = setUp();
    const error = vi.spyOn(console, 'error').mockReturnValue();
    recorder.connect(() => Promise.reject(new Error('no kit')));
    TestBed.inject(Analytics).trackAction(AnalyticsConstants.ACTION_REGISTER, { 'vomo.user.mode': 'LOGIN' });
    // The action is sent without waiting for the kit, so the spec polls until the rejection has
    // reached the console. The entry is recorded all the same, with the country added to its
    // context.
    await vi.waitFor(() => expect(error).toHaveBeenCalled());
    expect(recorder.entries('action')[0].context).toMatchObject({ 'vomo.user.mode': 'LOGIN', 'vomo.user.country': 'BE' });
  });
});

describe('surveys', () => {
  // Each row gives the code that the kit throws at every start, the starts expected and whether
  // the survey then counts as initialized. With "10035" the second start fails as well, which
  // shows that there is no third.
  it.each([
    ['starts', undefined, 1, true],
    ['counts as started when it is', '10032', 1, true],
    ['starts once more after a stop, and not for ever', '10035', 2, false],
    ['stays off after any other answer', '10001', 1, false],
  ])('%s', async (_, answer, starts, initialized) => {
    const { globals, recorder } = setUp();
    vi.spyOn(console, 'warn').mockReturnValue();
    recorder.connect((entry) => {
      if (entry.kind === 'survey-start' && answer) throw new Error(`Survey kit: ${answer}`);
    });
    await TestBed.inject(Medallia).initMedalliaSdk();
    expect(recorder.entries('survey-start').length).toBe(starts);
    expect(globals.isMedalliaSdkInitialized()).toBe(initialized);
    expect(recorder.entries('survey-locale')[0].locale).toBe('nl-be');
    expect(recorder.entries('survey-parameter')[0].value).toBe('Belgium (BE)');
  });

  it('stops where the country has none, and hears nothing any more', async () => {
    const { globals, recorder } = setUp();
    const medallia = TestBed.inject(Medallia);
    await medallia.initMedalliaSdk();
    // The count before the switch is turned off; the parameter set after the stop must not raise
    // it.
    const told = recorder.entries('survey-parameter').length;
    globals.setGeneralSettings({ enableMedalliaSdkCountryLvl: false });
    await medallia.initMedalliaSdk();
    medallia.setRegisteredUserCustomParameter(true);
    expect(recorder.entries('survey-stop').length).toBe(1);
    expect(globals.isMedalliaSdkInitialized()).toBe(false);
    expect(recorder.entries('survey-parameter').length).toBe(told);
  });

  it('asks about a delivery only after the delay of the country', () => {
    const { globals, recorder } = setUp();
    // Faked before the parameter is set, so that the delay runs on the fake clock. The setting is
    // text: "3000" must hold the value back at 2999 ms and let it through one millisecond later.
    vi.useFakeTimers();
    globals.setGeneralSettings({ medalliaSurveyDisplayDelay: '3000' });
    const values = () => recorder.entries('survey-parameter').map((entry) => entry.value);
    TestBed.inject(Medallia).setScreenStatusCustomParameter('DELIVERED');
    vi.advanceTimersByTime(2999);
    expect(values()).toEqual([]);
    vi.advanceTimersByTime(1);
    expect(values()).toEqual(['DELIVERED']);
    vi.useRealTimers();
  });
});
