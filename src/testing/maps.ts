import { Provider } from '@angular/core';
import { AddressPart, GeocoderResult, MapPoint } from '@app/platform/maps/map-library';
import { MapOptions, StreetMap } from '@app/platform/maps/street-map';
import { StreetMaps } from '@app/platform/maps/street-maps';
import { Public } from './device';

/** The map provider without its script: addresses come from the test's carrier, and the test moves the map as a user would. */
export class TestMaps implements Public<StreetMaps> {
  /** The key with which the script was loaded. */
  key?: string;
  shown?: TestMap;

  isLoaded = () => !!this.key;
  load = async (key: string) => void (this.key = key);
  loadWithPlaces = this.load;
  draw = (_: HTMLElement, { center }: MapOptions) => (this.shown = new TestMap(center)) as unknown as StreetMap;

  find = async (address: string): Promise<MapPoint | undefined> => (await ask('geocode', { address }))[0]?.geometry.location;

  addressesAt = async ({ lat, lng }: MapPoint): Promise<AddressPart[][]> =>
    (await ask('geocode', { lat: `${lat}`, lng: `${lng}` })).map((result: GeocoderResult) => result.address_components);

  predict = async (input: string, country = ''): Promise<string[]> =>
    (await ask('predictions', { input, country })).map((row: { description: string }) => row.description);
}

export const provideTestMaps = (maps: TestMaps): Provider => ({ provide: StreetMaps, useValue: maps });

class TestMap implements Public<StreetMap> {
  private dragged?: () => void;
  tap?: (point: MapPoint) => void;

  constructor(private middle: MapPoint) {}

  center = () => this.middle;
  corners = (): [MapPoint, MapPoint] => [this.middle, this.middle];
  zoom = () => 16;
  setZoom = () => undefined;
  fit = () => undefined;
  setMarker = () => undefined;
  moveTo = (point: MapPoint) => void (this.middle = point);
  glideTo = this.moveTo;
  onDragEnd = (handler: () => void) => void (this.dragged = handler);
  onTap = (handler: (point: MapPoint) => void) => void (this.tap = handler);

  dragTo(point: MapPoint): void {
    this.moveTo(point);
    this.dragged?.();
  }
}

async function ask(path: string, query: Record<string, string>) {
  return (await fetch(`/pages/map/${path}?${new URLSearchParams(query)}`)).json();
}
