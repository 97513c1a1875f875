import { inject, Injectable } from '@angular/core';
import * as AnalyticsConstants from '@app/core/constants/analytics-constants';
import * as AppConstants from '@app/core/constants/app-constants';
import { Globals } from '@app/core/globals/globals';
import { TrackingCheckpoint } from '@app/core/records/tracking-checkpoint';
import { hasStatus } from '@app/services/tracking/shipment-status';
import { injectPageAnalytics } from '@app/telemetry/page-analytics';
import { Medallia } from '@app/telemetry/medallia';
import { OpenedShipment } from './tracked-shipment';

type Searched = Pick<OpenedShipment, 'airWayBill' | 'fromModule' | 'status'>;

const STATES = {
  'TO-ME': AppConstants.ADOBE_SUBMODULE_TRACKING_DETAILS_TO_ME,
  'FROM-ME': AppConstants.ADOBE_SUBMODULE_TRACKING_DETAILS_FROM_ME,
};

/** How a delivery reads in the languages whose surveys ask about it. */
const DELIVERED: Partial<Record<string, string>> = { en: 'delivered', da: 'forsendelse leveret' };

/** What analytics and surveys learn from the tracking details. */
@Injectable({ providedIn: 'root' })
export class TrackingAnalytics {
  private readonly analytics = injectPageAnalytics(AppConstants.ADOBE_MODULE_TRACKING, AppConstants.ADOBE_SUBMODULE_TRACKING_DETAILS);
  private readonly globals = inject(Globals);
  private readonly medallia = inject(Medallia);

  triggerAnalyticsSearch(result: string, { airWayBill, fromModule, status = '' }: Searched, error?: string): void {
    this.analytics.trackState(fromModule ? STATES[fromModule] : AppConstants.ADOBE_SUBMODULE_TRACKING_DETAILS, {
      ...(error && { [AnalyticsConstants.CTX_DATA_ERROR_MSG]: error }),
      [AnalyticsConstants.CTX_DATA_NAVIGATE_FROM]: fromModule ?? '',
      [AnalyticsConstants.CTX_DATA_AWB_LENGTH]: airWayBill.length,
      [AnalyticsConstants.CTX_DATA_AWB_STATUS]: status,
      [AnalyticsConstants.CTX_DATA_SEARCH_RESULT]: result,
    });
  }

  trackChangeDelivery(): void {
    this.analytics.trackAction(AnalyticsConstants.ACTION_TRACKING_CHANGE_DELIVERY);
  }

  /** Surveys ask who has just got something; a shipment without a status may still say so in words. */
  checkDelivered(status: string | undefined, newest: TrackingCheckpoint): void {
    const words = DELIVERED[this.globals.currentUser().userLanguageCode ?? ''];
    const isDelivered = status
      ? hasStatus({ status }, AppConstants.CHECK_POINT_STATUS_DELIVERED)
      : !!words && newest.description.toLowerCase() === words;
    if (isDelivered) this.medallia.setScreenStatusCustomParameter(AppConstants.CHECK_POINT_STATUS_DELIVERED);
  }

  leave(): void {
    this.medallia.setScreenStatusCustomParameter('');
    this.medallia.setScreenNameCustomParameter('');
  }
}
