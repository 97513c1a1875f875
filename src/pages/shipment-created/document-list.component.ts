import { Component, computed, inject, input, resource } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import * as Kind from '@app/core/constants/shipment-documents';
import { DocumentNames } from '@app/core/records/final-data';
import { ShipmentDocuments } from '@app/shared/shipment/shipment-documents';
import { CardComponent } from '@app/ui/parts/card.component';
import { RowComponent } from '@app/ui/parts/row.component';
import { ShownShipment } from './created-shipment';

interface DocumentKind {
  fileName: string;
  /** The label key that names the opened file, and the row unless it has a `title`. */
  name: string;
  /** The country's own name, which goes before that. */
  ownName?: keyof DocumentNames;
  title?: string;
  /** Follows the title in brackets. */
  detail?: string;
  /** How the label keys begin that say what to do with it. */
  advice: string;
}

// prettier-ignore
const KINDS: readonly DocumentKind[] = [
  { fileName: Kind.SHIPMENTCREATE_TRANSPORTLABEL, name: 'clickflow_transportLabel', title: 'clickflow_labelTxt', detail: 'common_transport', advice: 'transportLabel' },
  { fileName: Kind.SHIPMENTCREATE_WAYBILLLABEL, name: 'clickflow_wayBillLabel', title: 'clickflow_labelTxt', detail: 'common_waybill', advice: 'waybillLabel' },
  { fileName: Kind.SHIPMENTCREATE_COMMERCIALINVOICELABEL, name: 'clickflow_commercialInvoiceLabel', title: 'walkflow_customInvTitle', advice: 'commercialInvoiceLabel' },
  { fileName: Kind.SHIPMENTCREATE_IDEMNITYLETTER, name: 'clickflow_idemnityletter', advice: 'idemnityLetterLabel' },
  { fileName: Kind.SHIPMENTCREATE_SHIPMENTCOOLABEL, name: 'clickflow_shipmentCOOLabel', ownName: 'COOLabelName', advice: 'cerificateOriginLabel' },
  { fileName: Kind.SHIPMENTCREATE_SHIPMENTRECEIPTLABEL, name: 'clickflow_receipt', ownName: 'shipmentReceiptLabelName', advice: 'receiptLabel' },
  { fileName: Kind.SHIPMENTCREATE_VATINVOICELABEL, name: 'clickflow_shipmentReceiptLabel', ownName: 'vatLabelName', advice: 'VATReceiptLabel' },
  { fileName: Kind.SHIPMENTCREATE_ANTIDRUGLABEL, name: 'clickflow_antiDrugLetterlabel', advice: 'antiDrugLetterLabel' },
];

/** The labels and documents to print or keep. Each is fetched when it is tapped. */
@Component({
  selector: 'app-document-list',
  imports: [CardComponent, RowComponent, TranslatePipe],
  template: `
    @if (rows().length) {
      <app-card rows>
        @for (row of rows(); track row.fileName) {
          <button
            appRow
            chevron
            icon="printer"
            [heading]="(row.title ?? row.name | translate) + (row.detail ? ' (' + (row.detail | translate) + ')' : '')"
            [text]="row.advice + adviceEnding() | translate"
            (click)="loadPDF(row.documentId, row.name)"
          ></button>
        }
      </app-card>
    }
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class DocumentListComponent {
  private readonly documents = inject(ShipmentDocuments);

  readonly shipment = input.required<ShownShipment>();

  private readonly names = resource({
    params: () => this.shipment().ratesDTOData.fromLocObj.ctryCd,
    loader: ({ params: countryCd }) => this.documents.namesIn(countryCd),
  });

  protected readonly rows = computed(() => {
    const names = this.names.value();
    return KINDS.flatMap((kind) => {
      const attachment = this.shipment().shipmentCreationData.shipmentAttachments.findLast(({ fileName }) => fileName === kind.fileName);
      const name = (kind.ownName && names?.[kind.ownName]) || kind.name;
      return attachment ? [{ ...kind, name, documentId: attachment.documentId ?? '' }] : [];
    });
  });

  protected readonly adviceEnding = computed(() => {
    const { ratesDTOData, shipmentCreationData } = this.shipment();
    return `_${ratesDTOData.otherAccountPayment ? 'nonaccount' : 'account'}${shipmentCreationData.toBePickedUp === 'Y' ? 'pickup' : 'dropoff'}_desc`;
  });

  protected loadPDF(documentId: string, name: string): Promise<void> {
    return this.documents.loadPDF(documentId, this.shipment().shipmentCreationData.shipmentId ?? '', name);
  }
}
