import { inject, Injectable } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import * as Content from '@app/core/constants/content-labels';
import { SHIPMENTCREATE_QRCODE } from '@app/core/constants/shipment-documents';
import { failureCode } from '@app/core/failure';
import { FinalData } from '@app/core/records/final-data';
import { ShipmentInvoice } from '@app/core/records/shipment-invoice';
import { ShipmentLabelsService } from '@app/services/country/shipment-labels.service';
import { bookedPickup, ShipmentCreationSubmitResult, SubmittedShipment } from '@app/services/shipping/requests/accepted-record';
import { ShipmentDocumentsService } from '@app/services/shipping/shipment-documents.service';
import { ShipmentDraft } from '@app/shared/shipment/shipment-draft';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { Navigator } from '@app/ui/navigation/navigator';

/** Leads to the page of a shipment that has just been created. Nothing that fails on the way keeps the user from it. */
@Injectable({ providedIn: 'root' })
export class CreatedShipmentOpener {
  private readonly alerts = inject(AlertUtil);
  private readonly documents = inject(ShipmentDocumentsService);
  private readonly draft = inject(ShipmentDraft);
  private readonly labels = inject(ShipmentLabelsService);
  private readonly navigator = inject(Navigator);
  private readonly translate = inject(TranslateService);

  async open(data: FinalData, created: SubmittedShipment): Promise<void> {
    const { rates, product, invoice, pickup, declarations, getQR = false, isSkip } = created.shipment;
    const nameOf = async (type: string, labelKey: string, fallback: string) =>
      (await this.labels.textFor(rates.fromLocObj.ctryCd, type, labelKey)) || this.translate.instant(fallback);
    const [vatLabelName, shipmentReceiptLabelName, COOLabelName, qrCode] = await Promise.all([
      nameOf(Content.SHIPMENTLABELCMS_TYPE_VATRECEIPT, Content.SHIPMENTLABELCMS_LABEL_TREVIKVATRECEIPT, 'clickflow_shipmentReceiptLabel'),
      nameOf(Content.SHIPMENTLABELCMS_TYPE_SHIPMENTRECEIPT, Content.SHIPMENTLABELCMS_LABELKEY_SHIPMENTRECEIPT, 'clickflow_receipt'),
      nameOf(
        Content.SHIPMENTLABELCMS_TYPE_CERTIFICATEOFORIGIN,
        Content.SHIPMENTLABELCMS_LABELKEY_CERTIFICATEOFORIGIN,
        'clickflow_shipmentCOOLabel',
      ),
      this.fetchQRCode(created.reply),
    ]);

    const { UOMValue, currencyCode, SDTTaxSettings, SDTTaxInfo, isPrintAddMRN } = data;
    await this.navigator.root('/shipment-creation-dropoff', {
      ratesDTOData: rates,
      deliveryOptionsData: [product],
      shipmentCreationData: { ...invoice, ...outcomeOf(created) },
      schedulePickup: pickup ?? undefined,
      printAdditionalMRNData: declarations ?? undefined,
      ...{ UOMValue, currencyCode, SDTTaxSettings, SDTTaxInfo, isPrintAddMRN, getQR, isSkip },
      ...{ vatLabelName, shipmentReceiptLabelName, COOLabelName, QRBase64Attachment: qrCode ?? '' },
    });
    this.draft.reset();
    if (qrCode === undefined) void this.alerts.showAlert('clickflow_serviceError', 'clickflow_serviceErrorDesc');
  }

  /** Empty when the shipment has none, nothing when it couldn't be fetched. */
  private async fetchQRCode({ shipmentId = '', shipmentAttachments }: ShipmentCreationSubmitResult): Promise<string | undefined> {
    const documentId = shipmentAttachments?.find(({ fileName }) => fileName === SHIPMENTCREATE_QRCODE)?.documentId;
    if (!documentId) return '';
    try {
      return (await this.documents.getShipmentDocuments(documentId, shipmentId))?.at(0)?.attachment ?? '';
    } catch (error) {
      console.error('The QR code was not fetched:', failureCode(error));
      return undefined;
    }
  }
}

/** What the backend's reply adds to the invoice record: the shipment's number, its documents, and what it waits for. */
function outcomeOf({ shipment, reply }: SubmittedShipment): Partial<ShipmentInvoice> {
  const { shipmentOnline, shippingDate, isSchedulepickup } = shipment.rates;
  if (!shipmentOnline) return { referenceNumber: reply.referenceNo, shipmentCreationDate: shippingDate };
  const labelled = { shipmentId: reply.shipmentId, shipmentAttachments: reply.shipmentAttachments ?? [] };
  if (!isSchedulepickup) return { ...labelled, dropOff: 'Y' };
  const booking = bookedPickup(shipment, reply);
  return {
    ...labelled,
    toBePickedUp: 'Y',
    ...(booking ? { ...booking, dropOff: 'N', pendingPickupBooking: 'N' } : { pendingPickupBooking: 'Y' }),
  };
}
