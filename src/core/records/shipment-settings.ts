import { Indicator } from './indicator';

/** What a country asks of pickups for new shipments. */
export interface ShipmentSettings {
  pickupSettings?: {
    /** "Y" when a sender without an account of their own must book a pickup. */
    isPickupMandatoryNAUser?: Indicator;
    selectPickupByDefault?: Indicator;
    /** The total weight from which a pickup counts as heavy. */
    pickupHeavyWeightMin?: string | number;
    /** The total weight above which no pickup is possible. */
    pickupHeavyWeightMax?: string | number;
    /** Where the courier can meet the sender. */
    pickupLocations?: { countryCd: string; code: string; desc: string }[];
    enablePickupLocationOther?: boolean;
    isTSAPrivacyEnabled?: Indicator;
    tsaPrivacyLabelKey?: string;
  };
}
