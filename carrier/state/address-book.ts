import { refuse } from '../refusals.ts';
import { ownLists } from './own-lists.ts';
import { newId, type State } from './state.ts';

export interface Address {
  _id: string;
  /** Whose it is. */
  userObjID: string;
  /** "Y" for the user's own address, "N" for a contact. */
  isMyAddress?: string;
  /** One of the user's own addresses. */
  isDefault?: string;
  ctryCd?: string;
  [field: string]: string | undefined;
}

const books = ownLists((_, ann) => samplesOf(ann._id));

export const addressBook = books.of;
export const deleteAddress = books.remove;

/** Where somebody lives; nothing without an address. */
export const homeOf = (state: State, userId: string): Partial<Address> =>
  addressBook(state, userId).find(({ isDefault }) => isDefault === 'Y') ?? {};

/** Adds an address, or replaces the one with its `_id`. A new default is the only one. */
export function keepAddress(state: State, userId: string, address: Omit<Address, '_id' | 'userObjID'> & { _id?: string }): Address {
  const kept: Address = { ...address, _id: address._id ?? newId(), userObjID: userId };
  const book = addressBook(state, userId);
  const others = book.map((other) => (kept.isDefault === 'Y' ? { ...other, isDefault: 'N' } : other));
  const place = book.findIndex(({ _id }) => _id === address._id);
  if (address._id && place < 0) refuse('not_found', { statusCode: 404 });
  books.replace(state, userId, place < 0 ? [...others, kept] : others.with(place, kept));
  return kept;
}

/** A home, a shop to ship from and a friend to ship to. */
function samplesOf(userObjID: string): Address[] {
  const contact = { userObjID, isMyAddress: 'N', isDefault: 'N', addType: 'Y', businessContact: 'N' };
  return [
    {
      _id: newId(),
      userObjID,
      isMyAddress: 'Y',
      isDefault: 'Y',
      addType: 'Y',
      nickName: 'Home',
      addLn1: 'Grote Markt 1',
      postCd: '2000',
      ctyNm: 'Antwerp',
      ctryCd: 'BE',
      isFavouriteFrom: 'N',
      isFavouriteTo: 'N',
    },
    {
      ...contact,
      _id: newId(),
      nickName: 'Studio',
      name: 'Ann Peeters',
      companyNm: 'Peeters Ceramics',
      addLn1: 'Korenlei 7',
      postCd: '9000',
      ctyNm: 'Ghent',
      ctryCd: 'BE',
      addType: 'N',
      businessContact: 'Y',
      shippingEmail: 'studio@trevik.example',
      phoneNo: '+32470111111',
      phoneNoCtryCd: 'BE',
      isFavouriteFrom: 'Y',
      isFavouriteTo: 'N',
    },
    {
      ...contact,
      _id: newId(),
      nickName: 'Lukas',
      name: 'Lukas Weber',
      addLn1: 'Marienplatz 8',
      postCd: '80331',
      ctyNm: 'Munich',
      ctryCd: 'DE',
      shippingEmail: 'lukas@trevik.example',
      phoneNo: '+4915112222222',
      phoneNoCtryCd: 'DE',
      isFavouriteFrom: 'N',
      isFavouriteTo: 'Y',
    },
  ];
}
