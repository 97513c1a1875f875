import { Component, inject, signal } from '@angular/core';
import { IonContent, ViewWillEnter } from '@ionic/angular';
import { TranslatePipe } from '@ngx-translate/core';
import { ADOBE_SUBMODULE_SCHEDULE_PICKUP_SUMMARY } from '@app/core/constants/analytics';
import { SchedulePickup } from '@app/core/records/schedule-pickup';
import { Navigator } from '@app/ui/navigation/navigator';
import { CardComponent } from '@app/ui/parts/card.component';
import { PageHeaderComponent } from '@app/ui/parts/page-header.component';
import { RowComponent } from '@app/ui/parts/row.component';
import { injectPickupAnalytics } from '../pickup-analytics';
import { PickupFactsComponent } from '../pickup-facts.component';
import { PickupStatusComponent } from './pickup-status.component';

/** One pickup of the history. It has a path of its own, since the summary of a new booking may lie below the history. */
@Component({
  selector: 'app-schedule-pickup-details',
  imports: [CardComponent, IonContent, PageHeaderComponent, PickupFactsComponent, PickupStatusComponent, RowComponent, TranslatePipe],
  template: `
    <app-page-header back numeric [label]="'schedule_booking' | translate" [heading]="pickup()?.bookingNo ?? ''" />
    <ion-content>
      @if (pickup(); as pickup) {
        <app-card rows>
          <div appRow [heading]="'shipmentDetailsFull_status' | translate">
            <app-pickup-status [puStatus]="pickup.puStatus" />
          </div>
        </app-card>
        <app-pickup-facts [pickup]="pickup" />
      }
    </ion-content>
  `,
})
export class SchedulePickupDetailsPage implements ViewWillEnter {
  private readonly analytics = injectPickupAnalytics(ADOBE_SUBMODULE_SCHEDULE_PICKUP_SUMMARY);
  private readonly navigator = inject(Navigator);

  protected readonly pickup = signal<SchedulePickup | undefined>(undefined);

  ionViewWillEnter(): void {
    this.pickup.set(this.navigator.handOver('schedule-pickup-details'));
    if (this.pickup()) this.analytics.trackState();
    else void this.navigator.root('/side-menu');
  }
}
