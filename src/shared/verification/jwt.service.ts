import { inject, Injectable } from '@angular/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { failureCode } from '@app/core/failure';
import { Globals } from '@app/core/globals/globals';
import { MobileNumber } from '@app/core/records/mobile-number';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { Overlays } from '@app/ui/navigation/overlays';
import * as ApiStatusConstants from '@app/services/backend/api-statuses';
import { CaptchaPrompt } from './captcha-prompt.service';
import { verifyJWTToken } from '@app/services/session/json-web-token';
import { OneTimeCodes } from '@app/services/account/one-time-codes.service';
import { SecurityService } from '@app/services/session/security.service';

export type GuestFlow = typeof AppConstants.VERIFY_SHIPMENT_FLOW | typeof AppConstants.VERIFY_SCHEDULEPICKUP_FLOW;

type ProofByCaptcha = typeof AppConstants.CAPTCHA_TYPE_OTP | typeof AppConstants.CAPTCHA_TYPE_VERIFY_FOR_GUEST;

/** How long a proof must still hold for a step that begins now. */
const HALF_AN_HOUR = 1800;

const REFUSALS: Partial<Record<string, string>> = {
  [ApiStatusConstants.TEMPORARY_BLOCKED]: 'common_mobileBlocked',
  [ApiStatusConstants.MAX_ATTEMPTS_REACHED]: 'common_maxAttempts',
};

/** Whether a guest has proved the mobile number, and how it is proved: the one check of all flows. */
@Injectable({ providedIn: 'root' })
export class JWTService {
  private readonly alerts = inject(AlertUtil);
  private readonly captchas = inject(CaptchaPrompt);
  private readonly codes = inject(OneTimeCodes);
  private readonly globals = inject(Globals);
  private readonly overlays = inject(Overlays);
  private readonly security = inject(SecurityService);
  /** Under way, by number. */
  private readonly proofs = new Map<string, Promise<boolean>>();

  /**
   * Before a step of shipment creation or pickup booking: true when the user may go on, after a new proof where one was due.
   * `sender` is asked when no number is known to be proved.
   */
  async verifyGuestOTP(flow: GuestFlow, sender?: MobileNumber): Promise<boolean> {
    if (!this.globals.isGuest() || !this.security.secureData().accessToken) return true;
    const proven = this.provenNumber();
    return this.holdsFor(proven.number, HALF_AN_HOUR) || this.proveNumber(flow, proven.number ? proven : sender);
  }

  /** For the number of an address: true when it is proved, by now or already. */
  async verifyGuestNumber(flow: GuestFlow, mobile: MobileNumber): Promise<boolean> {
    return !this.globals.isGuest() || this.holdsFor(mobile.number, 0) || this.proveNumber(flow, mobile, { needsNewCode: true });
  }

  /**
   * Asks for a proof in the country's way; without a number of its own, of the one that was proved before. Where no
   * code can be sent, an earlier one may still be typed, unless a new one is needed. Whoever asks meanwhile waits for the same
   * proof: a second code would make the first one wrong.
   */
  proveNumber(flow: GuestFlow, mobile = this.provenNumber(), { needsNewCode = false } = {}): Promise<boolean> {
    const { number } = mobile;
    const proof = this.proofs.get(number) ?? this.prove(flow, mobile, needsNewCode).finally(() => this.proofs.delete(number));
    this.proofs.set(number, proof);
    return proof;
  }

  /** Whether something was refused since the backend no longer takes a guest's proof, which is dropped then. */
  lacksProof(): boolean {
    return this.globals.isGuest() && !this.security.secureData().accessToken;
  }

  /** Whether a guest who has proved another number is at the phone. */
  isAnothers({ number }: MobileNumber): boolean {
    return this.globals.isGuest() && !this.lacksProof() && number !== this.provenNumber().number;
  }

  /** Does with a new proof what was refused without one. A guest who gives none reads that it takes one. */
  async afterProof<T>(work: () => Promise<T>, flow: GuestFlow, mobile = this.provenNumber()): Promise<T | undefined> {
    return (await this.proveNumber(flow, mobile)) ? work() : this.tellUnproved();
  }

  async tellUnproved(): Promise<undefined> {
    await this.alerts.showAlert('shipmentotp_oneTimePassword', 'shipmentotp_needed');
  }

  private async prove(flow: GuestFlow, mobile: MobileNumber, needsNewCode: boolean): Promise<boolean> {
    if (!mobile.number) return false;
    const { guestShipmentVerifyMethod, guestPickupVerifyMethod } = this.globals.generalSettings();
    const method = flow === AppConstants.VERIFY_SHIPMENT_FLOW ? guestShipmentVerifyMethod : guestPickupVerifyMethod;
    const isProved =
      method.toUpperCase() === AppConstants.VERIFY_METHOD_CAPTCHA
        ? await this.solveCaptcha(mobile, AppConstants.CAPTCHA_TYPE_VERIFY_FOR_GUEST)
        : (await this.sendCode(mobile, needsNewCode)) && (await this.askForCode(mobile));
    if (isProved)
      this.globals.setGeneralSettings({
        shipmentCreationTokenMobileNo: mobile.number,
        shipmentCreationTokenMobileNoCtryCd: mobile.countryCd,
      });
    return isProved;
  }

  /** The one that was proved last, whether or not the proof still holds. */
  provenNumber(): MobileNumber {
    const { shipmentCreationTokenMobileNo, shipmentCreationTokenMobileNoCtryCd } = this.globals.generalSettings();
    return { number: shipmentCreationTokenMobileNo, countryCd: shipmentCreationTokenMobileNoCtryCd };
  }

  private holdsFor(number: string, seconds: number): boolean {
    const { user, guest } = verifyJWTToken(this.security.secureData().accessToken)?.session_data ?? {};
    return [user?.mobilePhoneNo, guest?.mobilePhoneNo].includes(number) && this.security.secondsLeft() >= seconds;
  }

  /** Whether there is a code to ask for. */
  private async sendCode(mobile: MobileNumber, needsNewCode: boolean): Promise<boolean> {
    try {
      await this.alerts.while(() => this.codes.generateSMSActivationCode(mobile.number, mobile.countryCd));
    } catch (error) {
      const code = failureCode(error);
      if (code === ApiStatusConstants.CAPTCHA_ENABLED) return this.solveCaptcha(mobile, AppConstants.CAPTCHA_TYPE_OTP);
      await this.alerts.showAlert('rates_infoUnavailableTitle', REFUSALS[code] ?? 'common_serverError');
      return !needsNewCode;
    }
    return true;
  }

  private async askForCode(mobile: MobileNumber): Promise<boolean> {
    const inputs = { userMobileNo: mobile.number, userMobileNoCtryCd: mobile.countryCd };
    const outcome = await this.overlays.drawer('shipment-creation-otp', inputs);
    if (outcome !== 'captcha') return outcome === true;
    return (await this.solveCaptcha(mobile, AppConstants.CAPTCHA_TYPE_OTP)) && this.askForCode(mobile);
  }

  private async solveCaptcha(mobile: MobileNumber, pageType: ProofByCaptcha): Promise<boolean> {
    const solved = await this.captchas.solve({
      userCountryCode: mobile.addressCountryCd ?? this.globals.currentUser().userCountryCd,
      userInput: mobile.number,
      userPhoneCountryCode: mobile.countryCd,
      pageType,
    });
    return solved === true;
  }
}
