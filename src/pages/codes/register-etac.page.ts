import { Component, inject } from '@angular/core';
import { IonContent, ViewWillEnter } from '@ionic/angular';
import { TranslatePipe } from '@ngx-translate/core';
import * as AnalyticsConstants from '@app/core/constants/analytics-constants';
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
import { injectPageAnalytics } from '@app/telemetry/page-analytics';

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
  private readonly analytics = injectPageAnalytics(AppConstants.ADOBE_MODULE_SETTINGS, AppConstants.ADOBE_SUBMODULE_REGISTER_ETAC);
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
    if (!this.handOver()) void this.navigator.root('/side-menu');
  }

  private async confirmETAC(code: string): Promise<void> {
    const { newMobileNo = '', internationalDailInNo } = this.handOver() ?? {};
    try {
      await this.profile.changeMobileNoOnline(newMobileNo, code);
    } catch (error) {
      this.trackOutcome(AnalyticsConstants.CTX_EDIT_STATUS_OPTION.FAIL, { [AnalyticsConstants.CTX_DATA_ERROR_MSG]: failureCode(error) });
      throw error;
    }
    this.globals.setUser({ userMobileNo: newMobileNo, userInternationalDailInNo: internationalDailInNo });
    await this.navigator.back();
    this.events.publish('closeEditPhone');
    this.trackOutcome(AnalyticsConstants.CTX_EDIT_STATUS_OPTION.SUCCESS);
  }

  private handOver() {
    return this.navigator.handOver('register-etac');
  }

  private trackOutcome(outcome: string, context = {}): void {
    this.analytics.trackAction(AnalyticsConstants.ACTION_EDIT_MOBILENO, {
      [AnalyticsConstants.CTX_EDIT_STATUS]: outcome,
      ...context,
    });
  }
}
