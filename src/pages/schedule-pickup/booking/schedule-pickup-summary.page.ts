/*
 * Shows a pickup for a last check and books it on request. The order comes as a hand-over from the
 * Navigator and stays in a signal; the button first has a guest's phone number verified, then
 * books through PickupBooker and passes order and outcome on to the completed page. If
 * verification fails or the booker gives no outcome, nothing is handed on.
 */
import { Component, inject, signal } from '@angular/core';
import { IonContent, ViewWillEnter } from '@ionic/angular';
import { TranslatePipe } from '@ngx-translate/core';
import { Attempt } from '@app/core/attempt';
import { ADOBE_SUBMODULE_SCHEDULE_PICKUP_SUMMARY } from '@app/core/constants/analytics';
import { ACTION_SCHEDULE_PICKUP } from '@app/core/constants/analytics-actions';
import { VERIFY_SCHEDULEPICKUP_FLOW } from '@app/core/constants/verification';
import { PickupOrder } from '@app/core/records/pickup-order';
import { JWTService } from '@app/shared/verification/jwt.service';
import { Navigator } from '@app/ui/navigation/navigator';
import { ButtonBarComponent } from '@app/ui/parts/button-bar.component';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { PageHeaderComponent } from '@app/ui/parts/page-header.component';
import { HistoryButtonComponent } from '../history-button.component';
import { injectPickupAnalytics } from '../pickup-analytics';
import { PickupFactsComponent } from '../pickup-facts.component';
import { PickupBooker } from './pickup-booker';

/** The last look at a pickup, and the button that books it. */
@Component({
  selector: 'app-schedule-pickup-summary',
  imports: [
    ButtonBarComponent,
    ButtonComponent,
    HistoryButtonComponent,
    IonContent,
    PageHeaderComponent,
    PickupFactsComponent,
    TranslatePipe,
  ],
  template: `
    <app-page-header back [heading]="'schedule_summary' | translate"><app-history-button /></app-page-header>
    <ion-content>
      <div class="row question">
        <h2 class="grow">{{ 'schedule_pickupDetTitle' | translate }}</h2>
        <button appButton look="link" (click)="navigator.back()">{{ 'ui_edit' | translate }}</button>
      </div>
      @if (order(); as order) {
        <app-pickup-facts [pickup]="order.schedulePickup" />
      }
    </ion-content>
    <app-button-bar>
      <button appButton [busy]="booking.running()" (click)="book()">{{ 'schedule_book' | translate }}</button>
    </app-button-bar>
  `,
})
export class SchedulePickupSummaryPage implements ViewWillEnter {
  private readonly analytics = injectPickupAnalytics(ADOBE_SUBMODULE_SCHEDULE_PICKUP_SUMMARY);
  private readonly booker = inject(PickupBooker);
  private readonly jwt = inject(JWTService);

  /**
   * Protected and not private because the template calls back() on it for the edit link.
   */
  protected readonly navigator = inject(Navigator);
  protected readonly order = signal<PickupOrder | undefined>(undefined);
  /**
   * Its running() keeps the button busy while verification and booking are under way.
   */
  protected readonly booking = new Attempt();

  /**
   * On the way back from the completed page there is no new hand-over, and the order from before
   * is shown again. Without either, as after opening the page directly, it goes to the side menu.
   */
  ionViewWillEnter(): void {
    const order = this.navigator.takeHandOver('schedule-pickup-summary');
    if (order) {
      this.order.set(order);
      this.analytics.trackState();
    } else if (!this.order()) void this.navigator.root('/side-menu');
  }

  /**
   * The order of steps matters: proof, booking, analytics, navigation. Nothing is sent before the
   * proof, and analytics get only attempts with an outcome.
   */
  protected book(): Promise<void> {
    return this.booking.run(async () => {
      const order = this.order();
      if (!order) return;
      // A pickup without a number or country code gives empty strings here, so the verification
      // gets strings and not undefined.
      const { phoneNo: number = '', phoneNoCtryCd: countryCd = '' } = order.schedulePickup;
      // Stops before the booker is called when the guest can't be verified, and tells the user so.
      // The order stays in place for another try.
      if (!(await this.jwt.verifyGuestOTP(VERIFY_SCHEDULEPICKUP_FLOW, { number, countryCd }))) return this.jwt.tellUnproved();
      const outcome = await this.booker.book(order);
      // The booker has given up without an outcome, for instance when the time has passed and it
      // has itself led the user elsewhere. Navigating from here as well would get in the way of
      // that.
      if (!outcome) return;
      this.analytics.trackOutcome(ACTION_SCHEDULE_PICKUP, outcome);
      // Only what isn't booked can be gone back to.
      if (outcome.status === 'booked') await this.navigator.root('/schedule-pickup-completed', { order, outcome });
      else await this.navigator.forward('/schedule-pickup-completed', { order, outcome });
    });
  }
}
