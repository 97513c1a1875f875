import { LocObj } from '@app/core/records/rates';
import { PricedFlows } from './quote.screens';

export type LocationType = 'origin' | 'editOrigin' | 'destination' | 'editDestination';

/** What decides which destinations a quote can have. */
export interface GetRatesConfig extends PricedFlows {
  /** A signed-in user with a customer account for rates. */
  isAccountUser: boolean;
  originCountryCd?: string;
  destinationCountryCd?: string;
}

/** One end of a quote. The keys say "from" for either end. */
export interface ShippingCountryDrawerResult {
  fromCountry: string;
  fromCountryCd: string;
  frompostCode: string;
  fromCity: string;
  fromSuburb: string;
  fromState: string;
  fromStateCd: string;
  fromProvince: string;
  fromProvinceCd: string;
  /** "Y" when the state counts, "N" when the province does. */
  isState: 'Y' | 'N';
}

export interface PlacesScreens {
  /** Picks and verifies one end of a quote. Saving also sets `quoteSenderSrvACd` or `quoteReceiverSrvACd` in `Globals`. */
  shippingcountrydrawer: {
    inputs: {
      locationType: LocationType;
      /** For a destination: the country of the origin. */
      countryCode?: string;
      /** The place that is edited. */
      locationDetails?: LocObj;
      getRatesConfig: GetRatesConfig;
    };
    result: ShippingCountryDrawerResult;
  };

  /** A sanction notice and lane alerts, all markup. `LaneNotices` opens it. */
  'lanealert-popover': {
    inputs: { isUNSanctionedCtry: boolean; unSanctionedDesc: string; isBrevantAlert: boolean; brevantAlertDesc: readonly string[] };
    result: undefined;
  };
}
