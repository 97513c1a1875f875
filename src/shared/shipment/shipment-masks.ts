import { GeneralSettings } from '@app/core/globals/general-settings';
import { toIndicator } from '@app/core/records/indicator';
import { ShipmentDetailsData } from '@app/core/records/shipment-details-data';
import { getMaskingInfo, HideFlags, RateMasks, UNMASKED } from '@app/shared/rates/rate-masks';

/** Nothing is masked for the counter. Online, the price also is when somebody else's account pays it. */
export function shipmentMasks(
  settings: GeneralSettings,
  { shipmentOnline, ratesDTO }: ShipmentDetailsData,
  account: HideFlags = {},
): RateMasks {
  if (!shipmentOnline) return UNMASKED;
  return getMaskingInfo(settings, ratesDTO.isThirdPartyTransportSrv ? { ...account, hideTariff: 'Y' } : account);
}

/** The masks as the chosen product carries them to the later steps. */
export function hideFlagsOf({ tariff, pickupTime, transitTime }: RateMasks): HideFlags {
  return { hideTariff: toIndicator(!!tariff), hidePickup: toIndicator(!!pickupTime), hideTransittime: toIndicator(!!transitTime) };
}

/** In the later steps only the product's own flags count: the country's setting has gone into them. */
export function productMasks(settings: GeneralSettings, product: HideFlags, shipmentOnline: boolean): RateMasks {
  return shipmentOnline ? getMaskingInfo({ ...settings, ratesTariffMasking: '' }, product) : UNMASKED;
}
