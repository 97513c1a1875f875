/*
 * Collects the payer of the transport and, where customs apply, the payer and the terms of the
 * duties, and closes with them as one set of selections. The answers live in the who signal, and
 * the form is a view on it, so drawers, typed numbers and backend answers all end up in the same
 * place. ngOnInit fills it from the inputs, and the choosing methods then open drawers and update
 * it. Saving checks the form, the destination and the typed account numbers in that order, while
 * going back closes without selections.
 */
import { Component, computed, inject, input, OnInit, signal } from '@angular/core';
import { form, hidden, readonly, SchemaPath } from '@angular/forms/signals';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { Attempt } from '@app/core/attempt';
import { ADOBE_MODULE_CREATE_SHIPMENT, ADOBE_SUBMODULE_DESCRIBE_PAYMENT } from '@app/core/constants/analytics';
import { ACTION_CLICK_TERMS_OF_DATE_INFO } from '@app/core/constants/analytics-actions';
import {
  ACCOUNT_TYPE_DUTIESANDTAXESACC,
  ACCOUNT_TYPE_SHIPMENT_MANIFESTATION,
  ACCOUNT_TYPE_TRANSPORTATIONCHARGESACC,
} from '@app/core/constants/payment';
import { Payer, PaymentOffer, PaymentSelections } from '@app/core/records/payment-selections';
import { ACCOUNT_NUMBER_LENGTH, AccountCheck, INVALID_ACCOUNT } from '@app/shared/accounts/account-check';
import {
  asksForDuties,
  isAnswered,
  nameOf,
  NO_DUTIES_PAYER,
  NO_PAYERS,
  selectionsOf,
  termsOf,
  Translate,
  WhoPays,
  whoPaysOf,
  withDutiesPayer,
  withTransportPayer,
} from '@app/shared/payers/who-pays';
import { injectPageAnalytics } from '@app/telemetry/page-analytics';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { injectCheckForm, showField } from '@app/ui/forms/check-form';
import { FORM_PARTS } from '@app/ui/forms/form-parts';
import { injectMayLeave } from '@app/ui/forms/may-leave';
import { mandatory, noEmoji, refusalOf, rule } from '@app/ui/forms/rules';
import { onBack } from '@app/ui/navigation/on-back';
import { Overlays } from '@app/ui/navigation/overlays';
import { PayerRole } from '@app/ui/navigation/screens/who-pays.screens';
import { ButtonBarComponent } from '@app/ui/parts/button-bar.component';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { ChooserComponent } from '@app/ui/parts/chooser.component';
import { DrawerFrameComponent } from '@app/ui/parts/drawer-frame.component';
import { IconButtonComponent } from '@app/ui/parts/icon-button.component';

/**
 * Sets the rules for a typed account number. While isAsked is false the field is hidden, which
 * also keeps it out of the form's validity, so a leftover or empty number can't hold up another
 * kind of payer.
 */
function accountNumber(path: SchemaPath<string>, isAsked: () => boolean): void {
  hidden(path, () => !isAsked());
  mandatory(path);
  rule(path, noEmoji);
  rule(path, ({ length }) => length !== ACCOUNT_NUMBER_LENGTH && INVALID_ACCOUNT);
}

/** Asks who pays the transport and, where there are customs, who pays duties and taxes on which terms. */
@Component({
  selector: 'app-describe-payment',
  imports: [ButtonBarComponent, ButtonComponent, ChooserComponent, DrawerFrameComponent, FORM_PARTS, IconButtonComponent, TranslatePipe],
  templateUrl: './describe-payment.page.html',
})
export class DescribePaymentPage implements OnInit {
  private readonly accounts = inject(AccountCheck);
  private readonly alerts = inject(AlertUtil);
  private readonly analytics = injectPageAnalytics(ADOBE_MODULE_CREATE_SHIPMENT, ADOBE_SUBMODULE_DESCRIBE_PAYMENT);
  private readonly overlays = inject(Overlays);
  private readonly translate = inject(TranslateService);
  private readonly check = injectCheckForm();
  private readonly closing = new Attempt();
  private readonly label: Translate = (key) => this.translate.instant(key);
  /** The user has added an account, which makes an earlier choice void. */
  private isReset = false;

  readonly offer = input.required<PaymentOffer>();
  readonly chosen = input<PaymentSelections>();
  readonly transport = input<Payer>();

  protected readonly who = signal<WhoPays>({ ...NO_PAYERS, terms: null });
  /**
   * Has to come after who, which it reads while the fields are being initialised.
   */
  private atFirst = this.who();
  /**
   * Takes a function instead of the value, because ngOnInit replaces atFirst and the blank start
   * would otherwise stay in use.
   */
  private readonly mayLeave = injectMayLeave(this.who, () => this.atFirst);
  protected readonly hasDuties = computed(() => asksForDuties(this.offer()));
  protected readonly paysWithoutAccount = computed(() => this.who().transport?.kind === 'category');
  protected readonly isBlocked = computed(() => this.paysWithoutAccount() && this.offer().isPaymentBlockCountry);

  protected readonly fields = form(this.who, (who) => {
    mandatory(who.transport);
    accountNumber(who.thirdPartyTransportAccNo, () => this.who().transport?.kind === 'thirdParty');
    accountNumber(who.thirdPartyAccNo, () => this.who().duties?.kind === 'thirdParty');
    // Duties and terms share their conditions: hidden without customs, and locked while a category
    // pays the transport. In that case the duties fall to the receiver, so there is nothing left
    // to choose.
    for (const choice of [who.duties, who.terms] as SchemaPath<unknown>[]) {
      hidden(choice, () => !this.hasDuties());
      readonly(choice, () => this.paysWithoutAccount());
      mandatory(choice);
    }
  });
  protected readonly transportRefusal = refusalOf(this.fields.thirdPartyTransportAccNo);
  protected readonly dutiesRefusal = refusalOf(this.fields.thirdPartyAccNo);

