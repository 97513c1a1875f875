import { LibraryMap, LibraryMarker, MapBounds, MapLibrary, MapPoint, pointOf } from './map-library';
import { onWheelZoom } from './wheel-zoom';

export interface MapOptions {
  center: MapPoint;
  zoom: number;
  /** The middle stays where it is while zooming, for a pin that stands there. */
  zoomsAroundCenter?: boolean;
}

const CLOSEST_ZOOM = 21;

const WITHOUT_CONTROLS = {
  mapTypeId: 'roadmap',
  gestureHandling: 'greedy',
  controlSize: 25,
  clickableIcons: false,
  fullscreenControl: false,
  mapTypeControl: false,
  streetViewControl: false,
  zoomControl: false,
};

/** A map on the screen, with at most one marker. */
export class StreetMap {
  private readonly map: LibraryMap;
  private marker?: LibraryMarker;

  constructor(
    private readonly library: MapLibrary,
    element: HTMLElement,
    { center, zoom, zoomsAroundCenter = false }: MapOptions,
  ) {
    const gestures = { scrollwheel: !zoomsAroundCenter, disableDoubleClickZoom: zoomsAroundCenter };
    this.map = new library.Map(element, { ...WITHOUT_CONTROLS, ...gestures, center, zoom });
    if (!zoomsAroundCenter) return;
    this.map.addListener('dblclick', () => this.setZoom(this.zoom() + 1));
    onWheelZoom(element, (steps) => this.setZoom(this.zoom() + steps));
  }

  center(): MapPoint {
    return pointOf(this.map.getCenter());
  }

  /** The south-west and north-east corners of what is shown; nothing before the map is drawn. */
  corners(): [MapPoint, MapPoint] | undefined {
    const bounds = this.map.getBounds();
    return bounds && [pointOf(bounds.getSouthWest()), pointOf(bounds.getNorthEast())];
  }

  zoom(): number {
    return this.map.getZoom();
  }

  setZoom(zoom: number): void {
    this.map.setZoom(Math.max(0, Math.min(zoom, CLOSEST_ZOOM)));
  }

  moveTo(point: MapPoint): void {
    this.map.setCenter(point);
  }

  glideTo(point: MapPoint): void {
    this.map.panTo(point);
  }

  fit(bounds: MapBounds): void {
    this.map.fitBounds(bounds);
  }

  onDragEnd(handler: () => void): void {
    this.map.addListener('dragend', handler);
  }

  onTap(handler: (point: MapPoint) => void): void {
    this.map.addListener('click', ({ latLng }) => handler(pointOf(latLng)));
  }

  /** Takes the former marker's place; `dropped` hears where the user drags it. */
  setMarker(position: MapPoint, title: string, dropped: (point: MapPoint) => void): void {
    this.marker?.setMap(null);
    this.marker = new this.library.Marker({ map: this.map, position, title, draggable: true });
    this.marker.addListener('dragend', ({ latLng }) => dropped(pointOf(latLng)));
  }
}
