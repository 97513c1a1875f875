import { ContactDetails } from './contact-details';
import { Indicator } from './indicator';

/** One entry of the address book. */
export interface UserAddress extends ContactDetails {
  /** Missing until the backend has stored it. */
  _id?: string;
  /** Whose address book it is in. */
  userObjID?: string;
  nickName?: string;
  name?: string;
  companyNm?: string;
  addLn1?: string;
  addLn2?: string;
  addLn3?: string;
  /** Suburb. */
  sbNm?: string;
  ctyNm?: string;
  postCd?: string;
  /** State or province. */
  ctryDivCd?: string;
  ctryDivNm?: string;
  province?: string;
  ctryCd: string;
  ctryNm?: string;
  lat?: string;
  lgtd?: string;
  /** "Y" for a home, "N" for a business. */
  addType?: Indicator;
  isResidentialAddress?: Indicator;
  isDefault?: Indicator;
  enableSetDefault?: Indicator;
  /** "Y" for the user's own address, "N" for a contact. */
  isMyAddress?: Indicator;
  isFavouriteFrom?: Indicator;
  isFavouriteTo?: Indicator;
  shippingEmail?: string;
  shippingPhoneNo?: string;
  phoneNo?: string;
  phoneNoCtryCd?: string;
  shippingImportExport?: Indicator;
  isEORINumber?: Indicator;
  indemnityLetterPrinting?: Indicator;
}
