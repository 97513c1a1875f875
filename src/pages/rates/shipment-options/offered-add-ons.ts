import { XKT_SERVICECODE_AA, XKT_SERVICECODE_AG } from '@app/core/constants/charges';
import { AddOnService, RateOption } from '@app/core/records/rates';
import { ChosenShipment } from '@app/core/records/shipment-details-data';
import { hasPrice } from '@app/shared/rates/charge-lines';
import { isProtection, protectionAmong, protectionCodes } from '@app/shared/shipment/protection';
import { isWithoutAccount } from './listed-products';

const SATURDAY_DELIVERY = [XKT_SERVICECODE_AA, XKT_SERVICECODE_AG];

/** The add-ons whose prices are asked for: one protection at most, then all others. */
export function addOnsToRate(shipment: ChosenShipment): AddOnService[] {
  const visible = shipment.deliveryOption.addonServices.filter(({ visible }) => visible === 'Y');
  return [...protectionAmong(visible, shipment), ...visible.filter((service) => !isProtection(service))];
}

/** Those of the rated product that are worth offering. Without an account, only what has a price is. */
export function offeredAddOns({ addonServices, deliveryOptionDetails }: RateOption, shipment: ChosenShipment): AddOnService[] {
  const isIncluded = (code: string) => SATURDAY_DELIVERY.includes(code) && deliveryOptionDetails.some((line) => line.code === code);
  return addonServices
    .filter(({ visible, price }) => !isWithoutAccount(shipment.ratesDTO) || (visible === 'Y' && hasPrice(price)))
    .filter((service) => (isProtection(service) ? protectionCodes(shipment).includes(service.code) : !isIncluded(service.code)));
}
