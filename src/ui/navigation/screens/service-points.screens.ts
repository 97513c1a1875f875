import { AddressComponent, MapData } from '@app/core/records/map-address';
import { ServicePoint, ServicePointFilter } from '@app/core/records/service-point';
import { ServicePointLocatorParams } from '@app/core/records/service-point-locator-params';

/** What both maps are opened with. */
export interface MapInputs {
  /**
   * Gets the picked address while the map is still open, so that it can show alerts above it. Its answer decides: "reset" leaves
   * the map open and clears it, "stay" leaves it as it is, anything else closes it.
   */
  callback: (address: AddressComponent) => Promise<'reset' | 'stay' | void>;
  mapData: MapData;
  /** "addLocation" allows only addresses in the user's country. */
  page: 'addLocation' | 'others';
  /** Countries that shipments can't go to. */
  scUnsupportedCountries?: readonly string[];
  /** For analytics. */
  fromModule?: string;
}

export interface ServicePointsScreens {
  /** The two maps on which an address is picked; `MapsUtil` tells which one a country has. Both are opened with `Overlays.page`. */
  'map-widget': { inputs: MapInputs; result: undefined };
  'new-map': { inputs: MapInputs; result: undefined };

  /** The service point locator as a page or tab, and as a drawer of a shipment. `ServicePointLocatorUtil` opens them. */
  'service-point-locator': { inputs: ServicePointLocatorParams | undefined };
  'shipment-creation-findservicepoint': { inputs: { data: ServicePointLocatorParams }; result: undefined };

  /** Picks one of the stored service points of the user's country. */
  'select-service-point-drawer': { result: ServicePoint };
  /** Picks one state of that list, or "common_all". */
  'service-point-filter': {
    inputs: { servicePointFilter: { servicePointFilterList: readonly ServicePointFilter[] } };
    result: ServicePointFilter;
  };

  /** Asks whether the app may use the position. */
  'locationaccess-popover': { result: 'allow' | 'skip' };
  /** Tells how to allow it later. */
  'locationaccess-skip-popover': { result: 'back' | 'ok' };
}
