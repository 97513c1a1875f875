import { FinalData } from '@app/core/records/final-data';
import { formatShippingDate, isDayAndTime } from '@app/core/utils/date-convert';
import { getTodayDeviceOffset2 } from '@app/core/utils/date-now';
import { pickupOffset } from '@app/shared/pickup/pickup-cut-off';
import { bookableUntil } from '@app/shared/pickup/pickup-window';
import { deliveryUntil } from '@app/shared/pickup/product-cut-off';

/** What was chosen for a shipment: the day it goes, the courier's window, and the price with its delivery day. */
export type Choice = 'shippingDate' | 'pickup' | 'offer';

/** The time at a UTC offset, as YYYY-MM-DDTHH:mm:ss; without an offset, the device's. */
export type Clock = (timezoneOffset?: string) => string;

/** The choices that can't be had any more, because time has gone on. What isn't a time at all has passed too, and so is never sent. */
export function whatHasPassed(shipment: FinalData, clock: Clock = getTodayDeviceOffset2): Choice[] {
  const { ratesDTOData: rates, schedulePickup } = shipment;
  const [product] = shipment.deliveryOptionsData;
  const atSender = clock(rates.timezoneOffset);
  const limits: [choice: Choice, until: string, now: string][] = [
    ['shippingDate', endOf(formatShippingDate(rates.shippingDate)), atSender],
    // A price is that of the day on which it was given.
    ['offer', endOf(rates.bkgDtm?.slice(0, 10)), atSender],
    ['offer', deliveryUntil(product) ?? atSender, atSender],
  ];
  if (rates.isSchedulepickup && schedulePickup) limits.push(['pickup', courierUntil(shipment), clock(pickupOffset(rates, schedulePickup))]);
  return [...new Set(limits.filter(([, until, now]) => !isDayAndTime(until) || until < now).map(([choice]) => choice))];
}

const endOf = (day = '') => `${day}T23:59:59`;

function courierUntil({ schedulePickup, cutOffInfo }: FinalData): string {
  const { puDate = '', readyTime = '', closeTime = '' } = schedulePickup ?? {};
  const closingTime = isDayAndTime(`${puDate}T${readyTime}`) ? `${puDate}T${closeTime.slice(0, 5)}` : '';
  return cutOffInfo?.publishDt === puDate ? bookableUntil({ closingTime }, cutOffInfo) : closingTime;
}
