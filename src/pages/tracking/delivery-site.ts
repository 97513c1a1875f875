import { computed, inject, Injectable } from '@angular/core';
import { FEATURE_CODE_TRACKING_DETAIL, INDICATOR_YES } from '@app/core/constants/app-constants';
import { Globals } from '@app/core/globals/globals';
import { AddressBookService } from '@app/services/places/address-book.service';
import { ServicePointLocatorUtil } from '@app/shared/places/service-point-locator-util';
import { LookUps } from '@app/ui/forms/look-ups';
import { DeliveryAction, deliveryActionOf } from './delivery-action';
import { ShownShipment } from './tracked-shipment';

/** The web pages on which a receiver sees to the delivery. */
@Injectable()
export class DeliverySite {
  private readonly addressBook = inject(AddressBookService);
  private readonly globals = inject(Globals);
  private readonly locator = inject(ServicePointLocatorUtil);

  private readonly needsAddress = computed(
    () => !this.globals.isGuest() && this.globals.generalSettings().mandateAddressRegistration === INDICATOR_YES,
  );
  private readonly addresses = inject(LookUps).add({
    params: () => this.needsAddress() || undefined,
    loader: () => this.addressBook.getUserAddressesOnline(),
  });
  /** Where users have to have an address, a delivery is changed only by those who do. A lost answer keeps nobody from it. */
  private readonly enableManageDeliveryBtn = computed(
    () => !this.needsAddress() || !!this.addresses.error() || !!this.addresses.value()?.length,
  );

  actionFor(shipment: ShownShipment | undefined): DeliveryAction | undefined {
    const isBareMetalCtry = this.globals.generalSettings().bareMetalSettings === INDICATOR_YES;
    return shipment && deliveryActionOf(shipment, { isBareMetalCtry, enableManageDeliveryBtn: this.enableManageDeliveryBtn() });
  }

  openServicePointDetails(servicePointUrl: string): Promise<void> {
    return this.locator.open({ page: FEATURE_CODE_TRACKING_DETAIL, servicePointUrl, header: true });
  }
}
