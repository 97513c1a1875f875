/*
 * Lets the user pick who pays one side of a shipment, the transport or the duties, and closes with
 * that payer. The account numbers are loaded first, the groups of rows are derived from them and
 * from the question in data, and a tap leads through choose to close. An own account is checked
 * before the drawer closes with it, the other payers are not. An account added here makes the
 * numbers load again, and every result tells the opener about it, even when no payer was picked.
 */
import { Component, computed, inject, input, resource, signal } from '@angular/core';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { Attempt } from '@app/core/attempt';
import { EVENT_GETVALIDUSERPROFILEACCNO } from '@app/core/constants/channels';
import { FEATURES_EXPRESS_ACCOUNT } from '@app/core/constants/features';
import { ACCOUNT_TYPE_DUTIESANDTAXESACC, ACCOUNT_TYPE_SETTINGS, ACCOUNT_TYPE_SHIPMENT_MANIFESTATION } from '@app/core/constants/payment';
import { Events } from '@app/core/events';
import { Globals } from '@app/core/globals/globals';
import { Payer } from '@app/core/records/payment-selections';
import { ExpressAccountService } from '@app/services/account/express-account.service';
import { AccountCheck } from '@app/shared/accounts/account-check';
import { AddAccountComponent } from '@app/shared/accounts/add-account.component';
import { nameOf } from '@app/shared/payers/who-pays';
import { FeatureDao } from '@app/storage/dao/feature.dao';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { ArrowKeysDirective } from '@app/ui/directives/arrow-keys.directive';
import { onBack } from '@app/ui/navigation/on-back';
import { Overlays } from '@app/ui/navigation/overlays';
import { PayerQuestion } from '@app/ui/navigation/screens/who-pays.screens';
import { DrawerFrameComponent } from '@app/ui/parts/drawer-frame.component';
import { NoticeComponent } from '@app/ui/parts/notice.component';
import { RowComponent } from '@app/ui/parts/row.component';

const OWN_ACCOUNTS = 'expressAccount_express';
const OTHERS = 'clickflow_other';

/** Chooses who pays the transport or the duties. Who pays without an account so far can add one. */
@Component({
  selector: 'app-account-selection-drawer',
  imports: [AddAccountComponent, ArrowKeysDirective, DrawerFrameComponent, NoticeComponent, RowComponent, TranslatePipe],
  templateUrl: './account-selection-drawer.page.html',
  styles: `
    .group {
      padding-inline: 0;
    }
  `,
})
export class AccountSelectionDrawerPage {
  private readonly alerts = inject(AlertUtil);
  private readonly check = inject(AccountCheck);
  private readonly events = inject(Events);
  private readonly features = inject(FeatureDao);
  private readonly globals = inject(Globals);
  private readonly overlays = inject(Overlays);
  private readonly service = inject(ExpressAccountService);
  private readonly translate = inject(TranslateService);
  private readonly choosing = new Attempt();

  readonly data = input.required<PayerQuestion>();

  protected readonly accountAdded = signal(false);
  protected readonly isForDuties = computed(() => this.data().type === ACCOUNT_TYPE_DUTIESANDTAXESACC);
  protected readonly source = computed(() => (this.isForDuties() ? ACCOUNT_TYPE_SETTINGS : ACCOUNT_TYPE_SHIPMENT_MANIFESTATION));

  /** The numbers on offer; null where the user can't have accounts at all. */
  private readonly numbers = resource({
    loader: async () => {
      // Null and an empty list mean different things further down: a guest or a country without
      // the feature gets null and no offer to add an account, while an empty list counts as
      // lacking one.
      if (this.globals.isGuest() || !(await this.features.findCountryBaseFeatureStatus(FEATURES_EXPRESS_ACCOUNT))) return null;
      // Who is to pay without an account gets an empty list, whatever numbers the phone holds,
      // until one is added here. The loader doesn't track the signals it reads, so a change of
      // accountAdded shows only after a reload.
      if (this.data().otherAccountPayment && !this.accountAdded()) return [];
      // A failed read counts as having no accounts, so the other payers can still be offered.
      const accounts = await this.service.getTrevikExpressAccountListLclDb().catch(() => []);
      return [...new Set(accounts.map(({ accountNo }) => accountNo))];
    },
  });
  protected readonly hasAccounts = computed(() => !!this.numbers.value()?.length);

  protected readonly groups = computed(() => {
    // The value is undefined until the first load ends, and no rows show until then. Null passes
    // this test and becomes an empty list of own accounts below.
    if (!this.numbers.hasValue()) return [];
    const own = { title: OWN_ACCOUNTS, payers: (this.numbers.value() ?? []).map((name): Payer => ({ kind: 'account', name })) };
    const others = (...payers: Payer[]) => ({ title: OTHERS, payers });
    const categories = this.data().paymentOthersCategoryList.map(({ paymentCategory: name }): Payer => ({ kind: 'category', name }));

    // Duties offer the receiver and a third party first, then own accounts if there are any, but
    // no categories. For the transport, two own numbers give those two and then the third party;
    // without own numbers only the categories are left, such as Card and Wallet.
    if (this.isForDuties()) return [others({ kind: 'receiver' }, { kind: 'thirdParty' }), ...(this.hasAccounts() ? [own] : [])];
    return this.hasAccounts() ? [own, others({ kind: 'thirdParty' })] : [others(...categories)];
  });

  protected readonly lacksAccount = computed(() => !this.isForDuties() && this.numbers.value()?.length === 0);
  /** An account wouldn't help, since accounts can't pay for domestic shipments here. */
  protected readonly showDomesticAlertInfo = computed(() => {
    const { isDomestic, otherAccountPayment } = this.data();
    return isDomestic && otherAccountPayment && this.globals.generalSettings().clickAllowDomesticShipmentAccount !== 'Y';
  });

  constructor() {
    onBack('account-selection-drawer', () => this.close());
  }

  protected nameOf(payer: Payer): string {
    return nameOf(payer, (key) => this.translate.instant(key));
  }

  protected isChosen({ kind, name }: Payer): boolean {
    const { payer } = this.data();
    // Kinds without a name match on the kind alone, since both names are then undefined. Names
    // compare without regard to case, and while no payer is chosen nothing matches.
    return payer?.kind === kind && payer.name?.toUpperCase() === name?.toUpperCase();
  }

  protected choose(payer: Payer): Promise<void> {
    return this.choosing.run(async () => {
      if (payer.kind !== 'account') return this.close(payer);
      const account = await this.alerts.while(() => this.check.ask(payer.name ?? '', this.source()));
      // A refused account leaves the drawer open, so the user can pick another payer.
      if (account.problem) return this.alerts.showAlert(account.problem);
      // The role decides which of the two countries counts: if the answer holds BE in
      // spAccntCtryCd and US in pyAccntCtryCd, a duties payer gets US and a transport payer BE.
      const countryCd = this.isForDuties() ? account.pyAccntCtryCd : account.spAccntCtryCd;
      await this.close({ ...payer, accountType: account.accountType, countryCd });
    });
  }

  protected listAdded(): void {
    // The loader has to find this flag set when it runs again, or it would return an empty list
    // once more to who pays without an account.
    this.accountAdded.set(true);
    this.numbers.reload();
    this.events.publish(EVENT_GETVALIDUSERPROFILEACCNO);
  }

  protected close(payer?: Payer): Promise<void> {
    return this.overlays.close('account-selection-drawer', { payer, accountAdded: this.accountAdded() });
  }
}
