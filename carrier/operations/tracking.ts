import { readNumber } from '../cipher.ts';
import { countryName } from '../data/countries.ts';
import { pdf } from '../documents/sheet.ts';
import { refuse } from '../refusals.ts';
import { checkCaptcha, type CaptchaAnswer } from '../state/captchas.ts';
import { SCANS } from '../state/parcel-stages.ts';
import { findParcel, parcelFields, type Parcel } from '../state/parcels.ts';
import { BLOCKED, NEEDS_CAPTCHA, TROUBLES } from '../state/sample-numbers.ts';
import { listInbound } from '../state/shipments.ts';
import type { State } from '../state/state.ts';
import type { OperationRequest, Operations } from './operation.ts';

type TrackingRequest = OperationRequest<{
  airWayBill: string;
  iv: string;
  addShipmentToVYD: string;
  moreDetails: string;
  captchaVerificationData: CaptchaAnswer;
}>;

const CENTRE = 'Luxembourg, Luxembourg';

const tracking = async (request: TrackingRequest, state: State) => described(await track(request, state), request);

const trackingForUser = async (request: TrackingRequest, state: State) => {
  const { _id } = request.user();
  const parcel = await track(request, state);
  if (parcel && request.data.addShipmentToVYD === 'Y') listInbound(state, _id, parcel);
  return described(parcel, request);
};

const getLink = ({ data, origin }: OperationRequest<{ airway_bill_number: string }>, state: State) => {
  const parcel = findParcel(state, data.airway_bill_number);
  return parcel ? { link: deliveryLink(origin, parcel) } : {};
};

/** The signature, as a document. A partner who delivers brings none. */
const proofOfDelivery = async (
  { data, user }: OperationRequest<{ shipmentId: string; pickUpDate: string; pickUpTime: string }>,
  state: State,
) => {
  user();
  const parcel = findParcel(state, data.shipmentId);
  if (!parcel || parcel.stage.status !== 'DELIVERED' || parcel.scans.at(-1)?.name === 'passedOn') return { statusCode: 404 };
  const isItsPickup = parcel.scans[0].time.format('YYYY-MM-DD HH:mm') === `${data.pickUpDate} ${data.pickUpTime.slice(0, 5)}`;
  return isItsPickup ? { statusCode: 200, data: (await deliveryRecord(parcel)).toString('base64') } : { statusCode: 400 };
};

/** The picture that the courier took, by its address. */
const proofOfPlace = ({ data, user, origin }: OperationRequest<{ airWayBill: string }>, state: State) => {
  user();
  const parcel = findParcel(state, data.airWayBill);
  if (parcel?.stage.status !== 'DELIVERED') return { statusCode: 404 };
  return { statusCode: 200, data: `${origin}/pages/deliveries/${parcel.airWayBill}.png` };
};

export const trackingOperations: Operations = {
  'shipments/tracking': tracking,
  'shipments/trackingForUser': trackingForUser,
  'shipments/getLink': getLink,
  'shipments/getShipmentEpodForUser': proofOfDelivery,
  'shipments/getShipmentEpopForUser': proofOfPlace,
};

/** Where the receiver changes the delivery or pays what is due. */
export const deliveryLink = (origin: string, { airWayBill }: Parcel): string => `${origin}/vyd-online/delivery?AWB=${airWayBill}`;

async function track({ data, suffer }: TrackingRequest, state: State): Promise<Parcel | undefined> {
  const number = readNumber(data.airWayBill, data.iv);
  if (number in TROUBLES) await suffer(TROUBLES[number]);
  if (number === BLOCKED) refuse('temporary_blocked');
  if (data.captchaVerificationData.token) checkCaptcha(state, data.captchaVerificationData);
  else if (number === NEEDS_CAPTCHA) refuse('DRG10012');
  return findParcel(state, number);
}

function described(parcel: Parcel | undefined, { data, origin }: TrackingRequest) {
  if (!parcel) return {};
  const { eddDate, eddTime, status } = parcelFields(parcel);
  const isAtServicePoint = parcel.stage.actionDesc === 'SPC';
  const isExpected = parcel.stage.due !== undefined && !isAtServicePoint;
  const { ctryCd, ctyNm } = parcel.receiver;
  return [
    {
      checkpoints: checkpoints(parcel),
      status,
      ...(data.moreDetails === 'Y' && {
        eddDate: isExpected ? eddDate : '',
        eddTime: isExpected ? eddTime : '',
        vydLink: deliveryLink(origin, parcel),
        servicePointUrl: isAtServicePoint
          ? `${origin}/pages/service-points?countryCode=${ctryCd}&address=${encodeURIComponent(ctyNm)}`
          : '',
      }),
    },
  ];
}

function checkpoints({ airWayBill, pieces, scans, sender, receiver }: Parcel) {
  const places = {
    sender: `${sender.ctyNm}, ${countryName(sender.ctryCd)}`,
    receiver: `${receiver.ctyNm}, ${countryName(receiver.ctryCd)}`,
    centre: CENTRE,
  };
  return scans.map(({ name, time }, index) => ({
    counter: index + 1,
    id: airWayBill,
    date: time.format('dddd, MMMM DD, YYYY'),
    time: time.format('HH:mm'),
    description: SCANS[name].text,
    location: places[SCANS[name].at],
    totalPieces: pieces.length,
    pIds: pieces,
  }));
}

function deliveryRecord({ airWayBill, scans, sender, receiver, pieces }: Parcel): Promise<Buffer> {
  const blocks = [
    `Waybill ${airWayBill}`,
    `Pieces: ${pieces.length}`,
    `From: ${sender.name}, ${sender.ctyNm}`,
    `To: ${receiver.name}, ${receiver.addLn1}, ${receiver.postCd} ${receiver.ctyNm}`,
    `Delivered: ${scans.at(-1)?.time.format('D MMMM YYYY, HH:mm')}`,
    `Signed by: ${receiver.name}`,
  ];
  return pdf([{ title: `Proof of delivery ${airWayBill}`, blocks }]);
}
