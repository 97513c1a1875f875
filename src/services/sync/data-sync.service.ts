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
import { CommonService } from '@app/services/country/common.service';
import { SecurityService } from '@app/services/session/security.service';
import { SyncModule } from './data-set';
import type { SetName } from './data-sets';
import { SequentialProcessor, Task } from './sequential-processor';
import * as Plan from './sync-plan';
import { Turns } from './turns';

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
  }

  /** Fetches what the first page shows. Fails with a `TaskFailure` while the phone lacks what that page can't do without. */
  async init(): Promise<void> {
    const isSignedIn = this.security.userAlreadyLogin();
    if (isSignedIn) await this.fill('loginSync', Plan.LOGIN_SYNC);
    else await this.fill('termsAndConditionSync', Plan.TERMS_AND_CONDITION_SYNC);
    inBackground(isSignedIn ? this.periodicSync() : this.fetchMissing());
  }

  /** The same for a phone that has lost its tables, or was killed before they were filled. Does nothing on any other. */
  async fillEmptyTables(): Promise<void> {
    if (await this.countries.hasCountries()) return;
    await this.fill('termsAndConditionSync', Plan.TERMS_AND_CONDITION_SYNC);
    if (this.security.userAlreadyLogin()) await this.init();
  }

  /** Fetches what was wanted and hasn't come. Whether nothing is missing then. */
  async fetchMissing(): Promise<boolean> {
    const { missing } = await this.dataSets();
    await this.turns.run('fetchMissing', async () => this.refreshAll('fetchMissing', await missing.all()));
    return !(await missing.all()).length;
  }

  /** The user's own data come first, the configuration last. */
  async startUpSync(): Promise<void> {
    await this.doCleanup().catch((error: unknown) => console.error('Old shipments and searches are still there', error));
    const sets = await this.withMissing(this.setsOf('startUpSync', await this.configured(STARTUP_CLAUSE)));
    const dataSets = await this.dataSets();
    const isPersonal = (name: string) => dataSets.isPersonal(name);
    const others = sets.filter((name) => !isPersonal(name) && name !== SyncModules.SYNCCONFIG);
    await this.refreshAll('startUpSync', [...sets.filter(isPersonal), ...others, SyncModules.SYNCCONFIG]);
  }

  async individualSync(): Promise<void> {
    await this.refreshAll('individualSync', this.setsOf('individualSync', await this.configured(INDIVIDUAL_CLAUSE)));
  }

  periodicSync(): Promise<void> {
    return this.turns.run('periodicSync', async () => {
      const sets = this.setsOf('periodicSync', await this.configured(PERIODIC_CLAUSE));
      await this.refreshAll('periodicSync', await this.withMissing(sets));
    });
  }

  /** Starts the periodic sync, or starts its time anew. */
  schedulePeriodicSync(): void {
    this.stopPeriodicSync?.();
    this.stopPeriodicSync = this.scheduler.every(this.globals.generalSettings().periodicSyncDelay, () => inBackground(this.periodicSync()));
  }

  /** Refreshes one module now, asking again for what was lost. Never fails; the package types can be those of another country. */
  adhocSync(module: SyncModule, countryCd?: string): Promise<void> {
    const tasks = this.tasks(this.setsOf('adhocSync', [module]), countryCd).map((task) => () => patiently(task));
    return this.processor.processAll(tasks, ['DataSyncService', 'adhocSync']);
  }

  /** Fetches what depends on the user's country, which is another now. Whether nothing is missing then. */
  async syncCountryChange(): Promise<boolean> {
    await (await this.dataSets()).missing.add(Plan.COUNTRY_CHANGE_SYNC);
    return this.fetchMissing();
  }

  syncLanguageChange(): Promise<void> {
    return this.refreshAll('syncLanguageChange', Plan.LANGUAGE_CHANGE_SYNC);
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

  syncServicePointListByCountry(): Promise<void> {
    return this.refresh(SyncModules.SERVICEPOINTLIST);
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
    return modules.length ? modules : this.refreshAll('configured', [SyncModules.SYNCCONFIG]).then(read);
  }

  private async withMissing(sets: readonly string[]): Promise<string[]> {
    const { missing } = await this.dataSets();
    return [...new Set([...(await missing.all()), ...sets])];
  }

  private setsOf(flow: Plan.Flow, modules: readonly string[]): string[] {
    const leftOut: readonly string[] = Plan.LEFT_OUT[flow];
    return modules
      .filter((module) => !leftOut.includes(module))
      .flatMap((module): readonly string[] => (module === SyncModules.SHIPMENTS ? Plan.PARTS_OF_SHIPMENTS : [module]));
  }

  /** Goes through the sets up to the first that doesn't come: nobody waits longer for a backend that may be down. */
  private async fill(operation: string, sets: readonly SetName[]): Promise<void> {
    try {
      await (await this.dataSets()).missing.add(sets);
      await this.processor.process(this.tasks(sets), ['DataSyncService', operation]);
    } catch (failure) {
      const isThere = await Promise.all([this.countries.hasCountries(), this.features.hasFeatures()]);
      if (isThere.includes(false)) throw failure;
    }
  }

  private refreshAll(operation: string, sets: readonly string[]): Promise<void> {
    return this.processor.processAll(this.tasks(sets), ['DataSyncService', operation]);
  }

  /** The backend may name modules that the app doesn't know. */
  private tasks(sets: readonly string[], countryCd?: string): Task[] {
    return sets.map((name) => async () => {
      const dataSets = await this.dataSets();
      const isSomebodys = !dataSets.isPersonal(name) || this.security.userAlreadyLogin(); // who may have left meanwhile
      if (dataSets.isSet(name) && isSomebodys) await dataSets.refresh(name, countryCd);
      else await dataSets.missing.remove(name);
    });
  }

  private async refresh(name: SetName, countryCd?: string): Promise<void> {
    await (await this.dataSets()).refresh(name, countryCd);
  }

  private userCountryCd(): string {
    return this.globals.countryCd();
  }
}

/** For work that nobody waits for. */
function inBackground(work: Promise<unknown>): void {
  work.catch((error: unknown) => console.error('DataSyncService: background work failed', error));
}
