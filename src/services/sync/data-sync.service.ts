import { inject, Injectable } from '@angular/core';
import * as AppConstants from '@app/core/constants/app-constants';
import * as SyncModules from '@app/core/constants/sync-module-names';
import { Events } from '@app/core/events';
import { Globals } from '@app/core/globals/globals';
import { injectLater } from '@app/core/inject-later';
import { Latest } from '@app/core/latest';
import { FAILED, lookUp, patiently } from '@app/core/look-up';
import { SupportedLanguage } from '@app/core/records/supported-language';
import { Scheduler } from '@app/core/scheduler';
import { CountrySettingsDao } from '@app/storage/dao/country-settings.dao';
import { CountryDao } from '@app/storage/dao/country.dao';
import { FeatureDao } from '@app/storage/dao/feature.dao';
import { InfoAlertsDao } from '@app/storage/dao/info-alerts.dao';
import { InitDao } from '@app/storage/dao/init.dao';
import { ShipmentsDao } from '@app/storage/dao/shipments/shipments.dao';
import { TrackingHistoryDao } from '@app/storage/dao/shipments/tracking-history.dao';
import { SyncConfigDao } from '@app/storage/dao/sync-config.dao';
import { INDIVIDUAL_CLAUSE, PERIODIC_CLAUSE, STARTUP_CLAUSE, SyncClause } from '@app/storage/db-schema';
import { MissingSets } from '@app/storage/missing-sets';
import { CommonService } from '@app/services/country/common.service';
import { SecurityService } from '@app/services/session/security.service';
import { SyncModule } from './data-set';
import type { DataSets, SetName } from './data-sets';
import { SequentialProcessor } from './sequential-processor';
import * as Plan from './sync-plan';
import { isOutage } from './sync-error';
import { Turns } from './turns';

/** Over HTTP/1.1 a browser asks for six things at a time: the others are for what the user wants. */
const AT_ONCE = 3;

/**
 * Keeps the phone's copy of the backend's data fresh. What doesn't come is in the crash log, and is asked for again: when the network is
 * back, with the next periodic sync, and when the app is started.
 */
@Injectable({ providedIn: 'root' })
export class DataSyncService {
  private readonly common = inject(CommonService);
  private readonly config = inject(SyncConfigDao);
  private readonly countries = inject(CountryDao);
  private readonly countrySettings = inject(CountrySettingsDao);
  private readonly dataSets = injectLater(() => import('./data-sets').then((m) => m.DataSets));
  private readonly features = inject(FeatureDao);
  private readonly globals = inject(Globals);
  private readonly infoAlerts = inject(InfoAlertsDao);
  private readonly latestInfoAlerts = new Latest();
  /** What doesn't come when it is asked for stays here until it does. */
  private readonly missing = inject(MissingSets);
  private readonly processor = inject(SequentialProcessor);
  private readonly scheduler = new Scheduler();
  private readonly security = inject(SecurityService);
  private readonly shipments = inject(ShipmentsDao);
  private readonly tables = inject(InitDao);
  private readonly tracking = inject(TrackingHistoryDao);
  private readonly turns = new Turns();
  private stopPeriodicSync?: () => void;

  constructor() {
    const events = inject(Events);
    events.subscribe(AppConstants.EVENT_TRUNCATE_TABLE, () => inBackground(this.tables.truncateUserTables()));
    events.subscribe(AppConstants.EVENT_TRIGGER_ONLINE_EVENTS, () => inBackground(this.fetchMissing()));
    this.missing.source = (name) => this.join(name);
  }

  /** Fetches what the first page shows; the rest follows. Fails with a `TaskFailure` while the phone lacks what that page can't do without. */
  async init(): Promise<void> {
    const isSignedIn = this.security.userAlreadyLogin();
    await this.missing.add(isSignedIn ? Plan.LOGIN_SYNC : Plan.TERMS_AND_CONDITION_SYNC);
    await this.fill(isSignedIn ? Plan.USERS_FIRST_PAGE : Plan.FIRST_PAGE);
    inBackground(this.fetchMissing().then(() => (isSignedIn ? this.periodicSync() : undefined)));
  }

