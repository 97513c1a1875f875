import { PAGE_SHIPMENTCREATIONDROPOFF } from '@app/core/constants/page-markers';
import { RatesData } from '@app/core/records/rates';

/** What the locator needs to show the service points near the sender that take this shipment. */
export function nearSender({ fromLocObj: sender, otherAccountPayment, shipmentOnline }: RatesData) {
  return {
    page: PAGE_SHIPMENTCREATIONDROPOFF,
    countryCd: sender.ctryCd,
    countryNm: sender.ctryNm,
    cityNm: sender.ctyNm,
    zip: sender.postCd,
    divNm: sender.ctryDivNm,
    addressLine1: sender.addLn1,
    addressLine2: sender.addLn2,
    addressLine3: sender.addLn3,
    accountUser: !otherAccountPayment,
    shipmentType: shipmentOnline ? 'ClickFlow' : 'WalkFlow',
  } as const;
}
