import { inject, Injectable } from '@angular/core';
import * as AnalyticsConstants from '@app/core/constants/analytics-constants';
import * as AppConstants from '@app/core/constants/app-constants';
import { failureCode } from '@app/core/failure';
import { Globals } from '@app/core/globals/globals';
import { CacheService } from '@app/services/country/cache.service';
import { SecurityService } from '@app/services/session/security.service';
import { DataSyncService } from '@app/services/sync/data-sync.service';
import { Database } from '@app/storage/database';
import { DatabaseFailure } from '@app/storage/database.connection';
import { Address, Navigator } from '@app/ui/navigation/navigator';
import { injectPageAnalytics } from '@app/telemetry/page-analytics';
import { CrashLog } from '@app/telemetry/crash-log';
import { BackgroundWork } from './background-work';
import { DatabasePatching } from './database-patching';
import { EntryAddress } from './entry-address';
import { FirstCountry } from './first-country';
import { inTime } from './in-time';
import { LastRun } from './last-run';
import { Notice, Notices } from './notices';
import { SignInCheck } from './sign-in-check';
import { noAnswer, StartTrouble } from './start-trouble';
import { timed } from './timed';

/** The way from a cold start to the first page. */
@Injectable({ providedIn: 'root' })
export class StartUp {
  private readonly analytics = injectPageAnalytics(AppConstants.ADOBE_MODULE_SPLASH);
  private readonly background = inject(BackgroundWork);
  private readonly cache = inject(CacheService);
  private readonly crashLog = inject(CrashLog);
  private readonly database = inject(Database);
  private readonly country = inject(FirstCountry);
  private readonly entry = inject(EntryAddress);
  private readonly globals = inject(Globals);
  private readonly lastRun = inject(LastRun);
  private readonly navigator = inject(Navigator);
  private readonly notices = inject(Notices);
  private readonly patching = inject(DatabasePatching);
  private readonly security = inject(SecurityService);
  private readonly signInCheck = inject(SignInCheck);
  private readonly sync = inject(DataSyncService);
  private readonly trouble = inject(StartTrouble);

  /** Ends on a page. What keeps the app from starting is told, and tried again. */
  async start(): Promise<void> {
    for (let isRetry = false; ; isRetry = true) {
      try {
        if (isRetry) await this.database.open();
        return await this.startProcess();
      } catch (error) {
        this.crashLog.logError('SplashPage', 'SplashPage:startProcess()', error);
        this.triggerAnalytics(error);
        await this.trouble.tell(error);
      }
    }
  }

  private async startProcess(): Promise<void> {
    this.failWhenLost();
    await this.patching.checkForDbPatching();
    await timed('settings', () => this.lastRun.restore());
    const notices = this.notices.ask();
    await this.database.open();
    const tables = this.patching.replaceLostTables();
    tables.catch(() => undefined); // whoever waits for them tells it
    if (!(await this.security.isAgreedTerms())) return this.showTerms(notices);
    await timed('labels', () => this.lastRun.initLocalization());
    await tables;
    await this.letIn(notices);
  }

  /** What takes too long isn't waited for: who has used the app before gets along with what the phone keeps. */
  private async letIn(notices: Promise<Notice>): Promise<void> {
    const lists = this.cache.initCacheService();
    const known = await this.notices.inTime(notices);
    if (known && !(await this.notices.tell(known))) return;
    await this.signInCheck.letIn();
    if (!this.globals.currentUser().userCountryCd) await this.country.find().catch(() => console.error('The user stays without a country'));
    await this.sync.fillEmptyTables().catch((error: unknown) => {
      throw noAnswer(error);
    });
    await inTime(lists);

    this.failWhenLost();
    await this.openFirstPage();
    if (!known) void notices.then((late) => this.notices.tell(late));
    this.background.begin();
  }

  /**
   * A new user needs the backend. What the page shows is asked for side by side, while the tables are created: nobody needs these before
   * the terms are agreed to. When the backend doesn't answer, it may have announced why.
   */
  private async showTerms(notices: Promise<Notice>): Promise<void> {
    const countries = this.cache.fetchSupportedCountries().then(() => undefined, noAnswer);
    await timed('labels', () => this.lastRun.initLocalization());
    await this.country.guess();
    const failure = await countries;
    const known = await (failure ? notices : this.notices.inTime(notices));
    if (known && !(await this.notices.tell(known))) return;
    if (failure) throw failure;
    await this.country.find().catch((error: unknown) => {
      throw noAnswer(error);
    });
    await this.show('/terms-and-condition');
    if (!known) void notices.then((late) => this.notices.tell(late));
    void this.cache.initCacheService();
  }

  private async openFirstPage(): Promise<void> {
    this.globals.tempData.shouldAutoDisplayInfoAlertPopup.set(true);
    await this.show(this.entry.take());
  }

  private async show(page: Address): Promise<void> {
    await this.navigator.root(page);
    performance.mark('start: first page');
  }

  /** Most of the start gets along without what it can't read, but nobody should work in such an app. */
  private failWhenLost(): void {
    const availability = this.database.availability();
    if (availability === 'corrupt' || availability === 'in-use') throw new DatabaseFailure(availability, 'The tables are lost');
  }

  private triggerAnalytics(error: unknown): void {
    this.analytics.trackState(AppConstants.ADOBE_MODULE_SPLASH, {
      [AnalyticsConstants.CTX_DATA_ERROR_MSG]: failureCode(error),
      [AnalyticsConstants.CTX_SPLASH_STATUS]: AnalyticsConstants.CTX_SPLASH_STATUS_OPTIONS.FAIL,
    });
  }
}
