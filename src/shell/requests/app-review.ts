/*
 * Waits for the event that asks for a review and passes it through several checks before the store
 * is called: the device, the country's settings and, for users, the time since the last prompt.
 * Afterwards it reports the prompt and stores its date in the user's settings, which the next
 * check reads. The subscription is made in the constructor, so the service must be created before
 * the event is published.
 */
import { inject, Injectable } from '@angular/core';
import { ADOBE_MODULE_IN_APP_RATING } from '@app/core/constants/analytics';
import * as AnalyticsConstants from '@app/core/constants/analytics-constants';
import * as AppConstants from '@app/core/constants/app-constants';
import { Events } from '@app/core/events';
import { Globals } from '@app/core/globals/globals';
import { injectLater } from '@app/core/inject-later';
import * as DateUtil from '@app/core/utils/date-util';
import { AppStore } from '@app/platform/app-store';
import { CommonService } from '@app/services/country/common.service';
import { SecurityService } from '@app/services/session/security.service';
import { injectPageAnalytics } from '@app/telemetry/page-analytics';

const SECONDS_A_DAY = 24 * 60 * 60;

/** Has the store ask for a review after what went well, where the country wants that and not too often. */
@Injectable({ providedIn: 'root' })
export class AppReview {
  private readonly analytics = injectPageAnalytics(ADOBE_MODULE_IN_APP_RATING);
  private readonly common = inject(CommonService);
  private readonly globals = inject(Globals);
  private readonly profile = injectLater(() => import('@app/services/account/profile.service').then((m) => m.ProfileService));
  private readonly security = inject(SecurityService);
  private readonly store = inject(AppStore);

  constructor() {
    inject(Events).subscribe(AppConstants.EVENT_LAUNCH_INAPPREVIEW_PROMPT, (module) => {
      this.promptInAppReview(module).catch((error: unknown) => console.error('Nobody was asked for a review', error));
    });
  }

  private async promptInAppReview(triggerPoint: string): Promise<void> {
    // Cleared before the first check, so the request is used up even if no review is asked for.
    this.globals.tempData.triggerInAppReview.set(false);
    if (!this.store.canAskForReview) return;
    const settings = (await this.common.getCountrySettingsOnline(this.globals.countryCd())) ?? [];
    // A missing setting becomes an empty string, which leaves reviews off and the interval at 0
    // days.
    const valueOf = (name: string) => settings.find((setting) => setting.name === name)?.value ?? '';
    const modules = valueOf(AppConstants.COUNTRYSETTINGS_INAPP_REVIEW_MODULES).split('|');
    const intervalDays = Number.parseInt(valueOf(AppConstants.COUNTRYSETTINGS_INAPP_REVIEW_INTERVAL_DAYS)) || 0;
    const isOn = valueOf(AppConstants.COUNTRYSETTINGS_INAPP_REVIEW) === AppConstants.INDICATOR_YES;
    // Splitting an empty setting gives one empty name, which an empty trigger would match; hence
    // the check of the trigger itself.
    if (!isOn || !triggerPoint || !modules.includes(triggerPoint)) return;

    const isUser = this.security.userAlreadyLogin();
    // Guests have no stored date, so the interval doesn't hold them back.
    if (isUser && !(await this.isDue(intervalDays))) return;
    await this.store.askForReview();
    this.triggerAnalytics(triggerPoint, intervalDays);
    // Comes last, so the date stays as it was if asking the store fails.
    if (isUser) await (await this.profile()).updateUserSettingsOnline({ lastInAppReviewPromptDt: DateUtil.getTodayDeviceOffset2() });
  }

  private async isDue(intervalDays: number): Promise<boolean> {
    const settings = await (await this.profile()).getUserSettingsOnline();
    const last = settings?.[0]?.lastInAppReviewPromptDt;
    // A user without a date is due at once. With 30 days the difference must exceed 30 * 86400 =
    // 2592000 seconds; exactly 30 days is still too early.
    return !last || DateUtil.getTimeDifference(DateUtil.getTodayDeviceOffset2(), last) > intervalDays * SECONDS_A_DAY;
  }

  private triggerAnalytics(triggerPoint: string, intervalDays: number): void {
    this.analytics.trackAction(AnalyticsConstants.ACTION_IN_APP_RATING, {
      [AnalyticsConstants.CTX_IN_APP_RATING_TRIGGER_POINT]: triggerPoint,
      [AnalyticsConstants.CTX_IN_APP_RATING_NUM_DAYS_LAST_TRIGGERED]: intervalDays,
    });
  }
}
