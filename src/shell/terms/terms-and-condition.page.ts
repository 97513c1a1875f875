/*
 * Lets a new user choose country and language, and creates the user tables once the terms are
 * agreed to. Country and language are read from Globals, and the names, the ticks and the address
 * of the terms follow from them as signals, so a drawer that changes Globals updates the page.
 * After a change of country the settings for its terms and its languages are fetched. `agreeTerms`
 * then prepares the tables, records the agreement and goes on to the first sync.
 */
import { Component, computed, inject, linkedSignal, resource } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular';
import { IonContent } from '@ionic/angular/ion-content';
import { TranslatePipe } from '@ngx-translate/core';
import { Attempt } from '@app/core/attempt';
import * as AppConstants from '@app/core/constants/app-constants';
import * as SyncModules from '@app/core/constants/sync-module-names';
import { Globals } from '@app/core/globals/globals';
import { transformTitleCase } from '@app/core/utils/string-util';
import { CacheService } from '@app/services/country/cache.service';
import { CommonService } from '@app/services/country/common.service';
import { SecurityService } from '@app/services/session/security.service';
import { ServerFiles } from '@app/services/backend/server-files.service';
import { DataSyncService } from '@app/services/sync/data-sync.service';
import { isDefault, UserLanguageService } from '@app/services/country/user-language.service';
import { InitDao } from '@app/storage/dao/init.dao';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { Navigator } from '@app/ui/navigation/navigator';
import { Overlays } from '@app/ui/navigation/overlays';
import { ButtonBarComponent } from '@app/ui/parts/button-bar.component';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { CardComponent } from '@app/ui/parts/card.component';
import { CheckRowComponent } from '@app/ui/parts/check-row.component';
import { FlagComponent } from '@app/ui/parts/flag.component';
import { IconComponent } from '@app/ui/parts/icon.component';
import { AppendTerritoryPipe } from '@app/ui/pipes/append-territory.pipe';
import { CrashLog } from '@app/telemetry/crash-log';

const MODULE = 'TermsAndCondition';

/** The first page that a new user sees: in which country and language, and on what terms. */
@Component({
  selector: 'app-terms-and-condition',
  imports: [
    AppendTerritoryPipe,
    ButtonBarComponent,
    ButtonComponent,
    CardComponent,
    CheckRowComponent,
    FlagComponent,
    IconComponent,
    IonContent,
    TranslatePipe,
  ],
  templateUrl: './terms-and-condition.page.html',
  styleUrl: './terms-and-condition.page.scss',
})
export class TermsAndConditionPage implements ViewWillEnter {
  private readonly alerts = inject(AlertUtil);
  private readonly cache = inject(CacheService);
  private readonly common = inject(CommonService);
  private readonly crashLog = inject(CrashLog);
  private readonly files = inject(ServerFiles);
  private readonly globals = inject(Globals);
  private readonly navigator = inject(Navigator);
  private readonly overlays = inject(Overlays);
  private readonly security = inject(SecurityService);
  private readonly sync = inject(DataSyncService);
  private readonly tables = inject(InitDao);
  private readonly userLanguage = inject(UserLanguageService);

  readonly country = computed(() => this.globals.countryCd());
  private readonly language = computed(() => this.globals.currentUser().userLanguageCode ?? AppConstants.ENGLISH_LAN_CODE);
  /**
   * Both resources take this as their params, so a change of either the country or the language
   * loads them again.
   */
  private readonly place = computed(() => ({ country: this.country(), language: this.language() }));

  readonly lblSelectedCountry = computed(() => {
    const { cmsName, shortName } = this.cache.getSupportedCountryByCode(this.country()) ?? {};
    // The name from the CMS comes first, then the short name in title case. While the country
    // isn't in the list, its bare code is shown.
    return cmsName || transformTitleCase(shortName) || this.country();
  });

  private readonly languageName = resource({
    params: this.place,
    loader: async ({ params }) => {
      // A list that can't be read counts as empty, so the resource ends without a name instead of
      // with an error.
      const languages = await this.common.getSupportedLanguagesOffline(params.country).catch(() => []);
      const name = languages.find(({ code }) => code === params.language)?.localName;
      // English has a name even without a list. For another language that isn't found there is
      // none, and the label keeps the one before.
      return name ?? (params.language === AppConstants.ENGLISH_LAN_CODE ? 'English' : undefined);
    },
  });

