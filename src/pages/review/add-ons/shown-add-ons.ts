import { AddOnService } from '@app/core/records/rates';
import { AddOnsData } from '@app/core/records/shipment-details-data';
import { hasPrice } from '@app/shared/rates/charge-lines';
import { isInsurancePricingMandatory, isProtection, protectionAmong } from '@app/shared/shipment/protection';

/** The protection first, where it has a price and isn't part of the product; then all other add-ons, whatever they cost. */
export function shownAddOns(data: AddOnsData): AddOnService[] {
  const visible = data.addOnsList.filter(({ visible }) => visible === 'Y');
  const priced = visible.filter(({ price }) => hasPrice(price));
  return [
    ...(isInsurancePricingMandatory(data) ? [] : protectionAmong(priced, data)),
    ...visible.filter((service) => !isProtection(service)),
  ];
}
