import { Injectable } from '@angular/core';
import { GOOGLE_MAP_URL } from '@app/core/constants/web-addresses';
import { Failure } from '@app/core/failure';
import { webAddress } from '@app/core/settings';
import { isSecureAddress } from '../browser/secure-address';
import { AddressPart, Answer, GeocoderResult, MapLibrary, MapPoint, pointOf } from './map-library';
import { MapOptions, StreetMap } from './street-map';

const NO_MAP = 'map';

const shared = globalThis as { google?: { maps?: MapLibrary }; _GoogleMapsApi?: { mapLoaded(): void } };

/** The map provider. Its script draws maps and knows addresses; once loaded, it stays for the app's run. */
@Injectable({ providedIn: 'root' })
export class StreetMaps {
  isLoaded(): boolean {
    return !!shared.google?.maps?.Map;
  }

  /** Loads what draws maps. */
  load(key: string, language: string): Promise<void> {
    return new Promise((mapLoaded, fail) => {
      shared._GoogleMapsApi = { mapLoaded };
      addScript(GOOGLE_MAP_URL, { key, callback: '_GoogleMapsApi.mapLoaded', language }).catch(fail);
    });
  }

  /** Loads what suggests places as well. */
  async loadWithPlaces(key: string, base = GOOGLE_MAP_URL): Promise<void> {
    if (!shared.google?.maps?.places) await addScript(base, { key, libraries: 'places', language: 'en' });
  }

  draw(element: HTMLElement, options: MapOptions): StreetMap {
    return new StreetMap(library(), element, options);
  }

  /** Where an address is; nothing when it isn't known. */
  async find(address: string): Promise<MapPoint | undefined> {
    const first = (await this.geocode({ address })).at(0);
    return first && pointOf(first.geometry.location);
  }

  /** The addresses of a point, the most exact one first. */
  async addressesAt(location: MapPoint): Promise<AddressPart[][]> {
    return (await this.geocode({ location })).map((result) => result.address_components ?? []);
  }

  /** The places that somebody who types this may mean. */
  async predict(input: string, country?: string): Promise<string[]> {
    const { places } = library();
    if (!places) throw new Failure(NO_MAP);
    const request = { input, ...(country && { componentRestrictions: { country } }) };
    const found = await answered<{ description: string }>((answer) =>
      new places.AutocompleteService().getPlacePredictions(request, answer),
    );
    return found.map(({ description }) => description);
  }

  private geocode(request: { address: string } | { location: MapPoint }) {
    return answered<GeocoderResult>((answer) => new (library().Geocoder)().geocode(request, answer));
  }
}

function library(): MapLibrary {
  const maps = shared.google?.maps;
  if (!maps) throw new Failure(NO_MAP);
  return maps;
}

/** An empty list when nothing was found, a failure when the provider couldn't look. */
function answered<T>(ask: (answer: Answer<T>) => void): Promise<T[]> {
  return new Promise((resolve, reject) =>
    ask((found, status) => (['OK', 'ZERO_RESULTS'].includes(status) ? resolve(found ?? []) : reject(new Failure(NO_MAP, status)))),
  );
}

function addScript(base: string, query: Record<string, string>): Promise<unknown> {
  return new Promise((onload, reject) => {
    const url = new URL(`${webAddress(base)}/maps/api/js?${new URLSearchParams(query)}`);
    if (!isSecureAddress(url)) throw new Failure(NO_MAP);
    const onerror = () => reject(new Failure(NO_MAP));
    document.head.append(Object.assign(document.createElement('script'), { src: url.href, async: true, onload, onerror }));
  });
}
