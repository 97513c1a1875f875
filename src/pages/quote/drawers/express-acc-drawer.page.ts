import { Component, computed, inject, input, resource } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Attempt } from '@app/core/attempt';
import { NO_ACCOUNT_PROPER } from '@app/core/constants/account-numbers';
import { EVENT_RECHECK_EXPRESSACCOUNT } from '@app/core/constants/channels';
import { ACCOUNT_TYPE_RATES } from '@app/core/constants/payment';
import { Events } from '@app/core/events';
import { patiently } from '@app/core/look-up';
import { ExpressAccountService } from '@app/services/account/express-account.service';
import { AccountCheck } from '@app/shared/accounts/account-check';
import { AddAccountComponent } from '@app/shared/accounts/add-account.component';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { ArrowKeysDirective } from '@app/ui/directives/arrow-keys.directive';
import { Overlays } from '@app/ui/navigation/overlays';
import { DrawerFrameComponent } from '@app/ui/parts/drawer-frame.component';
import { NoticeComponent } from '@app/ui/parts/notice.component';
import { PendingComponent } from '@app/ui/parts/pending.component';
import { RowComponent } from '@app/ui/parts/row.component';

/** The customer account that a quote is for: closes with one that the backend accepts, or with "No account". Can add one too. */
@Component({
  selector: 'app-express-acc-drawer',
  imports: [AddAccountComponent, ArrowKeysDirective, DrawerFrameComponent, NoticeComponent, PendingComponent, RowComponent, TranslatePipe],
  templateUrl: './express-acc-drawer.page.html',
})
export class ExpressAccDrawerPage {
  private readonly alerts = inject(AlertUtil);
  private readonly check = inject(AccountCheck);
  private readonly events = inject(Events);
  private readonly overlays = inject(Overlays);
  private readonly service = inject(ExpressAccountService);
  private readonly choosing = new Attempt();

  readonly accountNumber = input('');
  /** Who has an account for prices can't do without one. */
  readonly loginUserWithExpressAcc = input(false);
  /** The shipment is domestic, which an added account wouldn't help with. */
  readonly showDomesticInfo = input(false);

  protected readonly source = ACCOUNT_TYPE_RATES;
  protected readonly accounts = resource({ loader: () => patiently(() => this.service.getAccounts()) });
  protected readonly numbers = computed(() => (this.accounts.hasValue() ? this.accounts.value().map(({ accountNo }) => accountNo) : []));
  protected readonly noAccount = NO_ACCOUNT_PROPER;
  protected readonly offersNoAccount = computed(() => !this.loginUserWithExpressAcc() && this.accounts.hasValue());

  protected choose(accountNo: string): Promise<void> {
    return this.choosing.run(async () => {
      const { error, problem } = await this.alerts.while(() => this.check.ask(accountNo, this.source));
      if (error) await this.alerts.showAlert(problem);
      else await this.overlays.close('express-acc-drawer', accountNo);
    });
  }

  protected chooseNoAccount(): Promise<void> {
    return this.overlays.close('express-acc-drawer', NO_ACCOUNT_PROPER);
  }

  protected listAdded(): void {
    this.accounts.reload();
    this.events.publish(EVENT_RECHECK_EXPRESSACCOUNT);
  }
}