  /** The last one that is known, while a country's languages are on their way. */
  readonly lblSelectedLanguage = linkedSignal<string | undefined, string>({
    source: () => this.languageName.value(),
    // While the name is undefined the previous value stays: after 'Deutsch', a reload still shows
    // 'Deutsch' until the new name is there. Before the first name it is empty.
    computation: (name, previous) => name ?? previous?.value ?? '',
  });

  // Each country has terms of its own
  readonly terms1 = linkedSignal({ source: this.country, computation: () => false });
  /**
   * A change of country takes this tick back as well, so consent to one country's terms never
   * counts for the next.
   */
  readonly terms2 = linkedSignal({ source: this.country, computation: () => false });
  readonly hideTnC = computed(() => this.globals.generalSettings().hideTermsNCondition === AppConstants.INDICATOR_YES);
  /**
   * True as long as consent is missing. The second tick is needed in any case, the first one only
   * where the country doesn't hide its terms: with terms2 ticked and hideTnC true, this is false
   * even if terms1 isn't ticked.
   */
  readonly validateContinue = computed(() => !(this.terms2() && (this.terms1() || this.hideTnC())));
  readonly agreeing = new Attempt();

  /** The terms of the country in the user's language, or those in English for all. */
  readonly licencePage = resource({
    params: this.place,
    loader: async () => {
      // The params only cause the reload; the address itself comes from ServerFiles. It is used
      // only if it proves available.
      const page = this.files.getCountryEULAURL();
      return (await this.files.countryUrlAvailability(page)) ? page : AppConstants.TREVIK_LEGAL_TNC_EN_URL;
    },
    defaultValue: AppConstants.TREVIK_LEGAL_TNC_EN_URL,
  });

  readonly privacyPage = computed(
    () => `${AppConstants.TREVIK_LOGISTICS_URL}${this.globals.getURLLanguageCode()}/legal/privacy-notice.html`,
  );

  /** The names of the countries came before the language was known. */
  ionViewWillEnter(): void {
    void this.sync.adhocSync(SyncModules.SUPPORTEDCOUNTRIES);
  }

  /** The drawer itself moves the app to the country. */
  async presentCountryList(): Promise<void> {
    // Has to be read before the drawer opens, since afterwards the signal already holds the new
    // country and the comparison would find no change.
    const before = this.country();
    const country = await this.overlays.drawer('country-drawer', { fromPage: MODULE });
    // Nothing is fetched when the drawer was closed without a choice or the same country was
    // picked.
    if (!country || country.CtryCd === before) return;
    this.globals.setGeneralSettings({ hideTermsNCondition: AppConstants.INDICATOR_NO }); // until the new country says so
    await Promise.all([this.common.getHideShowTNCContrySettings(country.CtryCd), this.getLanguagesOnline()]);
  }

  async presentLanguageList(): Promise<void> {
    await this.overlays.drawer('language-drawer');
  }

  agreeTerms(): Promise<void> {
    return this.agreeing.run(async () => {
      try {
        // The order matters: old user tables go first, missing ones are created, and the agreement
        // is recorded last. A failure on the way leaves it unrecorded, and the user stays on this
        // page with an error.
        await this.tables.dropUserTables();
        await this.tables.createMissing();
        await this.security.setUserAgreedTerms();
      } catch (error) {
        return this.alerts.showSystemError(MODULE, `${MODULE}:agreeTerms()`, error);
      }
      await this.navigator.root('/sync-data');
    });
  }

  /** The texts name a page by "#". */
  linked(text: string, page: string): string {
    // Given a string, `replace` changes the first "#" only: 'See #' and 'a.html' give 'See
    // a.html'.
    return text.trim().replace('#', page);
  }

  /** Where a country has no default language, its first one is taken. */
  private async getLanguagesOnline(): Promise<void> {
    const country = this.country();
    try {
      const languages = await this.userLanguage.fetchLanguages(country);
      // The user may have picked another country while the list was on its way; its answer must
      // not set the language for that one. An empty list or one with a default changes nothing.
      if (country === this.country() && languages.length && !languages.some(isDefault))
        await this.userLanguage.setLanguage(languages[0].code);
    } catch (error) {
      // Only logged, so the country stays chosen and the language as it was.
      this.crashLog.logError(MODULE, `${MODULE}:getLanguagesOnline()`, error);
    }
  }
}
