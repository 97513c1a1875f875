import { AddOnService, RateOption } from '@app/core/records/rates';
import { AddOnsData } from '@app/core/records/shipment-details-data';
import { hasPrice } from '@app/shared/rates/charge-lines';
import { isInsurancePricingMandatory, isProtection, protectionAmong } from '@app/shared/shipment/protection';

/** The protection first, where it has a price and isn't part of the product; then all other add-ons, whatever they cost. */
export function shownAddOns(data: AddOnsData): AddOnService[] {
  const visible = data.addOnsList.filter(({ visible }) => visible === 'Y');
  const priced = visible.filter(({ price }) => price && price !== '0.000');
  return [
    ...(isInsurancePricingMandatory(data) ? [] : protectionAmong(priced, data)),
    ...visible.filter((service) => !isProtection(service)),
  ];
}

/**
 * The product's price without the protection that it was rated with, where that is one of the add-ons. Ticked, it is listed with a price
 * of its own; unticked, it isn't paid at all.
 */
export function productAlone({ deliveryOption: product }: AddOnsData, shown: readonly AddOnService[]): RateOption {
  const charge = shown.some(isProtection) && product.deliveryOptionDetails.find(({ code = '' }) => isProtection({ code }));
  if (!charge || !hasPrice(product.amount) || !hasPrice(charge.productPrice)) return product;
  return {
    ...product,
    amount: (Number(product.amount) - Number(charge.productPrice)).toFixed(3),
    deliveryOptionDetails: product.deliveryOptionDetails.filter((line) => line !== charge),
  };
}
