/*
 * Creates shipments and gives out their documents. Orders paid by account or at the counter are
 * shipped at once by create. Those paid by card are only stored by createForCard, and ship runs
 * when labels finds the payment made. Both kinds lie in the same list of orders, where repeated
 * finds an order that was already sent and paidByCard finds one by its shipment id and holder.
 * Replies about a shipment are put together by shipped.
 */
import { findCountry } from '../data/countries.ts';
import { servicePointsOf } from '../data/service-points.ts';
import { makePaper } from '../documents/shipping-papers.ts';
import { loseAnswer } from '../faults.ts';
import { decline, deny, refuse } from '../refusals.ts';
import type { CreatedShipment } from '../state/created-shipments.ts';
import { createdBy, isOf, orders, ship, type Order, type Payment } from '../state/orders.ts';
import { nextWaybill } from '../state/parcels.ts';
import type { Party } from '../state/parties.ts';
import { newId, type State } from '../state/state.ts';
import type { Operation, OperationRequest, Operations } from './operation.ts';
import { checkOrder, isByCard, type OrderRequest } from './order-checks.ts';

type OfShipment<More = object> = OperationRequest<{ shipmentId: string } & More>;

/** A reference for which the documents can't be fetched. */
const WITHOUT_DOCUMENTS = 'NO DOCUMENTS';
/**
 * Inclusive: three pieces still go without a printed label, four don't.
 */
const MOST_PIECES_WITHOUT_LABEL = 3;

/**
 * The codes for payments that don't allow shipping yet. A status missing here counts as paid, both
 * for labels and for cancelPayment, so a new unpaid status needs an entry.
 */
const UNPAID: Partial<Record<Payment['status'], string>> = { open: 'SHP10007', cancelled: 'SHP10010', refused: 'SHP10011' };

/** Paid by account, or at the counter. */
async function create({ data, holder, suffer }: OperationRequest<OrderRequest>, state: State) {
  if (isByCard(data)) deny('This kind of shipment is paid otherwise');
  // A repeated request skips checking, numbering and shipping, and gets the reply of the order
  // that exists.
  let order = repeated(data, state);
  if (!order) {
    order = { holder: holder(), shipment: newShipment(data, state) };
    orders(state).push(order);
    ship(state, order);
  }
  // Runs after the order is stored, so when the answer gets lost, the browser's repetition finds
  // the order and makes no second one.
  await loseAnswer(data.additionalReferenceInfo ?? '', suffer);
  return shipped(order.shipment);
}

function createForCard({ data, holder, origin }: OperationRequest<OrderRequest>, state: State) {
  if (!isByCard(data)) deny('This kind of shipment is paid otherwise');
  let order = repeated(data, state);
  if (!order) {
    // The payment starts open and with no delays. Nothing is shipped here; the shipment already
    // has its number, though, so that labels can ask for it later.
    order = { holder: holder(), shipment: newShipment(data, state), payment: { hostedCheckoutId: newId(), status: 'open', delays: [] } };
    orders(state).push(order);
  }
  const hostedCheckoutId = order.payment?.hostedCheckoutId ?? '';
  const partialRedirectUrl = `${origin}/pages/payment/checkout/${hostedCheckoutId}`;
  return { statusCode: '200', shipmentId: order.shipment.shipmentId, hostedCheckoutId, partialRedirectUrl };
}

/** A browser repeats a request by itself when its connection drops. A second tap has another transaction id, and is a second order. */
const repeated = (request: OrderRequest, state: State): Order | undefined =>
  orders(state).find(({ shipment }) => shipment['transactionID'] === request['transactionID']);

function update({ data, holder }: OperationRequest<OrderRequest>, state: State) {
  // The reference must be filled on both sides; otherwise shipments without one would match a
  // request that has none.
  const known =
    createdBy(state, holder()).find(({ referenceNo }) => referenceNo && referenceNo === data.referenceNo) ??
    deny('There is no such shipment');
  checkOrder(data, state.now());
  // Changes the stored shipment in place, and only after the order has passed its checks. Fields
  // that the new request leaves out keep their former values, except those that described sets
  // itself.
  return shipped(Object.assign(known, described(data)));
}

function newShipment(request: OrderRequest, state: State): CreatedShipment {
  // Refuses by throwing, as its result isn't used. Standing first, it keeps a faulty order from
  // taking a waybill number.
  checkOrder(request, state.now());
  const isOnline = request.type === 'ClickFlow';
  const number = nextWaybill(state);
  // An online shipment is known by its full number, any other by a reference: the same number
  // without its first two characters. These fields follow the spread and so replace what described
  // filled in.
  return { ...described(request), shipmentId: isOnline ? number : '', referenceNo: isOnline ? '' : number.slice(2) };
}

/** The request in the words of the outbound list, which names uploaded files without the record around them. */
function described(request: OrderRequest): CreatedShipment {
  const uploads = (request.shipmentAttachments ?? []) as { fileDetails: object }[];
  // The id comes after the spread, so each file gets a new one even if the request sent its own.
  const shipmentAttachments = uploads.map(({ fileDetails }) => ({ ...fileDetails, documentId: newId() }));
  return { ...request, shipmentAttachments, shipmentId: '', dropOff: 'Y', toBePickedUp: 'N', pendingPickupBooking: 'N' };
}

