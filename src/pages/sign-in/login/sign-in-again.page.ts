import { Component, inject, signal } from '@angular/core';
import { form } from '@angular/forms/signals';
import { TranslatePipe } from '@ngx-translate/core';
import { Attempt } from '@app/core/attempt';
import { failureCode } from '@app/core/failure';
import { Globals } from '@app/core/globals/globals';
import { SignInService } from '@app/services/account/sign-in.service';
import { LOGIN_USER_PASSWORDEXPIRED } from '@app/services/backend/api-statuses';
import { isTokenReply } from '@app/services/session/security.service';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { injectCheckForm } from '@app/ui/forms/check-form';
import { FORM_PARTS } from '@app/ui/forms/form-parts';
import { mandatory, refusalOf } from '@app/ui/forms/rules';
import { onBack } from '@app/ui/navigation/on-back';
import { Overlays } from '@app/ui/navigation/overlays';
import { ButtonBarComponent } from '@app/ui/parts/button-bar.component';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { PopoverFrameComponent } from '@app/ui/parts/popover-frame.component';
import { REFUSALS } from './refusals';

/** Renews a sign-in that the backend has ended, so that what stands on the screens below isn't lost with it. */
@Component({
  selector: 'app-sign-in-again',
  imports: [ButtonBarComponent, ButtonComponent, FORM_PARTS, PopoverFrameComponent, TranslatePipe],
  template: `
    <app-popover-frame icon="user" [heading]="'login_again' | translate">
      <p>{{ 'login_againDesc' | translate }}</p>
      <form appForm (send)="signInAgain()">
        <input hidden autocomplete="username" [value]="userName" />
        <app-field [label]="'registration_password' | translate" [error]="refusal() | translate">
          <app-input type="password" autocomplete="current-password" enterkeyhint="go" [formField]="fields.password" />
        </app-field>
      </form>
      <app-button-bar>
        <button appButton [busy]="attempt.running()" (click)="signInAgain()">{{ 'registration_login' | translate }}</button>
        <button appButton look="quiet" [disabled]="attempt.running()" (click)="close(false)">{{ 'hamburger_logout' | translate }}</button>
      </app-button-bar>
    </app-popover-frame>
  `,
  host: { '(document:ionAlertDidPresent)': 'alerts.closeAlert()' },
})
export class SignInAgainPage {
  protected readonly alerts = inject(AlertUtil);
  private readonly overlays = inject(Overlays);
  private readonly signIn = inject(SignInService);
  private readonly check = injectCheckForm();

  private readonly user = inject(Globals).currentUser();
  protected readonly userName = this.user.userEmail || this.user.userMobileNo || '';
  protected readonly fields = form(signal({ password: '' }), ({ password }) => mandatory(password));
  protected readonly refusal = refusalOf(this.fields.password);
  protected readonly attempt = new Attempt();

  constructor() {
    onBack('sign-in-again', () => undefined); // only a button gives up what was entered
    void this.alerts.closeAlert(); // that the page was refused something is explained by this
  }

  protected signInAgain(): Promise<void> {
    return this.attempt.run(async () => {
      if (!(await this.check(this.fields))) return;
      try {
        const reply = await this.signIn.authenticateUser(this.userName, this.fields.password().value());
        if (isTokenReply(reply)) return await this.close(true);
        this.refusal.set('common_serverError');
      } catch (error) {
        const code = failureCode(error);
        const isExpired = code === LOGIN_USER_PASSWORDEXPIRED;
        this.refusal.set(isExpired ? 'passwordpolicy_expired' : (REFUSALS[code]?.at(-1) ?? 'common_serverError'));
      }
    });
  }

  protected close(isSignedIn: boolean): Promise<void> {
    return this.overlays.close('sign-in-again', isSignedIn);
  }
}
