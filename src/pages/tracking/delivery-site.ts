import { inject, Injectable, signal } from '@angular/core';
import { FEATURE_CODE_TRACKING_DETAIL, INDICATOR_YES } from '@app/core/constants/app-constants';
import { Globals } from '@app/core/globals/globals';
import { AddressBookService } from '@app/services/places/address-book.service';
import { ServicePointLocatorUtil } from '@app/shared/places/service-point-locator-util';
import { CrashLog } from '@app/telemetry/crash-log';
import { DeliveryAction, deliveryActionOf } from './delivery-action';
import { ShownShipment } from './tracked-shipment';

/** The web pages on which a receiver sees to the delivery. */
@Injectable()
export class DeliverySite {
  private readonly addressBook = inject(AddressBookService);
  private readonly crashLog = inject(CrashLog);
  private readonly globals = inject(Globals);
  private readonly locator = inject(ServicePointLocatorUtil);

  private readonly enableManageDeliveryBtn = signal(false);

  actionFor(shipment: ShownShipment | undefined): DeliveryAction | undefined {
    const isBareMetalCtry = this.globals.generalSettings().bareMetalSettings === INDICATOR_YES;
    return shipment && deliveryActionOf(shipment, { isBareMetalCtry, enableManageDeliveryBtn: this.enableManageDeliveryBtn() });
  }

  /** Where users have to have an address, a delivery is changed only by those who do. */
  async verifyMandateAddressForManageDelivery(): Promise<void> {
    const isMandatory = !this.globals.isGuest() && this.globals.generalSettings().mandateAddressRegistration === INDICATOR_YES;
    this.enableManageDeliveryBtn.set(!isMandatory);
    if (!isMandatory) return;
    try {
      this.enableManageDeliveryBtn.set(!!(await this.addressBook.getUserAddressesOnline())?.length);
    } catch (error) {
      this.crashLog.logError('TrackingDetails', 'Mandate Address - Error during UserAddressData fetch', error);
    }
  }

  openServicePointDetails(servicePointUrl: string): Promise<void> {
    return this.locator.open({ page: FEATURE_CODE_TRACKING_DETAIL, servicePointUrl, header: true });
  }
}
