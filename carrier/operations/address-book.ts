import { addressBook, deleteAddress, keepAddress, type Address } from '../state/address-book.ts';
import type { State } from '../state/state.ts';
import type { OperationRequest, Operations } from './operation.ts';

/** What the app adds to every request. */
const NOT_OF_THE_ADDRESS = ['userId', 'timezoneOffset', 'appVersion', 'UIClient'];

const getUserAddresses = ({ user }: OperationRequest, state: State) => addressBook(state, user()._id);

const keep = ({ data: { id, ...data }, user }: OperationRequest<Partial<Address>>, state: State) => {
  const fields = Object.entries(data).filter(([name]) => !NOT_OF_THE_ADDRESS.includes(name));
  const { _id, userObjID } = keepAddress(state, user()._id, { ...Object.fromEntries(fields), _id: id });
  return { statusCode: '200', data: { _id, userObjID } };
};

/** Makes a new entry also of a copy that still has the id of its original. */
const add = (request: OperationRequest<Partial<Address>>, state: State) =>
  keep({ ...request, data: { ...request.data, id: undefined } }, state);

const deleteUserAddress = ({ data, user }: OperationRequest<{ id: string }>, state: State) => {
  deleteAddress(state, user()._id, data.id);
  return { statusCode: '200' };
};

const setUserDefaultAddress = ({ data, user }: OperationRequest<{ id: string }>, state: State) => {
  const address = addressBook(state, user()._id).find(({ _id }) => _id === data.id);
  keepAddress(state, user()._id, { ...address, _id: data.id, isDefault: 'Y' });
  return { statusCode: '200' };
};

export const addressBookOperations: Operations = {
  'registration/getUserAddressesV2': getUserAddresses,
  'registration/addUserAddress': add,
  'registration/updateUserAddress': keep,
  'registration/deleteUserAddress': deleteUserAddress,
  'registration/setUserDefaultAddress': setUserDefaultAddress,
};
