/*
 * Runs the guest's number check against a simulated carrier and records what the guest would meet.
 * `check` does this for most tests: it issues a token, moves the clock, starts the check and
 * returns whether the guest goes on, which overlays and alerts came up in order, and which numbers
 * were sent a code. The tests vary the token, the method, the refusal and the answers to each
 * overlay. The last test has its own setup, because it looks at what the captcha is opened with.
 */
import { TestBed } from '@angular/core/testing';
import { OperationRequest } from '../../../carrier/operations/operation';
import { refuse } from '../../../carrier/refusals';
import { openSession } from '../../../carrier/state/sessions';
import * as AppConstants from '@app/core/constants/app-constants';
import { Globals } from '@app/core/globals/globals';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { Overlays } from '@app/ui/navigation/overlays';
import { useCarrier } from '@app/testing/carrier';
import { setClock } from '@app/testing/clock';
import { provideTestDevice } from '@app/testing/device';
import { GuestProof } from './guest-proof';
import { GuestFlow, JWTService } from './jwt.service';
import { SecurityService } from '@app/services/session/security.service';

const NUMBER = '32470123456';
/**
 * In seconds. It has to match the life of the tokens that the carrier issues, since `check`
 * reckons from it how far to move the clock.
 */
const TOKEN_LIFE = 2 * 3600;

interface Guest {
  /** For whom the token was issued; none when the guest has none. */
  holder?: string;
  secondsLeft?: number;
  method?: string;
  /** In the middle of a shipment, a refused token makes the app ask for a new proof by itself. */
  isShipping?: boolean;
  /** The number is that of an address that is being saved. */
  isOfAddress?: boolean;
  /** Why the backend sends no code. */
  refusal?: string;
  /** What the captcha and the code drawer close with, each time they are opened. */
  answers?: Partial<Record<string, unknown[]>>;
}

/** A guest at a step, and what the screens and the carrier see of the check. */
async function check(guest: Guest, flow: GuestFlow = AppConstants.VERIFY_SHIPMENT_FLOW) {
  const { holder = '', secondsLeft = TOKEN_LIFE, method = '', refusal, answers = {} } = guest;
  const codes: string[] = [];
  const sendCode = ({ data: { state } }: OperationRequest<{ state: string }>) => {
    if (refusal) refuse(refusal);
    codes.push(state);
    return { state, status: 'PIN_sent', expires_in: 300 };
  };
  const operations = { 'common/countrySettingsBySettingName': () => null, 'registration/user_getpinV3': sendCode };
  const carrier = useCarrier({ operations });
  const opened: string[] = [];
  const open = async (path: string, { pageType }: { pageType?: string } = {}) => {
    // A captcha is recorded by its page type, which tells one that allows a code from one that
    // replaces it.
    opened.push(pageType ?? path);
    // The user is still typing the code when the second proof is asked for.
    if (guest.isShipping) await vi.waitFor(() => expect(asked).toHaveBeenCalledTimes(2));
    // Each opening uses up one answer; with none left, the overlay closes with undefined, which
    // proves nothing.
    return answers[path]?.shift();
  };
  const alerts = { while: <T>(work: () => Promise<T>) => work(), showAlert: async (_: string, message: string) => opened.push(message) };
  TestBed.configureTestingModule({
    providers: [
      provideTestDevice(),
      { provide: Overlays, useValue: { drawer: open, popover: open } },
      { provide: AlertUtil, useValue: { ...alerts, showAlertCaptcha: async () => opened.push('no captcha') } },
    ],
  });
  // The number counts as proved before, and the method goes only into the setting that the flow
  // under test reads.
  TestBed.inject(Globals).setGeneralSettings({
    shipmentCreationTokenMobileNo: NUMBER,
    shipmentCreationTokenMobileNoCtryCd: 'BE',
    [flow === AppConstants.VERIFY_SHIPMENT_FLOW ? 'guestShipmentVerifyMethod' : 'guestPickupVerifyMethod']: method,
  });
  if (holder) TestBed.inject(SecurityService).keepTokens(await openSession(carrier.state, { guest: { mobilePhoneNo: holder } }));
  // Moved only after the token was issued, so that the token ages: for 1790 seconds left, the
  // clock goes 7200 - 1790 = 5410 seconds ahead.
  setClock(new Date(Date.now() + (TOKEN_LIFE - secondsLeft) * 1000));
  TestBed.inject(Globals).isShipmentCreationGuestOTP.set(!!guest.isShipping);
  TestBed.inject(GuestProof);
  const jwt = TestBed.inject(JWTService);
  // The spy calls through and has to be in place before the check begins, because `open` waits for
  // its second call, the one from GuestProof.
  const asked = vi.spyOn(jwt, 'proveNumber');
  const goesOn = await (guest.isOfAddress ? jwt.verifyGuestNumber(flow, { number: NUMBER, countryCd: 'BE' }) : jwt.verifyGuestOTP(flow));
  // Lets a proof that GuestProof asked for finish before the results are read; when there is none,
  // this returns at once.
  await TestBed.inject(GuestProof).isRenewed();
  return { goesOn, opened, codes };
}

