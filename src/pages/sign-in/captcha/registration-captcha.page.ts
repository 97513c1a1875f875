import { Component, computed, inject, input, OnInit, signal } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Attempt } from '@app/core/attempt';
import * as AppConstants from '@app/core/constants/app-constants';
import { failureCode } from '@app/core/failure';
import { Latest } from '@app/core/latest';
import * as StringUtil from '@app/core/utils/string-util';
import { OnScreenKeyboard } from '@app/platform/on-screen-keyboard';
import { ApiStatusConstants } from '@app/services/backend/api-constants';
import { Captcha, OneTimeCodes } from '@app/services/account/one-time-codes.service';
import { Overlays } from '@app/ui/navigation/overlays';
import { CaptchaOutcome, CaptchaRequest } from '@app/ui/navigation/screens/sign-in.screens';
import { ButtonBarComponent } from '@app/ui/parts/button-bar.component';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { FieldComponent } from '@app/ui/parts/field.component';
import { IconButtonComponent } from '@app/ui/parts/icon-button.component';
import { InputComponent } from '@app/ui/parts/input.component';
import { LoadingComponent } from '@app/ui/parts/loading.component';
import { PopoverFrameComponent } from '@app/ui/parts/popover-frame.component';
import { CrashLog } from '@app/telemetry/crash-log';
import { CaptchaSender } from './captcha-sender';

const INVALID = 'registration_captcha_invalid';
const UNSUPPORTED = 'field_errormessage_unsupportedChar';
const EMPTY = 'field_errormessage_extension';

const PROBLEMS: Partial<Record<string, string>> = {
  [ApiStatusConstants.CAPTCHA_INVALID]: INVALID,
  [ApiStatusConstants.TEMPORARY_BLOCKED]: 'common_mobileBlocked',
  [ApiStatusConstants.MAX_ATTEMPTS_REACHED]: 'common_maxAttempts',
};

/** Shows a picture with letters, and sends what needed the captcha again with what the user reads in it. */
@Component({
  selector: 'app-registration-captcha',
  imports: [
    ButtonBarComponent,
    ButtonComponent,
    FieldComponent,
    IconButtonComponent,
    InputComponent,
    LoadingComponent,
    PopoverFrameComponent,
    TranslatePipe,
  ],
  templateUrl: './registration-captcha.page.html',
  // the letters are dark in the dark theme too
  styles: `
    img {
      block-size: 84px;
      border-radius: var(--r-field);
      background: canvas;
      color-scheme: light;
      object-fit: contain;
    }
    app-loading {
      justify-content: center;
      block-size: 84px;
    }
  `,
})
export class RegistrationCaptchaPage implements OnInit {
  private readonly codes = inject(OneTimeCodes);
  private readonly crashLog = inject(CrashLog);
  private readonly keyboard = inject(OnScreenKeyboard);
  private readonly overlays = inject(Overlays);
  private readonly sender = inject(CaptchaSender);
  private readonly latest = new Latest();

  readonly pageType = input.required<CaptchaRequest['pageType']>();
  readonly userCountryCode = input('');
  readonly userInput = input('');
  readonly userPhoneCountryCode = input('');
  readonly airWayBill = input('');
  readonly addShipment = input(false);
  readonly foundInLocalDB = input(false);

  private readonly captcha = signal<Captcha | undefined>(undefined);
  readonly picture = computed(() => this.captcha()?.data && asPicture(this.captcha()?.data ?? ''));
  readonly captchaTxt = signal('');
  readonly problem = signal('');
  readonly hasExpired = signal(false);
  readonly sending = new Attempt();

  ngOnInit(): void {
    void this.generateCaptcha();
  }

  refreshCaptcha(): Promise<void> {
    this.hasExpired.set(false);
    return this.generateCaptcha();
  }

  type(text: string): void {
    this.captchaTxt.set(text);
    this.resetCaptchaValidation();
  }

  /** A text that was refused may be sent again once it was looked at. That a number is blocked stays to be read. */
  resetCaptchaValidation(): void {
    if ([INVALID, UNSUPPORTED, EMPTY].includes(this.problem())) this.problem.set('');
  }

  validateCaptchaTxtEntry(): void {
    const text = this.captchaTxt().trim();
    this.captchaTxt.set(text);
    if (!text) this.problem.update((problem) => problem || EMPTY);
    else if (StringUtil.validateEmojiInput(text)) this.problem.set(UNSUPPORTED);
  }

  submitCaptcha(): Promise<void> {
    return this.sending.run(async () => {
      const captchaText = this.captchaTxt().trim();
      const { access_token: token = '' } = this.captcha() ?? {};
      if (!captchaText) return this.problem.set(EMPTY);
      if (!token || [INVALID, UNSUPPORTED].includes(this.problem())) return;
      void this.keyboard.hide();
      this.problem.set('');
      try {
        await this.leave(await this.sender.send(this.request(), { captchaText, token }));
      } catch (error) {
        await this.explain(failureCode(error));
      }
    });
  }

  async close(): Promise<void> {
    this.latest.next();
    void this.keyboard.hide();
    await this.leave({ isClosed: true });
  }

  private async generateCaptcha(): Promise<void> {
    const call = this.latest.next();
    this.captcha.set(undefined);
    this.captchaTxt.set('');
    this.problem.set('');
    const captcha = await this.codes.generateCaptcha(this.userCountryCode(), this.userInput()).catch((error: unknown) => {
      this.crashLog.logError('Captcha', 'generateCaptcha', error);
      return null;
    });
    if (call.aborted) return;
    if (captcha?.data && captcha.access_token) this.captcha.set(captcha);
    else await this.leave(AppConstants.SHOW_CAPTCHA_ALERT_ERROR);
  }

  private async explain(code: string): Promise<void> {
    if (code !== ApiStatusConstants.CAPTCHA_TOKEN_EXPIRED) return this.problem.set(PROBLEMS[code] ?? 'common_serverError');
    this.hasExpired.set(true);
    await this.generateCaptcha();
  }

  private request(): CaptchaRequest {
    return {
      pageType: this.pageType(),
      userCountryCode: this.userCountryCode(),
      userInput: this.userInput(),
      userPhoneCountryCode: this.userPhoneCountryCode(),
      airWayBill: this.airWayBill(),
      addShipment: this.addShipment(),
      foundInLocalDB: this.foundInLocalDB(),
    };
  }

  private leave(outcome: CaptchaOutcome): Promise<void> {
    return this.overlays.close('registration-captcha', outcome);
  }
}

/** The drawing as an address for an image, where no script of it runs. */
function asPicture(svg: string): string {
  const drawing = svg.replace(/<svg(?![^>]*\sxmlns=)/, '<svg xmlns="http://www.w3.org/2000/svg"');
  return `data:image/svg+xml,${encodeURIComponent(drawing)}`;
}
