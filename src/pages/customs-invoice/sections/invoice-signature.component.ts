import { Component, inject } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { AttachmentFile } from '@app/core/records/attachment';
import { UploadCardComponent } from '@app/shared/pictures/upload-card.component';
import { FORM_PARTS } from '@app/ui/forms/form-parts';
import { Overlays } from '@app/ui/navigation/overlays';
import { CardComponent } from '@app/ui/parts/card.component';
import { CheckRowComponent } from '@app/ui/parts/check-row.component';
import { NoticeComponent } from '@app/ui/parts/notice.component';
import { InvoiceAnalytics } from '../invoice-analytics';
import { InvoiceForm } from '../invoice-form';
import { ExplainedHeadingComponent } from './explained-heading.component';

/** Sending the invoice that the app makes electronically, with a signature and a logo. */
@Component({
  selector: 'app-invoice-signature',
  imports: [CardComponent, CheckRowComponent, ExplainedHeadingComponent, FORM_PARTS, NoticeComponent, TranslatePipe, UploadCardComponent],
  template: `
    <app-card rows>
      <app-check-row [heading]="'walkflow_digitalCusInvInfo' | translate" [formField]="fields.usingDigitalInvoice" />
    </app-card>
    @if (fields.usingDigitalInvoice().value()) {
      <app-explained-heading [heading]="'clickflow_digitalSignatureCompanyDesc' | translate" (explain)="presentDigiSignatureInfoDrawer()" />
      <app-upload-card
        kind="signature"
        optional
        [heading]="'clickflow_addDigitalSignature' | translate"
        [createShipmentMode]="invoice.createShipmentMode()"
        [formField]="fields.uploadedDigitalSignature"
        (valueChange)="forgetSignerUnless($event)"
      />
      @if (!fields.signerName().hidden()) {
        <app-field [label]="'clickflow_signerName' | translate">
          <app-input autocomplete="name" autocapitalize="words" [formField]="fields.signerName" />
        </app-field>
        <app-field [label]="'clickflow_signerTitle' | translate">
          <app-input autocomplete="organization-title" [formField]="fields.signerTitle" />
        </app-field>
      }
      <app-upload-card
        kind="logo"
        optional
        [heading]="'clickflow_addCompanyLogo' | translate"
        [createShipmentMode]="invoice.createShipmentMode()"
        [formField]="fields.uploadedCompanyLogo"
      />
      @if (!fields.saveDSCLProfileSettings().hidden()) {
        <app-card rows>
          <app-check-row [heading]="'clickflow_digitalSignatureSave' | translate" [formField]="fields.saveDSCLProfileSettings" />
        </app-card>
      }
    } @else {
      <app-notice tone="care"><p [innerHTML]="'walkflow_cusInvAlertMsg' | translate"></p></app-notice>
    }
  `,
  host: { class: 'stack form' },
})
export class InvoiceSignatureComponent {
  private readonly analytics = inject(InvoiceAnalytics);
  private readonly overlays = inject(Overlays);

  protected readonly invoice = inject(InvoiceForm);
  protected readonly fields = this.invoice.fields;

  protected forgetSignerUnless(signature: AttachmentFile[]): void {
    if (signature.length) return;
    this.fields.signerName().reset('');
    this.fields.signerTitle().reset('');
  }

  protected async presentDigiSignatureInfoDrawer(): Promise<void> {
    this.analytics.signatureInfoOpened();
    await this.overlays.drawer('shipment-creation-digitalsignature-info-drawer');
  }
}
