/*
 * Turns what the injected AddressWidget knows into a page and hands the chosen address to the
 * opener. The widget holds the search text, the located address and the state of the look-up; from
 * the located address the signals here derive its country, that country's rules, a possible
 * refusal, the content of the form and the names of missing parts. ngOnInit finds a start and
 * opens the map there, and a failed opening can be repeated through renderMap. Confirming leads to
 * handOver, which calls the callback and acts on its answer, to refuse, which alerts and resets,
 * or to a toast that leaves everything as it is.
 */
import {
  Component,
  computed,
  DestroyRef,
  effect,
  inject,
  linkedSignal,
  OnInit,
  resource,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { Attempt } from '@app/core/attempt';
import { ADOBE_MODULE_ADDRESS_WIDGET, ADOBE_SUBMODULE_MAP_WIDGET } from '@app/core/constants/analytics';
import { ACTION_ADD_MAP_ADDRESS, ACTION_CAPTURE_MISSING_FIELDS } from '@app/core/constants/analytics-actions';
import * as Context from '@app/core/constants/analytics-context';
import { Globals } from '@app/core/globals/globals';
import { MapPoint } from '@app/platform/maps/map-library';
import { CacheService } from '@app/services/country/cache.service';
import { AddressParts } from '@app/services/places/map-places.service';
import { MapsUtil } from '@app/shared/places/maps-util';
import { PlaceRulesService } from '@app/shared/places/place-rules.service';
import { injectPageAnalytics } from '@app/telemetry/page-analytics';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { onBack } from '@app/ui/navigation/on-back';
import { Overlays } from '@app/ui/navigation/overlays';
import { ButtonBarComponent } from '@app/ui/parts/button-bar.component';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { IconButtonComponent } from '@app/ui/parts/icon-button.component';
import { PageHeaderComponent } from '@app/ui/parts/page-header.component';
import { AddressWidget } from './address-widget';
import { ManualAddressComponent, manualAddressOf } from './manual-address.component';
import { MapPicker } from './map-picker';
import { MapStageComponent, MapState } from './map-stage.component';
import { PlaceFinder } from './place-finder';
import { NOT_AVAILABLE, OTHER_COUNTRY, Refusal } from './refusals';
import { decodeSelectedAddress, filterCountryCode, missingParts, parseAddress } from './widget-rules';

/**
 * Serves as the hint while nothing is located and as the toast when the user confirms too early.
 */
const HOW_TO = 'addressWidget_enterAddressDragMap';

/** What stands in the place of the address while there is none. */
const HINTS = {
  none: HOW_TO,
  noSuggestion: HOW_TO,
  running: 'addressWidget_lookingUp',
  notFound: 'addressWidget_notFound',
  failed: 'common_serverError',
};

/** Picks an address by moving a map under a pin, by searching for it or by typing it, and hands it to the opener's callback. */
@Component({
  selector: 'app-map-widget',
  imports: [
    ButtonBarComponent,
    ButtonComponent,
    IconButtonComponent,
    ManualAddressComponent,
    MapStageComponent,
    PageHeaderComponent,
    TranslatePipe,
  ],
  providers: [AddressWidget],
  templateUrl: './map-widget.page.html',
  styles: `
    .pin {
      position: absolute;
      inset: auto 0 50%;
      margin-inline: auto;
      pointer-events: none;
    }
    /* room for two lines, so that the map doesn't move with each address */
    .address {
      min-block-size: 4.25rem;
    }
    .covered {
      display: none;
    }
    .muted {
      display: block;
    }
  `,
})
export class MapWidgetPage extends MapPicker implements OnInit {
  private readonly alerts = inject(AlertUtil);
  private readonly analytics = injectPageAnalytics(ADOBE_MODULE_ADDRESS_WIDGET, ADOBE_SUBMODULE_MAP_WIDGET);
  private readonly countries = inject(CacheService).countryList;
  private readonly destroyRef = inject(DestroyRef);
  private readonly finder = inject(PlaceFinder);
  private readonly globals = inject(Globals);
  private readonly mapsUtil = inject(MapsUtil);
  private readonly placeRules = inject(PlaceRulesService);
  private readonly overlays = inject(Overlays);
  private readonly translate = inject(TranslateService);
  private readonly stage = viewChild.required(MapStageComponent);
  private readonly enteredAt = Date.now();
  protected readonly widget = inject(AddressWidget);
  protected readonly confirming = new Attempt();

  protected readonly state = signal<MapState>('loading');
  protected readonly isEditing = signal(false);
  protected readonly suggestions = computed(() => this.widget.suggestions().map(({ address }) => address));

  private readonly parts = computed(() => this.widget.located()?.result.addressComponents);
  private readonly countryCd = computed(() => filterCountryCode(this.countries(), this.parts()?.country));

  /**
   * Without a country code the params are undefined, which keeps the resource idle. `missing` then
   * passes undefined needs to missingParts.
   */
  private readonly rules = resource({
    params: () => this.countryCd() || undefined,
    loader: ({ params }) => this.placeRules.rulesOf(params),
  });

  /** Why the country of the map's address can't be had. */
  private readonly countryRefusal = computed<Refusal | undefined>(() => {
    // Nothing located is no refusal here, so the form can be filled in before the map has found
    // anything.
    if (!this.parts()) return undefined;
    // The user's own country is checked first: on "addLocation", an address in a foreign country
    // without maps is refused as OTHER_COUNTRY, not as NOT_AVAILABLE.
    if (this.isCountryRestricted() && this.countryCd() !== this.globals.countryCd().toUpperCase()) return OTHER_COUNTRY;
    return this.mapsUtil.isGoogleMapsUnsupported(this.countryCd()) ? NOT_AVAILABLE : undefined;
  });

  /**
   * Writable, but derived: what is typed into the form stays until the located address or its
   * refusal changes, and then the fields are filled anew. An address from a refused country leaves
   * them without its parts.
   */
  protected readonly manualAddress = linkedSignal(() => {
    const isOfNoUse = this.countryRefusal() || this.scUnsupportedCountries()?.includes(this.countryCd());
    return manualAddressOf(isOfNoUse ? undefined : this.parts());
  });

  /** The names of what an address that can't be confirmed lacks. */
  protected readonly missing = computed(() => {
    const located = this.widget.located();
    return located && !located.isValidated
      ? missingParts(located.result.addressComponents, this.rules.value()?.needs).map((key) => this.translate.instant(key))
      : [];
  });

  /**
   * The outcome of a search goes before the state of the look-up. Only string states have an entry
   * in HINTS; for any other value there is no hint.
   */
  protected readonly hint = computed(() => {
    const state = this.widget.searchOutcome() ?? this.widget.lookUp();
    return typeof state === 'string' ? HINTS[state] : undefined;
  });

  constructor() {
    super();
    // While the form is open, going back only returns to the map. The next time it closes the
    // page.
    onBack('map-widget', () => (this.isEditing() ? this.isEditing.set(false) : this.goBack()));
    effect(() => {
      const names = this.missing().join();
      // Untracked, so that signals read while tracking don't become dependencies and make the
      // effect run again.
      if (names) untracked(() => this.analytics.trackAction(ACTION_CAPTURE_MISSING_FIELDS, { [Context.CTX_DATA_ERROR_MSG]: names }));
    });
  }

  async ngOnInit(): Promise<void> {
    this.analytics.trackState(ADOBE_SUBMODULE_MAP_WIDGET, { [Context.CTX_DATA_NAVIGATE_FROM]: this.fromModule() });
    // Set before the map is rendered, so that the widget knows the country by the time it opens.
    // On other pages it is left alone.
    if (this.isCountryRestricted()) this.widget.countryCode = filterCountryCode(this.countries(), this.mapData().ctryNm);
    await this.renderMap();
  }

  protected async renderMap(): Promise<void> {
    this.state.set('loading');
    const start = await this.finder.startFor(this.mapData());
    // The user may have closed the page while the start was looked up. Then there is no canvas to
    // draw on and nobody to alert.
    if (this.destroyRef.destroyed) return;
    if (!start) return this.alerts.showAlert(...NOT_AVAILABLE).then(() => this.goBack());
    try {
      await this.widget.open(this.stage().canvas().nativeElement, start);
      this.state.set('shown');
    } catch (error) {
      console.error('The map was not loaded', error);
      this.state.set('failed');
    }
  }

  protected async locate(): Promise<void> {
    const here = await this.finder.here();
    await (here ? this.widget.lookAt(here) : this.alerts.showAlertToast('map_noPosition'));
  }

  protected confirmMapAddress(): Promise<void> {
    return this.confirming.run(async () => {
      // Text that was typed but not searched comes first. Without this, typing "12 Mill Lane, 3000
      // Leuven" over a map at Castle Road and confirming at once would hand over Castle Road.
      if (this.widget.isUnsearched()) await this.widget.search(this.widget.text());
      const located = this.widget.located();
      // A look-up that is still running or has failed says nothing about the place, so a toast
      // keeps the text and the map. Only "notFound" goes on to the alert.
      if (!located && this.widget.lookUp() !== 'notFound') return this.alerts.showAlertToast(HOW_TO);
      const refusal = this.refusalOfMap();
      if (located && !refusal) await this.handOver(located.result.addressComponents, located.result.latlng, 'MAP');
      else await this.refuse(refusal);
    });
  }

  /** Where the country matters, typed fields only correct an address that the map has validated. Others must be found by the device. */
  protected confirmManualAddress(): Promise<void> {
    return this.confirming.run(async () => {
      // Read before the waiting below, as a look-up that ends meanwhile would fill the form anew.
      const typed = this.manualAddress();
      if (this.isCountryRestricted() || this.countryRefusal()) {
        const refusal = this.refusalOfMap();
        // The record goes out with lat and lgtd 0, which startOf takes for no known point unless
        // there is a location.
        return refusal ? this.refuse(refusal) : this.handOver(typed, { lat: 0, lng: 0 }, 'FORM');
      }
      const point = await this.finder.find(decodeSelectedAddress(typed));
      if (!this.destroyRef.destroyed) await (point ? this.handOver(typed, point, 'FORM') : this.refuse());
    });
  }

  protected textChanged(text: string): void {
    // Blank text doesn't count as typed, so confirming then uses the address under the pin without
    // a search.
    this.widget.isUnsearched.set(!!text.trim());
    this.clearEditForm();
  }

  protected goBack(): Promise<void> {
    return this.overlays.close('map-widget');
  }

  private refusalOfMap(): Refusal | undefined {
    // Validation is checked before the country: nothing located and an incomplete address both
    // give NOT_AVAILABLE. Undefined means that the address may be handed over.
    return this.widget.located()?.isValidated ? this.countryRefusal() : NOT_AVAILABLE;
  }

  private async handOver(parts: AddressParts, { lat, lng }: MapPoint, method: 'MAP' | 'FORM'): Promise<void> {
    // The callback is started here but awaited only after the tracking, so the time spent, in
    // seconds, leaves out how long the opener takes: 12500 ms count as 12.5. The confirmed point
    // replaces the lat and lgtd that the opener passed in.
    const answering = this.callback()(parseAddress(parts, { ...this.mapData(), lat, lgtd: lng }, this.countries()));
    this.analytics.trackAction(ACTION_ADD_MAP_ADDRESS, {
      [Context.CTX_TIME_SPENT]: (Date.now() - this.enteredAt) / 1000,
      [Context.CTX_FINAL_ADD_ADDRESS_METHOD]: method,
      [Context.CTX_IS_VALIDATED_ADDRESS]: method === 'MAP',
    });
    const answer = await answering;
    // "reset" empties the text and the form for another try and "stay" changes nothing. Any other
    // answer, including none, closes the page.
    if (answer === 'reset') this.reset();
    else if (answer !== 'stay') await this.goBack();
  }

  /**
   * The default serves the caller that has no refusal of its own: a typed address that the finder
   * can't place.
   */
  private async refuse([heading, text]: Refusal = NOT_AVAILABLE): Promise<void> {
    await this.alerts.showAlert(heading, text);
    this.reset();
  }

  private clearEditForm(): void {
    this.manualAddress.set(manualAddressOf());
  }

  private reset(): void {
    this.isEditing.set(false);
    this.clearEditForm();
    this.widget.text.set('');
  }
}
