import { ShipmentAttachment } from '@app/core/records/attachment';
import { PickupBooking, SchedulePickup } from '@app/core/records/schedule-pickup';
import { AcceptedShipment } from '@app/storage/dao/shipments/accepted-shipment';
import { SentShipment } from '../sent-shipment';
import { ConfirmedShipment, flowOf, getInvoiceType, paymentTypeOf, RequestContext } from './confirmed-shipment';
import { sameNames, taken } from './fields';
import { finalParts } from './final-parts';

/** What the backend answers when it takes a shipment, and when the labels of a paid one are made. */
export interface ShipmentCreationSubmitResult {
  statusCode: string;
  /** The waybill number of an online shipment. */
  shipmentId?: string;
  /** By which a service point finds a walk-in shipment. */
  referenceNo?: string;
  /** Missing when no courier could be booked. */
  bookingNo?: string;
  shipmentAttachments?: ShipmentAttachment[];
  /** Of a card payment: the provider's id for it, and the address of its page. */
  hostedCheckoutId?: string;
  partialRedirectUrl?: string;
}

export interface SubmittedShipment {
  shipment: ConfirmedShipment;
  sent: SentShipment;
  reply: ShipmentCreationSubmitResult;
}

// prettier-ignore
const BOOKING = sameNames<SchedulePickup>(
  'bookingNo', 'puStatus', 'puDate', 'readyTime', 'closeTime', 'puRemarks', 'puInstructions', 'accNumber', 'email', 'mobilePhoneNo',
  'companyNm', 'name', 'addLn1', 'addLn2', 'addLn3', 'ctryCd', 'ctyNm', 'suburb', 'ctryDivNm', 'ctryDivCd', 'postCd', 'dimensionWeight',
);

/** The courier's visit that was booked with the shipment, if one was. */
export function bookedPickup(
  { rates, pickup }: ConfirmedShipment,
  { bookingNo }: ShipmentCreationSubmitResult,
): AcceptedShipment['booking'] {
  if (!rates.isSchedulepickup || !bookingNo) return undefined;
  return { bookingNo, puDate: pickup?.puDate ?? '', readyTime: pickup?.readyTime ?? '', closeTime: pickup?.closeTime ?? '' };
}

/** What the phone keeps of a shipment that the backend has taken. */
export function acceptedShipment(
  shipment: ConfirmedShipment,
  reply: ShipmentCreationSubmitResult,
  context: RequestContext,
): AcceptedShipment {
  const { rates, product, invoice, pickup } = shipment;
  const parts = finalParts(shipment, context);
  const online = {
    shipmentId: reply.shipmentId ?? '',
    referenceNo: '',
    shipmentAttachments: [...parts.uploadInvoicesFinal.map(({ fileDetails }) => fileDetails), ...(reply.shipmentAttachments ?? [])],
    schedulePickupData: pickup ? pickupBooking(pickup) : undefined,
  };
  return {
    ...(rates.shipmentOnline ? online : { shipmentId: '', referenceNo: reply.referenceNo ?? '', shipmentAttachments: [] }),
    type: flowOf(rates),
    paymentType: paymentTypeOf(rates),
    submittedAt: context.now,
    userLngCd: context.user.userLanguageCode ?? '',
    rates,
    product,
    invoice,
    invoiceType: getInvoiceType(shipment),
    labelLess: !!shipment.getQR,
    dropOffDate: parts.dropOffDate,
    declarations: shipment.declarations ?? undefined,
    booking: bookedPickup(shipment, reply),
    comodityDetails: parts.commodityDetailsFinal,
    packageDetails: parts.packageDetailsFinal,
    productPriceDetails: parts.deliveryOptionDetailsFinal,
    mrnDetails: parts.MRNDataFinal,
    baseCharges: parts.totalBaseCharges,
    fuelCharges: parts.totalFuelCharges,
    othercharges: parts.totalOtherCharges,
    shipmentSpecialServicesCharges: parts.totalAddOnsCharges,
    totalShipmentWeight: parts.totalPackagesWeight,
    totalPackagePieces: parts.totalPackagePieces,
    totalPackages: parts.totalPackages,
  };
}

function pickupBooking(pickup: SchedulePickup): PickupBooking {
  return { ...taken(pickup, BOOKING), noPieces: pickup.noPieces || 0, packageWeight: pickup.packageWeight || 0 };
}
