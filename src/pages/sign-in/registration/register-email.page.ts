import { Component, ElementRef, inject, input } from '@angular/core';
import { IonContent } from '@ionic/angular';
import { TranslatePipe } from '@ngx-translate/core';
import { ACTION_EDIT_EMAIL } from '@app/core/constants/analytics-actions';
import * as AppConstants from '@app/core/constants/app-constants';
import { Events } from '@app/core/events';
import { failureCode } from '@app/core/failure';
import { Globals } from '@app/core/globals/globals';
import * as ApiStatusConstants from '@app/services/backend/api-statuses';
import { CodeEntry } from '@app/shared/verification/code-entry';
import { OneTimeCodes } from '@app/services/account/one-time-codes.service';
import { ProfileService } from '@app/services/account/profile.service';
import { RegistrationService } from '@app/services/account/registration.service';
import { Navigator } from '@app/ui/navigation/navigator';
import { closeOverlayOf } from '@app/ui/parts/close-screen';
import { CodeEntryComponent } from '@app/ui/parts/code-entry.component';
import { PageHeaderComponent } from '@app/ui/parts/page-header.component';
import { injectSettingsAnalytics } from '@app/telemetry/settings-analytics';

/** Takes the code that was sent to an e-mail address: to a new one, to which the account then moves, or to the user's own. */
@Component({
  selector: 'app-register-email',
  imports: [CodeEntryComponent, IonContent, PageHeaderComponent, TranslatePipe],
  template: `
    <app-page-header [label]="'editemail_title' | translate" [heading]="'registration_verifyYou' | translate" back />
    <ion-content class="form"><app-code-entry resendLabel="registration_resend" [entry]="entry" /></ion-content>
  `,
})
export class RegisterEmailPage {
  private readonly analytics = injectSettingsAnalytics(AppConstants.ADOBE_SUBMODULE_REGISTER_EMAILS);
  private readonly codes = inject(OneTimeCodes);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly events = inject(Events);
  private readonly globals = inject(Globals);
  private readonly navigator = inject(Navigator);
  private readonly profile = inject(ProfileService);
  private readonly registration = inject(RegistrationService);

  readonly newEmail = input<string>();

  protected readonly entry = new CodeEntry({
    receiver: () => this.newEmail() ?? this.ownEmail(),
    verify: (code) => {
      const newEmail = this.newEmail();
      return newEmail ? this.changeEmail(newEmail, code) : this.codes.verifyEmailActivationCode(this.ownEmail(), code);
    },
    goOn: async () => {
      if (!this.newEmail()) await this.enter();
    },
    refusals: { [ApiStatusConstants.REJECTED_REQUEST]: 'common_maxLimit' },
  });

  private async changeEmail(newEmail: string, code: string): Promise<void> {
    try {
      await this.profile.changeEmailOnline(newEmail, code);
    } catch (error) {
      this.analytics.failed(ACTION_EDIT_EMAIL, failureCode(error));
      if (failureCode(error) !== ApiStatusConstants.ERROR_INVALIDCLIENT) throw error;
      return this.entry.close('updateEmail_alreadyExist');
    }
    this.globals.setUser({ userEmail: newEmail });
    await this.close();
    this.events.publish('closeEditEmail');
    this.analytics.succeeded(ACTION_EDIT_EMAIL);
  }

  /** Whoever has an account with the address is in. */
  private async enter(): Promise<void> {
    if (await this.registration.checkUserByEmail(this.ownEmail())) await this.navigator.root('/side-menu');
    else await this.close();
  }

  private async close(): Promise<void> {
    if (!(await closeOverlayOf(this.element))) await this.navigator.back();
  }

  private ownEmail(): string {
    return this.globals.currentUser().userEmail ?? '';
  }
}
