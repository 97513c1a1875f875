import { Component, computed, inject, input, OnInit, signal } from '@angular/core';
import { form } from '@angular/forms/signals';
import { TranslatePipe } from '@ngx-translate/core';
import { Attempt } from '@app/core/attempt';
import * as AppConstants from '@app/core/constants/app-constants';
import { failureCode } from '@app/core/failure';
import { Latest } from '@app/core/latest';
import { patiently } from '@app/core/look-up';
import { OnScreenKeyboard } from '@app/platform/on-screen-keyboard';
import * as ApiStatusConstants from '@app/services/backend/api-statuses';
import { Captcha, OneTimeCodes } from '@app/services/account/one-time-codes.service';
import { injectCheckForm, showField } from '@app/ui/forms/check-form';
import { FORM_PARTS } from '@app/ui/forms/form-parts';
import { mandatory, noEmoji, rule } from '@app/ui/forms/rules';
import { Overlays } from '@app/ui/navigation/overlays';
import { CaptchaOutcome, CaptchaRequest } from '@app/ui/navigation/screens/sign-in.screens';
import { ButtonBarComponent } from '@app/ui/parts/button-bar.component';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { IconButtonComponent } from '@app/ui/parts/icon-button.component';
import { LoadingComponent } from '@app/ui/parts/loading.component';
import { PopoverFrameComponent } from '@app/ui/parts/popover-frame.component';
import { CrashLog } from '@app/telemetry/crash-log';
import { CaptchaSender } from './captcha-sender';

const INVALID = 'registration_captcha_invalid';

const PROBLEMS: Partial<Record<string, string>> = {
  [ApiStatusConstants.CAPTCHA_INVALID]: INVALID,
  [ApiStatusConstants.TEMPORARY_BLOCKED]: 'common_mobileBlocked',
  [ApiStatusConstants.MAX_ATTEMPTS_REACHED]: 'common_maxAttempts',
};

/** Shows a picture with letters, and sends what needed the captcha again with what the user reads in it. */
@Component({
  selector: 'app-registration-captcha',
  imports: [FORM_PARTS, ButtonBarComponent, ButtonComponent, IconButtonComponent, LoadingComponent, PopoverFrameComponent, TranslatePipe],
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
  private readonly check = injectCheckForm();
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
  readonly fields = form(signal({ captchaTxt: '' }), ({ captchaTxt }) => {
    mandatory(captchaTxt);
    rule(captchaTxt, noEmoji);
  });
  /** What the backend said, as a label key. */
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

  /** A refused text may be sent again once it was looked at. That a number is blocked stays to be read. */
  resetCaptchaValidation(): void {
    if (this.problem() === INVALID) this.problem.set('');
  }

  submitCaptcha(): Promise<void> {
    return this.sending.run(async () => {
      const token = this.captcha()?.access_token;
      if (this.problem() === INVALID || !(await this.check(this.fields)) || !token) return;
      const captchaText = this.fields.captchaTxt().value().trim();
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
    this.fields().reset({ captchaTxt: '' });
    this.problem.set('');
    const captcha = await patiently(() => this.codes.generateCaptcha(this.userCountryCode(), this.userInput())).catch((error: unknown) => {
      this.crashLog.logError('Captcha', 'generateCaptcha', error);
      return null;
    });
    if (call.aborted) return;
    if (captcha?.data && captcha.access_token) this.captcha.set(captcha);
    else await this.leave(AppConstants.SHOW_CAPTCHA_ALERT_ERROR);
  }

  private async explain(code: string): Promise<void> {
    if (code === ApiStatusConstants.CAPTCHA_INVALID) showField(this.fields.captchaTxt);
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
