import { NO_SECOND_PHONE } from '@app/core/records/contact-details';
import { FinalPaymentData } from '@app/core/records/final-payment-data';
import { PartyAddress } from '@app/core/records/party-address';
import { newPaymentAddress, PaymentAddress } from '@app/core/records/payment-address';

export type BillingAddress = FinalPaymentData['billingAddressData'];

/** The sender's address, in the words of the address form. Its nickname and second phone number are left out. */
export function senderAsBillingAddress(sender: PartyAddress): BillingAddress {
  const { mobileNo, mobileIDDCtryCd, email, extNo, ...address } = sender;
  return {
    ...address,
    phoneNo: mobileNo,
    phoneNoCtryCd: mobileIDDCtryCd,
    shippingEmail: email,
    extension: extNo,
    nickName: '',
    ...NO_SECOND_PHONE,
  };
}

/** The provider takes a street of 50 characters and a house number of 15. */
export function billingAddressForPayment(address: BillingAddress, countryNm: string | null): PaymentAddress {
  const { showState, ctryDivNm } = address;
  return newPaymentAddress({
    name: address.name,
    companyNm: address.companyNm,
    addLn1: address.addLn1,
    addLn2: address.addLn2,
    addLn3: address.addLn3,
    street: address.addLn1?.slice(0, 50),
    houseNumber: address.addLn2?.slice(0, 15),
    suburb: address.sbNm,
    zip: address.postCd,
    city: address.ctyNm,
    province: showState === 'N' ? ctryDivNm : '',
    state: showState === 'Y' ? ctryDivNm : '',
    countryCode: address.ctryCd,
    countryNm,
    email: address.shippingEmail,
    phoneNo: address.phoneNo,
    phoneType: address.phoneType,
    phoneExt: address.extension,
  });
}

/** Of the receiver's house number it takes only 14. */
export function shippingAddressForPayment({ addLn1, addLn2, postCd, ctyNm, ctryDivNm, ctryCd }: PartyAddress): PaymentAddress {
  const street = { street: addLn1.slice(0, 50), houseNumber: addLn2?.slice(0, 14) };
  return newPaymentAddress({ ...street, zip: postCd, city: ctyNm, state: ctryDivNm, countryCode: ctryCd });
}
