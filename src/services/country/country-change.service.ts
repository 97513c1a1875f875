import { inject, Injectable } from '@angular/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { Events } from '@app/core/events';
import { Globals } from '@app/core/globals/globals';
import { Latest } from '@app/core/latest';
import { CrashLog } from '@app/telemetry/crash-log';
import { SecurityService } from '@app/services/session/security.service';
import { DataSyncService } from '@app/services/sync/data-sync.service';
import { UserLanguageService } from './user-language.service';

/** Moves a guest to another country. */
@Injectable({ providedIn: 'root' })
export class CountryChangeService {
  private readonly crashLog = inject(CrashLog);
  private readonly events = inject(Events);
  private readonly globals = inject(Globals);
  private readonly language = inject(UserLanguageService);
  private readonly latest = new Latest();
  private readonly security = inject(SecurityService);
  private readonly sync = inject(DataSyncService);

  private move = Promise.resolve();

  constructor() {
    this.events.subscribe(AppConstants.EVENT_TRIGGER_ONLINE_EVENTS, () => this.finishMove());
  }

  /**
   * The country counts at once; the rest goes on after the screen that asked for it has closed, until all is in the country's language
   * and by its rules, or the user has moved on.
   */
  changeCountry(countryCd: string): Promise<void> {
    this.move = this.moveTo(countryCd);
    return this.move;
  }

  /** Does what was left to do of a move, maybe in an earlier run. */
  async finishMove(): Promise<void> {
    if (!this.globals.currentUser().unfinishedMove) return;
    this.move = this.settle();
    await this.move;
  }

  /** Ends when the rules of the user's country are known, for who can't go on by those of the former one. */
  async whenMoved(): Promise<void> {
    await this.move;
  }

  /** Tells every part of the app, in the order that they rely on. */
  private async moveTo(countryCd: string): Promise<void> {
    this.globals.setUser({ userCountryCd: countryCd, wantedLanguageCode: undefined, unfinishedMove: 'language and rules' });
    this.events.publish(AppConstants.EVENT_COUNTRY_CHANGE, countryCd.toLowerCase());
    this.resetAuthToken(); // EVENT_ACCESSTOKEN_REFRESH_SCHEDULER_STOP
    this.events.publish(AppConstants.EVENT_SLIDETOHOME);
    this.events.publish(AppConstants.EVENT_RELOADDASHBOARD);
    this.globals.tempData.shouldAutoDisplayInfoAlertPopup.set(true);

    await this.settle();
  }

  private async settle(): Promise<void> {
    const change = this.latest.next();
    const isBegun = this.globals.currentUser().unfinishedMove === 'rules';
    const hasLanguage = isBegun || (await this.fetchLanguages(this.globals.countryCd())); // EVENT_CHANGE_LABEL, SERVICE_POINT_RELOAD
    if (change.aborted) return;
    const isComplete = await (isBegun ? this.sync.fetchMissing() : this.sync.syncCountryChange()).catch(() => false);
    if (change.aborted) return;
    if (hasLanguage) this.globals.setUser({ unfinishedMove: isComplete ? undefined : 'rules' });
    this.events.publish(AppConstants.EVENT_SYNCH_COMPLETE, ['FEATURES']);
    this.events.publish(AppConstants.CHAT_BUTTON_INITIALIZE);
    this.events.publish(AppConstants.EVENT_CHANGE_LABEL, this.globals.currentUser().userLanguageCode ?? AppConstants.ENGLISH_LAN_CODE);
    this.events.publish(AppConstants.EVENT_SET_APP_THEME);
  }

  /** A guest has proved a number by the rules of the former country. */
  private resetAuthToken(): void {
    if (!this.security.secureData().accessToken) return;
    this.security.setSecureData({ accessToken: null, refreshToken: null, clientId: '', accessTokenExpiry: undefined });
    this.events.publish(AppConstants.EVENT_ACCESSTOKEN_REFRESH_SCHEDULER_STOP);
  }

  /** Whether the app speaks a language of the country now. Without its languages the country is the user's all the same. */
  private async fetchLanguages(countryCd: string): Promise<boolean> {
    try {
      return !!(await this.language.fetchLanguages(countryCd)).length;
    } catch (error) {
      this.crashLog.logError('Register', 'Register:fetchLanguages()', error);
      return false;
    }
  }
}
