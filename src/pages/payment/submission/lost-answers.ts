import { inject, Injectable } from '@angular/core';
import { Globals } from '@app/core/globals/globals';
import { SubmittedShipment } from '@app/services/shipping/requests/accepted-record';
import { ShipmentCreationService } from '@app/services/shipping/shipment-creation.service';
import { Unanswered } from '@app/services/shipping/unanswered';
import { ShipmentDraft } from '@app/shared/shipment/shipment-draft';
import { AlertUtil } from '@app/ui/alert/alert.service';

/** Sees to it that a confirmation whose answer was lost doesn't lead to a second shipment, and a second courier. */
@Injectable({ providedIn: 'root' })
export class LostAnswers {
  private readonly alerts = inject(AlertUtil);
  private readonly creation = inject(ShipmentCreationService);
  private readonly draft = inject(ShipmentDraft);
  private readonly globals = inject(Globals);

  /** The shipment, when it turns out at once that it was created. Any other failure than a lost answer is passed on. */
  async recover(error: unknown): Promise<SubmittedShipment> {
    if (!(error instanceof Unanswered)) throw error;
    this.draft.unanswered.update((earlier) => [...earlier, error]);
    const created = await this.findEarlier();
    if (!created) throw error;
    return created;
  }

  /** The shipment that an earlier confirmation has created. Fails with that confirmation for as long as it can't be looked for. */
  async findEarlier(): Promise<SubmittedShipment | undefined> {
    if (this.globals.isGuest()) return undefined;
    for (const attempt of this.draft.unanswered()) {
      const created = await this.creation.findCreated(attempt).catch(() => Promise.reject(attempt));
      if (created) return created;
    }
    return undefined;
  }

  /** The backend keeps no list for a guest, who therefore has to decide. */
  async maySendAgain(): Promise<boolean> {
    const isBlind = this.globals.isGuest() && this.draft.unanswered().length > 0;
    return !isBlind || this.alerts.confirm('shipment_sendAgainTitle', 'shipment_sendAgainDesc');
  }
}
