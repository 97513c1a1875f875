/*
 * Confirms a change of mobile number with the code typed by the user. The new number comes from
 * the navigator's hand-over for 'register-etac', which is read again at each use instead of being
 * kept in a field. The entry object calls back into confirmETAC with the code, and a rejected
 * promise from there is how it learns of a refusal. The user's data in the app, the navigation and
 * the success event follow only once the backend call has resolved.
 */
import { Component, inject } from '@angular/core';
import { IonContent, ViewWillEnter } from '@ionic/angular';
import { TranslatePipe } from '@ngx-translate/core';
import { ACTION_EDIT_MOBILENO } from '@app/core/constants/analytics-actions';
import * as AppConstants from '@app/core/constants/app-constants';
import { Events } from '@app/core/events';
import { failureCode } from '@app/core/failure';
import { Globals } from '@app/core/globals/globals';
import * as ApiStatusConstants from '@app/services/backend/api-statuses';
import { CodeEntry, isNumber } from '@app/shared/verification/code-entry';
import { ProfileService } from '@app/services/account/profile.service';
import { Navigator } from '@app/ui/navigation/navigator';
import { CodeEntryComponent } from '@app/ui/parts/code-entry.component';
import { PageHeaderComponent } from '@app/ui/parts/page-header.component';
import { injectSettingsAnalytics } from '@app/telemetry/settings-analytics';

/** Takes the code that was sent to a new mobile number, and moves the account to that number. */
@Component({
  selector: 'app-register-etac',
  imports: [CodeEntryComponent, IonContent, PageHeaderComponent, TranslatePipe],
  template: `
    <app-page-header [label]="'editmobile_title' | translate" [heading]="'registration_verifyYou' | translate" back />
    <ion-content class="form"><app-code-entry resendLabel="registration_resend" [entry]="entry" /></ion-content>
  `,
})
export class RegisterEtacPage implements ViewWillEnter {
  private readonly analytics = injectSettingsAnalytics(AppConstants.ADOBE_SUBMODULE_REGISTER_ETAC);
  private readonly events = inject(Events);
  private readonly globals = inject(Globals);
  private readonly navigator = inject(Navigator);
  private readonly profile = inject(ProfileService);

  protected readonly entry = new CodeEntry({
    receiver: () => this.handOver()?.newMobileNo ?? '',
    verify: (code) => this.confirmETAC(code),
    refusals: {
      [ApiStatusConstants.ERROR_INVALIDCLIENT]: 'updateMobile_alreadyExist',
      [ApiStatusConstants.REJECTED_REQUEST]: 'common_maxLimit',
    },
    accepts: isNumber,
  });

  ionViewWillEnter(): void {
    // Without a hand-over there is no number to confirm, so the user is sent to the side menu.
    if (!this.handOver()) void this.navigator.root('/side-menu');
  }

  private async confirmETAC(code: string): Promise<void> {
    // Read once before the first await, so the number sent to the backend is the same one that is
    // stored afterwards.
    const { newMobileNo = '', internationalDailInNo } = this.handOver() ?? {};
    try {
      await this.profile.changeMobileNoOnline(newMobileNo, code);
    } catch (error) {
      // Reported here and thrown on: swallowing the error would make a refused code look accepted
      // to the entry, and its refusal texts would go unused.
      this.analytics.failed(ACTION_EDIT_MOBILENO, failureCode(error));
      throw error;
    }
    this.globals.setUser({ userMobileNo: newMobileNo, userInternationalDailInNo: internationalDailInNo });
    await this.navigator.back();
    // Published after the navigation back has finished, so listeners react when this page has
    // already been left.
    this.events.publish('closeEditPhone');
    this.analytics.succeeded(ACTION_EDIT_MOBILENO);
  }

  private handOver() {
    return this.navigator.handOver('register-etac');
  }
}
