import { afterRenderEffect, Component, computed, ElementRef, inject, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { checkPasswordStrength } from '@app/core/utils/password-strength';
import * as StringUtil from '@app/core/utils/string-util';
import { UNSUPPORTED } from '../forms/rules';
import { isTextControl } from '../forms/text-control';
import { ErrorLineComponent } from './error-line.component';
import { IconComponent } from './icon.component';

/** A calm checklist of what a new password still lacks. That it is too weak is the field's error, once that is left: see `newPassword`. */
@Component({
  selector: 'app-password-rules',
  imports: [ErrorLineComponent, IconComponent, TranslatePipe],
  template: `
    @if (isUnsupported()) {
      <app-error-line [text]="unsupported | translate" />
      @if (unsupportedCharacters(); as characters) {
        <p class="muted">{{ 'password_leaveOut' | translate: { characters } }}</p>
      }
    } @else {
      <ul>
        @for (line of lines(); track line.label) {
          <li [class.met]="line.isMet">
            <app-icon [name]="line.isMet ? 'done' : 'ring'" [size]="18" />{{ line.label | translate }}
            <span class="unseen">{{ (line.isMet ? 'ui_met' : 'ui_unmet') | translate }}</span>
          </li>
        }
      </ul>
    }
  `,
  styles: `
    :host {
      display: block;
      scroll-margin-block: 12px;
    }
    ul {
      display: grid;
      gap: 6px;
      font-size: var(--text-s);
      line-height: 1.4;
    }
    li {
      display: flex;
      align-items: center;
      gap: 8px;
      position: relative;
    }
    app-icon {
      color: var(--edge);
    }
    .met {
      color: var(--ink-2);
    }
    .met app-icon {
      color: var(--good);
    }
  `,
})
export class PasswordRulesComponent {
  readonly password = input.required<string>();

  private readonly strength = computed(() => checkPasswordStrength(this.password()));

  protected readonly unsupported = UNSUPPORTED;
  /** An emoji is told at once; a letter with an accent when it is all that is still wrong. */
  protected readonly isUnsupported = computed(() => {
    const { rules, allRulesMatched } = this.strength();
    return StringUtil.validateEmojiInput(this.password()) || (!allRulesMatched && rules.every(({ isMet }) => isMet));
  });
  protected readonly unsupportedCharacters = computed(() => [...new Set(this.password().match(/[^ -~]/gu))].join(' '));
  protected readonly lines = computed(() => {
    if (!this.password()) return [];
    return this.strength().allRulesMatched ? [{ label: 'password_strongPwd', isMet: true }] : this.strength().rules;
  });

  constructor() {
    const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    // The list grows below the field, which may be behind the button bar. Where both don't fit, the field stays in sight.
    afterRenderEffect(() => {
      if (!this.password() || !isTextControl(document.activeElement)) return;
      for (const part of [element, document.activeElement]) part.scrollIntoView({ block: 'nearest' });
    });
  }
}
