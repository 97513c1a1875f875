import { Component, computed, inject, input, resource, signal, viewChild } from '@angular/core';
import { form } from '@angular/forms/signals';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { Attempt } from '@app/core/attempt';
import {
  EXPRESSACCOUNT_ERROR_PREFIX,
  NO_ACCOUNT_PROPER,
  SCHEDULEPICKUP_ERROR_10001,
  SCHEDULEPICKUP_ERROR_10003,
} from '@app/core/constants/account-numbers';
import { EVENT_RECHECK_EXPRESSACCOUNT } from '@app/core/constants/channels';
import { ACCOUNT_TYPE_RATES } from '@app/core/constants/payment';
import { Events } from '@app/core/events';
import { failureCode } from '@app/core/failure';
import { Scheduler } from '@app/core/scheduler';
import { AccountReply, ExpressAccountService } from '@app/services/account/express-account.service';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { ArrowKeysDirective } from '@app/ui/directives/arrow-keys.directive';
import { injectCheckForm } from '@app/ui/forms/check-form';
import { FORM_PARTS } from '@app/ui/forms/form-parts';
import { mandatory, noEmoji, refusalOf, rule } from '@app/ui/forms/rules';
import { Overlays } from '@app/ui/navigation/overlays';
import { ButtonBarComponent } from '@app/ui/parts/button-bar.component';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { DrawerFrameComponent } from '@app/ui/parts/drawer-frame.component';
import { IconComponent } from '@app/ui/parts/icon.component';
import { InputComponent } from '@app/ui/parts/input.component';
import { NoticeComponent } from '@app/ui/parts/notice.component';
import { RowComponent } from '@app/ui/parts/row.component';

const ACCOUNT_NUMBER_LENGTH = 9;
const ADDED_SHOWN_MS = 3000;
const INVALID_NUMBER = [SCHEDULEPICKUP_ERROR_10001, SCHEDULEPICKUP_ERROR_10003];

/** The customer account that a quote is for: closes with one that the backend accepts, or with "No account". Can add one too. */
@Component({
  selector: 'app-express-acc-drawer',
  imports: [
    ArrowKeysDirective,
    ButtonBarComponent,
    ButtonComponent,
    DrawerFrameComponent,
    FORM_PARTS,
    IconComponent,
    NoticeComponent,
    RowComponent,
    TranslatePipe,
  ],
  templateUrl: './express-acc-drawer.page.html',
})
export class ExpressAccDrawerPage {
  private readonly alerts = inject(AlertUtil);
  private readonly events = inject(Events);
  private readonly overlays = inject(Overlays);
  private readonly service = inject(ExpressAccountService);
  private readonly translate = inject(TranslateService);
  private readonly check = injectCheckForm();
  private readonly scheduler = new Scheduler();
  private readonly choosing = new Attempt();
  private readonly numberInput = viewChild(InputComponent);

  readonly accountNumber = input('');
  /** Who has an account for prices can't do without one. */
  readonly loginUserWithExpressAcc = input(false);
  /** The shipment is domestic, which an added account wouldn't help with. */
  readonly showDomesticInfo = input(false);

  protected readonly accounts = resource({ loader: () => this.service.getTrevikExpressAccountListDb() });
  protected readonly numbers = computed(() => (this.accounts.hasValue() ? this.accounts.value().map(({ accountNo }) => accountNo) : []));
  protected readonly offersNoAccount = computed(
    () => !this.loginUserWithExpressAcc() && this.accounts.hasValue() && !this.numbers().length,
  );

  protected readonly addAcc = signal(false);
  protected readonly accountAdded = signal(false);
  protected readonly adding = new Attempt();

  protected readonly accNo = form(signal(''), (accNo) => {
    mandatory(accNo);
    rule(accNo, noEmoji);
    rule(accNo, (text) => text.length !== ACCOUNT_NUMBER_LENGTH && 'common_invalidAcc');
    rule(accNo, (text) => this.numbers().includes(text) && 'expressAccount_alreadyRegistered');
  });
  protected readonly refusal = refusalOf(this.accNo);

  protected choose(accountNo: string): Promise<void> {
    return this.choosing.run(async () => {
      this.addAcc.set(false);
      const { error } = await this.alerts.while(() => this.validate(accountNo, true));
      if (error) await this.alerts.showAlert(this.labelOf(error));
      else await this.overlays.close('express-acc-drawer', accountNo);
    });
  }

  protected chooseNoAccount(): Promise<void> {
    return this.overlays.close('express-acc-drawer', NO_ACCOUNT_PROPER);
  }

  protected openInput(): void {
    this.accNo().reset('');
    this.accountAdded.set(false);
    this.addAcc.set(true);
    this.scheduler.after(0, () => this.numberInput()?.focus());
  }

  protected add(): Promise<void> {
    return this.adding.run(async () => {
      this.refusal.set('');
      if (!(await this.check(this.accNo))) return;
      const { error, active } = await this.validate(this.accNo().value(), false);
      if (error || active !== 'Y') return this.refusal.set(error ? this.labelOf(error) : 'common_invalidAcc');

      this.addAcc.set(false);
      this.accountAdded.set(true);
      this.scheduler.after(ADDED_SHOWN_MS, () => this.accountAdded.set(false));
      this.accounts.reload();
      this.events.publish(EVENT_RECHECK_EXPRESSACCOUNT);
    });
  }

  /** A failed call reads like a refusal. */
  private validate(accountNo: string, validateOnly: boolean): Promise<AccountReply> {
    return this.service
      .validateAndAddCustomerAccNoForClickFlow({ accountNo }, ACCOUNT_TYPE_RATES, validateOnly)
      .catch((error: unknown) => ({ error: failureCode(error) }));
  }

  private labelOf(code: string): string {
    if (INVALID_NUMBER.includes(code)) return 'common_invalidAcc';
    const key = EXPRESSACCOUNT_ERROR_PREFIX + code;
    return this.translate.instant(key) === key ? 'common_serverError' : key;
  }
}
