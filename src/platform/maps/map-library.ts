/** What the app uses of the map provider's script. */

export interface MapPoint {
  lat: number;
  lng: number;
}

export interface MapBounds {
  north: number;
  south: number;
  east: number;
  west: number;
}

/** One part of a geocoded address, like its street or city. */
export interface AddressPart {
  long_name: string;
  short_name: string;
  types: string[];
}

/**
 * The library's points give their coordinates through methods, while MapPoint holds plain numbers;
 * pointOf turns the one into the other.
 */
export interface LibraryPoint {
  lat(): number;
  lng(): number;
}

interface Listened {
  addListener(name: string, handler: (event: { latLng: LibraryPoint }) => void): unknown;
}

export interface LibraryMap extends Listened {
  getCenter(): LibraryPoint;
  setCenter(point: MapPoint): void;
  panTo(point: MapPoint): void;
  getZoom(): number;
  setZoom(zoom: number): void;
  getBounds(): { getSouthWest(): LibraryPoint; getNorthEast(): LibraryPoint } | undefined;
  fitBounds(bounds: MapBounds): void;
}

export interface LibraryMarker extends Listened {
  /**
   * Typed to take null alone, which takes the marker off its map. StreetMap.setMarker does so
   * before it makes the next one, which keeps the map at one marker.
   */
  setMap(map: null): void;
}

export interface GeocoderResult {
  /**
   * May be absent; StreetMaps.addressesAt then gives an empty list for this result.
   */
  address_components?: AddressPart[];
  geometry: { location: LibraryPoint };
}

/**
 * `found` may be null, so the status decides: StreetMaps resolves for OK and ZERO_RESULTS, with
 * null as an empty list, and rejects for other statuses.
 */
export type Answer<T> = (found: T[] | null, status: string) => void;

export interface MapLibrary {
  Map: new (element: HTMLElement, options: object) => LibraryMap;
  Marker: new (options: { map: LibraryMap; position: MapPoint; title: string; draggable: boolean }) => LibraryMarker;
  Geocoder: new () => {
    geocode(request: { address: string } | { location: MapPoint }, answer: Answer<GeocoderResult>): unknown;
  };
  /** Only where the script was asked for it. */
  places?: {
    AutocompleteService: new () => {
      getPlacePredictions(
        request: { input: string; componentRestrictions?: { country: string } },
        answer: Answer<{ description: string }>,
      ): unknown;
    };
  };
}

export const pointOf = (point: LibraryPoint): MapPoint => ({ lat: point.lat(), lng: point.lng() });
