import { FinalPaymentData } from '@app/core/records/final-payment-data';
import { PartyAddress } from '@app/core/records/party-address';
import { newPaymentAddress, PaymentAddress } from '@app/core/records/payment-address';

export type BillingAddress = FinalPaymentData['billingAddressData'];

/** The sender's address, in the words of the address form. Its nickname and second phone number are left out. */
export function senderAsBillingAddress(sender: PartyAddress): BillingAddress {
  const { mobileNo, mobileIDDCtryCd, email, extNo, ...address } = sender;
  return {
    ...address,
    ...{ phoneNo: mobileNo, phoneNoCtryCd: mobileIDDCtryCd, shippingEmail: email, extension: extNo, nickName: '' },
    ...{ phoneNoOther: '', phoneNoOtherType: '', phoneNoOtherCtryCd: '', phoneNoOtherExtension: '', phoneNoOtherIntlDlInTelNo: '' },
  };
}

/** The provider takes a street of 50 characters and a house number of 15. */
export function billingAddressForPayment(address: BillingAddress, countryNm: string | null): PaymentAddress {
  const { name, companyNm, addLn1, addLn2, addLn3, ctryDivNm, showState, phoneNo, phoneType } = address;
  return newPaymentAddress({
    ...{ name, companyNm, addLn1, addLn2, addLn3, countryNm, phoneNo, phoneType },
    street: addLn1?.slice(0, 50),
    houseNumber: addLn2?.slice(0, 15),
    suburb: address.sbNm,
    zip: address.postCd,
    city: address.ctyNm,
    province: showState === 'N' ? ctryDivNm : '',
    state: showState === 'Y' ? ctryDivNm : '',
    countryCode: address.ctryCd,
    email: address.shippingEmail,
    phoneExt: address.extension,
  });
}

/** Of the receiver's house number it takes only 14. */
export function shippingAddressForPayment({ addLn1, addLn2, postCd, ctyNm, ctryDivNm, ctryCd }: PartyAddress): PaymentAddress {
  const street = { street: addLn1.slice(0, 50), houseNumber: addLn2?.slice(0, 14) };
  return newPaymentAddress({ ...street, zip: postCd, city: ctyNm, state: ctryDivNm, countryCode: ctryCd });
}