function shipped({ shipmentId, referenceNo, bookingNo, shipmentAttachments = [] }: CreatedShipment) {
  if (!shipmentId) return { statusCode: '200', referenceNo };
  // Uploaded files have ids from newId; the reply lists only documents whose id begins with the
  // shipment id.
  const made = shipmentAttachments.filter(({ documentId }) => documentId?.startsWith(shipmentId));
  return { statusCode: '200', shipmentId, bookingNo, shipmentAttachments: made };
}

function labels(request: OfShipment, state: State) {
  const order = paidByCard(request, state);
  // An unpaid status comes first and uses up no delay. Otherwise each call takes one code off the
  // delays and declines with it, so with two delays the third call gets the labels.
  const notYet = UNPAID[order.payment.status] ?? order.payment.delays.shift();
  if (notYet) decline(notYet);
  // Ships on the first successful call only. The status then becomes "shipped", and later calls
  // return the same documents without shipping again.
  if (order.payment.status === 'paid') ship(state, order);
  order.payment.status = 'shipped';
  return shipped(order.shipment);
}

/** What is paid can't be called off any more. */
function cancelPayment(request: OfShipment<{ hostedCheckoutId: string }>, state: State) {
  const { payment } = paidByCard(request, state);
  // Another checkout id is refused just like a paid order. Open, cancelled and refused payments
  // can all be cancelled, so repeating the call does no harm.
  if (payment.hostedCheckoutId !== request.data.hostedCheckoutId || !UNPAID[payment.status]) deny('It is paid');
  payment.status = 'cancelled';
}

/**
 * The result is a shallow copy made to satisfy the type. Its payment and shipment are the stored
 * objects, so changing their fields reaches the order, but assigning a new payment to the copy
 * wouldn't.
 */
function paidByCard({ data, holder }: OfShipment, state: State): Required<Order> {
  const order = orders(state).find((each) => each.shipment.shipmentId === data.shipmentId && isOf(each, holder()));
  return order?.payment ? { ...order, payment: order.payment } : deny('There is no such payment');
}

async function document({ data, holder }: OfShipment<{ documentId: string }>, state: State) {
  const shipment = createdBy(state, holder()).find(({ shipmentId }) => shipmentId === data.shipmentId);
  if (shipment?.additionalReferenceInfo === WITHOUT_DOCUMENTS) refuse('Server Error', { statusCode: 500 });
  const uploaded = shipment?.shipmentAttachments?.find(({ documentId }) => documentId === data.documentId)?.attachment;
  // An uploaded file is returned as it was sent; any other id is passed to makePaper and its
  // result encoded as base64. An unknown shipment, or an id that yields no paper, gives an empty
  // list and no refusal.
  const attachment = uploaded || (shipment && (await makePaper(shipment, data.documentId)))?.toString('base64');
  return attachment ? [{ attachment }] : [];
}

/**
 * Only hands out an id; the content isn't kept here. document later reads it from the attachments
 * that came with the order itself.
 */
function upload({ data, holder }: OperationRequest<{ fileName?: string; attachment?: string }>) {
  holder();
  return data.fileName && data.attachment ? { statusCode: '200', documentId: newId() } : deny('The file is empty');
}

/** A few pieces that are shipped online need no printed label; a service point nearby prints it. */
function labelFreeOffer({ data }: OperationRequest<{ shipmentFrom: Party; totalPieces: number; type: string }>) {
  const { ctryCd, postCd, ctyNm } = data.shipmentFrom;
  const points = servicePointsOf(ctryCd);
  // The same postcode is preferred to the same city name. With neither, servicePointInfo is
  // undefined, while labelLess is still decided by type and pieces alone.
  const point = points.find((each) => each.postCd === postCd) ?? points.find((each) => each.ctyNm === ctyNm);
  const unit = findCountry(ctryCd)?.DstnUom === 'FT' ? 'mi' : 'km';
  return {
    statusCode: 200,
    labelLess: data.type === 'ClickFlow' && data.totalPieces <= MOST_PIECES_WITHOUT_LABEL,
    servicePointInfo: point && {
      localName: point.svpName,
      distance: `0.8 ${unit}`,
      maxDistance: '10000',
      addressLine1: `${point.addLn1}, `,
      addressLine2: `${point.postCd} `,
      addressLine3: point.ctyNm,
    },
  };
}

/** The same operation under its name for signed-in users, which refuses guests. */
const forUser =
  <Data>(operation: Operation<Data>): Operation<Data> =>
  (request, state) => {
    // Has to run before the operation, so that a guest is refused before anything is created or
    // changed.
    request.user();
    return operation(request, state);
  };

export const shipmentCreationOperations: Operations = {
  'shipments/createShipmentV2': create,
  'shipments/createPartialShipment': create,
  'shipments/createShipmentNonAccount': createForCard,
  'shipments/createShipmentNonAccountForUser': forUser(createForCard),
  'shipments/updateShipment': update,
  'shipments/updateShipmentForUser': forUser(update),
  'shipments/shipmentNonAccountLabelsV2': labels,
  'shipments/shipmentNonAccountLabelsForUserV2': forUser(labels),
  'shipments/cancelShipmentPayment': cancelPayment,
  'shipments/shipmentDocument': document,
  'shipments/shipmentDocumentForUser': forUser(document),
  'shipments/uploadInvoiceAttachment': upload,
  'shipments/labelFreeShipmentOfferV2': labelFreeOffer,
  'shipments/labelFreeShipmentOfferForUserV2': forUser(labelFreeOffer),
};
