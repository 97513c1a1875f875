import { Component, inject } from '@angular/core';
import { FormField } from '@angular/forms/signals';
import { TranslatePipe } from '@ngx-translate/core';
import { NumberInputComponent } from '@app/ui/forms/number-input.component';
import { Overlays } from '@app/ui/navigation/overlays';
import { ChooserComponent } from '@app/ui/parts/chooser.component';
import { FieldComponent } from '@app/ui/parts/field.component';
import { IconButtonComponent } from '@app/ui/parts/icon-button.component';
import { NoticeComponent } from '@app/ui/parts/notice.component';
import { KeptEntries } from '../form/kept-entries';
import { ShipmentForm } from '../form/shipment-form';
import { ShipmentLane } from '../form/shipment-lane';
import { ShipmentValues } from '../form/shipment-values';

/** The declared value with its currency, and the note on duties. */
@Component({
  selector: 'app-value-section',
  imports: [ChooserComponent, FieldComponent, FormField, IconButtonComponent, NoticeComponent, NumberInputComponent, TranslatePipe],
  template: `
    @if (!form.fields.declaredValue().hidden()) {
      <h2 class="question">{{ 'walkflow_shipmentDec' | translate }}</h2>
      <div class="side">
        <app-field [label]="'rates_currency' | translate">
          <button appChooser icon="down" [text]="currency().currency" (click)="goToCurrenciesDrawer()"></button>
        </app-field>
        <app-field class="wide" [label]="'rates_decValue' | translate" [optional]="!lane.isDutiable()">
          <app-number-input #value [decimals]="currency().currencyDecimal" [formField]="form.fields.declaredValue" />
          @if (form.fields.declaredValue().value()) {
            <button
              appIconButton
              icon="close"
              [label]="'ui_clear' | translate"
              (click)="form.reset({ declaredValue: '' }); value.focus()"
            ></button>
          }
        </app-field>
      </div>
    }
    @if (lane.isDutiable()) {
      <app-notice>{{ 'walkflow_shipmentDuty' | translate }}</app-notice>
    }
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class ValueSectionComponent {
  private readonly kept = inject(KeptEntries);
  private readonly overlays = inject(Overlays);

  protected readonly currency = inject(ShipmentValues).currency;
  protected readonly form = inject(ShipmentForm);
  protected readonly lane = inject(ShipmentLane);

  protected async goToCurrenciesDrawer(): Promise<void> {
    const data = { origin: this.lane.from()?.ctryNm, destination: this.lane.to()?.ctryNm, currency: this.currency().currency };
    const picked = await this.overlays.drawer('currencies-drawer', { data });
    if (picked) this.kept.change({ currency: picked });
  }
}
