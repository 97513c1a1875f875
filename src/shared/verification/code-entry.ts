import { computed, inject, signal } from '@angular/core';
import { Attempt } from '@app/core/attempt';
import { Failure, failureCode } from '@app/core/failure';
import { Globals } from '@app/core/globals/globals';
import { Scheduler } from '@app/core/scheduler';
import { getEmailAddressHashed, getMobileNumberHashed } from '@app/core/utils/masked-contact';
import * as StringUtil from '@app/core/utils/string-util';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { CodeEntryState, CodeMessage, CodeOffer } from '@app/ui/parts/code-entry.component';
import { CrashLog } from '@app/telemetry/crash-log';
import * as ApiStatusConstants from '@app/services/backend/api-statuses';
import { CacheService } from '@app/services/country/cache.service';
import { CaptchaPrompt } from './captcha-prompt.service';
import { OneTimeCodes } from '@app/services/account/one-time-codes.service';

export interface CodeEntrySettings {
  /** The e-mail address or mobile number that gets the codes. */
  receiver: () => string;
  /** Where the number is from; the user's country unless named. */
  countryCd?: () => string | undefined;
  /** Has the backend check the code and goes on with it, while the screen is locked. What it throws is told to the user. */
  verify: (code: string) => Promise<void>;
  /** What the code was asked for, where that is another request: a code is good for one proof, so when only this fails, it alone is tried again. */
  goOn?: () => Promise<void>;
  /** What else than a wrong code the backend may say to it: label keys by failure code. */
  refusals?: Partial<Record<string, string>>;
  /** Whether a complete code is worth sending; the backend judges all others. */
  accepts?: (code: string) => boolean;
  /** Keeps a code back once the countdown is over; otherwise the backend, whose clock counts, judges it. */
  stopsWhenExpired?: boolean;
  /** Milliseconds that a refusal can still be read once the next code is being typed. */
  refusalStays?: number;
  /** Has the captcha solved that the backend wants before it sends another code; true once it has. A popover, unless the screen has its own way. */
  solveCaptcha?: () => Promise<boolean>;
  /** Told whenever the user asks for another code. */
  onResend?: () => void;
}

/** Codes that read as a number. */
export const isNumber = (code: string): boolean => !Number.isNaN(Number(code));

/** Minutes, for countries that don't say. */
const DEFAULT_LIFETIME = 5;
/** Seconds in which a code may still be on its way. */
const ON_ITS_WAY = 31;

/** Whether a code may still come true; "closed" when there is no way on from here. */
type Standing = 'good' | 'used' | 'expired' | 'exhausted' | 'closed';

const WRONG_CODE: readonly string[] = [ApiStatusConstants.ERROR_INVALIDREQUEST, ApiStatusConstants.ERROR_INVALIDUSERORPASS];

/**
 * What a screen knows about the one-time code it asks for, which was sent before it opened: how long it lives, what the backend says to
 * what is typed, and when there can be another. To be made with the screen.
 */
export class CodeEntry implements CodeEntryState {
  private readonly alerts = inject(AlertUtil);
  private readonly cache = inject(CacheService);
  private readonly captchas = inject(CaptchaPrompt);
  private readonly codes = inject(OneTimeCodes);
  private readonly crashLog = inject(CrashLog);
  private readonly globals = inject(Globals);
  private readonly scheduler = new Scheduler();
  private readonly attempt = new Attempt();

  private sentAt = Date.now();
  /** Seconds since the code was sent; nothing when that doesn't count any more. */
  private readonly age = signal<number | undefined>(0);
  private readonly standing = signal<Standing>('good');
  private readonly said = signal<CodeMessage | undefined>(undefined);
  private readonly provenBy = signal('');
  /** A code is good for one proof, and one whose answer was lost may have been it. */
  private mayBeUsed = false;

  /** In seconds. */
  private readonly lifetime = computed(() => {
    const { epinExpiryDuration, etacExpiryDuration } = this.globals.generalSettings();
    return 60 * ((this.isEmail() ? epinExpiryDuration : etacExpiryDuration) || DEFAULT_LIFETIME);
  });

  readonly message = this.said.asReadonly();
  readonly isProven = computed(() => !!this.provenBy());

  readonly receiver = computed(() => {
    const receiver = this.settings.receiver();
    return this.isEmail()
      ? getEmailAddressHashed(receiver)
      : getMobileNumberHashed(receiver, this.cache.getIntlDialNoByCtryCd(this.countryCd()));
  });

  readonly timeLeft = computed(() => {
    const age = this.age();
    const left = age === undefined ? 0 : Math.min(this.lifetime(), this.lifetime() + 1 - age);
    return left > 0 ? `${twoDigits(left / 60)}:${twoDigits(left % 60)}` : undefined;
  });

  readonly offer = computed<CodeOffer | undefined>(() => {
    const standing = this.standing();
    if (standing === 'closed') return undefined;
    if (standing !== 'good') return standing;
    return (this.age() ?? Infinity) > ON_ITS_WAY ? 'missing' : undefined;
  });

