import { inject, Injectable } from '@angular/core';
import { ADOBE_SUBMODULE_ADD_ADDRESS_NEW } from '@app/core/constants/analytics';
import * as Actions from '@app/core/constants/analytics-actions';
import * as Context from '@app/core/constants/analytics-context';
import { ContextData } from '@app/platform/recorder';
import { Analytics } from '@app/telemetry/analytics';
import { AddressForm } from './address-form';

const { GOOGLEMAP, MANUAL } = Context.CTX_PICKUP_ADDRESS_ADD_METHOD_OPTION;

/** What analytics hears of the address form, under the module of whoever opened it. */
@Injectable()
export class AddressAnalytics {
  private readonly analytics = inject(Analytics);
  private readonly form = inject(AddressForm);

  saved(): void {
    const { addResidentialAddress, addToAddressBook } = this.form.model();
    this.track(Actions.ACTION_SCHEDULE_PICKUP_SAVE_PICKUP_ADDRESS, {
      [Context.CTX_IS_RESIDENTIAL_ADDRESS]: addResidentialAddress,
      [Context.CTX_ADD_TO_ADDRESS_BOOK]: addToAddressBook,
    });
  }

  pickedOnMap(): void {
    this.track(Actions.ACTION_ADD_MAP_ADDRESS, { ...this.modes(), [Context.CTX_PICKUP_ADDRESS_ADD_METHOD]: GOOGLEMAP });
  }

  pickedSuggestion(): void {
    this.track(Actions.ACTION_ADD_ADDRESS_MANUAL, { ...this.modes(), [Context.CTX_PICKUP_ADDRESS_ADD_METHOD]: MANUAL });
  }

  openedBusinessInfo(): void {
    this.track(Actions.ACTION_CLICK_BUSINESS_INFO, this.modes());
  }

  private modes(): ContextData {
    const { locationType, analyticsData } = this.form.flow();
    const mode = locationType && analyticsData?.createShipmentMode;
    return { [Context.CTX_SHIPPING_ADDRESS_MODE]: locationType, ...(mode && { [Context.CTX_CREATE_SHIPMENT_MODE]: mode }) };
  }

  private track(action: string, context: ContextData): void {
    this.analytics.trackAction(action, {
      [Context.CTX_DATA_MODULE]: this.form.flow().analyticsData?.fromModule,
      [Context.CTX_DATA_SUB_MODULE]: ADOBE_SUBMODULE_ADD_ADDRESS_NEW,
      ...context,
    });
  }
}
