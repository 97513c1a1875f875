import { Component, computed, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { checkPasswordStrength } from '@app/core/utils/password-strength';
import * as StringUtil from '@app/core/utils/string-util';
import { IconComponent } from './icon.component';

/** What a new password still lacks, while it is typed. */
@Component({
  selector: 'app-password-rules',
  imports: [IconComponent, TranslatePipe],
  template: `
    @for (line of lines(); track line.label) {
      <p role="listitem" [class.met]="line.isMet">
        <app-icon [name]="line.isMet ? 'done' : $first ? 'warn' : 'close'" [size]="18" />{{ line.label | translate }}
        <span class="unseen">{{ (line.isMet ? 'ui_met' : 'ui_unmet') | translate }}</span>
      </p>
    }
  `,
  host: { role: 'list' },
  styles: `
    :host {
      display: grid;
      gap: 8px;
      font-size: var(--text-s);
    }
    p {
      display: flex;
      align-items: center;
      gap: 8px;
      color: var(--wrong);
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

  /** First the verdict; the single rules only as long as one isn't met. */
  protected readonly lines = computed(() => {
    const password = this.password();
    if (!password) return [];
    if (StringUtil.validateEmojiInput(password)) return [{ label: 'field_errormessage_unsupportedChar', isMet: false }];
    const { rules, allRulesMatched } = checkPasswordStrength(password);
    return allRulesMatched ? [{ label: 'password_strongPwd', isMet: true }] : [{ label: 'password_weakPwd', isMet: false }, ...rules];
  });
}
