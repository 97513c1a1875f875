import { inject, Injectable, signal } from '@angular/core';
import { CHANGEDELIVERY_TYPE_TRACKDETAILS, FEATURE_CODE_TRACKING_DETAIL, INDICATOR_YES } from '../../core/constants/app-constants';
import { Globals } from '../../core/globals/globals';
import { AddressBookService } from '../../services/address-book.service';
import { DeliveryService } from '../../services/delivery.service';
import { ServicePointLocatorUtil } from '../../services/service-point-locator-util';
import { AlertUtil } from '../../ui/alert/alert.service';
import { Navigator } from '../../ui/navigation/navigator';
import { Overlays } from '../../ui/navigation/overlays';
import { CrashLog } from '../../ui/telemetry/crash-log';
import { DeliveryAction, deliveryActionOf } from './delivery-action';
import { ShownShipment, TrackedShipment } from './tracked-shipment';

/** The web pages on which a receiver sees to the delivery. */
@Injectable()
export class DeliverySite {
  private readonly addressBook = inject(AddressBookService);
  private readonly alerts = inject(AlertUtil);
  private readonly crashLog = inject(CrashLog);
  private readonly delivery = inject(DeliveryService);
  private readonly globals = inject(Globals);
  private readonly locator = inject(ServicePointLocatorUtil);
  private readonly navigator = inject(Navigator);
  private readonly overlays = inject(Overlays);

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

  /** Ends when the user is back from the delivery site. */
  async changeDeliveryAddress(tracked: TrackedShipment, requireSecureBrowser: boolean): Promise<void> {
    const shipment = tracked.shipment();
    if (!shipment) return;
    const vydLink = await this.alerts.while(() => this.delivery.getVydLink(shipment)).catch(() => undefined);
    if (!vydLink) return this.alerts.showAlert('common_titleError', 'common_serverError');
    tracked.update({ vydLink });
    await this.overlays.close('change-delivery-address');
    await this.overlays.page('change-delivery-address', {
      shipmentTemp: { vydLink, type: CHANGEDELIVERY_TYPE_TRACKDETAILS },
      requireSecureBrowser,
    });
  }

  async openServicePointDetails(servicePointUrl: string): Promise<void> {
    const parameters = { page: FEATURE_CODE_TRACKING_DETAIL, servicePointUrl, header: true };
    if (this.globals.generalSettings().enableIframeLOKRA === INDICATOR_YES)
      await this.navigator.forward('/service-point-locator', parameters);
    else await this.locator.launchLOKRABrowser(parameters);
  }
}
