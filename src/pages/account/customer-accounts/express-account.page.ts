/*
 * Keeps the user's customer account numbers: shows those in the local table, links a typed one
 * through the backend and removes one on request. initData is what fills the list signal, at the
 * start, on the reload event and after a removal; the form's duplicate rule reads that same
 * signal. Adding and removing share one Attempt, sending. Adding reports a refusal at the field,
 * while a failed removal is told in an alert.
 */
import { Component, inject, signal, viewChild } from '@angular/core';
import { form } from '@angular/forms/signals';
import { IonContent } from '@ionic/angular';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { Attempt } from '@app/core/attempt';
import { ADOBE_SUBMODULE_EXPRESS_ACCOUNTS } from '@app/core/constants/analytics';
import { ACTION_EDIT_ADD_EXPRESS_ACCOUNT, ACTION_EDIT_DELETE_EXPRESS_ACCOUNT } from '@app/core/constants/analytics-actions';
import { EVENT_RELOAD_EXPRESSACCOUNTS } from '@app/core/constants/channels';
import { Globals } from '@app/core/globals/globals';
import { injectListen } from '@app/core/listen';
import { ExpressAccount } from '@app/core/records/express-account';
import { ExpressAccountService } from '@app/services/account/express-account.service';
import { ACCOUNT_NUMBER_LENGTH, AccountCheck, INVALID_ACCOUNT } from '@app/shared/accounts/account-check';
import { getURLByLanguageCode } from '@app/shared/links/link-by-language';
import { OutsideLinks } from '@app/shared/links/outside-links';
import { CrashLog } from '@app/telemetry/crash-log';
import { injectSettingsAnalytics } from '@app/telemetry/settings-analytics';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { injectCheckForm, showField } from '@app/ui/forms/check-form';
import { FORM_PARTS } from '@app/ui/forms/form-parts';
import { LookUps } from '@app/ui/forms/look-ups';
import { askBeforeClosing } from '@app/ui/forms/may-leave';
import { mandatory, noEmoji, refusalOf, rule } from '@app/ui/forms/rules';
import { Overlays } from '@app/ui/navigation/overlays';
import { ButtonBarComponent } from '@app/ui/parts/button-bar.component';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { CardComponent } from '@app/ui/parts/card.component';
import { IconButtonComponent } from '@app/ui/parts/icon-button.component';
import { PageHeaderComponent } from '@app/ui/parts/page-header.component';
import { PendingComponent } from '@app/ui/parts/pending.component';
import { RowComponent } from '@app/ui/parts/row.component';
import { CardBoxComponent } from '../card-box.component';

/** Links customer account numbers to the user, and removes them. */
@Component({
  selector: 'app-express-account',
  imports: [
    ButtonBarComponent,
    ButtonComponent,
    CardBoxComponent,
    CardComponent,
    FORM_PARTS,
    IconButtonComponent,
    IonContent,
    PageHeaderComponent,
    PendingComponent,
    RowComponent,
    TranslatePipe,
  ],
  providers: [LookUps],
  templateUrl: './express-account.page.html',
})
export class ExpressAccountPage {
  private readonly accountCheck = inject(AccountCheck);
  private readonly alerts = inject(AlertUtil);
  private readonly analytics = injectSettingsAnalytics(ADOBE_SUBMODULE_EXPRESS_ACCOUNTS);
  private readonly crashLog = inject(CrashLog);
  private readonly globals = inject(Globals);
  private readonly links = inject(OutsideLinks);
  private readonly service = inject(ExpressAccountService);
  private readonly translate = inject(TranslateService);
  private readonly check = injectCheckForm();
  /**
   * Only there once the view exists, so it is read in a handler and not in the constructor.
   */
  private readonly cardBox = viewChild.required(CardBoxComponent);

  protected readonly overlays = inject(Overlays);
  protected readonly userExpressAccountsList = signal<ExpressAccount[]>([]);
  /**
   * Read once when the page is created; a setting that changes later doesn't alter an open page.
   */
  protected readonly showExpressAccLink = this.globals.generalSettings().expressAccRequestAccShow === 'Y';
  /** What comes is shown from the table. */
  protected readonly refreshed = inject(LookUps).add({ loader: () => this.service.getTrevikExpressAccountOnline() });
  protected readonly sending = new Attempt();

