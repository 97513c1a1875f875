/*
 * Keeps one decoded address in step with the marker and hands it over on confirming. Typed or
 * chosen text is turned into a point, a point is drawn and marked, and the marker's point is
 * decoded into the address and the text; taps, drops and the user's position join this path at the
 * point. Both kinds of look-up go through lookUp, which forgets the former address and lets only
 * the latest call have an effect. The map itself is created with the first point to show, after
 * the script has loaded, and is moved from then on.
 */
import { Component, computed, DestroyRef, inject, OnInit, signal, viewChild } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Attempt } from '@app/core/attempt';
import { Failure } from '@app/core/failure';
import { Globals } from '@app/core/globals/globals';
import { Latest } from '@app/core/latest';
import { AddressComponent } from '@app/core/records/map-address';
import { getCountryCodeForMap } from '@app/core/utils/country-code-util';
import { validateEmojiInput } from '@app/core/utils/string-util';
import { DeviceInfo } from '@app/platform/device-info';
import { MapPoint } from '@app/platform/maps/map-library';
import { StreetMap } from '@app/platform/maps/street-map';
import { StreetMaps } from '@app/platform/maps/street-maps';
import { CacheService } from '@app/services/country/cache.service';
import { MapsUtil } from '@app/shared/places/maps-util';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { UNSUPPORTED } from '@app/ui/forms/rules';
import { Overlays } from '@app/ui/navigation/overlays';
import { ButtonBarComponent } from '@app/ui/parts/button-bar.component';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { IconButtonComponent } from '@app/ui/parts/icon-button.component';
import { PageHeaderComponent } from '@app/ui/parts/page-header.component';
import { AppendTerritoryPipe } from '@app/ui/pipes/append-territory.pipe';
import { MapPicker } from './map-picker';
import { MapStageComponent, MapState } from './map-stage.component';
import { startOf } from './map-start';
import { MarkerPosition } from './marker-position';
import { androidMapUrl, pickedAddress } from './picked-address';
import { NOT_AVAILABLE, OTHER_COUNTRY } from './refusals';

const ZOOM = 15;

