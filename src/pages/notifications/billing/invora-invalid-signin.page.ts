/*
 * Turns the kind of a refused sign-in, given as an input, into a popover with a translated
 * explanation. A kind found in the table gets the general sign-in heading with a linked text under
 * it, while an unknown kind gets only the heading about a wrong id or password. The button closes
 * the popover.
 */
import { Component, computed, inject, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { INVORA_INVALIDSIGNIN, INVORA_NOLINK, INVORA_TEMPORARYBLOCKED } from '@app/core/constants/billing-portal';
import { Overlays } from '@app/ui/navigation/overlays';
import { ButtonBarComponent } from '@app/ui/parts/button-bar.component';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { PopoverFrameComponent } from '@app/ui/parts/popover-frame.component';
import { LinkedTextComponent } from '../linked-text.component';

/** Any other kind means that the e-mail address or the password is wrong. */
const DESCRIPTIONS: Partial<Record<string, string>> = {
  [INVORA_INVALIDSIGNIN]: 'invora_pwdChanged',
  [INVORA_TEMPORARYBLOCKED]: 'common_emailBlocked',
  [INVORA_NOLINK]: 'common_serverError',
};

/** Says why the billing portal didn't let the user in. */
@Component({
  selector: 'app-invora-invalid-signin',
  imports: [ButtonBarComponent, ButtonComponent, LinkedTextComponent, PopoverFrameComponent, TranslatePipe],
  template: `
    <app-popover-frame icon="lock" [heading]="(description() ? 'invora_errorSignIn' : 'invora_errorInvalidIdPwd') | translate">
      @if (description(); as description) {
        <app-linked-text [html]="description | translate" />
      }
      <app-button-bar>
        <button appButton (click)="ok()">{{ 'common_labelOk' | translate }}</button>
      </app-button-bar>
    </app-popover-frame>
  `,
})
export class InvoraInvalidSignInPage {
  private readonly overlays = inject(Overlays);

  readonly displayType = input.required<string>();

  /**
   * Undefined for a kind that the table lacks. The template tests it twice, once to choose the
   * heading and once to leave out the text.
   */
  protected readonly description = computed(() => DESCRIPTIONS[this.displayType()]);

  protected ok(): Promise<void> {
    // Must be the same name under which the login page opens this popover.
    return this.overlays.close('invora-invalid-signin');
  }
}
