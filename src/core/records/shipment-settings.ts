import { Indicator } from './indicator';
import { InsuranceAudience } from './shipment-types';

/** What a country asks of pickups for new shipments. */
export interface ShipmentSettings {
  pickupSettings?: PickupSettings;
}

export interface PickupSettings {
  /** "Y" when a sender without an account of their own must book a pickup. */
  isPickupMandatoryNAUser?: Indicator;
  selectPickupByDefault?: Indicator;
  /** The total weight from which a pickup counts as heavy. */
  pickupHeavyWeightMin?: string | number;
  /** The total weight above which no pickup is possible. */
  pickupHeavyWeightMax?: string | number;
  pickupLocations?: PickupLocation[];
  enablePickupLocationOther?: boolean;
  isTSAPrivacyEnabled?: Indicator;
  tsaPrivacyLabelKey?: string;
}

/** Where the courier can meet the sender. */
export interface PickupLocation {
  countryCd: string;
  code: string;
  desc: string;
}

/** Whether shipments of a kind can be insured. */
export interface InsuranceSetting {
  /** "II" or "IE" for packages, any other for documents. */
  type: string;
  active: Indicator;
  mandatory: Indicator;
  /** "Y" to show the terms before. */
  tncPopup: Indicator;
  /** Everybody when there is none. */
  shipmentType?: InsuranceAudience;
}

/** A unit in which items are counted, as the backend lists it. */
export interface UnitOfMeasure {
  code: string;
  desc: string;
  uomForPrint: string;
  isDefault: Indicator;
  active: Indicator;
}

/** What a shipment can be sent for, as the backend lists it. */
export interface PurposeSetting {
  type: string;
  active: Indicator;
  label: string;
  /** Its translation comes before `label`. */
  labelKey?: string;
  exportType?: string;
  exportTypeLabel?: string;
  tradingTransactionType?: string;
  invoiceType?: string;
}

/** Who bears costs and risks. */
export interface TermsOfTrade {
  code: string;
  value: string;
  active: Indicator;
  default: Indicator;
}

/** A customs procedure of an export with a master reference number. */
export interface CustomsProcedure {
  code: string;
  label: string;
  /** Its text at the backend comes before `label`. */
  labelKey: string;
  default: Indicator;
}

/** One value of a setting. */
export interface SettingValue {
  value: string;
}
