import { Indicator } from './indicator';

/** One tracked shipment, as stored and listed. */
export interface Shipment {
  _id: string;
  airWayBill: string;
  isShipmentToMe: Indicator;
  sender?: string;
  receiver?: string;
  status?: string;
  details?: string;
  pickupDate?: string;
  pickupTime?: string;
  eddDate?: string;
  eddTime?: string;
  deliveredDate?: string;
  deliveredTime?: string;
  orgSrvCd?: string;
  destSrvCd?: string;
  senderReference?: string;
  senderAddress1?: string;
  senderAddress2?: string;
  senderAddress3?: string;
  senderCtryCd?: string;
  senderCtryNm?: string;
  senderCtyNm?: string;
  senderCtyDist?: string;
  senderZip?: string;
  receiverAddress1?: string;
  receiverAddress2?: string;
  receiverAddress3?: string;
  receiverCtryCd?: string;
  receiverCtryNm?: string;
  receiverCtyNm?: string;
  receiverCtyDist?: string;
  receiverZip?: string;
  receiverServicePointName?: string;
  readStatus?: Indicator;
  checkPoint?: string;
  checkPointDescription?: string;
  isNCCheckpoint?: Indicator;
  vydLink?: string;
  shipmentCreatedDate?: string;
  actionRequired?: string;
  actionDesc?: string;
  earliestCheckPoint?: string;
  earliestCheckPointDate?: string;
  earliestCheckPointTime?: string;
  eta?: string;
  popInd?: Indicator;
  /** What inbound lists are sorted and grouped by. */
  eddSortedDate?: string;
  /** What outbound lists are sorted and grouped by. */
  sortedShipmentCreatedDate?: string;

  /** The row is expanded in its list. */
  showDetails?: boolean;
  clicked?: boolean;
  /** Not yet in the user's list, and may be added. */
  addShipment?: boolean;
  saveTracking?: boolean;
  /** "deeplink" when a link or a push message led to the delivery site. */
  type?: 'deeplink' | '';
}

export interface ShipmentsGroupData {
  shipmentsGroup: { shipments: Shipment[] }[];
}

/** A group of listed shipments, as their filter offers it. */
export interface ShipmentsCategory {
  /** A label key ("s") or a day ("d"). */
  shipmentsCategory: string;
  shipmentsCategoryType: 's' | 'd';
  /** The label key of what happens on the day. */
  caption?: string;
  shipmentsCount: number;
  shipmentSelected: boolean;
}
