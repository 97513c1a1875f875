import { inject, Injectable } from '@angular/core';
import { ADOBE_MODULE_SPLASH, ADOBE_SUBMODULE_TERMS_AND_CONDITION } from '@app/core/constants/analytics';
import * as AnalyticsConstants from '@app/core/constants/analytics-constants';
import { INDICATOR_NO, INDICATOR_YES } from '@app/core/constants/indicators';
import { Globals } from '@app/core/globals/globals';
import { ContextData, Recorder, RecorderEntry } from '@app/platform/recorder';
import { Medallia } from './medallia';
import { withoutPersonalData } from './personal-data';

/** Shown before the country can have switched analytics on. */
const ALWAYS_SENT: readonly string[] = [ADOBE_MODULE_SPLASH, ADOBE_SUBMODULE_TERMS_AND_CONDITION];

/** Whether they are given is counted; the numbers themselves stay on the phone. */
const ONLY_COUNTED = [AnalyticsConstants.CTX_EXPRESS_ACCOUNT_NUMBER, AnalyticsConstants.CTX_VAT_ID, AnalyticsConstants.CTX_EORI_NUMBER];

/** Counts the screens shown and the things done. Nobody has to wait for it, and it never fails. */
@Injectable({ providedIn: 'root' })
export class Analytics {
  private readonly globals = inject(Globals);
  private readonly medallia = inject(Medallia);
  private readonly recorder = inject(Recorder);

  /** A screen or step was shown. */
  trackState(name: string, context: ContextData = {}): void {
    if (this.isOn() || ALWAYS_SENT.includes(name)) this.send({ kind: 'state', name, context: this.complete(context) });
    this.medallia.setScreenNameCustomParameter(name);
  }

  /** The user did something. */
  trackAction(name: string, context: ContextData = {}): void {
    if (this.isOn()) this.send({ kind: 'action', name, context: this.complete(context) });
  }

  /** What every hit carries; the caller's own values win. */
  getCommonDataVars(): ContextData {
    const { userCountryCd, userLanguageCode } = this.globals.currentUser();
    const { appStoreType, remoteNotificationStatus } = this.globals.generalSettings();
    const mode = AnalyticsConstants.CTX_DATA_USER_MODE_OPTIONS;
    const notifications = AnalyticsConstants.CTX_DATA_REMOTE_NOTIFICATION_MODE_OPTION;
    return {
      [AnalyticsConstants.CTX_DATA_USER_COUNTRY]: userCountryCd || 'UNDEFINED',
      [AnalyticsConstants.CTX_DATA_USER_LANGUAGE]: userLanguageCode,
      [AnalyticsConstants.CTX_DATA_USER_MODE]: this.globals.isGuest() ? mode.GUEST : mode.LOGIN,
      [AnalyticsConstants.CTX_DATA_APP_VERSION]: this.globals.currentAppVersion(),
      [AnalyticsConstants.CTX_DATA_APP_STORE]: appStoreType,
      [AnalyticsConstants.CTX_DATA_NATIVE_MODE]: AnalyticsConstants.CTX_DATA_NATIVE_MODE_OPTION.NONNATIVE,
      [AnalyticsConstants.CTX_DATA_REMOTE_NOTIFICATION_MODE]: remoteNotificationStatus ? notifications.ENABLED : notifications.DISABLED,
    };
  }

  private isOn(): boolean {
    return this.globals.generalSettings().enableAdobeAnalytics;
  }

  private complete(context: ContextData): ContextData {
    const own = Object.entries(context).map(([key, value]) => [key, harmless(key, value)] as const);
    return { ...this.getCommonDataVars(), ...Object.fromEntries(own) };
  }

  private send(entry: RecorderEntry): void {
    this.recorder.record(entry).catch((error: unknown) => console.error('A hit of the usage analytics is lost', error));
  }
}

function harmless(key: string, value: ContextData[string]): ContextData[string] {
  // Pages write "None" where no account was chosen.
  if (ONLY_COUNTED.includes(key)) return value && value !== 'None' ? INDICATOR_YES : INDICATOR_NO;
  return typeof value === 'string' ? withoutPersonalData(value) : value;
}
