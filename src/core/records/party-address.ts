import { ContactDetails } from './contact-details';
import { Indicator } from './indicator';

/** The sender or receiver of a shipment. */
export interface PartyAddress extends Required<ContactDetails> {
  name: string;
  nickName: string;
  companyNm: string;
  email: string;
  addLn1: string;
  addLn2: string;
  addLn3: string;
  /** Suburb. */
  sbNm: string;
  ctyNm: string;
  postCd: string;
  /** State or province. */
  ctryDivNm: string;
  ctryDivCd: string;
  ctryCd: string;
  ctryNm: string;
  mobileNo: string;
  mobileIDDCtryCd: string;
  extNo: string;
  /** "Y" for a home, "N" for a business. */
  addType: Indicator;
  relationshipType: string;
  exportImport: Indicator;
  srvaCd: string;
  facCd: string;
}
