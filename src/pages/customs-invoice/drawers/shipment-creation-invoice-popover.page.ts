import { Component, inject, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Attempt } from '@app/core/attempt';
import { ADOBE_MODULE_CREATE_SHIPMENT, ADOBE_SUBMODULE_SHIPMENT_CREATION_INVOICE_POPOVER } from '@app/core/constants/analytics';
import { ACTION_UPLOAD_DOCUMENT } from '@app/core/constants/analytics-actions';
import {
  CTX_CREATE_SHIPMENT_MODE,
  CTX_DOCUMENT_TYPE,
  CTX_DOCUMENT_UPLOAD_METHOD,
  CTX_DOCUMENT_UPLOAD_METHOD_OPTIONS,
} from '@app/core/constants/analytics-context';
import * as Uploads from '@app/core/constants/uploads';
import { CreateShipmentMode } from '@app/core/records/shipment-types';
import { injectPageAnalytics } from '@app/telemetry/page-analytics';
import { onBack } from '@app/ui/navigation/on-back';
import { Overlays } from '@app/ui/navigation/overlays';
import { Inputs, Result } from '@app/ui/navigation/screens';
import { ButtonBarComponent } from '@app/ui/parts/button-bar.component';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { IconButtonComponent } from '@app/ui/parts/icon-button.component';
import { PopoverFrameComponent } from '@app/ui/parts/popover-frame.component';

const PATH = 'shipment-creation-invoice-popover';

const DOCUMENT_TYPES = {
  [Uploads.SHIPMENTCREATE_TYPE_UPLOADINVOICE]: CTX_DOCUMENT_UPLOAD_METHOD_OPTIONS.UPLOADINVOICE,
  [Uploads.SHIPMENTCREATE_TYPE_COMPANYINFO]: CTX_DOCUMENT_UPLOAD_METHOD_OPTIONS.COMPANYINFO,
  [Uploads.SHIPMENTCREATE_TYPE_DIGITALSIGNATURE]: '',
};

/** Asks whether a file comes from the camera or from the device, and says which files will do. */
@Component({
  selector: 'app-shipment-creation-invoice-popover',
  imports: [ButtonBarComponent, ButtonComponent, IconButtonComponent, PopoverFrameComponent, TranslatePipe],
  template: `
    <app-popover-frame icon="upload" [heading]="'walkflow_docUpload' | translate">
      <div class="prose">
        <p>{{ 'clickflow_imageUploadGuidelines' | translate }}</p>
        <ul class="muted">
          <li>{{ 'walkflow_maxSize_img' | translate: { fileMaxSize: fileMaxSize() } }}</li>
          <li>{{ 'walkflow_type_img' | translate: { fileSupportedType: fileSupportedType() } }}</li>
        </ul>
      </div>
      <app-button-bar>
        <button appButton (click)="uploadSelection('photo')">{{ 'walkflow_takePhoto' | translate }}</button>
        <button appButton look="quiet" (click)="uploadSelection('library')">{{ 'walkflow_chooseLibrary' | translate }}</button>
      </app-button-bar>
    </app-popover-frame>
    <button appIconButton icon="close" [label]="'ui_close' | translate" (click)="uploadSelection('cancel')"></button>
  `,
  styles: `
    [appIconButton] {
      position: absolute;
      inset-block-start: 8px;
      inset-inline-end: 8px;
    }
  `,
})
export class ShipmentCreationInvoicePopoverPage {
  private readonly analytics = injectPageAnalytics(ADOBE_MODULE_CREATE_SHIPMENT, ADOBE_SUBMODULE_SHIPMENT_CREATION_INVOICE_POPOVER);
  private readonly overlays = inject(Overlays);
  private readonly closing = new Attempt();

  readonly type = input.required<Inputs<typeof PATH>['type']>();
  readonly fileMaxSize = input.required<string>();
  readonly fileSupportedType = input.required<string>();
  readonly createShipmentMode = input<CreateShipmentMode>();

  constructor() {
    onBack(PATH, () => this.uploadSelection('cancel'));
  }

  protected uploadSelection(type: Result<typeof PATH>['type']): Promise<void> {
    return this.closing.run(() => {
      this.analytics.trackAction(ACTION_UPLOAD_DOCUMENT, {
        [CTX_CREATE_SHIPMENT_MODE]: this.createShipmentMode(),
        [CTX_DOCUMENT_UPLOAD_METHOD]: type,
        [CTX_DOCUMENT_TYPE]: DOCUMENT_TYPES[this.type()],
      });
      return this.overlays.close(PATH, { type });
    });
  }
}
