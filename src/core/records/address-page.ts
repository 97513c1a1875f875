import * as Pages from '../constants/address-pages';
import { Indicator } from './indicator';
import { LaneAlert } from './rates';
import { CutOffInfo, SchedulePickup } from './schedule-pickup';
import { CreateShipmentMode } from './shipment-types';
import { UserAddress } from './user-address';

/** What the address form is opened with; `addressPage` says what for. */
export type AddressPageInputs = (AddressBookInputs | PickupAddressInputs | PartyAddressInputs | BillingAddressInputs) & {
  analyticsData?: { fromModule: string; createShipmentMode?: CreateShipmentMode };
};

export interface AddressBookInputs {
  addressPage: typeof Pages.ADDRBOOK_TYPE_ADDRESSBOOK;
  /** The user's own address ("PA") or a contact's ("SA"), new or changed. */
  addressType:
    | typeof Pages.ADDRBOOK_TYPE_ADDRESSBOOK_PA
    | typeof Pages.ADDRBOOK_TYPE_ADDRESSBOOK_SA
    | typeof Pages.ADDRBOOK_TYPE_ADDRESSBOOK_PA_UPDATE
    | typeof Pages.ADDRBOOK_TYPE_ADDRESSBOOK_SA_UPDATE;
  addressData?: UserAddress;
  /** The user can't go on without an address; right after a registration the form can't even be closed. */
  isAddressMandate?: boolean;
  isNewUserRegistered?: boolean;
}

export interface PickupAddressInputs {
  addressPage: typeof Pages.ADDRBOOK_SCHEDULEPICKUP_PAGE;
  dtmData: HeldAddress & {
    /** The day whose cut-off is looked up for the address, and the account that books. */
    dateSelected: string;
    pickupAccount?: string;
  };
}

/** The sender or the receiver of a shipment. */
export interface PartyAddressInputs {
  addressPage: typeof Pages.ADDRBOOK_SHIPMENTCREATESHIPFROM_PAGE | typeof Pages.ADDRBOOK_SHIPMENTCREATESHIPTO_PAGE;
  locationType: 'origin' | 'destination';
  dtmData: HeldAddress &
    ShipmentContext & {
      /** "N" when the user has said that there is no VAT number. */
      vatTaxIDChecked?: Indicator;
    };
  isMXWalkFlow?: boolean;
  /** Customs need that number, and the address lacks it: the form says so. */
  vatTaxIDDutiableMandatoryAlert?: boolean;
  shipperEORIDutiableMandatoryAlert?: boolean;
}

export interface BillingAddressInputs {
  addressPage: typeof Pages.ADDRBOOK_BILLINGADDRESS_PAGE;
  addressData?: Partial<UserAddress>;
}

/** The address that the opener has so far; it may be empty. */
export interface HeldAddress {
  schedulePickup: SchedulePickup;
  editAddress?: boolean;
  /** The id of its entry in the address book. */
  isAddID?: string;
  isDefault?: Indicator;
  /** "Y" for a home. */
  isAddType?: Indicator;
}

/** What the rest of the shipment means for one of its addresses. */
export interface ShipmentContext {
  packageType: 'package' | 'document';
  isShipmentOnline: boolean;
  /** It is paid without an account. */
  otherAccountPayment: boolean;
  /** Chosen only at the counter in Mexico. */
  isShipmentDomestic?: Indicator;
  isShipmentExport?: Indicator;
  isShipmentImport?: Indicator;

  /** The other end, as far as it is known. */
  originCountryCd?: string;
  originCity?: string;
  originZip?: string;
  originName?: string;
  destinationCountryCd?: string;
  destinationCity?: string;
  destinationZip?: string;
  destinationName?: string;

  brevantAlertDataFrom?: LaneAlert[];
  brevantAlertDataTo?: LaneAlert[];
  shipFromBlockCountriesList?: { blockedCtry: string }[];
}

/** What the address form closes with: for the address book only that it was saved, for all others the address. */
export type AddressPageResult = { saved: true } | PickupAddressResult | ShipmentAddressResult;

export interface ChosenAddress {
  addressDetails: UserAddress;
  /** It didn't come from the address book. */
  isAddAddress: boolean;
}

export interface PickupAddressResult extends ChosenAddress {
  cutOffInfo: CutOffInfo;
  /** That of the address, like "+05:30". */
  timezoneOffset?: string;
}

/** The sender, the receiver or, without a `locationType`, the billing address. The kinds of its phones stand in the address. */
export interface ShipmentAddressResult extends ChosenAddress {
  locationType?: 'origin' | 'destination';
  ctryNm: string;
  isState: Indicator;
  /** The numbers that customs need of this party on this lane. */
  isMandatoryDutiableVATTaxDocType: Indicator;
  isMandatoryDutiableUSCI: Indicator;
  isMandatoryDutiableCRN: Indicator;
  /** "N" when the VAT number was declined with its box; empty where there is no such box. */
  vatTaxIDChecked: Indicator;
  /** The destinations that can't be paid for without an account, and whether this is one. */
  shipFromBlockCountriesList: { blockedCtry: string }[];
  isPaymentBlockCountry: boolean;
  brevantAlertDataFrom: LaneAlert[];
  brevantAlertDataTo: LaneAlert[];
}
