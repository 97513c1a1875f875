import { listedFields, listedShipments, unlistShipment, type ListedShipment } from '../state/shipments.ts';
import type { State } from '../state/state.ts';
import type { OperationRequest, Operations } from './operation.ts';
import { deliveryLink } from './tracking.ts';

/** The app names an outbound shipment that was read by its waybill, all others by their `_id`. */
type Marked = OperationRequest<{ _id?: string; shipmentId?: string }>;

const toMe = ({ user, origin }: OperationRequest, state: State) =>
  listed(state, user()._id, 'I').map((shipment) => ({
    ...listedFields(shipment),
    // The others' links are only made when somebody asks for them.
    vydLink: shipment.parcel?.stage.actionRequired ? deliveryLink(origin, shipment.parcel) : null,
  }));

const fromMe = ({ user }: OperationRequest, state: State) => listed(state, user()._id, 'O').map(listedFields);

const markAsRead = ({ data, user }: Marked, state: State) => {
  const isMeant = ({ _id, direction, parcel }: ListedShipment) =>
    data._id ? _id === data._id : direction === 'O' && parcel?.airWayBill === data.shipmentId;
  for (const shipment of listedShipments(state, user()._id).filter(isMeant)) shipment.readStatus = 'Y';
};

const markAsDelete = ({ data, user }: OperationRequest<{ _id: string }>, state: State) => unlistShipment(state, user()._id, data._id);

export const shipmentLists: Operations = {
  'shipments/toMeListing': toMe,
  'shipments/fromMeListingV3': fromMe,
  'shipments/markAsRead': markAsRead,
  'shipments/markAsDelete': markAsDelete,
};

const listed = (state: State, userId: string, direction: ListedShipment['direction']) =>
  listedShipments(state, userId).filter((shipment) => shipment.direction === direction);
