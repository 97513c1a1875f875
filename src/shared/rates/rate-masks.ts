import { GeneralSettings } from '@app/core/globals/general-settings';
import { RateOption } from '@app/core/records/rates';

/** What is shown in place of prices, pickup times and delivery times; an empty text where they may be seen. */
export interface RateMasks {
  tariff: string;
  pickupTime: string;
  transitTime: string;
}

export const UNMASKED: RateMasks = { tariff: '', pickupTime: '', transitTime: '' };

/** What is hidden whatever the country says: a product carries these for its account. */
export type HideFlags = Pick<RateOption, 'hideTariff' | 'hidePickup' | 'hideTransittime'>;

/** The country can mask the prices, an account all three. */
export function getMaskingInfo(settings: GeneralSettings, { hideTariff, hidePickup, hideTransittime }: HideFlags = {}): RateMasks {
  const mask = (isMasked: boolean, format: string) => (isMasked ? format || '*****' : '');
  return {
    tariff: mask(hideTariff === 'Y' || settings.ratesTariffMasking === 'Y', settings.shipmentCreationMaskingTariff),
    pickupTime: mask(hidePickup === 'Y', settings.shipmentCreationMaskingPT),
    transitTime: mask(hideTransittime === 'Y', settings.shipmentCreationMaskingTT),
  };
}
