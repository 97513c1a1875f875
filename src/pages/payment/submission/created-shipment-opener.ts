import { inject, Injectable } from '@angular/core';
import { FinalData } from '@app/core/records/final-data';
import { ShipmentInvoice } from '@app/core/records/shipment-invoice';
import { bookedPickup, SubmittedShipment } from '@app/services/shipping/requests/accepted-record';
import { ShipmentDraft } from '@app/shared/shipment/shipment-draft';
import { Navigator } from '@app/ui/navigation/navigator';

/** Leads to the page of a shipment that has just been created, at once: the page itself fetches what the shipment can do without. */
@Injectable({ providedIn: 'root' })
export class CreatedShipmentOpener {
  private readonly draft = inject(ShipmentDraft);
  private readonly navigator = inject(Navigator);

  async open(data: FinalData, created: SubmittedShipment): Promise<void> {
    const { rates, product, invoice, pickup, declarations, getQR = false, isSkip } = created.shipment;
    await this.navigator.root('/shipment-creation-dropoff', {
      ratesDTOData: rates,
      deliveryOptionsData: [product],
      shipmentCreationData: { ...invoice, ...outcomeOf(created) },
      schedulePickup: pickup ?? undefined,
      printAdditionalMRNData: declarations ?? undefined,
      isPrintAddMRN: data.isPrintAddMRN,
      UOMValue: data.UOMValue,
      currencyCode: data.currencyCode,
      SDTTaxSettings: data.SDTTaxSettings,
      SDTTaxInfo: data.SDTTaxInfo,
      isSkip,
      getQR,
    });
    this.draft.reset();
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
