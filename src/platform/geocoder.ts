/*
 * Looks up places for an address, or for a point, through a native plugin that is imported only
 * when a method runs on a phone. In a browser both methods reject with Unavailable before any
 * import.
 */
import { Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { Coordinates } from './position';
import { Unavailable } from './unavailable';

export interface Place extends Coordinates {
  countryCode: string;
}

/** The phone's own knowledge of places, the best match first. A browser has none. */
@Injectable({ providedIn: 'root' })
export class Geocoder {
  async find(address: string): Promise<Place[]> {
    if (!Capacitor.isNativePlatform()) throw new Unavailable('geocoder');
    const { NativeGeocoder } = await import('@capgo/nativegeocoder');
    return (await NativeGeocoder.forwardGeocode({ addressString: address })).addresses;
  }

  /**
   * Hands on just the two coordinates, so a whole Place can be given without its other fields
   * reaching the plugin.
   */
  async placesAt({ latitude, longitude }: Coordinates): Promise<Place[]> {
    if (!Capacitor.isNativePlatform()) throw new Unavailable('geocoder');
    const { NativeGeocoder } = await import('@capgo/nativegeocoder');
    return (await NativeGeocoder.reverseGeocode({ latitude, longitude })).addresses;
  }
}
