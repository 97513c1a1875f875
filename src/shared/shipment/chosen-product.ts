import { RateOption } from '@app/core/records/rates';
import { costLinesOf } from '@app/shared/rates/cost-lines';
import { flags, indicators, texts } from './fields';

/** A rated product as the later steps read it, with its charges as cost lines. */
export function chosenProduct(option: RateOption): RateOption {
  return {
    ...texts(option, 'name', 'productCode', 'productLocalCode', 'amount', 'currency', 'ratesAccountTypeADT'),
    ...texts(option, 'chargeableWeight', 'volumetricWeight', 'latestBooking', 'puDate', 'puStartTime', 'serviceEndTime'),
    ...texts(option, 'eddDate', 'eddTime', 'quotedDlvdtm', 'quotedDlvdtmOffSet', 'quotedDlvdtmTycd'),
    ...texts(option, 'senderSrvaCd', 'senderFcId', 'senderFcCd', 'receiverSrvaCd', 'receiverFcId', 'receiverFcCd'),
    ...flags(option, 'isLabelless', 'isPLT'),
    ...indicators(option, 'hideTariff', 'hidePickup', 'hideTransittime'),
    windowCutOffTimes: option.windowCutOffTimes,
    optionalServices: option.optionalServices,
    addonServices: [],
    deliveryOptionDetails: [],
    deliveryOptionDetailsNew: costLinesOf(option.deliveryOptionDetails),
  };
}
