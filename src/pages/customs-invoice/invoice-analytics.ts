import { inject, Injectable } from '@angular/core';
import { ADOBE_SUBMODULE_SHIPMENT_CREATION_INVOICE } from '@app/core/constants/analytics';
import * as Actions from '@app/core/constants/analytics-actions';
import * as Context from '@app/core/constants/analytics-context';
import { decimalText } from '@app/core/utils/decimal-text';
import { Refusal } from '@app/shared/pictures/file-intake';
import { injectStepAnalytics } from '@app/shared/shipment/step-analytics';
import { InvoiceForm } from './invoice-form';

const { CREATEINVOICE, OWNINVOICE } = Context.CTX_CUSTOM_INVOICE_TYPE_OPTIONS;
const INVOICE_TYPES = { create: CREATEINVOICE, own: OWNINVOICE, '': 'NA' };

const UPLOAD_ERRORS: Record<Refusal, string> = {
  size: 'UploadSizeError',
  type: 'UploadTypeError',
  count: 'MaxUploadError',
  empty: 'CommonError',
  noPicture: 'CommonError',
  common: 'CommonError',
};

/** What the invoice step reports. */
@Injectable()
export class InvoiceAnalytics {
  private readonly invoice = inject(InvoiceForm);
  private readonly analytics = injectStepAnalytics(ADOBE_SUBMODULE_SHIPMENT_CREATION_INVOICE, () => this.invoice.terms().isShipmentOnline);
  private step3StartTime = 0;

  entered(): void {
    this.step3StartTime = Date.now();
    this.analytics.trackState(ADOBE_SUBMODULE_SHIPMENT_CREATION_INVOICE);
  }

  /** On leaving forwards. A skip too reports what was entered. */
  triggerAnalyticsAction(): void {
    const { model, createInvoice, total, currencyDecimal } = this.invoice;
    const entries = model();
    const files = createInvoice()
      ? {
          [Context.CTX_DIGITAL_SIGNATURE]: entries.uploadedDigitalSignature.length,
          [Context.CTX_COMPANY_LOGO]: entries.uploadedCompanyLogo.length,
        }
      : {
          [Context.CTX_UPLOADED_INVOICES]: entries.uploadedInvoices.length,
          [Context.CTX_UPLOADED_ADD_INVOICES]: entries.uploadedAddInvoices.length,
        };
    this.analytics.trackAction(Actions.ACTION_ADD_CUSTOM_INVOICE, {
      [Context.CTX_CUSTOM_INVOICE_TYPE]: INVOICE_TYPES[entries.mode],
      [Context.CTX_SHIPMENT_CONTENT]: entries.sumShipContents,
      [Context.CTX_INVOICE_NUMBER]: entries.invoiceNo,
      [Context.CTX_TOTAL_INVOICE_VALUE]: total() ? decimalText(total(), currencyDecimal()) : '',
      [Context.CTX_TIME_SPENT]: (Date.now() - this.step3StartTime) / 1000,
      ...files,
    });
  }

  triggerAnalyticsError(kind: 'invoice' | 'addInvoice', refusal: Refusal): void {
    this.analytics.trackAction(Actions.ACTION_CUSTOM_INVOICE_ERROR, { [Context.CTX_DATA_ERROR_MSG]: kind + UPLOAD_ERRORS[refusal] });
  }

  signatureInfoOpened(): void {
    this.analytics.trackAction(Actions.ACTION_CLICK_SIGNATURE_LOGO_INFO);
  }
}
