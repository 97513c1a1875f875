import { EnvironmentProviders, inject, Injectable, provideAppInitializer, Provider } from '@angular/core';
import { provideTranslateService, TranslateService } from '@ngx-translate/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { LABEL_FILES } from '@app/core/constants/label-files';
import { Globals } from '@app/core/globals/globals';
import * as LanguageCodeUtil from '@app/core/utils/language-code-util';
import { LanguageJsonDao } from '@app/storage/dao/language-json.dao';
import { getLabelsOffline } from './app-files';
import { GenericService } from './generic.service';
import { Labels, ServerFiles } from '@app/services/backend/server-files.service';
import { within } from '@app/services/backend/within';

const ENGLISH = AppConstants.ENGLISH_LAN_CODE;
const RIGHT_TO_LEFT: readonly string[] = ['ar', 'iw'];

/** The texts of the app by label key. English is there before the first screen: what another language lacks shows in it. */
export function provideLabels(): (Provider | EnvironmentProviders)[] {
  return [provideTranslateService({ fallbackLang: ENGLISH }), provideAppInitializer(() => inject(LabelsService).loadEnglish())];
}

/** Labels that the phone keeps show at once, newer ones as they come: those of the server lie over the app's own. */
@Injectable({ providedIn: 'root' })
export class LabelsService {
  private readonly files = inject(ServerFiles);
  private readonly generic = inject(GenericService);
  private readonly globals = inject(Globals);
  private readonly sets = inject(LanguageJsonDao);
  private readonly translate = inject(TranslateService);
  private readonly loaded = new Set<string>();
  private english?: Labels;

  /** False when they can't be had; the next call tries again. */
  async loadEnglish(): Promise<boolean> {
    if (this.english) return true;
    try {
      this.english = await getLabelsOffline(ENGLISH);
      this.translate.setTranslation(ENGLISH, this.english);
    } catch (error) {
      console.error('The app came without labels', error);
    }
    return !!this.english;
  }

  /** Shows what the phone keeps of them; false when that is nothing. */
  showKept(languageCd: string, countryCd?: string): Promise<boolean> {
    return this.showFirstKept(codesOf(languageCd, countryCd));
  }

  /** Loads the labels of a language as a country speaks it, else as all do. English is there already. Fails when there are none. */
  async initLanguageJsonList(languageCd: string, countryCd?: string): Promise<void> {
    const codes = codesOf(languageCd, countryCd);
    if (this.loaded.has(codes[0])) return;
    const isKept = await this.showFirstKept(codes);
    const taken = isKept ? this.takeNewer(codes) : this.takeNewerInTime(codes).catch(() => this.takeOwn(codes));
    if (isKept || languageCd === ENGLISH) this.showOnceTaken(languageCd, taken).catch(() => console.debug('The labels stay as they are'));
    else await taken;
    this.loaded.add(codes[0]);
  }

  /** The same after an update of the app: its own labels take the place of older ones that the phone keeps. */
  async initUpdatedLanguageJsonList(languageCd: string, countryCd?: string): Promise<void> {
    const codes = codesOf(languageCd, countryCd);
    await this.takeOwn(codes).then(
      () => this.loaded.add(codes[0]),
      () => this.initLanguageJsonList(languageCd, countryCd),
    );
  }

  /** Asks the server for all labels that the phone keeps; tells whether there are any. */
  async refreshLanguageJsons(): Promise<boolean> {
    const sets = await this.sets.getLanguageJsonsAll();
    await Promise.all(sets.map(({ langCd }) => this.takeNewer([langCd])));
    return sets.length > 0;
  }

  /** Shows the app in a language and reads in its direction. One that isn't loaded leaves the user's own, or English. */
  setLabelLanguages(languageCd: string): void {
    const { userLanguageCode = '', userCountryCd } = this.globals.currentUser();
    const codeOf = (language: string) => codesOf(language, userCountryCd).find((code) => this.translate.getLangs().includes(code));
    const language = [languageCd, userLanguageCode].find(codeOf) ?? ENGLISH;
    this.translate.use(codeOf(language) ?? ENGLISH);
    if (languageCd && languageCd === userLanguageCode && languageCd !== language)
      this.globals.setUser({ userLanguageCode: language, wantedLanguageCode: languageCd });

    const isRTLDirection = RIGHT_TO_LEFT.includes(language);
    const textDirection = isRTLDirection ? AppConstants.TEXT_DIRECTION_RIGHTTOLEFT : AppConstants.TEXT_DIRECTION_LEFTTORIGHT;
    this.globals.setGeneralSettings({ isRTLDirection, textDirection });
    document.documentElement.dir = textDirection;
    document.documentElement.lang = LanguageCodeUtil.getMomentsLanguageCode(language, userCountryCd);
  }

  private async showFirstKept(codes: readonly string[]): Promise<boolean> {
    for (const code of codes) {
      const labels = await this.generic.getLabelsWithLanguageCodesOffline(code).catch(() => undefined);
      if (!labels) continue;
      this.show(code, labels);
      return true;
    }
    return false;
  }

  /** They may be of the country's own variety, and those that are shown not. */
  private async showOnceTaken(languageCd: string, taken: Promise<void>): Promise<void> {
    await taken;
    if (this.globals.currentUser().userLanguageCode === languageCd) this.setLabelLanguages(languageCd);
  }

  /** The app knows which files it has, and looks for no other. */
  private takeOwn(codes: readonly string[]): Promise<void> {
    const own = codes.filter((code) => LABEL_FILES.includes(code));
    return own.length ? this.take(own, getLabelsOffline) : Promise.reject(new Error(`The app has no labels "${codes[0]}"`));
  }

  private takeNewer(codes: readonly string[]): Promise<void> {
    return this.take(codes, async (code) => {
      const labels = await this.files.getLanguageJsonServer(code);
      const own = [code, code.split('-')[0]].find((each) => LABEL_FILES.includes(each));
      // Not a spread: the build turns that into a loop, which is slow for so many keys.
      return own && Object.keys(labels).length ? Object.assign(await getLabelsOffline(own), labels) : labels;
    });
  }

  /** Somebody waits for them: the search goes on no longer than one answer may take. */
  private takeNewerInTime(codes: readonly string[]): Promise<void> {
    return within(this.globals.generalSettings().timeOutDelay, () => this.takeNewer(codes));
  }

  /** Shows and keeps the labels of the first code that has any. */
  private async take([code, ...others]: readonly string[], read: (code: string) => Promise<Labels>): Promise<void> {
    const labels = await read(code).catch((error: unknown) => {
      if (!others.length) throw error;
    });
    if (!labels) return this.take(others, read);
    if (!Object.keys(labels).length) return;
    this.show(code, labels);
    await this.sets
      .saveOrUpdateLanguageJson({ langCd: code, langLbls: JSON.stringify(labels) })
      .catch((error: unknown) => console.error(`The labels "${code}" are shown, but not kept`, error));
  }

  private show(code: string, labels: Labels): void {
    // Every language falls back on English, and what the phone keeps of that may be older than the app.
    this.translate.setTranslation(code, code === ENGLISH ? Object.assign({}, this.english, labels) : labels);
  }
}

/** Names the labels of the country's own variety, then those of the language. */
function codesOf(languageCd: string, countryCd?: string): string[] {
  return [...new Set([LanguageCodeUtil.getLanguageCode(languageCd, countryCd), LanguageCodeUtil.getLanguageCode(languageCd)])];
}
