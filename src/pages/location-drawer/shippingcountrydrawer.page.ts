/*
 * Runs the drawer in which one end of a quote is chosen, from its opening to the saved result. A
 * country from the field or the map must first be admitted by DestinationRules; then LocationForm
 * takes it over, and the lists for the quote are refreshed. Notices about the lane are asked for
 * alongside and hold up neither picking nor saving. A save waits for the running verification,
 * checks the form, stores the service area in the globals and closes the drawer with the result.
 */
import { Component, computed, DestroyRef, inject, input, OnInit } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Attempt } from '@app/core/attempt';
import { ADOBE_SUBMODULE_SHIPPINGCOUNTRYDRAWER } from '@app/core/constants/analytics';
import { ACTION_ADD_MAP_ADDRESS, ACTION_TAP_ADDRESS_DROPDOWN_FIELD } from '@app/core/constants/analytics-actions';
import * as Context from '@app/core/constants/analytics-context';
import { PAGE_RATESANDTRANSIT } from '@app/core/constants/page-markers';
import { Globals } from '@app/core/globals/globals';
import { Country, countryNameOf } from '@app/core/records/country';
import { AddressComponent } from '@app/core/records/map-address';
import { LocObj } from '@app/core/records/rates';
import { getCountryCodeForTvexFromMap } from '@app/core/utils/country-code-util';
import { OnScreenKeyboard } from '@app/platform/on-screen-keyboard';
import { CacheService } from '@app/services/country/cache.service';
import { CountryFieldComponent } from '@app/shared/places/country-field.component';
import { LaneNotices } from '@app/shared/places/lane-notices.service';
import { MapPath, MapsUtil } from '@app/shared/places/maps-util';
import { PlaceField, placeOf } from '@app/shared/places/place';
import { PlaceFieldsComponent } from '@app/shared/places/place-fields.component';
import { injectPageAnalytics } from '@app/telemetry/page-analytics';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { injectCheckForm } from '@app/ui/forms/check-form';
import { FormDirective } from '@app/ui/forms/form.directive';
import { LookUps } from '@app/ui/forms/look-ups';
import { Overlays } from '@app/ui/navigation/overlays';
import { GetRatesConfig, LocationType } from '@app/ui/navigation/screens/places.screens';
import { ButtonBarComponent } from '@app/ui/parts/button-bar.component';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { DrawerFrameComponent } from '@app/ui/parts/drawer-frame.component';
import { IconButtonComponent } from '@app/ui/parts/icon-button.component';
import { injectAppendTerritory } from '@app/ui/pipes/append-territory.pipe';
import { DestinationRules } from './destination-rules';
import { LocationForm } from './location-form';
import { QuoteLists } from './quote-lists';

/** The picks that analytics hears of. */
const TRACKED: Partial<Record<PlaceField | 'country', string>> = { country: 'Country', postCode: 'PostCode', city: 'City' };
const { MANUAL, GOOGLEMAP } = Context.CTX_SHIPPING_ADDRESS_INPUT_METHOD_OPTION;

/** Picks one end of a quote: a country, and in it a place that the reference data knows. An origin's country is fixed. */
@Component({
  selector: 'app-shippingcountrydrawer',
  imports: [
    ButtonBarComponent,
    ButtonComponent,
    CountryFieldComponent,
    DrawerFrameComponent,
    FormDirective,
    IconButtonComponent,
    PlaceFieldsComponent,
    TranslatePipe,
  ],
  providers: [LookUps, LaneNotices, DestinationRules, LocationForm, QuoteLists],
  templateUrl: './shippingcountrydrawer.page.html',
})
export class ShippingcountrydrawerPage implements OnInit {
  private readonly alerts = inject(AlertUtil);
  private readonly analytics = injectPageAnalytics(PAGE_RATESANDTRANSIT, ADOBE_SUBMODULE_SHIPPINGCOUNTRYDRAWER);
  private readonly appendTerritory = injectAppendTerritory();
  private readonly cache = inject(CacheService);
  private readonly check = injectCheckForm();
  private readonly destinations = inject(DestinationRules);
  private readonly destroyRef = inject(DestroyRef);
  private readonly globals = inject(Globals);
  private readonly lists = inject(QuoteLists);
  private readonly maps = inject(MapsUtil);
  private readonly notices = inject(LaneNotices);
  private readonly overlays = inject(Overlays);

