import { Component, inject, input, output, signal, viewChild } from '@angular/core';
import { form } from '@angular/forms/signals';
import { TranslatePipe } from '@ngx-translate/core';
import { Attempt } from '@app/core/attempt';
import { Scheduler } from '@app/core/scheduler';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { injectCheckForm } from '@app/ui/forms/check-form';
import { FORM_PARTS } from '@app/ui/forms/form-parts';
import { mandatory, noEmoji, refusalOf, rule } from '@app/ui/forms/rules';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { IconComponent } from '@app/ui/parts/icon.component';
import { InputComponent } from '@app/ui/parts/input.component';
import { NoticeComponent } from '@app/ui/parts/notice.component';
import { ACCOUNT_NUMBER_LENGTH, AccountCheck, INVALID_ACCOUNT } from './account-check';

const ADDED_SHOWN_MS = 3000;

/** In a drawer that lists the user's accounts: a button that opens a field for one more, and the word that it was added. */
@Component({
  selector: 'app-add-account',
  imports: [ButtonComponent, FORM_PARTS, IconComponent, NoticeComponent, TranslatePipe],
  template: `
    @if (accountAdded()) {
      <app-notice tone="good">
        <p role="status">{{ 'expressAccount_added' | translate }}</p>
        <button appButton look="link" (click)="accountAdded.set(false)">{{ 'common_labelOk' | translate }}</button>
      </app-notice>
    }
    @if (isOpen()) {
      <form appForm (send)="add()">
        <app-field [label]="'express_expressAccNo' | translate" [error]="refusal() | translate">
          <app-input type="tel" inputmode="tel" autocomplete="off" [formField]="accNo" />
        </app-field>
      </form>
      <button appButton (click)="add()">{{ 'common_add' | translate }}</button>
    } @else if (offered()) {
      <button appButton look="quiet" (click)="open()"><app-icon name="plus" />{{ 'expressAccount_addAcc' | translate }}</button>
    }
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class AddAccountComponent {
  private readonly accounts = inject(AccountCheck);
  private readonly alerts = inject(AlertUtil);
  private readonly check = injectCheckForm();
  private readonly scheduler = new Scheduler();
  private readonly adding = new Attempt();
  private readonly numberInput = viewChild(InputComponent);

  /** What the account is wanted for, as the backend calls it. */
  readonly source = input.required<string>();
  /** The numbers that the user has already. */
  readonly known = input<readonly string[]>([]);
  readonly shortest = input(ACCOUNT_NUMBER_LENGTH);
  readonly offered = input(true);
  readonly added = output();

  protected readonly isOpen = signal(false);
  protected readonly accountAdded = signal(false);

  protected readonly accNo = form(signal(''), (accNo) => {
    mandatory(accNo);
    rule(accNo, noEmoji);
    rule(accNo, ({ length }) => (length < this.shortest() || length > ACCOUNT_NUMBER_LENGTH) && INVALID_ACCOUNT);
    rule(accNo, (text) => this.known().includes(text) && 'expressAccount_alreadyRegistered');
  });
  protected readonly refusal = refusalOf(this.accNo);

  close(): void {
    this.isOpen.set(false);
  }

  protected open(): void {
    this.accountAdded.set(false);
    this.isOpen.set(true);
    this.scheduler.after(0, () => this.numberInput()?.focus());
  }

  protected add(): Promise<void> {
    return this.adding.run(async () => {
      this.refusal.set('');
      if (!(await this.check(this.accNo))) return;
      // The drawer can't be left meanwhile: its opener must learn of the new account.
      const { problem } = await this.alerts.while(() => this.accounts.add(this.accNo().value(), this.source()));
      if (problem) return this.refusal.set(problem);

      this.close();
      this.accNo().reset('');
      this.accountAdded.set(true);
      this.scheduler.after(ADDED_SHOWN_MS, () => this.accountAdded.set(false));
      this.added.emit();
    });
  }
}