  constructor(private readonly settings: CodeEntrySettings) {
    this.scheduler.every(1000, () => this.grow());
  }

  typed(): void {
    const refusal = this.said();
    const stays = this.settings.refusalStays ?? 0;
    if (!refusal || this.standing() === 'closed' || stays === Infinity) return;
    const forget = () => this.said.update((said) => (said === refusal ? undefined : said));
    if (stays) this.scheduler.after(stays, forget);
    else forget();
  }

  async submit(code: string): Promise<boolean> {
    const isTooLate = this.settings.stopsWhenExpired && this.standing() === 'expired';
    if (isTooLate || this.settings.accepts?.(code) === false) return true;
    if (StringUtil.validateEmojiInput(code)) {
      this.say('field_errormessage_unsupportedChar');
      return true;
    }
    let isWrong = false;
    await this.attempt.run(async () => {
      this.said.set(undefined);
      try {
        await this.alerts.while(() => this.proveAndGoOn(code));
      } catch (error) {
        isWrong = WRONG_CODE.includes(failureCode(error));
        this.explainRefusal(error);
      }
    });
    return !isWrong;
  }

  resend(): Promise<void> {
    return this.attempt.run(async () => {
      this.settings.onResend?.();
      this.said.set(undefined);
      this.age.set(undefined);
      try {
        await this.alerts.while(() => this.send());
        this.begin();
      } catch (error) {
        await this.explainUnsent(error);
      }
    });
  }

  /** Says why no code leads on from here, and offers none. */
  close(text: string): void {
    this.end('closed');
    this.say(text);
  }

  private async proveAndGoOn(code: string): Promise<void> {
    if (code !== this.provenBy()) await this.settings.verify(code);
    if (!this.settings.goOn) return;
    this.provenBy.set(code);
    await this.settings.goOn();
  }

  private explainRefusal(error: unknown): void {
    const code = failureCode(error);
    if (code === ApiStatusConstants.PIN_EXPIRED) this.end('expired');
    else if (code === ApiStatusConstants.MAX_ATTEMPTS_REACHED) this.end('exhausted');
    else if (code === ApiStatusConstants.TEMPORARY_BLOCKED) this.close(this.blocked());
    else if (WRONG_CODE.includes(code) && this.mayBeUsed) this.end('used');
    else if (WRONG_CODE.includes(code)) this.say('common_invalidActivationCode');
    else if (this.settings.refusals?.[code]) this.say(this.settings.refusals[code]);
    else {
      this.mayBeUsed = true;
      this.crashLog.logError('CodeEntry', 'CodeEntry:submit()', error);
      this.said.set({
        text: error instanceof Failure ? 'common_serverError' : 'registeremail_unableVerifyTac',
        tone: 'wrong',
        again: true,
      });
    }
  }

  private async explainUnsent(error: unknown): Promise<void> {
    const code = failureCode(error);
    if (code === ApiStatusConstants.TEMPORARY_BLOCKED) this.close(this.blocked());
    else if (code === ApiStatusConstants.MAX_ATTEMPTS_REACHED) this.close('common_maxAttempts');
    else if (code === ApiStatusConstants.CAPTCHA_ENABLED) {
      if (await (this.settings.solveCaptcha?.() ?? this.captchas.solveForCode(this.settings.receiver(), this.countryCd()))) this.begin();
    } else {
      this.crashLog.logError('CodeEntry', 'CodeEntry:resend()', error);
      this.say('common_serverError');
    }
  }

  private send(): Promise<void> {
    const receiver = this.settings.receiver();
    return this.isEmail()
      ? this.codes.generateEmailActivationCode(receiver)
      : this.codes.generateSMSActivationCode(receiver, this.countryCd());
  }

  /** Another code is on its way. */
  private begin(): void {
    this.sentAt = Date.now();
    this.mayBeUsed = false;
    this.age.set(0);
    this.standing.set('good');
    this.said.set({ text: this.isEmail() ? 'common_numSentToMail' : 'registeretac_numSentToNewMobile', tone: 'good' });
  }

  private grow(): void {
    if (this.age() === undefined) return;
    const age = Math.round((Date.now() - this.sentAt) / 1000);
    if (age <= this.lifetime() + 1) return this.age.set(age);
    this.said.set(undefined);
    this.end('expired');
  }

  private end(standing: Exclude<Standing, 'good'>): void {
    this.standing.set(standing);
    this.age.set(undefined);
  }

  private say(text: string): void {
    this.said.set({ text, tone: 'wrong' });
  }

  private isEmail(): boolean {
    return this.settings.receiver().includes('@');
  }

  private blocked(): string {
    return this.isEmail() ? 'common_emailBlocked' : 'common_mobileBlocked';
  }

  private countryCd(): string {
    return this.settings.countryCd?.() ?? this.globals.countryCd();
  }
}

const twoDigits = (amount: number): string => String(Math.floor(amount)).padStart(2, '0');
