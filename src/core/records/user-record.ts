/** What the backend knows of somebody with an account. */
export interface UserRecord {
  _id: string;
  email: string;
  mobilePhoneNo: string;
  firstNm: string;
  lastNm: string;
  countryCd: string;
  languageCd: string;
  notifyShipment: string;
  notifyPromotion: string;
  notifyInfo: string;
}
