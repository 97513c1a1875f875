import { afterNextRender, Component, computed, input, Signal, viewChild } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Scheduler } from '@app/core/scheduler';
import { ButtonComponent } from './button.component';
import { CodeFieldComponent } from './code-field.component';
import { IconComponent } from './icon.component';
import { Tone } from '@app/core/tone';
import { TONE_ICONS } from './tone-icons';

export interface CodeMessage {
  /** A label key. */
  text: string;
  tone: Tone;
  /** The code itself wasn't refused: it may be sent again. */
  again?: boolean;
}

/** Why a new code is offered: none may have come, it may be used up, the time is over, or it was mistyped too often. */
export type CodeOffer = 'missing' | 'used' | 'expired' | 'exhausted';

/** A one-time code that was sent, and what became of it. */
export interface CodeEntryState {
  /** Who got it, masked. */
  readonly receiver: Signal<string>;
  /** Minutes and seconds; nothing when it isn't counted down. */
  readonly timeLeft: Signal<string | undefined>;
  readonly offer: Signal<CodeOffer | undefined>;
  readonly message: Signal<CodeMessage | undefined>;
  typed(): void;
  /** False when it was the wrong code, which is to be typed anew. */
  submit(code: string): Promise<boolean>;
  resend(): Promise<void>;
}

const OFFERS: Record<CodeOffer, { text: string; link?: string }> = {
  missing: { text: 'registration_didntGetCode' },
  used: { text: 'common_usedCode', link: 'common_expiredCode_ClickToResend' },
  expired: { text: 'common_expiredCode', link: 'common_expiredCode_ClickToResend' },
  exhausted: { text: 'common_maxAttempts', link: 'common_expiredCode_ClickToResend' },
};

/** By then the screen has come in, or the loading indicator has given the focus back to where it was. */
const FOCUS_DELAY = 500;

/** Everything that stands on a screen which asks for a one-time code: where it went, the boxes, the time left and the way to a new one. */
@Component({
  selector: 'app-code-entry',
  imports: [ButtonComponent, CodeFieldComponent, IconComponent, TranslatePipe],
  template: `
    <p>{{ prompt() | translate: { mobileNumber: entry().receiver() } }}</p>
    <app-code-field [attr.aria-label]="'ui_code' | translate" (typed)="entry().typed()" (complete)="submit($event)" />
    @if (entry().timeLeft(); as displayCounter) {
      <p class="muted" role="timer">{{ 'registration_codeExpiry' | translate: { displayCounter } }}</p>
    }
    @if (entry().message(); as message) {
      <p [class]="message.tone" role="alert">
        <app-icon [name]="icons[message.tone]" [size]="18" />
        <span>
          {{ message.text | translate }}
          @if (message.again) {
            <button appButton look="link" (click)="submit(field().code)">{{ 'common_tryAgain' | translate }}</button>
          }
        </span>
      </p>
    }
    @if (offer(); as offer) {
      <p>
        {{ offer.text | translate }}
        <button appButton look="link" (click)="resend()">{{ offer.link ?? resendLabel() | translate }}</button>
      </p>
    }
  `,
  host: { class: 'stack' },
  styles: `
    :host {
      --link-size: var(--text-s);
    }
    app-code-field {
      margin-block: 8px;
    }
    app-code-field ~ p {
      font-size: var(--text-s);
      font-variant-numeric: tabular-nums;
    }
    [role='alert'] {
      display: flex;
      gap: 8px;
    }
    .wrong {
      color: var(--wrong);
    }
    .good {
      color: var(--good);
    }
  `,
})
export class CodeEntryComponent {
  private readonly scheduler = new Scheduler();

  readonly entry = input.required<CodeEntryState>();
  /** Label keys: where the code went, and the link to another one while this is still good. */
  readonly prompt = input('registeretac_verify6digitNew');
  readonly resendLabel = input('common_resend');

  protected readonly field = viewChild.required(CodeFieldComponent);
  protected readonly icons = TONE_ICONS;
  protected readonly offer = computed(() => {
    const offer = this.entry().offer();
    return offer && OFFERS[offer];
  });

  constructor() {
    afterNextRender(() => this.focusSoon());
  }

  /** For another code, or the same once more. */
  clear(): void {
    this.field().clear();
    this.focusSoon();
  }

  protected async submit(code: string): Promise<void> {
    if (!(await this.entry().submit(code))) this.clear();
  }

  protected async resend(): Promise<void> {
    this.field().clear();
    await this.entry().resend();
    this.focusSoon();
  }

  private focusSoon(): void {
    this.scheduler.after(FOCUS_DELAY, () => {
      if (!this.field().code) this.field().focus();
    });
  }
}
