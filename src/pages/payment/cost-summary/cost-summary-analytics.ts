import { inject, Injectable } from '@angular/core';
import { ADOBE_SUBMODULE_SHIPMENT_CREATION_SHIPMENT_COST_SUMMARY as SUB_MODULE } from '@app/core/constants/analytics';
import * as Context from '@app/core/constants/analytics-context';
import { injectStepAnalytics } from '@app/shared/shipment/step-analytics';
import { CostSummary } from './cost-summary';

/** Every hit of the cost summary also tells how the shipment is handed over and labelled. */
@Injectable()
export class CostSummaryAnalytics {
  private readonly summary = inject(CostSummary);
  private readonly analytics = injectStepAnalytics(SUB_MODULE, this.summary.isShipmentOnline);

  trackState(name: string): void {
    this.analytics.trackState(name, this.context());
  }

  trackAction(name: string): void {
    this.analytics.trackAction(name, this.context());
  }

  private context() {
    const { PICKUP, DROPOFF } = Context.CTX_SHIPPING_METHOD_OPTIONS;
    const { LABEL, LABEL_LESS } = Context.CTX_SHIPPING_LABEL_TYPE_OPTIONS;
    return {
      [Context.CTX_DATA_NAVIGATE_FROM]: Context.CTX_DATA_NAVIGATE_FROM_OPTIONS.HOMEPAGE,
      [Context.CTX_SHIPPING_METHOD]: this.summary.rates().isSchedulepickup ? PICKUP : DROPOFF,
      [Context.CTX_SHIPPING_LABEL_TYPE]: this.summary.getQR() ? LABEL_LESS : LABEL,
    };
  }
}
