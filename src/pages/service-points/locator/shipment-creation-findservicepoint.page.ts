/*
 * Shows the locator's frame in a full drawer, fed with the shipment's search parameters. Once the
 * drawer has entered, it tells the frame to load, and the frame calls findAddress, which passes
 * the input on to the search service in its 'drawer' form.
 */
import { Component, inject, input, viewChild } from '@angular/core';
import { ViewDidEnter } from '@ionic/angular';
import { TranslatePipe } from '@ngx-translate/core';
import { PAGE_SHIPMENTCREATIONDROPOFF } from '@app/core/constants/page-markers';
import { ServicePointLocatorParams } from '@app/core/records/service-point-locator-params';
import { LocatorSearch } from '@app/shared/places/locator-search';
import { DrawerFrameComponent } from '@app/ui/parts/drawer-frame.component';
import { LocatorFrameComponent } from './locator-frame.component';

/** The service points near a shipment's origin that can take it. */
@Component({
  selector: 'app-shipment-creation-findservicepoint',
  imports: [DrawerFrameComponent, LocatorFrameComponent, TranslatePipe],
  template: `
    <app-drawer-frame full [heading]="'servicepoint_title2' | translate">
      <app-locator-frame slot="whole" [findAddress]="findAddress" />
    </app-drawer-frame>
  `,
})
export class ShipmentCreationFindservicepointPage implements ViewDidEnter {
  private readonly search = inject(LocatorSearch);
  private readonly frame = viewChild.required(LocatorFrameComponent);

  readonly data = input.required<ServicePointLocatorParams>();

  /**
   * The input is read when the frame asks, not when the class is built, as a required input throws
   * before it is set. The page marker comes after the spread, so it replaces a page already
   * present in the data.
   */
  protected readonly findAddress = () => this.search.addressFor('drawer', { ...this.data(), page: PAGE_SHIPMENTCREATIONDROPOFF });

  /** Not before the drawer is there: the question about the position opens above it. */
  ionViewDidEnter(): void {
    void this.frame().load();
  }
}
