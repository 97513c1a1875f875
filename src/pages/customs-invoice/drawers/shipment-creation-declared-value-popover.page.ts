import { Component, computed, inject, input, linkedSignal, OnInit, signal } from '@angular/core';
import { form } from '@angular/forms/signals';
import { TranslatePipe } from '@ngx-translate/core';
import { Attempt } from '@app/core/attempt';
import { ADOBE_SUBMODULE_SHIPMENT_CREATION_DECLARED_VALUE_POPOVER } from '@app/core/constants/analytics';
import { ACTION_UPDATE_INVOICE_AMOUNT } from '@app/core/constants/analytics-actions';
import { CTX_INSURED_VALUE_CHANGED } from '@app/core/constants/analytics-context';
import { Indicator } from '@app/core/records/indicator';
import { CreateShipmentMode } from '@app/core/records/shipment-types';
import { decimalText, decimalValue } from '@app/core/utils/decimal-text';
import { ValueLimit } from '@app/shared/rates/declared-value-limits';
import { injectStepAnalytics } from '@app/shared/shipment/step-analytics';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { injectCheckForm } from '@app/ui/forms/check-form';
import { FORM_PARTS } from '@app/ui/forms/form-parts';
import { injectNumberFormat } from '@app/ui/forms/number-format';
import { NumberInputComponent } from '@app/ui/forms/number-input.component';
import { rule } from '@app/ui/forms/rules';
import { onBack } from '@app/ui/navigation/on-back';
import { Overlays } from '@app/ui/navigation/overlays';
import { ButtonBarComponent } from '@app/ui/parts/button-bar.component';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { PopoverFrameComponent } from '@app/ui/parts/popover-frame.component';
import { SumLineComponent } from '@app/ui/parts/sum-line.component';
import { ValueLimits } from '../value-limits';

const PATH = 'shipment-creation-declared-value-popover';

/** Says that the invoice's total becomes the declared value, and lets the user bring the insured value in line with it. */
@Component({
  selector: 'app-shipment-creation-declared-value-popover',
  imports: [ButtonBarComponent, ButtonComponent, FORM_PARTS, NumberInputComponent, PopoverFrameComponent, SumLineComponent, TranslatePipe],
  template: `
    <app-popover-frame icon="customs" [heading]="'walkflow_invAmtNotTally' | translate">
      <p>{{ (isInsured() ? 'walkflow_invAmtNotTallyInfo2' : 'walkflow_invAmtNotTallyInfo') | translate }}</p>
      <app-sum-line
        total
        [label]="'rates_decValue' | translate"
        [amount]="currencyCode() + ' ' + format(declaredValue(), currencyDecimal())"
      />
      @if (isInsured()) {
        <form appForm (send)="update()">
          <app-field
            [label]="'walkflow_insure_value' | translate"
            [unit]="currencyCode()"
            [help]="'clickflow_shipmentChargesInfo' | translate"
            [error]="field().errors().at(0)?.message"
          >
            <app-number-input [decimals]="currencyDecimal()" [formField]="field" />
          </app-field>
        </form>
      }
      <app-button-bar>
        <button appButton [busy]="updating.running()" (click)="update()">{{ 'common_btnUpdate' | translate }}</button>
        <button appButton look="quiet" (click)="cancel()">{{ 'common_labelCancel' | translate }}</button>
      </app-button-bar>
    </app-popover-frame>
  `,
})
export class ShipmentCreationDeclaredValuePopoverPage implements OnInit {
  private readonly alerts = inject(AlertUtil);
  private readonly analytics = injectStepAnalytics(
    ADOBE_SUBMODULE_SHIPMENT_CREATION_DECLARED_VALUE_POPOVER,
    () => this.createShipmentMode() === 'CLICKFLOW',
  );
  private readonly check = injectCheckForm();
  private readonly limits = inject(ValueLimits);
  private readonly overlays = inject(Overlays);

  readonly declaredValue = input('');
  readonly insuredValue = input<string | number>(0);
  readonly currencyCode = input('');
  readonly currencyDecimal = input(2);
  readonly isInsured = input(false);
  readonly createShipmentMode = input<CreateShipmentMode>();
  readonly isMXWalkflow = input(false);
  readonly isShipmentImport = input<Indicator>('N');

  private readonly original = computed(() => (this.isInsured() ? decimalValue(this.insuredValue()) : 0));
  private readonly text = linkedSignal(() => (this.original() ? decimalText(this.original(), this.currencyDecimal()) : ''));
  private readonly importMaximum = signal<ValueLimit | undefined>(undefined);
  private lookUp?: Promise<void>;

  protected readonly format = injectNumberFormat();
  protected readonly updating = new Attempt();
  protected readonly field = form(this.text, (insured) => {
    const declared = () => ({ amount: decimalValue(this.declaredValue()), currency: this.currencyCode() });
    for (const limit of [declared, this.importMaximum])
      rule(insured, (text) => this.limits.problemWith(decimalValue(text), limit(), this.currencyDecimal()));
    rule(insured, (text) => this.isInsured() && !(decimalValue(text) > 0) && 'clickflow_minError');
  });

  constructor() {
    onBack(PATH, () => this.cancel());
  }

  ngOnInit(): void {
    const isMXImport = this.isMXWalkflow() && this.isShipmentImport() === 'Y';
    if (this.isInsured() && !isMXImport) this.lookUp = this.findImportMaximum();
  }

  protected update(): Promise<void> {
    return this.updating.run(async () => {
      await this.lookUp;
      if (!(await this.check(this.field))) return;
      const insuredValue = decimalValue(this.text());
      const change = this.text() ? { [CTX_INSURED_VALUE_CHANGED]: insuredValue !== this.original() } : {};
      this.analytics.trackAction(ACTION_UPDATE_INVOICE_AMOUNT, change);
      await this.overlays.close(PATH, { insuredValue });
    });
  }

  protected cancel(): Promise<void> {
    return this.overlays.close(PATH);
  }

  /** Without an exchange rate the user is told, and may go on. */
  private async findImportMaximum(): Promise<void> {
    try {
      this.importMaximum.set(await this.limits.maxImportInsuredValue(this.currencyCode()));
    } catch (error) {
      console.error('The maximum insured value could not be converted', error);
      await this.alerts.showAlert('clickflow_serviceError', 'clickflow_serviceErrorDesc');
    }
  }
}
