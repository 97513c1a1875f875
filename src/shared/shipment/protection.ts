import { EVENT_RESETEXTENDEDLIABILITY, EVENT_RESETSHIPMENTINSURANCE } from '@app/core/constants/channels';
import { XKT_SERVICECODE_IB, XKT_SERVICECODE_IE, XKT_SERVICECODE_IG, XKT_SERVICECODE_II } from '@app/core/constants/charges';
import { Events } from '@app/core/events';
import { AddOnService, RatesRequest } from '@app/core/records/rates';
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

export function withProtection<T extends ShipmentDetailsData>(shipment: T, isWanted: boolean): T {
  const insurance = insuranceOf(isWanted, shipment.ratesDTO.insuredValue);
  return withRequest(shipment, isGoods(shipment) ? insurance : { isExtendedLiabilitySrv: isWanted });
}

export function insuranceOf(isWanted: boolean, insuredValue?: string | number | null): Partial<RatesRequest> {
  return isWanted ? { isShipmentIns: 'Y', insuredValue: insuredValue ?? undefined } : { isShipmentIns: 'N', insuredValue: null };
}

/** Tells the steps below how the shipment is protected by now. */
export function publishProtection(events: Events, shipment: ShipmentDetailsData): void {
  const insuranceTerms = isProtected(shipment);
  if (isGoods(shipment))
    events.publish(EVENT_RESETSHIPMENTINSURANCE, { insuranceTerms, insuredValue: shipment.ratesDTO.insuredValue ?? null });
  else events.publish(EVENT_RESETEXTENDEDLIABILITY, { insuranceTerms });
}

/** The shipment with the values of its invoice. */
export function withValues<T extends ShipmentDetailsData>(
  shipment: T,
  { declaredValue, insuredValue }: { declaredValue: number; insuredValue: number },
): T {
  return withRequest(shipment, { declaredValue, ...(shipment.ratesDTO.isShipmentIns === 'Y' && { insuredValue }) });
}

export function withRequest<T extends ShipmentDetailsData>(shipment: T, changes: Partial<RatesRequest>): T {
  return { ...shipment, ratesDTO: { ...shipment.ratesDTO, ...changes } };
}