  /** The same for a phone that has lost its tables, or was killed before they were filled. Does nothing on any other. */
  async fillEmptyTables(): Promise<void> {
    if (await this.countries.hasCountries()) return;
    await this.missing.add(Plan.TERMS_AND_CONDITION_SYNC);
    await this.init();
  }

  /** Fetches what was wanted and hasn't come. Whether nothing is missing then. */
  async fetchMissing(): Promise<boolean> {
    const fetch = (name: string) => this.missing.fetch(name); // unless it has come for a page that couldn't wait
    await this.turns.run('fetchMissing', async () => this.askForAll('fetchMissing', await this.missing.all(), fetch));
    return !(await this.missing.all()).length;
  }

  /** The user's own data come first. The configuration, which tells what has changed, waits until all the others have come. */
  async startUpSync(): Promise<void> {
    await this.doCleanup().catch((error: unknown) => console.error('Old shipments and searches are still there', error));
    const sets = await this.withMissing(this.setsOf('startUpSync', await this.configured(STARTUP_CLAUSE)));
    const dataSets = await this.dataSets();
    const isPersonal = (name: string) => dataSets.isPersonal(name);
    const others = sets.filter((name) => !isPersonal(name) && name !== SyncModules.SYNCCONFIG);
    await this.askForAll('startUpSync', [...sets.filter(isPersonal), ...others]);
    await this.askForAll('startUpSync', [SyncModules.SYNCCONFIG]);
  }

  async individualSync(): Promise<void> {
    await this.askForAll('individualSync', this.setsOf('individualSync', await this.configured(INDIVIDUAL_CLAUSE)));
  }

  periodicSync(): Promise<void> {
    return this.turns.run('periodicSync', async () => {
      const sets = this.setsOf('periodicSync', await this.configured(PERIODIC_CLAUSE));
      await this.askForAll('periodicSync', await this.withMissing(sets));
    });
  }

  /** Starts the periodic sync, or starts its time anew. */
  schedulePeriodicSync(): void {
    this.stopPeriodicSync?.();
    this.stopPeriodicSync = this.scheduler.every(this.globals.generalSettings().periodicSyncDelay, () => inBackground(this.periodicSync()));
  }

  /** Refreshes one set now; what belongs to a user only as long as somebody is signed in. */
  refresh(name: string, countryCd?: string): Promise<void> {
    return this.withSet(name, (dataSets, set) => dataSets.refresh(set, countryCd));
  }

  /** Refreshes one module now, asking again for what was lost. Never fails; the package types can be those of another country. */
  adhocSync(module: SyncModule, countryCd?: string): Promise<void> {
    const refresh = (name: string) => patiently(() => this.refresh(name, countryCd));
    return this.askForAll('adhocSync', this.setsOf('adhocSync', [module]), refresh);
  }

  /** Fetches what depends on the user's country, which is another now. Whether nothing is missing then. */
  async syncCountryChange(): Promise<boolean> {
    await this.missing.add(Plan.COUNTRY_CHANGE_SYNC);
    return this.fetchMissing();
  }

  syncLanguageChange(): Promise<void> {
    return this.askForAll('syncLanguageChange', Plan.LANGUAGE_CHANGE_SYNC, (name) => this.refresh(name));
  }

  /**
   * The languages of a country, else of the user's. Nobody waits until the phone has stored them. Fails when they don't come and the phone
   * doesn't know them from earlier either.
   */
  async syncSupportedLanguages(countryCd = this.userCountryCd()): Promise<SupportedLanguage[]> {
    const fetched = this.common.getSupportedLanguagesOnline(countryCd);
    const languages = await lookUp(fetched);
    if (languages !== FAILED && languages?.length) {
      inBackground(this.countrySettings.saveOrUpdateSupportedLanguages(languages));
      return languages;
    }
    const kept = await this.countrySettings.getSupportedLanguages(countryCd);
    if (!kept.length) await fetched;
    return kept;
  }

