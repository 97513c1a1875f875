import { Component, inject } from '@angular/core';
import { FormField } from '@angular/forms/signals';
import { TranslatePipe } from '@ngx-translate/core';
import { UploadCardComponent } from '@app/shared/pictures/upload-card.component';
import { Overlays } from '@app/ui/navigation/overlays';
import { CardComponent } from '@app/ui/parts/card.component';
import { CheckRowComponent } from '@app/ui/parts/check-row.component';
import { IconButtonComponent } from '@app/ui/parts/icon-button.component';
import { NoticeComponent } from '@app/ui/parts/notice.component';
import { InvoiceAnalytics } from '../invoice-analytics';
import { InvoiceForm } from '../invoice-form';

/** Sending the user's own invoice electronically, with any further customs documents. */
@Component({
  selector: 'app-invoice-documents',
  imports: [CardComponent, CheckRowComponent, FormField, IconButtonComponent, NoticeComponent, TranslatePipe, UploadCardComponent],
  template: `
    <app-card rows>
      <app-check-row [formField]="fields.digitalCustInv">
        <span [innerHTML]="'walkflow_sendCustomPaperwork' | translate"></span>
      </app-check-row>
    </app-card>
    @if (fields.digitalCustInv().value()) {
      <h2 class="question">{{ 'walkflow_attachCusInv' | translate }}</h2>
      <app-upload-card
        kind="INV"
        [heading]="'walkflow_uploadCusInv' | translate"
        [createShipmentMode]="invoice.createShipmentMode()"
        [formField]="fields.uploadedInvoices"
        (refused)="analytics.triggerAnalyticsError('invoice', $event)"
      />
      <app-card rows class="explained">
        <app-check-row [formField]="fields.addCustomInfo">
          <span [innerHTML]="'walkflow_addCustomInvInfo' | translate"></span>
        </app-check-row>
        <button
          appIconButton
          icon="info"
          [label]="'invoice_about' | translate: { subject: 'walkflow_AddCusInvDrawerTitle' | translate }"
          (click)="openAddCustomInfo()"
        ></button>
      </app-card>
      @if (fields.addCustomInfo().value()) {
        <app-upload-card
          kind="CUS"
          [heading]="'walkflow_uploadAddCusInv' | translate"
          [createShipmentMode]="invoice.createShipmentMode()"
          [formField]="fields.uploadedAddInvoices"
          (refused)="analytics.triggerAnalyticsError('addInvoice', $event)"
        />
      }
    } @else {
      <app-notice tone="care"><p [innerHTML]="'walkflow_cusInvAlertMsg' | translate"></p></app-notice>
    }
  `,
  host: { class: 'stack form' },
  styles: `
    app-card.rows.explained {
      --row-ends: 0px;

      grid-template-columns: minmax(0, 1fr) auto;
      align-items: center;
      padding-block: 4px;
      padding-inline-end: 4px;
    }
  `,
})
export class InvoiceDocumentsComponent {
  private readonly overlays = inject(Overlays);

  protected readonly analytics = inject(InvoiceAnalytics);
  protected readonly invoice = inject(InvoiceForm);
  protected readonly fields = this.invoice.fields;

  protected async openAddCustomInfo(): Promise<void> {
    await this.overlays.drawer('shipment-creation-info-addcustominv');
  }
}