const DRAWER = 'shipment-creation-otp';
const CAPTCHA = 'registration-captcha';
const { CAPTCHA_TYPE_OTP, CAPTCHA_TYPE_VERIFY_FOR_GUEST, SHOW_CAPTCHA_ALERT_ERROR } = AppConstants;

describe('a guest at a step that needs a proven number', () => {
  it.each<[string, Guest]>([
    ['has no token yet', {}],
    ['proved it for long enough', { holder: NUMBER, secondsLeft: 1802 }],
  ])('goes on at once when the guest %s', async (_, guest) => {
    // 1802 seconds are just over the 1800 that a step needs. Without a token, verifyGuestOTP lets
    // the guest on before it looks at the number.
    expect(await check(guest)).toEqual({ goesOn: true, opened: [], codes: [] });
  });

  it.each<[string, Guest]>([
    ['proved another number', { holder: '32470999999', method: 'OTP' }],
    ['has a proof that runs out', { holder: NUMBER, secondsLeft: 1790, method: 'OTP' }],
    ['confirms a shipment on the next day', { holder: NUMBER, secondsLeft: -80_000, method: 'OTP', isShipping: true }],
    ['is in a country that names no method', { holder: '32470999999' }],
  ])('types the code that was sent when the guest %s', async (_, guest) => {
    // One drawer and one code even when shipping, where the proof is asked for twice: the second
    // request for the same number joins the first.
    expect(await check({ ...guest, answers: { [DRAWER]: [true] } })).toEqual({ goesOn: true, opened: [DRAWER], codes: [NUMBER] });
    TestBed.resetTestingModule();
    expect(await check(guest)).toMatchObject({ goesOn: false, opened: [DRAWER] });
  });

  it.each<[string, unknown, boolean, string[]]>([
    ['solved', true, true, []],
    ['closed', undefined, false, []],
    ['not to be had', SHOW_CAPTCHA_ALERT_ERROR, false, ['no captcha']],
  ])('is stopped by a captcha unless it is solved: %s', async (_, answer, goesOn, told) => {
    // Two answers, because both flows take theirs from the same list.
    const guest = { holder: '32470999999', method: 'captcha', answers: { [CAPTCHA]: [answer, answer] } };

    for (const flow of [AppConstants.VERIFY_SHIPMENT_FLOW, AppConstants.VERIFY_SCHEDULEPICKUP_FLOW] as const) {
      expect(await check(guest, flow)).toEqual({ goesOn, opened: [CAPTCHA_TYPE_VERIFY_FOR_GUEST, ...told], codes: [] });
      TestBed.resetTestingModule();
    }
  });

  // The first three refusals are told in an alert and the last is met with a captcha. The drawer
  // follows either way, since this step doesn't insist on a new code.
  it.each([
    ['temporary_blocked', ['common_mobileBlocked', DRAWER]],
    ['max_attempts_reached', ['common_maxAttempts', DRAWER]],
    ['Server Error', ['common_serverError', DRAWER]],
    ['DRG10012', [CAPTCHA_TYPE_OTP, DRAWER]],
  ])('may still type an earlier code when none is sent because of "%s"', async (refusal, opened) => {
    const guest = { holder: '32470999999', refusal, answers: { [DRAWER]: [true], [CAPTCHA]: [true] } };

    expect(await check(guest)).toEqual({ goesOn: true, opened, codes: [] });
  });

  // Unlike a step of the shipment, verifyGuestNumber insists on a new code, so the refusal ends
  // the check before the drawer.
  it('stays on the address form when no code is sent for its number', async () => {
    const guest = { isOfAddress: true, refusal: 'temporary_blocked' };

    expect(await check(guest)).toEqual({ goesOn: false, opened: ['common_mobileBlocked'], codes: [] });
  });

  // The first drawer closes with 'captcha'; once that is solved, askForCode calls itself, and the
  // second drawer's true ends the round.
  it('solves a captcha between two drawers when another code needs one', async () => {
    const answers = { [DRAWER]: ['captcha', true], [CAPTCHA]: [true] };

    expect(await check({ holder: '32470999999', answers })).toMatchObject({ goesOn: true, opened: [DRAWER, CAPTCHA_TYPE_OTP, DRAWER] });
  });
});

describe('the number of an address', () => {
  it("is proved with a captcha of the address's country", async () => {
    useCarrier();
    const popover = vi.fn(async () => true);
    TestBed.configureTestingModule({
      providers: [provideTestDevice(), { provide: Overlays, useValue: { popover } }, { provide: AlertUtil, useValue: {} }],
    });
    TestBed.inject(Globals).setUser({ userCountryCd: 'BE' });
    TestBed.inject(Globals).setGeneralSettings({ guestShipmentVerifyMethod: 'CAPTCHA' });

    // Three different countries, so that a mix-up shows: the address's DE goes before the user's
    // BE, and NL stays with the number.
    const mobile = { number: NUMBER, countryCd: 'NL', addressCountryCd: 'DE' };
    await TestBed.inject(JWTService).verifyGuestNumber(AppConstants.VERIFY_SHIPMENT_FLOW, mobile);

    expect(popover).toHaveBeenCalledWith(CAPTCHA, expect.objectContaining({ userCountryCode: 'DE', userPhoneCountryCode: 'NL' }));
  });
});