  readonly locationType = input.required<LocationType>();
  readonly countryCode = input<string>();
  readonly locationDetails = input<LocObj>();
  readonly getRatesConfig = input.required<GetRatesConfig>();

  protected readonly keyboard = inject(OnScreenKeyboard);
  protected readonly location = inject(LocationForm);
  protected readonly saving = new Attempt();
  /**
   * Decides more than the look: which service area is set, whose package types are fetched, and
   * whether sanctions are asked about.
   */
  protected readonly isShipFrom = computed(() => ['origin', 'editOrigin'].includes(this.locationType()));
  protected readonly locationPage = inject(LookUps).add({
    // Follows the country in force and not the typed text, so typing over the name doesn't yet
    // change which map belongs to the drawer.
    params: () => this.location.country()?.code,
    loader: ({ params }) => this.maps.getMapToDisplay(params),
  });

  ngOnInit(): void {
    if (!this.isShipFrom()) this.destinations.config.set(this.getRatesConfig());
    // An edited place goes first, for either end. A new origin takes the home country; if the
    // reference data lacks it, a record made from the bare code, such as BE for code and names,
    // keeps the drawer usable. A new destination starts empty and loads only the currencies of the
    // home country.
    const edited = this.locationDetails();
    const home = this.globals.countryCd();
    if (edited) void this.edit(edited);
    else if (this.isShipFrom()) this.take(this.cache.getCountryByCode(home) ?? { CtryCd: home, CtryNm: home, cmsName: home });
    else this.lists.setCurrencies(home);
  }

  protected async countryPicked(country: Country): Promise<void> {
    // With any other answer only the name is put back. The country in force and its place were not
    // touched while the rules were asked.
    if ((await this.destinations.admit(country.CtryCd, this.editedCountry())) === 'admitted') this.take(country);
    else this.location.restoreCountry();
  }

  protected async openMap(map: MapPath): Promise<void> {
    // The map data is a snapshot from the moment of opening. Picks come back through the callback
    // while the map is still open, and its answer decides what the map does next.
    await this.overlays.page(map, {
      callback: (address) => this.mapPicked(address),
      mapData: this.location.mapData(),
      page: this.isShipFrom() ? 'addLocation' : 'others',
      scUnsupportedCountries: this.destinations.unsupportedCountries(),
    });
  }

  protected saveAddress(): Promise<void> {
    return this.saving.run(async () => {
      const { fields, place, isChosen } = this.location;
      // Noted before the waits. A country that becomes the chosen one only during the check has
      // had no verification in this save, so this attempt ends there and the next one can go
      // through.
      const wasChosen = isChosen();
      // Without this wait, the check could pass a text that is about to be refused, and the
      // service area could belong to an earlier place.
      if (wasChosen) await place.verified();
      // The order matters. A drawer that is gone after the wait must neither show messages nor
      // close anything. The check runs even without a chosen country, because it brings up the
      // message at the country field.
      if (this.destroyRef.destroyed || !(await this.check(fields)) || !wasChosen) return;
      // Set before the drawer closes, so the value is in place when the opener gets the result.
      (this.isShipFrom() ? this.globals.quoteSenderSrvACd : this.globals.quoteReceiverSrvACd).set(place.serviceArea());
      await this.overlays.close('shippingcountrydrawer', this.location.result());
    });
  }

  protected trackPick(field: PlaceField | 'country'): void {
    // Picks in other fields, such as the suburb, have no entry and are not reported.
    if (!TRACKED[field]) return;
    this.analytics.trackAction(ACTION_TAP_ADDRESS_DROPDOWN_FIELD, {
      [Context.CTX_SHIPPING_ADDRESS_INPUT_METHOD]: MANUAL,
      [Context.CTX_SHIPPING_ADDRESS_INPUT_FIELD]: TRACKED[field],
      [Context.CTX_SHIPPING_ADDRESS_MODE]: this.locationType(),
    });
  }

