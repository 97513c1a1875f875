import { inject, Injectable, InjectionToken } from '@angular/core';
import * as Survey from '@app/core/constants/survey';
import { CHECK_POINT_STATUS_DELIVERED } from '@app/core/constants/tracking';
import { PRD_PUBLIC_PACKAGE } from '@app/core/constants/web-addresses';
import { failureCode } from '@app/core/failure';
import { Globals } from '@app/core/globals/globals';
import { settings } from '@app/core/settings';
import { getLanguageCodeForMedallia } from '@app/core/utils/language-code-util';
import { DeviceInfo } from '@app/platform/device-info';
import { Recorder, RecorderEntry } from '@app/platform/recorder';

/** The English name of a country as surveys know it. Whoever holds the backend's list of countries provides it from there. */
export const SURVEY_COUNTRY_NAME = new InjectionToken<(countryCd: string) => string | undefined>('SURVEY_COUNTRY_NAME', {
  providedIn: 'root',
  factory: () => (countryCd) => new Intl.DisplayNames('en', { type: 'region' }).of(countryCd),
});

// Answers of the survey kit to a start.
const ALREADY_STARTED = '10032';
const STOPPED_EARLIER = '10035';

/** The surveys in the app. They are on where the country has them, and see the screens that the user sees. */
@Injectable({ providedIn: 'root' })
export class Medallia {
  private readonly countryName = inject(SURVEY_COUNTRY_NAME);
  private readonly device = inject(DeviceInfo);
  private readonly globals = inject(Globals);
  private readonly recorder = inject(Recorder);

  /** Starts the surveys, or stops them where the country has none. */
  async initMedalliaSdk(): Promise<void> {
    if ((await this.start()) !== STOPPED_EARLIER) return;
    await this.revertStopMedalliaSdk();
    await this.start();
  }

  async stopMedalliaSdk(clearData = false): Promise<void> {
    this.globals.isMedalliaSdkInitialized.set(false);
    await this.send({ kind: 'survey-stop', clearData });
  }

  async revertStopMedalliaSdk(): Promise<void> {
    await this.send({ kind: 'survey-revert-stop' });
  }

  updateCustomLocale(): void {
    const { userCountryCd, userLanguageCode } = this.globals.currentUser();
    if (!this.isOn() || !userLanguageCode) return;
    void this.send({ kind: 'survey-locale', locale: getLanguageCodeForMedallia(userCountryCd, userLanguageCode) });
  }

  setCustomParameter(name: string, value: string | boolean): void {
    if (this.isOn()) void this.send({ kind: 'survey-parameter', name, value });
  }

  setCountryNameCustomParameter(): void {
    const { userCountryCd } = this.globals.currentUser();
    if (!userCountryCd) return;
    const name = this.countryName(userCountryCd) ?? '';
    this.setCustomParameter(Survey.MEDALLIA_USER_COUNTRY_NAME, `${name} (${userCountryCd})`.trim());
  }

  setRegisteredUserCustomParameter(isRegistered = !this.globals.isGuest()): void {
    this.setCustomParameter(Survey.MEDALLIA_USER_REGISTERED, isRegistered);
  }

  setScreenNameCustomParameter(name: string): void {
    this.setCustomParameter(Survey.MEDALLIA_SCREEN_NAME, name);
  }

  /** "DELIVERED" comes late, so that the survey about a delivery doesn't cover the news of it. */
  setScreenStatusCustomParameter(status: string): void {
    const set = () => this.setCustomParameter(Survey.MEDALLIA_SCREEN_STATUS, status);
    if (status !== CHECK_POINT_STATUS_DELIVERED) return set();
    setTimeout(set, Number(this.globals.generalSettings().medalliaSurveyDisplayDelay) || 0);
  }

  /** Whether this is the build that the public stores offer. */
  getCurrentEnv(): boolean {
    return this.device.packageId === PRD_PUBLIC_PACKAGE;
  }

  private isOn(): boolean {
    return this.globals.generalSettings().enableMedalliaSdkCountryLvl;
  }

  /** The kit's code when it doesn't start. What surveys need to know is told without waiting for its answer. */
  private async start(): Promise<string | undefined> {
    if (!this.isOn()) {
      await this.stopMedalliaSdk();
      return undefined;
    }
    const { android, ios } = settings.surveyTokens;
    const answer = this.recorder.record({ kind: 'survey-start', token: this.device.platform === 'Android' ? android : ios }).then(
      () => undefined,
      (error: unknown) => failureCode(error),
    );
    this.updateCustomLocale();
    this.setCountryNameCustomParameter();
    this.setRegisteredUserCustomParameter();

    const error = await answer;
    if (!error) this.setCustomParameter(Survey.MEDALLIA_ENV_PROD, this.getCurrentEnv());
    // The country may have changed meanwhile, and stopped the surveys.
    if (!error || error.includes(ALREADY_STARTED)) this.globals.isMedalliaSdkInitialized.set(this.isOn());
    else console.warn('The survey kit did not start:', error);
    return [ALREADY_STARTED, STOPPED_EARLIER].find((code) => error?.includes(code));
  }

  private async send(entry: RecorderEntry): Promise<void> {
    await this.recorder.record(entry).catch((error: unknown) => console.error('The survey kit refused:', entry.kind, error));
  }
}
