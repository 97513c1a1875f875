import { inject, Injectable } from '@angular/core';
import { FAILED, lookUp } from '@app/core/look-up';
import { CutOffInfo, withSeconds } from '@app/core/records/schedule-pickup';
import { getTodayDeviceOffset2 } from '@app/core/utils/date-now';
import { PickupCutOff, pickupOffset } from '@app/shared/pickup/pickup-cut-off';
import { keptWindow, pickupWindow, visitIn } from '@app/shared/pickup/pickup-window';
import { TryAgain } from '@app/ui/alert/try-again';
import { ShipmentDraft } from './shipment-draft';
import { whatHasPassed } from './what-has-passed';

/** Moves a courier who can't come any more as chosen to the next window, at the hours that the user wanted where they fit. */
@Injectable({ providedIn: 'root' })
export class PresentPickup {
  private readonly cutOff = inject(PickupCutOff);
  private readonly draft = inject(ShipmentDraft);
  private readonly tryAgain = inject(TryAgain);

  /** False when nobody has said when a courier can come, and the user has given up on that. Where none can come, the pickup stays as it was. */
  async refresh(): Promise<boolean> {
    const shipment = this.draft.shipment();
    if (!shipment || !whatHasPassed(shipment).includes('pickup')) return true;
    const cutOffInfo = await this.tryAgain.until('schedule_pickupTime', () => this.cutOff.find(shipment));
    if (cutOffInfo === FAILED) return false;
    this.moveTo(cutOffInfo);
    return true;
  }

  /** The carrier knows better than the phone's clock whether the courier can still come on the chosen day. Without an answer, the pickup stays. */
  async verify(): Promise<void> {
    const shipment = this.draft.shipment();
    const puDate = shipment?.schedulePickup?.isPickUp && shipment.schedulePickup.puDate;
    if (!puDate) return;
    const cutOffInfo = await lookUp(this.cutOff.ask(shipment, puDate));
    if (cutOffInfo !== FAILED && cutOffInfo.publishDt > puDate) this.moveTo(cutOffInfo);
  }

  private moveTo(cutOffInfo: CutOffInfo): void {
    const [shipment, entered] = [this.draft.shipment(), this.draft.pickup()];
    if (!shipment?.schedulePickup || !entered) return;
    const { ratesDTOData, schedulePickup } = shipment;
    const timezoneOffset = pickupOffset(ratesDTOData, schedulePickup);
    const offered = pickupWindow(cutOffInfo, getTodayDeviceOffset2(timezoneOffset));
    if (!offered || offered.isOver) return;
    const [readyTime, closingTime] = [schedulePickup.readyTime, schedulePickup.closeTime].map(
      (time) => `${schedulePickup.puDate}T${time.slice(0, 5)}`,
    );
    const window = entered.hasOwnWindow ? keptWindow({ readyTime, closingTime }, offered, cutOffInfo) : offered;
    this.draft.keepPickup(withSeconds({ ...schedulePickup, ...visitIn(window, cutOffInfo, timezoneOffset) }), entered.hasOwnWindow);
    this.draft.cutOffInfo.set(cutOffInfo);
  }
}
