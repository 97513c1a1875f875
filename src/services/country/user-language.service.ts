import { inject, Injectable } from '@angular/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { Events } from '@app/core/events';
import { Globals } from '@app/core/globals/globals';
import { Latest } from '@app/core/latest';
import { SupportedLanguage } from '@app/core/records/supported-language';
import { Medallia } from '@app/telemetry/medallia';
import { CommonService } from './common.service';
import { LabelsService } from './labels.service';
import { DataSyncService } from '@app/services/sync/data-sync.service';

/** The languages of the user's country and the one that the app speaks. What is set going here ends by itself, whoever asked for it. */
@Injectable({ providedIn: 'root' })
export class UserLanguageService {
  private readonly common = inject(CommonService);
  private readonly events = inject(Events);
  private readonly globals = inject(Globals);
  private readonly labels = inject(LabelsService);
  private readonly medallia = inject(Medallia);
  private readonly sync = inject(DataSyncService);

  private readonly fetching = new Map<string, Promise<readonly SupportedLanguage[]>>();
  private readonly latest = new Latest();
  private picks = 0;

  constructor() {
    this.events.subscribe(AppConstants.EVENT_TRIGGER_ONLINE_EVENTS, () => this.speakWanted());
  }

  /** The languages as the phone keeps them; where it keeps none, those of the backend. The user's language stays if it is among them. */
  async getLanguages(): Promise<readonly SupportedLanguage[]> {
    const { userCountryCd = '', userLanguageCode } = this.globals.currentUser();
    const languages = await this.common.getSupportedLanguagesOffline(userCountryCd).catch(() => []);
    if (!languages.length) return this.fetchLanguages(userCountryCd, userLanguageCode);
    const language = userLanguageCode ? languages.find(({ code }) => code === userLanguageCode) : this.usualOf(languages);
    if (language) void this.setLanguage(language.code);
    return languages;
  }

  /** Fetches the languages of a country, which the user may just have moved to. The app speaks its default one, unless it has the `preferred` one. */
  fetchLanguages(countryCd: string, preferred?: string): Promise<readonly SupportedLanguage[]> {
    const languages = this.fetching.get(countryCd) ?? this.fetchNow(countryCd, preferred).finally(() => this.fetching.delete(countryCd));
    this.fetching.set(countryCd, languages);
    return languages;
  }

  /** Goes on to the language whose labels haven't come, maybe in an earlier run. */
  async speakWanted(): Promise<void> {
    const { wantedLanguageCode } = this.globals.currentUser();
    if (wantedLanguageCode) await this.setLanguage(wantedLanguageCode);
  }

  /** The app speaks the language from now on, or English until its labels can be had. */
  async setLanguage(code: string): Promise<void> {
    const call = this.latest.next();
    const { userLanguageCode, wantedLanguageCode } = this.globals.currentUser();
    // Who asks for the language of now doesn't mean to keep the app from the one that is on its way.
    const languageCode = (code === userLanguageCode && wantedLanguageCode) || code;
    if (languageCode !== userLanguageCode) this.globals.setUser({ wantedLanguageCode: languageCode });
    const spoken = await this.labels.initLanguageJsonList(languageCode, this.globals.currentUser().userCountryCd).then(
      () => languageCode,
      () => AppConstants.ENGLISH_LAN_CODE,
    );
    if (call.aborted) return;
    this.globals.tempLanguageCode.set(spoken);
    this.globals.setUser({ userLanguageCode: spoken, wantedLanguageCode: spoken === languageCode ? undefined : languageCode });
    this.medallia.updateCustomLocale();
    this.events.publish(AppConstants.EVENT_CHANGE_LABEL, spoken);
    this.events.publish(AppConstants.SERVICE_POINT_RELOAD);
  }

  /** The same when the user has picked it: alerts show again, and what the backend words is fetched anew. */
  async changeLanguage(languageCode: string): Promise<void> {
    this.picks++;
    const { unfinishedMove } = this.globals.currentUser();
    this.globals.setUser({ wantedLanguageCode: undefined, unfinishedMove: unfinishedMove && 'rules' });
    await this.setLanguage(languageCode);
    this.events.publish(AppConstants.CHAT_BUTTON_INITIALIZE);
    this.globals.tempData.shouldAutoDisplayInfoAlertPopup.set(true);
    void this.sync.syncLanguageChange().then(() => this.events.publish(AppConstants.EVENT_SYNCH_COMPLETE, ['FEATURES']));
  }

  private async fetchNow(countryCd: string, preferred?: string): Promise<readonly SupportedLanguage[]> {
    const { picks } = this;
    const languages = await this.sync.syncSupportedLanguages(countryCd);
    const hasMovedOn = this.globals.currentUser().userCountryCd !== countryCd.toUpperCase() || this.picks !== picks;
    const language = languages.find(({ code }) => code === preferred) ?? this.usualOf(languages);
    if (language && !hasMovedOn) await this.setLanguage(language.code);
    return languages;
  }

  /** The default language of a country; where it has none, the first one for who speaks none yet. */
  private usualOf(languages: readonly SupportedLanguage[]): SupportedLanguage | undefined {
    return languages.find(isDefault) ?? (this.globals.currentUser().userLanguageCode ? undefined : languages[0]);
  }
}

export function isDefault(language: SupportedLanguage): boolean {
  return language.isDefault.toUpperCase() === AppConstants.INDICATOR_YES;
}
