import { computed, DestroyRef, inject, Injectable, signal } from '@angular/core';
import { Latest } from '@app/core/latest';
import { MapPoint } from '@app/platform/maps/map-library';
import { StreetMap } from '@app/platform/maps/street-map';
import { StreetMaps } from '@app/platform/maps/street-maps';
import { SharedCookie } from '@app/platform/stores/shared-cookie';
import { AddressResult, MapPlacesService, PlaceSuggestion } from '@app/services/places/map-places.service';
import { isValidated, typedPoint } from './widget-rules';

/** An address that the widget shows. */
export interface Located {
  result: AddressResult;
  isValidated: boolean;
}

const START_ZOOM = 16;
const HOUSE_ZOOM = 17;
const FEWEST_CHARACTERS = 3;
const MOST_SUGGESTIONS = 5;
const USER_ID = { namespace: 'address-widget', cookie: 'ZIZIRIDIRU_ADDRESS_WIDGET_USERID', days: 730 };

/** A search and a map that moves under a pin: turns what is typed, chosen or pointed at into an address of the places service. */
@Injectable()
export class AddressWidget {
  private readonly destroyRef = inject(DestroyRef);
  private readonly maps = inject(StreetMaps);
  private readonly places = inject(MapPlacesService);
  private readonly latestSearch = new Latest();
  private readonly latestLookUp = new Latest();
  private map?: StreetMap;
  private cookie?: SharedCookie;
  /** Ties the suggestions of one search to the choice that ends it. */
  private sessionToken?: string;

  /** Suggestions come from this country only; empty for all. */
  countryCode = '';

  readonly text = signal('');
  readonly suggestions = signal<readonly PlaceSuggestion[]>([]);
  /** How the last look-up stands, and what came of a search since. */
  readonly lookUp = signal<'none' | 'running' | 'notFound' | 'failed' | Located>('none');
  readonly searchOutcome = signal<'noSuggestion' | 'failed' | undefined>(undefined);

  readonly located = computed(() => {
    const lookUp = this.lookUp();
    return typeof lookUp === 'object' ? lookUp : undefined;
  });

  /** The text was typed after the last look-up. */
  readonly isUnsearched = signal(false);

  readonly pinUrl = computed(() => {
    const colour = this.located()?.isValidated ? 'green' : this.lookUp() === 'notFound' ? 'orange' : 'red';
    return `${this.places.baseUrl}/images/${colour}-pin.png`;
  });

  /** Fails when the map's script can't be had. */
  async open(element: HTMLElement, center: MapPoint): Promise<void> {
    if (!this.cookie) void this.shareUserId();
    if (!this.maps.isLoaded()) await this.maps.load(await this.places.mapKey(), this.places.lang);
    if (this.destroyRef.destroyed) return;
    const map = this.maps.draw(element, { center: this.located()?.result.latlng ?? center, zoom: START_ZOOM, zoomsAroundCenter: true });
    map.onDragEnd(() => void this.lookAt(map.center()));
    this.map = map;
  }

  async suggest(text: string): Promise<void> {
    const call = this.latestSearch.next();
    this.searchOutcome.set(undefined);
    if (text.length < FEWEST_CHARACTERS || !text.trim()) return this.suggestions.set([]);
    this.sessionToken ??= crypto.randomUUID();
    const area = { country: this.countryCode, corners: this.map?.corners() };
    const found = await this.places.autocomplete(text, MOST_SUGGESTIONS, area, this.sessionToken).catch(logged);
    if (call.aborted) return;
    if (!found) return this.searchOutcome.set('failed');
    const typed = this.text().toLowerCase();
    this.suggestions.set(found.filter(({ address }) => address.toLowerCase().includes(typed)).slice(0, MOST_SUGGESTIONS));
    if (!this.suggestions().length) this.searchOutcome.set('noSuggestion');
  }

  async choose(suggestion: PlaceSuggestion): Promise<void> {
    const result = await this.find(async () => [await this.places.placeDetails(suggestion, this.sessionToken)]);
    if (!result) return;
    this.sessionToken = undefined;
    this.show(result, result.latlng);
    if (result.bounds) this.map?.fit(result.bounds);
    else this.map?.setZoom(Math.max(this.map.zoom(), HOUSE_ZOOM));
  }

  /** The pin goes to typed coordinates, or to the address that is found for the text. */
  async search(text: string): Promise<void> {
    const point = typedPoint(text);
    if (point) return this.lookAt(point);
    const result = await this.find(() => this.places.geocode(text, this.map?.corners()));
    if (result) this.show(result, result.latlng);
  }

  /** Moves the map there, and looks for the address under the pin. */
  async lookAt(pin: MapPoint): Promise<void> {
    this.map?.moveTo(pin);
    const result = await this.find(() => this.places.reverseGeocode(pin));
    if (result) this.show(result, pin);
  }

  /** The first result of a look-up; nothing when it fails, finds none or is overtaken. */
  private async find(ask: () => Promise<AddressResult[]>): Promise<AddressResult | undefined> {
    const call = this.latestLookUp.next();
    this.latestSearch.next();
    this.searchOutcome.set(undefined);
    this.isUnsearched.set(false);
    this.lookUp.set('running');
    const results = await ask().catch(logged);
    if (call.aborted) return undefined;
    if (!results?.length) this.lookUp.set(results ? 'notFound' : 'failed');
    return results?.[0];
  }

  private show(result: AddressResult, pin: MapPoint): void {
    this.map?.moveTo(pin);
    if (result.formattedAddress) this.text.set(result.formattedAddress);
    this.lookUp.set({ result, isValidated: isValidated(result, pin) });
  }

  /** The places service knows a user by the same id wherever its widget is shown. */
  private async shareUserId(): Promise<void> {
    const cookie = (this.cookie = new SharedCookie(this.places.baseUrl, USER_ID.namespace, USER_ID.cookie));
    this.destroyRef.onDestroy(() => cookie.close());
    this.places.userId = (await cookie.read()) ?? crypto.randomUUID();
    await cookie.write(this.places.userId, USER_ID.days);
  }
}

function logged(error: unknown): undefined {
  console.error('The places service did not answer', error);
}