  protected readonly accountNo = form(signal(''), (accountNo) => {
    mandatory(accountNo);
    rule(accountNo, noEmoji);
    // A rule gives false when the text passes and a label key when it doesn't. The length is
    // compared exactly, so a number that is one digit short is refused before anything is sent.
    rule(accountNo, ({ length }) => length !== ACCOUNT_NUMBER_LENGTH && INVALID_ACCOUNT);
    rule(
      accountNo,
      (text) => this.userExpressAccountsList().some((known) => known.accountNo === text) && 'expressAccount_alreadyRegistered',
    );
  });
  protected readonly refusal = refusalOf(this.accountNo);

  constructor() {
    this.analytics.opened();
    // Asks only while something stands in the field; undefined lets the page close without a
    // question.
    askBeforeClosing('express-account', () => (this.accountNo().value() ? ['walkflow_sureLeave', 'account_leaveDesc'] : undefined));
    // Adding a number doesn't call initData, so this event is how a changed table gets on the
    // screen while the page stays open.
    injectListen()(EVENT_RELOAD_EXPRESSACCOUNTS, () => this.initData());
    void this.initData();
  }

  protected addAccountNo(): Promise<void> {
    return this.sending.run(async () => {
      // Nothing is sent while the form's own rules refuse the number.
      if (!(await this.check(this.accountNo))) return;
      // Clears the last refusal first, so it doesn't stand at the field while the new request is
      // under way.
      this.refusal.set('');
      // link catches its own errors and gives a label key, so a refused number and a failed
      // request both end up as the field's message.
      this.refusal.set(await this.alerts.while(() => this.link(this.accountNo().value())));
      // The number stays in the field on a refusal, so the user can correct it rather than type it
      // again.
      if (this.refusal()) return showField(this.accountNo);
      // Emptying the field also ends the question on leaving, which depends on its value.
      this.accountNo().reset('');
      this.cardBox().show(this.translate.instant('expressAccount_added'));
    });
  }

  protected deleteAccount({ _id = '' }: ExpressAccount): Promise<void> {
    return this.sending.run(async () => {
      try {
        await this.alerts.while(() => this.service.deleteTrevikExpressAccount(_id));
      } catch (error) {
        // Returning here leaves the list as it was and skips the tracking, so an account whose
        // removal failed stays on the screen.
        return this.alerts.showSystemError('ExpressAccountPage', 'ExpressAccountPage:deleteAccount()', error);
      }
      this.analytics.trackAction(ACTION_EDIT_DELETE_EXPRESS_ACCOUNT);
      // Reads the table again rather than taking the row out of the signal, so the list shows what
      // was really stored.
      await this.initData();
    });
  }

  protected launchCreateAccount(): Promise<void> {
    const { schedulePickupCreateAcc = '' } = this.globals.generalSettings();
    // The setting is turned into a link for the user's language; where either is absent an empty
    // text is passed on instead of undefined.
    return this.links.open(getURLByLanguageCode(schedulePickupCreateAcc, this.globals.currentUser().userLanguageCode ?? '') ?? '');
  }

  /** Gives the label key that says why the account isn't linked; empty when it is. */
  private async link(accountNo: string): Promise<string> {
    try {
      const reply = await this.service.validateAndAddCustomerAccNo({ accountNo });
      this.analytics.trackAction(ACTION_EDIT_ADD_EXPRESS_ACCOUNT);
      // A reply that arrives may still say no: problemOf turns it into a label key, and an empty
      // result counts as linked.
      return reply ? this.accountCheck.problemOf(reply) : '';
    } catch (error) {
      this.log('addAccountNo', error);
      return 'common_serverError';
    }
  }

  private async initData(): Promise<void> {
    try {
      // The signal is set only after the read has succeeded, so a failing table leaves the earlier
      // list standing.
      this.userExpressAccountsList.set(await this.service.getTrevikExpressAccountListDb());
    } catch (error) {
      this.log('initData', error);
    }
  }

  private log(place: string, error: unknown): void {
    this.crashLog.logError('ExpressAccountPage', `ExpressAccountPage:${place}()`, error);
  }
}