/** Picks an address on the provider's map by searching, tapping or dragging the marker, and hands it to the opener's callback. */
@Component({
  selector: 'app-new-map',
  imports: [
    AppendTerritoryPipe,
    ButtonBarComponent,
    ButtonComponent,
    IconButtonComponent,
    MapStageComponent,
    PageHeaderComponent,
    TranslatePipe,
  ],
  providers: [MarkerPosition],
  template: `
    <app-page-header [heading]="'map_locate' | translate">
      <button appIconButton icon="close" [label]="'ui_close' | translate" (click)="goBack()"></button>
    </app-page-header>
    <app-map-stage
      [state]="state()"
      [placeholder]="'common_countryPH' | appendTerritory | translate"
      [pause]="800"
      [busy]="isDecoding()"
      [problem]="problem() ? (problem() | translate) : undefined"
      [locateIcon]="position.isAvailable() ? 'locate' : 'help'"
      [(text)]="text"
      [(suggestions)]="autocompleteItems"
      (typed)="textChanged($event)"
      (searched)="updateSearch($event)"
      (confirmed)="getGeocode($event)"
      (chosen)="getGeocode(autocompleteItems()[$event])"
      (locate)="recenterLocation()"
      (retry)="start()"
    />
    <app-button-bar>
      <button appButton [busy]="confirming.running() || isDecoding()" (click)="selectAddress()">{{ 'rates_confirm' | translate }}</button>
    </app-button-bar>
  `,
})
export class NewMapPage extends MapPicker implements OnInit {
  private readonly alerts = inject(AlertUtil);
  private readonly cache = inject(CacheService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly device = inject(DeviceInfo);
  private readonly globals = inject(Globals);
  private readonly maps = inject(StreetMaps);
  private readonly mapsUtil = inject(MapsUtil);
  private readonly overlays = inject(Overlays);
  private readonly stage = viewChild.required(MapStageComponent);
  /**
   * Suggestions and places are counted apart: new typing overtakes only older suggestions, while a
   * look-up of a place overtakes both.
   */
  private readonly latestSearch = new Latest();
  private readonly latestPlace = new Latest();
  private readonly locating = new Attempt();
  private map?: StreetMap;
  /** The address under the marker, from when it is decoded. */
  private addressComponent?: AddressComponent;
  /** The text was typed after the last look-up. */
  private isUnsearched = false;
  protected readonly position = inject(MarkerPosition);
  protected readonly confirming = new Attempt();

  protected readonly state = signal<MapState>('loading');
  protected readonly text = signal('');
  protected readonly autocompleteItems = signal<readonly string[]>([]);
  protected readonly isDecoding = signal(false);
  /** The label of what is wrong with the search. */
  protected readonly problem = signal('');

  /** The provider's code of the one country that is allowed, if there is one. */
  private readonly onlyCountry = computed(() => (this.isCountryRestricted() ? getCountryCodeForMap(this.globals.countryCd()) : undefined));

  ngOnInit(): Promise<void> {
    return this.start();
  }

  /**
   * Runs on opening and again from the retry button, so it begins by going back to "loading".
   */
  protected async start(): Promise<void> {
    this.state.set('loading');
    try {
      await this.loadScript();
    } catch (error) {
      console.error('The map was not loaded', error);
      return this.state.set('failed');
    }
    if (!this.destroyRef.destroyed) await this.showStart();
    // No map means that the start gave no point, such as an address that wasn't found. The search
    // field still works, and the first hit draws the map and shows it.
    if (!this.map) this.state.set('empty');
  }

  protected textChanged(text: string): void {
    this.isUnsearched = !!text.trim();
    this.problem.set(validateEmojiInput(text) ? UNSUPPORTED : '');
    // Valid text keeps the old suggestions until new ones arrive. Empty or unsupported text must
    // drop the address as well: empty text isn't searched on confirming, so the former address
    // would be handed over.
    if (text && !this.problem()) return;
    this.latestSearch.next();
    this.autocompleteItems.set([]);
    this.addressComponent = undefined;
  }

  protected async updateSearch(text: string): Promise<void> {
    // Taken before the early return, so that empty or unsupported text also discards an answer
    // that is still on its way.
    const call = this.latestSearch.next();
    if (!text || this.problem()) return;
    // A failure becomes undefined, which keeps it apart from an empty list: only the failure is
    // shown as a problem.
    const found = await this.maps.predict(text, this.onlyCountry()).catch(() => undefined);
    if (call.aborted) return;
    this.autocompleteItems.set(found ?? []);
    if (!found) this.problem.set('common_serverError');
  }

  protected async getGeocode(text: string): Promise<void> {
    // Returns before anything changes, so the text and the message about it stay visible.
    if (validateEmojiInput(text)) return;
    this.text.set(text);
    // This gives only a point. showAt then decodes that point in a second look-up, which replaces
    // the text with the full address found there.
    const point = await this.lookUp(() => this.maps.find(text));
    if (point) await this.showAt(point);
  }

  protected recenterLocation(): Promise<void> {
    return this.locating.run(async () => {
      const here = await this.position.onRequest();
      await (here ? this.showAt(here) : this.alerts.showAlertToast('map_noPosition'));
    });
  }

  protected selectAddress(): Promise<void> {
    return this.confirming.run(async () => {
      // Waits for the whole chain up to the decoded address, which is why the address is read only
      // afterwards.
      if (this.isUnsearched) await this.getGeocode(this.text().trim());
      const address = this.addressComponent;
      if (!address?.formattedFullAddress || !this.isAllowed(address.countryCode.toUpperCase())) {
        // The restriction alone chooses the alert: on "addLocation" a text that wasn't found gets
        // the same message as an address abroad.
        const [heading, text] = this.onlyCountry() ? OTHER_COUNTRY : NOT_AVAILABLE;
        return this.alerts.showAlert(heading, text);
      }
      // Only "stay" keeps this page open. "reset" closes it like any other answer.
      if ((await this.callback()(address)) !== 'stay') await this.goBack();
    });
  }

  protected goBack(): Promise<void> {
    return this.overlays.close('new-map');
  }

  private async loadScript(): Promise<void> {
    const { googleMapApiKey, googleMapURL } = this.globals.generalSettings();
    // Caught in `start`, so a missing key shows the failed state with its retry button.
    if (!googleMapApiKey) throw new Failure('The country has no key for the map');
    await this.maps.loadWithPlaces(googleMapApiKey, this.device.platform === 'Android' ? androidMapUrl(googleMapURL) : undefined);
  }

  private async showStart(): Promise<void> {
    const start = startOf(this.mapData());
    if (start.at === 'address') return this.getGeocode(start.text);
    if (start.at === 'point') {
      this.text.set(start.text);
      // A point without a text is only drawn: no marker, no look-up, and nothing to confirm until
      // the user taps or searches.
      return start.text ? this.showAt(start.point) : void this.drawAt(start.point);
    }
    const here = await this.position.atStart();
    // Asking for the position can take a while. If the user has typed or opened the map by then,
    // the start must not move it away.
    const hasSearchedMeanwhile = this.map || this.text();
    const country = this.cache.getCountryByCode(this.globals.countryCd());
    if (hasSearchedMeanwhile || this.destroyRef.destroyed) return;
    if (here) await this.showAt(here);
    else if (country) await this.getGeocode(country.CtryNm);
  }

  private async showAt(point: MapPoint): Promise<void> {
    if (this.destroyRef.destroyed) return;
    // Drawn first, because addMarker skips the marker while there is no map.
    this.drawAt(point);
    await this.addMarker(point);
  }

  private drawAt(center: MapPoint): void {
    // An existing map is moved and gets its zoom back, so the tap handler below is registered only
    // once.
    if (this.map) {
      this.map.setZoom(ZOOM);
      return this.map.moveTo(center);
    }
    const map = (this.map = this.maps.draw(this.stage().canvas().nativeElement, { center, zoom: ZOOM }));
    map.onTap((point) => {
      map.glideTo(point);
      void this.addMarker(point);
    });
    this.state.set('shown');
  }

  private addMarker(point: MapPoint): Promise<void> {
    // The marker is labelled with the text as it is before decoding. After a drop the marker is
    // already in place, so only the new point is decoded.
    this.map?.setMarker(point, this.text(), (dropped) => void this.geoPlaceDecode(dropped));
    return this.geoPlaceDecode(point);
  }

  private async geoPlaceDecode(point: MapPoint): Promise<void> {
    const mapData = { ...this.mapData(), lat: point.lat, lgtd: point.lng };
    // pickedAddress runs inside the look-up, so an error in it is reported as a failed look-up
    // too.
    const address = await this.lookUp(async () => pickedAddress(await this.maps.addressesAt(point), mapData));
    if (!address) return;
    this.addressComponent = address;
    this.text.set(address.formattedFullAddress);
  }

  /** The former address is forgotten at once. Answers with nothing when the look-up fails, finds nothing or is overtaken. */
  private async lookUp<T>(ask: () => Promise<T | undefined>): Promise<T | undefined> {
    const call = this.latestPlace.next();
    // Suggestions still on their way would otherwise open over the place that is being looked up.
    this.latestSearch.next();
    this.addressComponent = undefined;
    // Without this, confirming would search for the text again although it has just been looked
    // up.
    this.isUnsearched = false;
    this.problem.set('');
    this.isDecoding.set(true);
    // allSettled doesn't reject, so a failure passes through the same check for a newer call as a
    // success.
    const [outcome] = await Promise.allSettled([ask()]);
    // Must come before isDecoding is cleared: the newer call is still running and needs the busy
    // state.
    if (call.aborted) return undefined;
    this.isDecoding.set(false);
    if (outcome.status === 'fulfilled' && outcome.value) return outcome.value;
    // An answer without a value, as for a point at sea, is "not found". A rejected one is a server
    // error.
    this.problem.set(outcome.status === 'fulfilled' ? 'addressWidget_notFound' : 'common_serverError');
    return undefined;
  }

  private isAllowed(countryCode: string): boolean {
    // With a restriction only equality counts and the list of unsupported countries isn't asked:
    // for BE, "BE" passes and "DE" doesn't.
    return this.onlyCountry() ? countryCode === this.onlyCountry() : !this.mapsUtil.isGoogleMapsUnsupported(countryCode);
  }
}
