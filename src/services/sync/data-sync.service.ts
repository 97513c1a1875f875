import { inject, Injectable } from '@angular/core';
import * as AppConstants from '@app/core/constants/app-constants';
import * as SyncModules from '@app/core/constants/sync-module-names';
import { Events } from '@app/core/events';
import { Globals } from '@app/core/globals/globals';
import { injectLater } from '@app/core/inject-later';
import { Latest } from '@app/core/latest';
import { SupportedLanguage } from '@app/core/records/supported-language';
import { Scheduler } from '@app/core/scheduler';
import { CountrySettingsDao } from '@app/storage/dao/country-settings.dao';
import { CountryDao } from '@app/storage/dao/country.dao';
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
import { SequentialProcessor, Task, TaskFailure } from './sequential-processor';
import * as Plan from './sync-plan';
import { Turns } from './turns';

/**
 * Keeps the phone's copy of the backend's data fresh. The first sync after the terms or a sign-in has to be complete; all others do
 * what they can, and what they can't is in the crash log.
 */
@Injectable({ providedIn: 'root' })
export class DataSyncService {
  private readonly common = inject(CommonService);
  private readonly config = inject(SyncConfigDao);
  private readonly countries = inject(CountryDao);
  private readonly countrySettings = inject(CountrySettingsDao);
  private readonly dataSets = injectLater(() => import('./data-sets').then((m) => m.DataSets));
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

  /** The sequence that has to be complete and isn't, and the place of the set that failed. */
  private brokenOff?: { sequence: string; index: number };
  /** Until the notifications of somebody who signs in are there, the periodic sync leaves them alone. */
  private fromLoginSync = false;
  private stopPeriodicSync?: () => void;

  constructor() {
    inject(Events).subscribe(AppConstants.EVENT_TRUNCATE_TABLE, () => inBackground(this.tables.truncateUserTables()));
  }

  /** Fetches what the first page needs. After a `TaskFailure` the next call goes on with the set that failed. */
  async init(): Promise<void> {
    if (!this.security.userAlreadyLogin()) return this.complete('termsAndConditionSync', Plan.TERMS_AND_CONDITION_SYNC);
    this.fromLoginSync = true;
    await this.complete('loginSync', Plan.LOGIN_SYNC);
    this.fromLoginSync = false;
    inBackground(this.periodicSync());
  }

  /** The same for a phone that has lost its tables, or was killed before they were filled. Does nothing on any other. */
  async fillEmptyTables(): Promise<void> {
    if (!this.brokenOff && (await this.countries.hasCountries())) return;
    await this.complete('termsAndConditionSync', Plan.TERMS_AND_CONDITION_SYNC);
    if (this.security.userAlreadyLogin()) await this.init();
  }

  /** The user's own data come first, the configuration last. */
  async startUpSync(): Promise<void> {
    await this.doCleanup().catch((error: unknown) => console.error('Old shipments and searches are still there', error));
    const modules = await this.configured(STARTUP_CLAUSE);
    if (!modules.length) return;
    const sets = this.setsOf('startUpSync', modules);
    const dataSets = await this.dataSets();
    const isPersonal = (name: string) => dataSets.isPersonal(name);
    const others = sets.filter((name) => !isPersonal(name));
    await this.refreshAll('startUpSync', [...sets.filter(isPersonal), ...others, SyncModules.SYNCCONFIG]);
  }

  async individualSync(): Promise<void> {
    await this.refreshAll('individualSync', this.setsOf('individualSync', await this.configured(INDIVIDUAL_CLAUSE)));
  }

  periodicSync(): Promise<void> {
    return this.turns.run('periodicSync', async () => {
      const sets = this.setsOf('periodicSync', await this.configured(PERIODIC_CLAUSE));
      await this.refreshAll('periodicSync', this.fromLoginSync ? sets.filter((name) => !Plan.NOTIFICATIONS.includes(name)) : sets);
    });
  }

  /** Starts the periodic sync, or starts its time anew. */
  schedulePeriodicSync(): void {
    this.stopPeriodicSync?.();
    this.stopPeriodicSync = this.scheduler.every(this.globals.generalSettings().periodicSyncDelay, () => inBackground(this.periodicSync()));
  }

  /** Refreshes one module now. Never fails; the package types can be those of another country. */
  adhocSync(module: SyncModule, countryCd?: string): Promise<void> {
    return this.refreshAll('adhocSync', this.setsOf('adhocSync', [module]), countryCd);
  }

  syncCountryChange(): Promise<void> {
    return this.refreshAll('syncCountryChange', Plan.COUNTRY_CHANGE_SYNC);
  }

  syncLanguageChange(): Promise<void> {
    return this.refreshAll('syncLanguageChange', Plan.LANGUAGE_CHANGE_SYNC);
  }

  /** The languages of a country, else of the user's. */
  async syncSupportedLanguages(countryCd?: string): Promise<SupportedLanguage[]> {
    await this.refresh(SyncModules.SUPPORTEDLANGUAGES, countryCd);
    return this.countrySettings.getSupportedLanguages(countryCd || this.userCountryCd());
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

  /** The modules that the backend wants in a flow. An app that was killed in its first sync may have no configuration yet. */
  private async configured(clause: SyncClause): Promise<string[]> {
    if (!(await this.config.isConfigured())) await this.refresh(SyncModules.SYNCCONFIG);
    return (await this.config.getSyncModules(clause)).map(({ module }) => module);
  }

  private setsOf(flow: Plan.Flow, modules: readonly string[]): string[] {
    const leftOut: readonly string[] = Plan.LEFT_OUT[flow];
    return modules
      .filter((module) => !leftOut.includes(module))
      .flatMap((module): readonly string[] => (module === SyncModules.SHIPMENTS ? Plan.PARTS_OF_SHIPMENTS : [module]));
  }

  private async complete(operation: string, sets: readonly SetName[]): Promise<void> {
    const { userId, userCountryCd } = this.globals.currentUser();
    const sequence = [operation, userId, userCountryCd].join();
    const first = this.brokenOff?.sequence === sequence ? this.brokenOff.index : 0;
    this.brokenOff = undefined;
    try {
      await this.processor.process(this.tasks(sets), ['DataSyncService', operation], first);
    } catch (failure) {
      if (failure instanceof TaskFailure) this.brokenOff = { sequence, index: failure.index };
      throw failure;
    }
  }

  private refreshAll(operation: string, sets: readonly string[], countryCd?: string): Promise<void> {
    return this.processor.processAll(this.tasks(sets, countryCd), ['DataSyncService', operation]);
  }

  /** The backend may name modules that the app doesn't know. */
  private tasks(sets: readonly string[], countryCd?: string): Task[] {
    return sets.map((name) => async () => {
      const dataSets = await this.dataSets();
      const isSomebodys = !dataSets.isPersonal(name) || this.security.userAlreadyLogin(); // who may have left meanwhile
      if (dataSets.isSet(name) && isSomebodys) await dataSets.refresh(name, countryCd);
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
