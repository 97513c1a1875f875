/*
 * Defines the values that the address form edits and fills them from a stored address. The types
 * are derived from the functions that make empty values, so a field added there is part of the
 * type at once, and each call gives fresh objects that no two forms share. valuesOf() lays an
 * address over the empty values, with region() and national() splitting what the record keeps in
 * another shape. differs() then compares any two such values.
 */
import { OTHER_PHONE_MOB, OTHER_PHONE_TEL } from '@app/core/constants/address-fields';
import { Country } from '@app/core/records/country';
import { ServicePoint } from '@app/core/records/service-point';
import { UserAddress } from '@app/core/records/user-address';
import { dialledCountry } from '@app/shared/places/dialled-country';
import { emptyPlace, Place } from '@app/shared/places/place';
import { PhoneType } from '@app/ui/navigation/screens/address.screens';
import { Flow } from './flow';

export interface Phone {
  type: PhoneType;
  /** The country of the dialling code. */
  ctryCd: string;
  /** Without the dialling code. */
  number: string;
  /**
   * Counts only for type 'TEL'; with another type the field is hidden and the record gets an empty
   * text.
   */
  extension: string;
}

export type TaxIds = ReturnType<typeof emptyTaxIds>;
export type AddressValues = ReturnType<typeof emptyValues>;

export const emptyPhone = (type: PhoneType, ctryCd: string): Phone => ({ type, ctryCd, number: '', extension: '' });

export const emptyLocation = () => ({ addressLine1: '', addressLine2: '', addressLine3: '', place: emptyPlace() });

/**
 * The box starts ticked because an unticked one means that the number is declined: where a country
 * offers the box, the VAT number would otherwise be hidden and sent empty.
 */
export const emptyTaxIds = () => ({
  vatTaxID: '',
  VATTaxIDCheckbox: true,
  taxDocTypeCode: '',
  taxNumber: '',
  EORINumber: '',
  USCINumber: '',
  CRNNumber: '',
});

/**
 * The cast on `selectedSVP` is needed, as the derived type would otherwise allow nothing but null.
 */
export const emptyValues = () => ({
  nickName: '',
  name: '',
  addBusinessContact: false,
  companyNm: '',
  isShipAtServicePointToggle: false,
  selectedSVP: null as ServicePoint | null,
  ctryNm: '',
  ...emptyLocation(),
  emailAddress: '',
  primary: emptyPhone(OTHER_PHONE_MOB, ''),
  secondary: emptyPhone(OTHER_PHONE_TEL, ''),
  hasSecondary: false,
  addResidentialAddress: false,
  addToAddressBook: false,
  updateToAddressBook: false,
  tax: emptyTaxIds(),
  addFavouriteShipFromAddress: false,
  addFavouriteShipToAddress: false,
});

/** An address as the form shows it, but for the name of its country. */
export function valuesOf(address: Partial<UserAddress>, flow: Flow, countries: readonly Country[]): AddressValues {
  const { ctryCd = '', svpDetails } = address;
  // Whatever isn't a string, such as a missing detail, becomes an empty text, so the fields of the
  // form always get a string.
  const text = (name: keyof UserAddress) => (typeof address[name] === 'string' ? address[name] : '');
  // Where the flow disables tax, the business box and the tax numbers start empty even if the
  // address has them.
  const hasTax = !flow.isVAT22Disabled;
  // Outside this flow a stored service point is ignored. The record keeps '' for no point, which
  // becomes null here.
  const servicePoint = (flow.isMXWalkFlow && svpDetails) || null;
  // The empty values come first, so that what an address doesn't tell, like the two address book
  // boxes, keeps its default.
  return {
    ...emptyValues(),
    nickName: text('nickName'),
    name: text('name'),
    addBusinessContact: hasTax && address.businessContact === 'Y',
    companyNm: text('companyNm'),
    isShipAtServicePointToggle: !!servicePoint,
    selectedSVP: servicePoint,
    addressLine1: text('addLn1'),
    addressLine2: text('addLn2'),
    addressLine3: text('addLn3'),
    place: { postCode: text('postCd'), city: text('ctyNm'), suburb: text('sbNm'), ...region(text('ctryDivNm'), text('ctryDivCd')) },
    emailAddress: text('shippingEmail').toLowerCase(),
    primary: {
      type: flow.hasPhoneType && address.phoneType === OTHER_PHONE_TEL ? OTHER_PHONE_TEL : OTHER_PHONE_MOB,
      extension: text('extension'),
      ...national(text('phoneNo'), text('phoneNoCtryCd') || ctryCd, countries),
    },
    secondary: {
      type: address.phoneNoOtherType === OTHER_PHONE_MOB ? OTHER_PHONE_MOB : OTHER_PHONE_TEL,
      extension: text('phoneNoOtherExtension'),
      ...national(text('phoneNoOther'), text('phoneNoOtherCtryCd') || ctryCd, countries),
    },
    hasSecondary: !!address.phoneNoOther,
    addResidentialAddress: [address.addType, address.isResidentialAddress].includes('Y'),
    tax: {
      ...emptyTaxIds(),
      ...(hasTax && {
        vatTaxID: text('taxID'),
        taxDocTypeCode: address.isTaxDocType === 'Y' ? text('taxDocTypeCode') : '',
        taxNumber: text('taxDocNumber'),
        EORINumber: text('EORINumber'),
        USCINumber: text('USCINumber'),
        CRNNumber: text('CRNNumber'),
      }),
    },
    addFavouriteShipFromAddress: address.isFavouriteFrom === 'Y',
    addFavouriteShipToAddress: address.isFavouriteTo === 'Y',
  };
}

/** State and province are filled alike; the country decides which of them shows. */
export const region = (name: string, code = ''): Omit<Place, 'postCode' | 'city' | 'suburb'> => ({
  state: name,
  stateCd: code,
  province: name,
  provinceCd: code,
});

/** Takes the dialling code off a number. One that begins with another country's code goes to that country. */
function national(phoneNo: string, ctryCd: string, countries: readonly Country[]): Pick<Phone, 'ctryCd' | 'number'> {
  // If the country found has the dialling code 49, '+49 12345' becomes '12345' under that country.
  // If none is found, the number stays whole and keeps the country passed in.
  const country = dialledCountry(phoneNo, ctryCd, countries);
  return country
    ? { ctryCd: country.CtryCd, number: phoneNo.replace(`+${country.IntlDlInTelNo}`, '').trim() }
    : { ctryCd, number: phoneNo };
}

/** Whether any value differs from its counterpart, however deep it lies. */
export function differs(one: unknown, other: unknown): boolean {
  // Null and plain values are compared directly, so null against an object counts as a difference.
  if (!one || !other || typeof one !== 'object' || typeof other !== 'object') return one !== other;
  // The keys come from `one`, and a key that only `other` has isn't looked at. Two sets of
  // AddressValues have the same keys, so there the order doesn't matter.
  return Object.entries(one).some(([key, value]) => differs(value, (other as Record<string, unknown>)[key]));
}
