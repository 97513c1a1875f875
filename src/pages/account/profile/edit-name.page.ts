/*
 * Edits a first and last name that start out as the stored ones. Sending requires a valid form and
 * a real difference; the backend is asked first, and only its success changes the user held on the
 * phone. After that the page returns to the settings while the fingerprint sign-in is updated. A
 * failure is reported and leaves the stored names alone.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { form } from '@angular/forms/signals';
import { IonContent } from '@ionic/angular';
import { TranslatePipe } from '@ngx-translate/core';
import { Attempt } from '@app/core/attempt';
import { ADOBE_SUBMODULE_EDIT_NAME } from '@app/core/constants/analytics';
import { ACTION_EDIT_NAME } from '@app/core/constants/analytics-actions';
import { failureCode } from '@app/core/failure';
import { Globals } from '@app/core/globals/globals';
import { ProfileService } from '@app/services/account/profile.service';
import { FingerPrintService } from '@app/shared/sign-in/finger-print.service';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { injectCheckForm } from '@app/ui/forms/check-form';
import { FORM_PARTS } from '@app/ui/forms/form-parts';
import { mandatory, noEmoji, rule } from '@app/ui/forms/rules';
import { ButtonBarComponent } from '@app/ui/parts/button-bar.component';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { PageHeaderComponent } from '@app/ui/parts/page-header.component';
import { injectSettingsAnalytics } from '@app/telemetry/settings-analytics';
import { injectReturnToSettings } from '../return-to-settings';

/** Changes the first and last name of the account. */
@Component({
  selector: 'app-edit-name',
  imports: [ButtonBarComponent, ButtonComponent, FORM_PARTS, IonContent, PageHeaderComponent, TranslatePipe],
  templateUrl: './edit-name.page.html',
})
export class EditNamePage {
  private readonly alerts = inject(AlertUtil);
  private readonly analytics = injectSettingsAnalytics(ADOBE_SUBMODULE_EDIT_NAME);
  private readonly fingerPrints = inject(FingerPrintService);
  private readonly globals = inject(Globals);
  private readonly profile = inject(ProfileService);
  private readonly check = injectCheckForm();
  /**
   * The condition has to be a function: isUnchanged is initialised further down and has no value
   * yet when this line runs.
   */
  private readonly returnToSettings = injectReturnToSettings('edit-name', () => !this.isUnchanged());

  private readonly stored = this.globals.currentUser();
  /**
   * Missing names become empty strings, because the form needs text to work on; mandatory then
   * asks for them.
   */
  private readonly model = signal({ firstName: this.stored.userFirstName ?? '', lastName: this.stored.userLastName ?? '' });

  protected readonly fields = form(this.model, ({ firstName, lastName }) => {
    for (const name of [firstName, lastName]) {
      mandatory(name);
      rule(name, noEmoji);
    }
  });
  protected readonly sending = new Attempt();
  /**
   * An exact comparison with the names from the opening of the page, so a change of case or an
   * added space counts as a change.
   */
  protected readonly isUnchanged = computed(
    () => this.model().firstName === this.stored.userFirstName && this.model().lastName === this.stored.userLastName,
  );

  protected callChangeUserName(): Promise<void> {
    return this.sending.run(async () => {
      // The form is checked first, so errors are shown before the comparison is made. Unchanged
      // names end the attempt without a request or a message.
      if (!(await this.check(this.fields)) || this.isUnchanged()) return;
      const { firstName, lastName } = this.model();
      try {
        await this.alerts.while(() => this.profile.changeUserNameOnline(firstName, lastName));
      } catch (error) {
        this.analytics.failed(ACTION_EDIT_NAME, failureCode(error));
        // Returning here skips the lines below: the user keeps the old names, no success is
        // reported and the page stays open with the typed text.
        return this.alerts.showSystemError('EditNamePage', 'EditNamePage:changeUserName()', error);
      }
      this.globals.setUser({ userFirstName: firstName, userLastName: lastName });
      this.analytics.succeeded(ACTION_EDIT_NAME);
      // Both start together, and the attempt lasts until both are done.
      await Promise.all([this.returnToSettings(), this.fingerPrints.updateUserFingerPrint()]);
    });
  }
}
