import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular';
import { TranslatePipe } from '@ngx-translate/core';
import { Attempt } from '@app/core/attempt';
import * as AnalyticsConstants from '@app/core/constants/analytics-constants';
import * as AppConstants from '@app/core/constants/app-constants';
import * as SyncModules from '@app/core/constants/sync-module-names';
import { injectListen } from '@app/core/listen';
import { Shipment } from '@app/core/records/shipment';
import { getToday } from '@app/core/utils/date-util';
import { DeliveryChange } from '@app/shared/tracking/delivery-change.service';
import { ShipmentListsService } from '@app/services/tracking/shipment-lists.service';
import { DataSyncService } from '@app/services/sync/data-sync.service';
import { Navigator } from '@app/ui/navigation/navigator';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { EmptyStateComponent } from '@app/ui/parts/empty-state.component';
import { Analytics } from '@app/telemetry/analytics';
import { TO_ME } from './list-kinds';
import { ListedShipment } from './listed-shipment';
import { ShipmentList } from './shipment-list';
import { ShipmentListComponent } from './shipment-list.component';
import { ShipmentTable } from './shipment-table';
import { listedToMe } from './tracked-shipments';

/** What is on its way to the user, by the day on which it comes. */
@Component({
  selector: 'app-to-me',
  imports: [ButtonComponent, EmptyStateComponent, IonContent, ShipmentListComponent, TranslatePipe],
  templateUrl: './to-me.page.html',
})
export class ToMePage {
  private readonly analytics = inject(Analytics);
  private readonly deliveryChange = inject(DeliveryChange);
  private readonly lists = inject(ShipmentListsService);
  private readonly navigator = inject(Navigator);
  private readonly sync = inject(DataSyncService);
  private readonly opening = new Attempt();

  protected readonly list = new ShipmentList(TO_ME, [
    new ShipmentTable(async (offset, search) => {
      const { shipmentsGroup } = await this.lists.getMyShipmentsOffLine(offset, AppConstants.IS_SHIPMENT_TOME, search);
      const today = getToday();
      return shipmentsGroup.flatMap(({ shipments }) => shipments).map((shipment) => listedToMe(shipment, today));
    }),
  ]);

  constructor() {
    const listen = injectListen();
    // An address brings the shipments that are sent to it.
    listen(AppConstants.EVENT_SYNCH_COMPLETE, (modules) => {
      if (modules.includes(SyncModules.USERADDRESS)) void this.sync.adhocSync(SyncModules.TOMESHIPMENTS);
    });
    this.analytics.trackState(TO_ME.state, TO_ME.context);
  }

  protected openDetails(listed: ListedShipment): Promise<void> {
    return this.opening.run(async () => {
      const shipment = listed.shipment as Shipment;
      this.list.markAsRead(listed);
      if (shipment.actionRequired === AppConstants.SHIPMENT_ACTION_REQUIRED_AR) return this.changeDelivery(shipment);
      this.analytics.trackAction(TO_ME.detailsOpened, TO_ME.context);
      await this.navigator.forward('/tracking-details', { ...shipment, fromModule: AppConstants.ADOBE_SUBMODULE_TO_ME });
    });
  }

  protected async signUp(): Promise<void> {
    this.analytics.trackAction(AnalyticsConstants.ACTION_TO_ME_SIGN_UP, TO_ME.context);
    await this.navigator.forward('/signup-info');
  }

  protected async login(): Promise<void> {
    this.analytics.trackAction(AnalyticsConstants.ACTION_TO_ME_LOGIN, TO_ME.context);
    await this.navigator.forward('/login');
  }

  private async changeDelivery(shipment: Shipment): Promise<void> {
    if (!(await this.deliveryChange.changeDeliveryAddress(shipment, true))) return;
    const changed = [SyncModules.TOMESHIPMENTS, SyncModules.NOTIFICATIONS, SyncModules.SHIPMENT_NOTIFICATIONS] as const;
    for (const module of changed) void this.sync.adhocSync(module);
  }
}
