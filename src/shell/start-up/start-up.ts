import { inject, Injectable } from '@angular/core';
import { Globals } from '../../core/globals/globals';
import { CacheService } from '../../services/cache.service';
import { CommonService } from '../../services/common.service';
import { SecurityService } from '../../services/security.service';
import { UserLanguageService } from '../../services/user-language.service';
import { Database } from '../../storage/database';
import { DatabaseFailure } from '../../storage/database.connection';
import { Address, Navigator } from '../../ui/navigation/navigator';
import { CrashLog } from '../../ui/telemetry/crash-log';
import { BackgroundWork } from './background-work';
import { CountryDetection } from './country-detection';
import { DatabasePatching } from './database-patching';
import { EntryAddress } from './entry-address';
import { inTime } from './in-time';
import { LastRun } from './last-run';
import { Notices } from './notices';
import { SignInCheck } from './sign-in-check';
import { noAnswer, StartTrouble } from './start-trouble';
import { timed } from './timed';

/** The way from a cold start to the first page. */
@Injectable({ providedIn: 'root' })
export class StartUp {
  private readonly background = inject(BackgroundWork);
  private readonly cache = inject(CacheService);
  private readonly common = inject(CommonService);
  private readonly crashLog = inject(CrashLog);
  private readonly database = inject(Database);
  private readonly detection = inject(CountryDetection);
  private readonly entry = inject(EntryAddress);
  private readonly globals = inject(Globals);
  private readonly lastRun = inject(LastRun);
  private readonly navigator = inject(Navigator);
  private readonly notices = inject(Notices);
  private readonly patching = inject(DatabasePatching);
  private readonly security = inject(SecurityService);
  private readonly signInCheck = inject(SignInCheck);
  private readonly trouble = inject(StartTrouble);
  private readonly userLanguage = inject(UserLanguageService);

  /** Ends on a page. What keeps the app from starting is told, and tried again. */
  async start(): Promise<void> {
    for (;;) {
      try {
        return await this.startProcess();
      } catch (error) {
        this.crashLog.logError('SplashPage', 'SplashPage:startProcess()', error);
        await this.trouble.tell(error);
        await this.database.open().catch(() => undefined);
      }
    }
  }

  private async startProcess(): Promise<void> {
    this.failWhenDamaged();
    await this.patching.checkForDbPatching();
    await timed('settings', () => this.lastRun.restore());
    const notices = this.notices.ask();
    await this.database.open();
    await timed('labels', () => this.lastRun.initLocalization());

    if (!(await this.security.isAgreedTerms())) {
      await Promise.allSettled([notices, this.cache.initSupportedCountries()]);
      if (await this.notices.tell(await notices)) await this.showTerms();
      return;
    }

    const lists = this.cache.initCacheService();
    const known = await inTime(notices);
    if (known && !(await this.notices.tell(known))) return;
    await this.signInCheck.letIn();
    if (!this.globals.currentUser().userCountryCd) await this.findCountry().catch(() => console.error('The user stays without a country'));
    await inTime(lists);

    this.failWhenDamaged();
    await this.openFirstPage();
    if (!known) void notices.then((late) => this.notices.tell(late));
    this.background.begin();
  }

  private async openFirstPage(): Promise<void> {
    const { launchNotificationCenter, needToLaunchNotificationCenter, shouldAutoDisplayInfoAlertPopup } = this.globals.tempData;
    shouldAutoDisplayInfoAlertPopup.set(true);
    if (needToLaunchNotificationCenter() && !this.globals.isGuest()) launchNotificationCenter.set(true);
    await this.show(this.entry.take());
  }

  private async show(page: Address): Promise<void> {
    await this.navigator.root(page);
    performance.mark('start: first page');
  }

  /** Most of the start gets along without what it can't read, but nobody should work in such an app. */
  private failWhenDamaged(): void {
    if (this.database.availability() === 'corrupt') throw new DatabaseFailure('corrupt', 'The database is damaged');
  }

  private async showTerms(): Promise<void> {
    await this.findCountry().catch((error: unknown) => {
      throw noAnswer(error);
    });
    await this.show('/terms-and-condition');
    void this.cache.initCacheService();
  }

  /** Gives somebody without a country the one where the device is, its language and its rules about the terms. */
  private async findCountry(): Promise<void> {
    const countryCd = await this.detection.readSIMInfo();
    await Promise.all([this.userLanguage.fetchLanguages(countryCd), this.common.getHideShowTNCContrySettings(countryCd)]);
  }
}