  private async edit(edited: LocObj): Promise<void> {
    const code = getCountryCodeForTvexFromMap(edited.ctryCd);
    this.refreshLists(code);
    // Trimmed because isChosen compares this name with the trimmed text of the field; a blank at
    // its end would keep the place hidden for good.
    await this.location.setCountry({ code, name: edited.ctryNm.trim() }, placeOf(edited));
    // Verifies without waiting for a change by the user, so a failure shows as soon as the drawer
    // is open.
    await this.location.place.verify();
  }

  /** The country that isn't replaced without asking. */
  private editedCountry(): string | undefined {
    // Reads the country in force, so after an agreed change it is the new country that is asked
    // about next time. For a new destination or an origin there is none to protect.
    return this.locationType() === 'editDestination' ? this.location.country()?.code : undefined;
  }

  private take(country: Country): void {
    const code = country.CtryCd;
    // Not awaited, as nothing below needs the rules of the country. The country in force is
    // already set when the call returns.
    void this.location.setCountry({ code, name: countryNameOf(country) });
    this.trackPick('country');
    this.refreshLists(code);
    this.askForNotices(code);
  }

  private askForNotices(code: string): void {
    const from = this.getRatesConfig().originCountryCd;
    // An origin asks about the start of the lane only. A destination asks about the whole lane and
    // about sanctions: from BE to DE, the sanctions concern DE.
    this.notices.ask(this.isShipFrom() ? { lane: { from: code } } : { lane: { from, to: code }, sanctionsOn: code });
  }

  /** Answers the map: "stay" leaves it as it is, "reset" clears it, nothing closes it. */
  private async mapPicked(address: AddressComponent): Promise<'reset' | 'stay' | void> {
    // The map may write a code in its own way, such as "us", so everything below works with the
    // converted one.
    const code = getCountryCodeForTvexFromMap(address.countryCode);
    const admission = await this.destinations.admit(code, this.editedCountry());
    // Tells two refusals of a domestic pick apart. With DE being edited and BE picked, the codes
    // differ and the map stays, keeping the edited place. Without an edited country the code is
    // compared with itself, and the map is reset.
    const keepsEdited = admission === 'domestic' && (this.editedCountry() ?? code) !== code;
    if (admission === 'declined' || keepsEdited) return 'stay';
    if (admission !== 'admitted') return 'reset';

    this.analytics.trackAction(ACTION_ADD_MAP_ADDRESS, {
      [Context.CTX_DATA_NAVIGATE_FROM]: this.locationType(),
      [Context.CTX_SHIPPING_ADDRESS_MODE]: this.locationType(),
      [Context.CTX_SHIPPING_ADDRESS_INPUT_METHOD]: GOOGLEMAP,
    });
    const country = this.cache.getCountryByCode(code);
    // An admitted code can still lack an entry in the reference data. The user is told, and the
    // former place remains.
    if (!country) {
      await this.alerts.showAlert(this.appendTerritory('register_invalidcountry'), 'rates_error_410105');
      return 'reset';
    }
    // Has to come before setMapAddress, which puts the new country in force; afterwards the codes
    // would be equal and no notice would be asked for. Another place in the same country asks
    // nothing.
    if (code !== this.location.country()?.code) this.askForNotices(code);
    await this.alerts.while(() => this.location.setMapAddress({ code, name: countryNameOf(country) }, address));
    this.refreshLists(code);
    // Not awaited, so the map can close at once. A save waits for the answer through verified().
    void this.location.place.verify();
  }

  private refreshLists(countryCd: string): void {
    this.lists.setCurrencies(countryCd);
    // Package types depend on the origin, so for a destination the countryCode input counts and
    // not the country just picked. Without one, the call ends at once.
    void this.lists.setPackageList(this.isShipFrom() ? countryCd : this.countryCode());
  }
}