  /** Whether there is anything to tell the people of the user's country. An overtaken answer is dropped. */
  async syncInfoAlerts(): Promise<boolean> {
    const call = this.latestInfoAlerts.next();
    const alerts = await this.common.getInfoAlertMessages(this.userCountryCd(), this.globals.currentUser().userLanguageCode ?? '');
    if (!call.aborted) {
      if (!alerts) return false;
      await this.infoAlerts.saveOrUpdate(alerts);
    }
    return this.infoAlerts.verifyInfoAlertsExist();
  }

  private async doCleanup(): Promise<void> {
    const { dataCleanupDays } = this.globals.generalSettings();
    await Promise.all([this.tracking.cleanupTracking(dataCleanupDays), this.shipments.cleanupShipments(dataCleanupDays)]);
  }

  /** The modules that the backend wants in a flow. A configuration that names none isn't there yet, or came without its marks. */
  private async configured(clause: SyncClause): Promise<string[]> {
    const read = async () => (await this.config.getSyncModules(clause)).map(({ module }) => module);
    const modules = await read();
    return modules.length ? modules : this.askForAll('configured', [SyncModules.SYNCCONFIG]).then(read);
  }

  private async withMissing(sets: readonly string[]): Promise<string[]> {
    return [...new Set([...(await this.missing.all()), ...sets])];
  }

  private setsOf(flow: Plan.Flow, modules: readonly string[]): string[] {
    const leftOut: readonly string[] = Plan.LEFT_OUT[flow];
    return modules
      .filter((module) => !leftOut.includes(module))
      .flatMap((module): readonly string[] => (module === SyncModules.SHIPMENTS ? Plan.PARTS_OF_SHIPMENTS : [module]));
  }

  /** Fetches all at once. What has failed counts only when the phone doesn't have it from earlier either. */
  private async fill(sets: readonly SetName[]): Promise<void> {
    try {
      await this.missing.add(sets);
      const tasks = sets.map((name) => () => this.refresh(name));
      await this.processor.process(tasks, ['DataSyncService', 'init']);
    } catch (failure) {
      const isThere = await Promise.all([this.countries.hasCountries(), this.features.hasFeatures()]);
      if (isThere.includes(false)) throw failure;
    }
  }

  /** Several at a time. When so many in a row get no answer, the backend is down: nobody asks for the others, which are missing then. */
  private async askForAll(
    operation: string,
    sets: readonly string[],
    ask = (name: string): Promise<unknown> => this.join(name),
  ): Promise<void> {
    let unanswered = 0;
    const tasks = sets.map((name) => async () => {
      if (unanswered >= AT_ONCE) return this.missing.add([name]);
      try {
        await ask(name);
        unanswered = 0;
      } catch (error) {
        unanswered = isOutage(error) ? unanswered + 1 : 0;
        throw error;
      }
    });
    await this.processor.processAll(tasks, ['DataSyncService', operation], AT_ONCE);
  }

  /** What is on its way is new enough. */
  private join(name: string): Promise<void> {
    return this.withSet(name, (dataSets, set) => dataSets.join(set));
  }

  /** The backend may name modules that the app doesn't know, and a user may have left meanwhile. */
  private async withSet(name: string, ask: (dataSets: DataSets, set: SetName) => Promise<void>): Promise<void> {
    const dataSets = await this.dataSets();
    const isSomebodys = !dataSets.isPersonal(name) || this.security.userAlreadyLogin();
    await (dataSets.isSet(name) && isSomebodys ? ask(dataSets, name) : this.missing.remove(name));
  }

  private userCountryCd(): string {
    return this.globals.countryCd();
  }
}

/** For work that nobody waits for. */
function inBackground(work: Promise<unknown>): void {
  work.catch((error: unknown) => console.error('DataSyncService: background work failed', error));
}
