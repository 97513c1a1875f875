/*
 * The part of the map provider's script interface that the app and the locator use, played with Leaflet.
 * Tiles, addresses and suggestions come from the carrier that served this script.
 */
(() => {
  // Keeps this copy of Leaflet private and gives `window.L` back to whatever held it before.
  const L = window.L.noConflict();
  // `document.currentScript` is set only while the script first runs, so it is read here and not
  // in a later callback.
  const source = new URL(document.currentScript.src);
  // What precedes the script's own path is the mount path: /pages/map/maps/api/js leaves
  // /pages/map.
  const base = source.origin + source.pathname.replace('/maps/api/js', '');

  const style = Object.assign(document.createElement('link'), { rel: 'stylesheet', href: `${base}/leaflet.css` });
  document.head.append(style);

  // Leaflet holds coordinates as plain numbers, while callers of this interface expect `lat()` and
  // `lng()` to be functions.
  const toLatLng = ({ lat, lng }) => ({ lat: () => lat, lng: () => lng });

  async function ask(path, query) {
    const reply = await fetch(`${base}/${path}?${new URLSearchParams(query)}`);
    if (!reply.ok) throw new Error(`HTTP ${reply.status}`);
    return reply.json();
  }

  /** Answers the provider's way: with what was found and a status. */
  function answer(found, callback) {
    // Both handlers go to one `then`, so an error thrown inside the callback does not call it a
    // second time with UNKNOWN_ERROR.
    found.then(
      (list) => callback(list, list.length ? 'OK' : 'ZERO_RESULTS'),
      () => callback(null, 'UNKNOWN_ERROR'),
    );
  }

  class StreetMap {
    constructor(element, { center, zoom, scrollwheel, disableDoubleClickZoom }) {
      this.leaflet = L.map(element, {
        center,
        zoom,
        minZoom: 3,
        maxZoom: 21,
        inertia: false,
        zoomControl: false,
        attributionControl: false,
        trackResize: false,
        scrollWheelZoom: scrollwheel !== false,
        doubleClickZoom: !disableDoubleClickZoom,
      });
      L.tileLayer(`${base}/tiles/{z}/{x}/{y}`, { maxZoom: 21 }).addTo(this.leaflet);
      element.style.background = 'none';
      // Watches the element itself, which also catches changes of layout that leave the window's
      // size alone. Leaflet's own window tracking is switched off above.
      new ResizeObserver(() => this.leaflet.invalidateSize()).observe(element);
    }

    addListener(name, handler) {
      // Events such as a change of zoom have no position, and their handlers get an undefined
      // `latLng`.
      this.leaflet.on(name, ({ latlng }) => handler({ latLng: latlng && toLatLng(latlng) }));
    }

    getCenter() {
      return toLatLng(this.leaflet.getCenter());
    }

    setCenter(point) {
      this.leaflet.panTo(point, { animate: false });
    }

    panTo(point) {
      this.leaflet.panTo(point);
    }

    getZoom() {
      return this.leaflet.getZoom();
    }

    setZoom(zoom) {
      this.leaflet.setZoom(zoom, { animate: false });
    }

    getBounds() {
      const bounds = this.leaflet.getBounds();
      return { getSouthWest: () => toLatLng(bounds.getSouthWest()), getNorthEast: () => toLatLng(bounds.getNorthEast()) };
    }

    fitBounds({ north, south, east, west }) {
      this.leaflet.fitBounds(L.latLngBounds([south, west], [north, east]), { animate: false });
    }
  }

  class Marker {
    constructor({ map, position, title, draggable }) {
      // The anchor is the middle of the bottom edge of the 32 by 40 icon, so the pin's tip marks
      // the position. Pins are served from the root of the origin, not from `base`.
      const icon = L.icon({ iconUrl: `${source.origin}/images/red-pin.png`, iconSize: [32, 40], iconAnchor: [16, 40] });
      this.leaflet = L.marker(position, { icon, title, alt: title || 'Marker', draggable }).addTo(map.leaflet);
    }

    addListener(name, handler) {
      // Reads the position from the marker when the event fires, so after a drag the handler gets
      // the new place.
      this.leaflet.on(name, () => handler({ latLng: toLatLng(this.leaflet.getLatLng()) }));
    }

    setMap(map) {
      if (map) this.leaflet.addTo(map.leaflet);
      else this.leaflet.remove();
    }
  }

  class Geocoder {
    geocode({ address, location }, callback) {
      // A location wins over an address, and its `lat` and `lng` must be plain numbers because
      // they become the query. Results get function coordinates like those of the map.
      const withPoint = (result) => ({ ...result, geometry: { location: toLatLng(result.geometry.location) } });
      answer(
        ask('geocode', location ?? { address }).then((results) => results.map(withPoint)),
        callback,
      );
    }
  }

  class AutocompleteService {
    getPlacePredictions({ input, componentRestrictions }, callback) {
      answer(ask('predictions', { input, country: componentRestrictions?.country ?? '' }), callback);
    }
  }

  const hasPlaces = source.searchParams.get('libraries') === 'places';
  window.google = { maps: { Map: StreetMap, Marker, Geocoder, ...(hasPlaces && { places: { AutocompleteService } }) } };

  const callback = source.searchParams.get('callback');
  // Waits for the stylesheet, so the map is not built without its layout rules. A dotted name is
  // followed from `window` only then: 'app.ready' calls `window.app.ready`.
  if (callback) style.addEventListener('load', () => callback.split('.').reduce((holder, name) => holder[name], window)());
})();
