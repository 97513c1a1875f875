import { Component, computed, inject } from '@angular/core';
import { FormField } from '@angular/forms/signals';
import { TranslatePipe } from '@ngx-translate/core';
import { NO_ACCOUNT_PROPER } from '@app/core/constants/account-numbers';
import { NumberInputComponent } from '@app/ui/forms/number-input.component';
import { CheckRowComponent } from '@app/ui/parts/check-row.component';
import { ChooserComponent } from '@app/ui/parts/chooser.component';
import { FieldComponent } from '@app/ui/parts/field.component';
import { NoticeComponent } from '@app/ui/parts/notice.component';
import { QuoteForm } from './quote-form';
import { QuoteSteps } from './quote-steps';

/** What stands below the packages: the declared value, the note on duties, the account and the business tariff. */
@Component({
  selector: 'app-quote-details',
  imports: [CheckRowComponent, ChooserComponent, FieldComponent, FormField, NoticeComponent, NumberInputComponent, TranslatePipe],
  template: `
    @if (!fields.declaredValue().hidden()) {
      <h2 class="question">{{ 'walkflow_shipmentDec' | translate }}</h2>
      <div class="side">
        <app-field [label]="'rates_currency' | translate">
          <button appChooser icon="down" [text]="quote.currency().currency" (click)="steps.goToCurrenciesDrawer()"></button>
        </app-field>
        <app-field class="wide" [label]="'rates_decValue' | translate" [optional]="!quote.isDutiable()">
          <app-number-input [decimals]="quote.currency().currencyDecimal" [formField]="fields.declaredValue" />
        </app-field>
      </div>
    }
    @if (quote.isDutiable()) {
      <app-notice>{{ 'walkflow_shipmentDuty' | translate }}</app-notice>
    }
    @if (!fields.chosenAccount().hidden()) {
      <app-field [label]="'expressAccount_ship' | translate">
        <button
          appChooser
          [formField]="fields.chosenAccount"
          [text]="isNoAccount() ? ('schedule_noAcc' | translate) : quote.newAccountNumber()"
          [placeholder]="'expressAccount_selectAcc' | translate"
          (click)="steps.openExpressDrawer()"
        ></button>
      </app-field>
    }
    @if (!fields.enableBusinessTariffRate().hidden()) {
      <app-check-row [heading]="'tariff_quote_checkbox' | translate" [formField]="fields.enableBusinessTariffRate" />
    }
  `,
  host: { class: 'stack' },
})
export class QuoteDetailsComponent {
  protected readonly quote = inject(QuoteForm);
  protected readonly steps = inject(QuoteSteps);
  protected readonly fields = this.quote.fields;

  protected readonly isNoAccount = computed(() => this.quote.newAccountNumber() === NO_ACCOUNT_PROPER);
}
