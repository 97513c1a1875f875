/** What decides the advice for an online shipment. */
export interface Situation {
  handOver: 'dropOff' | 'pickup' | 'pendingPickup';
  /** A customer or a guest has just created it; or it is opened again from the list. */
  reader: 'customer' | 'guest' | 'list';
  getQR: boolean;
  /** Paperless trade: the customs papers travel electronically. */
  isPLT: boolean;
}

/** Label keys: with a QR code or with labels, each for paperless trade and for customs papers in print. */
type Texts = readonly [qr: string, qrOnPaper: string, label: string, labelOnPaper: string];

const NEXT_STEP: Record<'dropOff' | 'pickup', Texts> = {
  dropOff: [
    'clickflow_readyToDropOffInfo',
    'clickflow_readyToDropOffInfo_nonplt',
    'clickflow_shipmentCreatedlabelInfoDropOff',
    'clickflow_shipmentCreatedlabelInfoDropOff_nonplt',
  ],
  pickup: [
    'clickflow_presentQR',
    'clickflow_presentQR_nonplt',
    'clickflow_shipmentCreatedlabelInfo',
    'clickflow_shipmentCreatedlabelInfo_nonplt',
  ],
};

const INFORMATION: Record<Situation['handOver'], Record<Situation['reader'], Texts>> = {
  dropOff: {
    customer: [
      'clickflow_scInfoDropOffGoFromMeQR',
      'clickflow_scInfoDropOffGoFromMeQR_nonplt',
      'clickflow_scInfoDropOffGoFromMe',
      'clickflow_scInfoDropOffGoFromMe_nonplt',
    ],
    guest: [
      'clickflow_scInfoDropOffGoHomeQR_guest',
      'clickflow_scInfoDropOffGoHomeQR_guest_nonplt',
      'clickflow_scInfoDropOffGoHome_guest',
      'clickflow_scInfoDropOffGoHome_guest_nonplt',
    ],
    list: [
      'clickflow_shipmentCreatedLOKRAInfo',
      'clickflow_shipmentCreatedLOKRAInfoQR_nonplt',
      'clickflow_shipmentCreatedDropOffInfo',
      'clickflow_shipmentCreatedDropOffInfo_nonplt',
    ],
  },
  pendingPickup: {
    customer: [
      'clickflow_scInfoPickupGoFromMeQR',
      'clickflow_scInfoPickupGoFromMeQR_nonplt',
      'clickflow_scInfoPickupGoFromMe',
      'clickflow_scInfoPickupGoFromMe_nonplt',
    ],
    guest: [
      'clickflow_scInfoPickupGoHome_guestQR',
      'clickflow_scInfoPickupGoHome_guestQR_nonplt',
      'clickflow_scInfoPickupGoHome_guest',
      'clickflow_scInfoPickupGoHome_guest_nonplt',
    ],
    list: [
      'clickflow_shipmentCreatedInfoQR',
      'clickflow_shipmentCreatedInfoQR_nonplt',
      'clickflow_shipmentCreatedInfo',
      'clickflow_shipmentCreatedInfo_nonplt',
    ],
  },
  pickup: {
    customer: [
      'clickflow_emailSentShipdetailsQRV2',
      'clickflow_emailSentShipdetailsQRV2_nonplt',
      'clickflow_emailSentShipdetailsV2',
      'clickflow_emailSentShipdetailsV2_nonplt',
    ],
    guest: [
      'clickflow_emailSentShipdetailsQR_guest',
      'clickflow_emailSentShipdetailsQR_guest_nonplt',
      'clickflow_emailSentShipdetails_guest',
      'clickflow_emailSentShipdetails_guest_nonplt',
    ],
    list: [
      'clickflow_emailSentShipdetailsQRfrommme',
      'clickflow_emailSentShipdetailsQRfrommme_nonplt',
      'clickflow_emailSentShipdetailsfrommme',
      'clickflow_emailSentShipdetailsfrommme_nonplt',
    ],
  },
};

/** The label key of the line below the heading. */
export function nextStepIn(situation: Situation): string {
  return choose(NEXT_STEP[situation.handOver === 'dropOff' ? 'dropOff' : 'pickup'], situation);
}

/** The label keys of the information box. */
export function informationIn(situation: Situation): string[] {
  const { handOver, reader, getQR } = situation;
  const text = choose(INFORMATION[handOver][reader], situation);
  return handOver === 'pickup' && reader === 'guest' && !getQR ? [text, 'delivery_dropoff_date_message'] : [text];
}

function choose([qr, qrOnPaper, label, labelOnPaper]: Texts, { getQR, isPLT }: Situation): string {
  const [paperless, onPaper] = getQR ? [qr, qrOnPaper] : [label, labelOnPaper];
  return isPLT ? paperless : onPaper;
}