  constructor() {
    onBack('describe-payment', () => this.goBack());
  }

  ngOnInit(): void {
    // Inputs can't be read before this hook, as a required one throws in a field initialiser or
    // the constructor. A transport payer handed in goes into who but not into atFirst, so it
    // counts as a change from the start.
    this.atFirst = whoPaysOf(this.chosen(), this.offer(), this.label);
    const transport = this.transport();
    this.who.set(transport ? withTransportPayer(this.atFirst, transport, this.label) : this.atFirst);
  }

  protected nameOf(payer: Payer | null): string {
    return nameOf(payer, this.label);
  }

  protected async chooseTransportPayer(): Promise<void> {
    const payer = await this.askForPayer(ACCOUNT_TYPE_TRANSPORTATIONCHARGESACC, this.who().transport);
    if (!payer) return;
    this.who.update((who) => withTransportPayer(who, payer, this.label));
    // Closes the sheet without a further tap once nothing is left to ask. Picking Card, for
    // example, also settles the duties, so the selections go out at once unless the destination is
    // blocked.
    if (isAnswered(this.who(), this.offer())) await this.save();
  }

  protected async chooseDutiesPayer(): Promise<void> {
    const payer = await this.askForPayer(ACCOUNT_TYPE_DUTIESANDTAXESACC, this.who().duties);
    // The terms follow the payer: with DAP and DDP on offer, the receiver gets DAP and an own
    // account DDP. A drawer left without a payer changes nothing here.
    if (payer) this.who.update((who) => withDutiesPayer(who, payer, this.offer()));
  }

  protected async chooseTerms(): Promise<void> {
    const data = { code: this.who().terms?.code ?? '', customTermList: this.offer().customTermsList };
    const terms = await this.overlays.drawer('duties-and-taxes-list', { data });
    if (terms) this.fields.terms().value.set(termsOf(terms));
  }

  protected explainTerms(): Promise<void> {
    this.analytics.trackAction(ACTION_CLICK_TERMS_OF_DATE_INFO);
    return this.overlays.drawer('duties-and-taxes-info-drawer');
  }

  protected save(): Promise<void> {
    return this.closing.run(async () => {
      // The form comes first, so that the backend isn't asked about a number that is already known
      // to be wrong, such as the too short 95123456.
      if (!(await this.check(this.fields))) return;
      if (this.isBlocked()) return showField(this.fields.transport);
      if (!(await this.alerts.while(() => this.verifyOtherAccounts()))) {
        // When both numbers are refused, the transport one is shown first.
        return showField(this.transportRefusal() ? this.fields.thirdPartyTransportAccNo : this.fields.thirdPartyAccNo);
      }
      await this.overlays.close('describe-payment', selectionsOf(this.who(), this.chosen()?.shipperAcc ?? '', this.label));
    });
  }

  protected goBack(): Promise<void> {
    return this.closing.run(async () => {
      // Passes isReset instead of selections, so the opener learns that its earlier choice is void
      // although nothing was saved.
      if (await this.mayLeave('walkflow_sureLeave')) await this.overlays.close('describe-payment', { isReset: this.isReset });
    });
  }

  private async askForPayer(type: PayerRole, payer: Payer | null): Promise<Payer | undefined> {
    const { paymentOthersCategoryList, isDomestic } = this.offer();
    // A chosen transport payer decides by its kind: true for a category, false for an account.
    // With none chosen the offer decides, until an account is added. If the offer says true and
    // the user adds an account without picking a payer, the next drawer gets false and lists the
    // accounts.
    const otherAccountPayment = this.who().transport ? this.paysWithoutAccount() : this.offer().otherAccountPayment && !this.isReset;
    const data = { type, payer, paymentOthersCategoryList, otherAccountPayment, isDomestic };
    const result = await this.overlays.drawer('account-selection-drawer', { data });
    if (result?.accountAdded) {
      this.isReset = true;
      // Runs before the caller applies the returned payer, which it would otherwise wipe out. With
      // a payer only the duties side is cleared, without one the transport goes too.
      this.who.update((who) => ({ ...who, ...(result.payer ? NO_DUTIES_PAYER : NO_PAYERS) }));
    }
    return result?.payer;
  }

  /** Asks the backend about the typed numbers, and keeps what it knows of them. True when it accepts them all. */
  private async verifyOtherAccounts(): Promise<boolean> {
    const { transport, thirdPartyTransportAccNo, duties, thirdPartyAccNo } = this.fields;
    const roles = [
      [transport, thirdPartyTransportAccNo, this.transportRefusal, 'spAccntCtryCd'],
      [duties, thirdPartyAccNo, this.dutiesRefusal, 'pyAccntCtryCd'],
    ] as const;
    // Asks about both numbers even if the first is refused, so that both problems show after one
    // attempt.
    for (const [payer, number, refusal, country] of roles) {
      // Cleared before the hidden check: an old refusal of a field that is no longer asked for
      // would otherwise make the result false.
      refusal.set('');
      if (number().hidden()) continue;
      const account = await this.accounts.ask(number().value(), ACCOUNT_TYPE_SHIPMENT_MANIFESTATION);
      // Only an error refuses the number. An account that is neither refused nor active passes,
      // but the payer keeps the type and country it had.
      if (account.error) refusal.set(account.problem);
      else if (account.active === 'Y')
        payer().value.set({ kind: 'thirdParty', accountType: account.accountType, countryCd: account[country] });
    }
    return !this.transportRefusal() && !this.dutiesRefusal();
  }
}
