import { Component, computed, inject } from '@angular/core';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { FORM_PARTS } from '@app/ui/forms/form-parts';
import { Overlays } from '@app/ui/navigation/overlays';
import { CardComponent } from '@app/ui/parts/card.component';
import { RadioGroupComponent } from '@app/ui/parts/radio-group.component';
import { RadioRowComponent } from '@app/ui/parts/radio-row.component';
import { InvoiceForm } from '../invoice-form';
import { ExplainedHeadingComponent } from './explained-heading.component';

/** The tax number that some destinations want, and the UKIMS number for Northern Ireland. */
@Component({
  selector: 'app-invoice-numbers',
  imports: [CardComponent, ExplainedHeadingComponent, FORM_PARTS, RadioGroupComponent, RadioRowComponent, TranslatePipe],
  template: `
    @if (!fields.taxNumber().hidden()) {
      <app-explained-heading [heading]="'walkflow_taxPaymentShipment' | translate" (explain)="openTaxPaymentInfo()">
        {{ 'clickflow_taxPaymentShipmentDesc' | translate }}
      </app-explained-heading>
      <app-field
        [label]="('clickflow_taxNum' | translate) + (taxNumberCd() ? ' - ' + taxNumberCd() : '')"
        [optional]="!fields.taxNumber().required()"
        [help]="'clickflow_taxNumInfo' | translate"
      >
        <app-input autocomplete="off" autocapitalize="characters" [formField]="fields.taxNumber" />
      </app-field>
    }
    @if (!fields.UKIMSNumber().hidden()) {
      <app-explained-heading [heading]="'clickflow_UKIMS_header' | translate" (explain)="presentUKIMSInfoDrawer()">
        {{ 'clickflow_UKIMS_desc' | translate }}
      </app-explained-heading>
      <app-field optional [label]="'clickflow_UKIMS_field' | translate">
        <app-input
          dir="ltr"
          autocomplete="off"
          autocapitalize="characters"
          [clean]="upperCase"
          [formField]="fields.UKIMSNumber"
          (valueChange)="fields.UKIMSHolder().reset('')"
        />
      </app-field>
      <app-card rows>
        <app-radio-group [label]="'invoice_UKIMSHolder' | translate" [formField]="fields.UKIMSHolder">
          <app-radio-row value="shipper" [heading]="'clickflow_UKIMS_shipper' | translate" />
          <app-radio-row value="receiver" [heading]="'clickflow_UKIMS_receiver' | translate" />
        </app-radio-group>
      </app-card>
    }
  `,
  host: { class: 'stack form' },
})
export class InvoiceNumbersComponent {
  private readonly invoice = inject(InvoiceForm);
  private readonly overlays = inject(Overlays);
  private readonly translate = inject(TranslateService);

  protected readonly fields = this.invoice.fields;
  protected readonly taxNumberCd = computed(() => this.invoice.terms().tax?.customerFacingCode);
  /** A pasted number may come in groups. */
  protected readonly upperCase = (text: string) => text.replace(/\s/g, '').toUpperCase();

  protected async openTaxPaymentInfo(): Promise<void> {
    await this.overlays.drawer('tax-payment-info-drawer', { taxInfoDesc: this.invoice.shipment()?.SDTTaxInfo ?? '' });
  }

  protected async presentUKIMSInfoDrawer(): Promise<void> {
    await this.overlays.drawer('UKIMS-number-info-drawer', { UKIMSInfoDesc: this.translate.instant('clickflow_UKIMS_info') });
  }
}
