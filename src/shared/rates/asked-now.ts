import { notBeforeToday } from '@app/core/utils/date-convert';
import { getTodayBkgDtm, getTodayRdTm } from '@app/core/utils/date-now';

/** When prices are asked for, by the sender's clock, and for which day. A shipping date that has passed becomes today. */
export interface Asked {
  shippingDate: string;
  rdTm: string;
  bkgDtm: string;
}

export function askedNow({ shippingDate, timezoneOffset }: { shippingDate: string; timezoneOffset?: string }): Asked {
  return {
    shippingDate: notBeforeToday(shippingDate, timezoneOffset),
    rdTm: getTodayRdTm(timezoneOffset),
    bkgDtm: getTodayBkgDtm(timezoneOffset),
  };
}
