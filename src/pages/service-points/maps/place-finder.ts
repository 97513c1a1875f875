import { inject, Injectable } from '@angular/core';
import { Globals } from '@app/core/globals/globals';
import { MapData } from '@app/core/records/map-address';
import { Geocoder } from '@app/platform/geocoder';
import { MapPoint } from '@app/platform/maps/map-library';
import { Position } from '@app/platform/position';
import { Unavailable } from '@app/platform/unavailable';
import { CacheService } from '@app/services/country/cache.service';
import { MapPlacesService } from '@app/services/places/map-places.service';
import { joined, startOf, toMapPoint } from './map-start';

const FRESH: PositionOptions = { timeout: 5000, maximumAge: 0 };

/** Finds points for the address widget with the device's own means. Each operation answers with nothing when it can't. */
@Injectable({ providedIn: 'root' })
export class PlaceFinder {
  private readonly cache = inject(CacheService);
  private readonly geocoder = inject(Geocoder);
  private readonly globals = inject(Globals);
  private readonly places = inject(MapPlacesService);
  private readonly position = inject(Position);

  /** Where the map opens. An address that isn't known is looked for with fewer and fewer of its parts. */
  async startFor(mapData: MapData): Promise<MapPoint | undefined> {
    const start = startOf(mapData);
    const known = start.at === 'point' ? start.point : start.at === 'user' ? await this.here() : undefined;
    if (known) return known;

    const first = start.at === 'user' ? this.cache.getCountryByCode(this.globals.countryCd())?.CtryNm : start.text;
    const parts = [mapData.ctryNm, mapData.postCd, mapData.city, mapData.suburb];
    for (const text of new Set([first, ...[4, 3, 2, 1].map((count) => joined(...parts.slice(0, count)))])) {
      const point = text && (await this.find(text));
      if (point) return point;
    }
    return undefined;
  }

  /** An exact position where the system offers to switch that on, or a rough one: whichever comes first. */
  async here(): Promise<MapPoint | undefined> {
    const exact = async () => {
      if (!this.position.canAskForAccuracy || !(await this.position.askForAccuracy())) throw new Unavailable('exact positions');
      return this.position.current({ ...FRESH, enableHighAccuracy: true });
    };
    return Promise.any([exact(), this.position.current(FRESH)]).then(toMapPoint, () => undefined);
  }

  async find(address: string): Promise<MapPoint | undefined> {
    try {
      return (await this.geocoder.find(address)).map(toMapPoint).at(0);
    } catch (error) {
      // A browser has no geocoder of its own
      const results = error instanceof Unavailable ? await this.places.geocode(address).catch(() => []) : [];
      return results.at(0)?.latlng;
    }
  }
}
