import { MapData } from '@app/core/records/map-address';
import { MapPoint } from '@app/platform/maps/map-library';
import { Coordinates } from '@app/platform/position';

/** Where a map opens: at a point that is known, at an address that must be looked up, or where the user is. */
export type MapStart = { at: 'point'; point: MapPoint; text: string } | { at: 'address'; text: string } | { at: 'user' };

export function startOf({ lat, lgtd, location, decodeAddress, lastTappedFromPelmo }: MapData): MapStart {
  const point = { lat: Number(lat), lng: Number(lgtd) };
  if (location || (point.lat && point.lng && !lastTappedFromPelmo)) return { at: 'point', point, text: location || decodeAddress };
  return decodeAddress || lastTappedFromPelmo ? { at: 'address', text: decodeAddress } : { at: 'user' };
}

export const toMapPoint = ({ latitude, longitude }: Coordinates): MapPoint => ({ lat: latitude, lng: longitude });

/** The parts that have a value, with commas between them. */
export const joined = (...parts: (string | undefined)[]): string => parts.filter(Boolean).join(', ');
