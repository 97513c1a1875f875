import { Component, inject, input, signal } from '@angular/core';
import { form } from '@angular/forms/signals';
import { TranslatePipe } from '@ngx-translate/core';
import { Attempt } from '@app/core/attempt';
import { EVENT_RELOAD_EXPRESSACCOUNTS } from '@app/core/constants/channels';
import { Events } from '@app/core/events';
import { ExpressAccount } from '@app/core/records/express-account';
import { injectCheckForm, showField } from '@app/ui/forms/check-form';
import { FORM_PARTS } from '@app/ui/forms/form-parts';
import { refusalOf } from '@app/ui/forms/rules';
import { Overlays } from '@app/ui/navigation/overlays';
import { ButtonBarComponent } from '@app/ui/parts/button-bar.component';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { DrawerFrameComponent } from '@app/ui/parts/drawer-frame.component';
import { accountNumberSchema, PickupNumbers } from './pickup-numbers';

/** Adds a customer account to the user's profile, so that it can pay for a pickup. */
@Component({
  selector: 'app-schedule-pickup-account-drawer',
  imports: [ButtonBarComponent, ButtonComponent, DrawerFrameComponent, FORM_PARTS, TranslatePipe],
  template: `
    <app-drawer-frame [heading]="'expressAccount_addTrevikExpAcc' | translate">
      <form appForm (send)="addAccountNo()">
        <app-field [label]="'express_expressAccNo' | translate" [error]="refusal() | translate">
          <app-input type="tel" inputmode="numeric" autocomplete="off" [limit]="100" [formField]="accountNo" />
        </app-field>
      </form>
      <app-button-bar>
        <button appButton [busy]="adding.running()" (click)="addAccountNo()">{{ 'expressAccount_addAcc' | translate }}</button>
      </app-button-bar>
    </app-drawer-frame>
  `,
})
export class SchedulePickupAccountDrawerPage {
  private readonly check = injectCheckForm();
  private readonly events = inject(Events);
  private readonly numbers = inject(PickupNumbers);
  private readonly overlays = inject(Overlays);

  readonly userExpressAccountsList = input<readonly ExpressAccount[]>([]);

  protected readonly adding = new Attempt();
  protected readonly accountNo = form(signal(''), (path) => accountNumberSchema(path));
  protected readonly refusal = refusalOf(this.accountNo);

  protected addAccountNo(): Promise<void> {
    return this.adding.run(async () => {
      if (!(await this.check(this.accountNo))) return;
      const problem = await this.numbers.addAccountNo(this.accountNo().value(), this.userExpressAccountsList());
      this.refusal.set(problem);
      if (problem) return showField(this.accountNo);
      this.events.publish(EVENT_RELOAD_EXPRESSACCOUNTS);
      await this.overlays.close('schedule-pickup-account-drawer');
    });
  }
}
