/*
 * Lists countries by search text and closes the overlay with the one picked. The input fromPage
 * decides nearly everything: which cached list is searched, whether dialling codes count, which
 * country stands as the current one, and whether a pick also moves the app. The rows are a chain
 * of computed signals, from the search text through found to the sorted countriesList, so they
 * follow both the typing and the cache's signals. fetchCountries only fills the cache; it runs at
 * the start and again on the online event.
 */
import { Component, computed, inject, input, OnInit, signal } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Attempt } from '@app/core/attempt';
import * as AppConstants from '@app/core/constants/app-constants';
import * as SyncModules from '@app/core/constants/sync-module-names';
import { Globals } from '@app/core/globals/globals';
import { injectListen } from '@app/core/listen';
import { Country } from '@app/core/records/country';
import { transformTitleCase } from '@app/core/utils/string-util';
import { CacheService } from '@app/services/country/cache.service';
import { CountryChangeService } from '@app/services/country/country-change.service';
import { DataSyncService } from '@app/services/sync/data-sync.service';
import { UserLanguageService } from '@app/services/country/user-language.service';
import { ArrowKeysDirective } from '@app/ui/directives/arrow-keys.directive';
import { Overlays } from '@app/ui/navigation/overlays';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { DrawerFrameComponent } from '@app/ui/parts/drawer-frame.component';
import { EmptyStateComponent } from '@app/ui/parts/empty-state.component';
import { FlagComponent } from '@app/ui/parts/flag.component';
import { RowComponent } from '@app/ui/parts/row.component';
import { SearchComponent } from '@app/ui/parts/search.component';
import { SkeletonComponent } from '@app/ui/parts/skeleton.component';
import { AppendTerritoryPipe } from '@app/ui/pipes/append-territory.pipe';
import { CrashLog } from '@app/telemetry/crash-log';

/**
 * Picks a country and closes with it. Opened from a phone field, that is all; elsewhere the app moves to the country, which must be one
 * where it is offered.
 */
@Component({
  selector: 'app-country-drawer',
  imports: [
    AppendTerritoryPipe,
    ArrowKeysDirective,
    ButtonComponent,
    DrawerFrameComponent,
    EmptyStateComponent,
    FlagComponent,
    RowComponent,
    SearchComponent,
    SkeletonComponent,
    TranslatePipe,
  ],
  templateUrl: './country-drawer.page.html',
  styles: `
    .current {
      margin-block-end: 20px;
    }
  `,
})
export class CountryDrawerPage implements OnInit {
  private readonly cache = inject(CacheService);
  private readonly change = inject(CountryChangeService);
  private readonly crashLog = inject(CrashLog);
  private readonly globals = inject(Globals);
  private readonly language = inject(UserLanguageService);
  private readonly overlays = inject(Overlays);
  private readonly sync = inject(DataSyncService);

  readonly fromPage = input<'ShipmentCreationPage' | 'TermsAndCondition' | 'RegistrationPersonalInfoPage'>();
  readonly ctryCd = input<string>();

  readonly searchCountryPhone = signal('');
  readonly loading = new Attempt();

  private readonly found = computed(() => {
    // Drops the spaces and one leading plus, so " +49 " searches for "49" and a lone "+" for
    // everything.
    const text = this.searchCountryPhone()
      .trim()
      .replace(/^\+\s*/, '');
    // A phone field searches all countries; the other pages search only the supported ones. These
    // computeds may refer to fields declared further down, because they first run when they are
    // read.
    if (this.isForPhone()) return this.cache.getCountryListByFilter(text);
    return this.showsDialInNo() ? this.cache.getSupportedCountryListByFilter(text) : this.cache.getSupportedCountryListByFilterTC(text);
  });

  private readonly isForPhone = computed(() => this.fromPage() === 'ShipmentCreationPage');
  readonly showsDialInNo = computed(() => this.fromPage() !== 'TermsAndCondition');

  readonly countriesList = computed(() => {
    // An empty lang would make the Collator throw, so it becomes undefined, which stands for the
    // runtime's own locale. The compare getter gives a bound function and can be taken off its
    // object.
    const { compare } = new Intl.Collator(document.documentElement.lang || undefined);
    // Sorts a copy by the name that is shown, leaving the array that came from the cache in its
    // order.
    return this.found().toSorted((a, b) => compare(this.nameOf(a), this.nameOf(b)));
  });

  /**
   * The phone field's country comes from the ctryCd input, which the tests pass in lower case;
   * otherwise it is the user's own country. It can be undefined, as when the code isn't known.
   */
  readonly selectedCountry = computed(() =>
    this.isForPhone()
      ? this.cache.getCountryByCode(this.ctryCd())
      : this.cache.getSupportedCountryByCode(this.globals.currentUser().userCountryCd),
  );

  constructor() {
    // Tries again when the online event comes, as the first fetch may have run without a
    // connection.
    injectListen()(AppConstants.EVENT_TRIGGER_ONLINE_EVENTS, () => this.fetchCountries());
  }

  ngOnInit(): void {
    void this.fetchCountries();
    if (this.isForPhone()) return;
    // Not awaited: the drawer doesn't need the languages for its rows, and a failure is only
    // logged.
    this.language.getLanguages().catch((error: unknown) => this.crashLog.logError('Register', 'Register:fetchLanguages()', error));
  }

  fetchCountries(): Promise<void> {
    return this.loading.run(async () => {
      if (!this.isForPhone())
        await this.cache.initSupportedCountries().catch(() => console.info('The countries of the app are not known yet'));
      else if (!this.cache.countryList().length) await this.sync.adhocSync(SyncModules.COUNTRIES);
    });
  }

  nameOf({ cmsName, shortName, CtryNm }: Country): string {
    return cmsName || shortName || transformTitleCase(CtryNm);
  }

  countrySelect(country: Country): Promise<void> {
    // Compared before the drawer closes: tapping the current country is just a way to close. The
    // change isn't awaited, so the drawer goes away while it is still running.
    if (!this.isForPhone() && country.CtryCd !== this.selectedCountry()?.CtryCd) void this.change.changeCountry(country.CtryCd);
    return this.overlays.close('country-drawer', country);
  }

  goBack(): Promise<void> {
    // Closes with the current country, so the opener gets the same answer as if its row had been
    // tapped.
    return this.overlays.close('country-drawer', this.selectedCountry());
  }
}
