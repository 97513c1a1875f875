import { XKT_SERVICECODE_IB, XKT_SERVICECODE_IE, XKT_SERVICECODE_IG, XKT_SERVICECODE_II } from '@app/core/constants/charges';
import { toIndicator } from '@app/core/records/indicator';
import { AddOnService } from '@app/core/records/rates';
import { ChosenShipment, ShipmentDetailsData } from '@app/core/records/shipment-details-data';

// Goods are protected by insurance, documents by extended liability. Each has two codes; where both are offered, the first counts.
const INSURANCE = [XKT_SERVICECODE_IE, XKT_SERVICECODE_II];
const EXTENDED_LIABILITY = [XKT_SERVICECODE_IG, XKT_SERVICECODE_IB];

const isGoods = ({ selectedPackageType }: ShipmentDetailsData) => selectedPackageType === 'package';

export const isProtection = ({ code }: AddOnService): boolean => INSURANCE.includes(code) || EXTENDED_LIABILITY.includes(code);

/** The codes of the protection that fits what is shipped. */
export const protectionCodesFor = (goods: boolean): readonly string[] => (goods ? INSURANCE : EXTENDED_LIABILITY);
export const protectionCodes = (shipment: ShipmentDetailsData): readonly string[] => protectionCodesFor(isGoods(shipment));

export const isProtected = (shipment: ShipmentDetailsData): boolean =>
  isGoods(shipment) ? shipment.ratesDTO.isShipmentIns === 'Y' : !!shipment.ratesDTO.isExtendedLiabilitySrv;

/** Insurance that is dropped keeps its value, for when it is taken again. */
export function withProtection(shipment: ShipmentDetailsData, isWanted: boolean): ShipmentDetailsData {
  const protection = isGoods(shipment) ? { isShipmentIns: toIndicator(isWanted) } : { isExtendedLiabilitySrv: isWanted };
  return { ...shipment, ratesDTO: { ...shipment.ratesDTO, ...protection } };
}

/** The one protection that can be offered, or none. Goods have none unless the first step has asked for their insured value. */
export function protectionAmong(services: readonly AddOnService[], shipment: ShipmentDetailsData): AddOnService[] {
  if (isGoods(shipment) && !isProtected(shipment)) return [];
  return protectionCodes(shipment)
    .flatMap((code) => services.findLast((service) => service.code === code) ?? [])
    .slice(0, 1);
}

/** The product's price includes a protection that the shipment didn't ask for. */
export function isInsurancePricingMandatory({ deliveryOption, ratesDTO }: ChosenShipment): boolean {
  return deliveryOption.deliveryOptionDetails.some(
    ({ code }) =>
      (INSURANCE.includes(code) && ratesDTO.isShipmentIns === 'N') ||
      (EXTENDED_LIABILITY.includes(code) && !ratesDTO.isExtendedLiabilitySrv),
  );
}
