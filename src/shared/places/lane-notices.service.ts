import { inject, Injectable } from '@angular/core';
import { LaneAlert } from '@app/core/records/rates';
import { ANY_COUNTRY, LanesService, UNSanction } from '@app/services/places/lanes.service';
import { Overlays } from '@app/ui/navigation/overlays';

export interface LaneQuestion {
  /** The lane whose alerts are wanted; an end without a country stands for any. */
  lane?: { from?: string; to?: string };
  /** The destination that may be under sanctions. */
  sanctionsOn?: string;
  /** Alerts that the other end of the lane has shown already. */
  seen?: readonly LaneAlert[];
}

export interface LaneNews {
  sanction?: UNSanction;
  alerts: LaneAlert[];
}

/** Sanctions on a destination and alerts for a lane, told together in one popover. */
@Injectable({ providedIn: 'root' })
export class LaneNotices {
  private readonly lanes = inject(LanesService);
  private readonly overlays = inject(Overlays);

  /** Waits for both look-ups. One that fails has nothing to tell, and doesn't silence the other. */
  async find({ lane, sanctionsOn, seen = [] }: LaneQuestion): Promise<LaneNews> {
    const [sanction, alerts = []] = await Promise.all([
      sanctionsOn ? this.lanes.shipmentCreationUNSanction(sanctionsOn).catch(logged('shipmentCreationUNSanction')) : undefined,
      lane &&
        this.lanes
          .shipmentCreationBrevantAlert(lane.from || ANY_COUNTRY, lane.to || ANY_COUNTRY)
          .catch(logged('shipmentCreationBrevantAlert')),
    ]);
    return { sanction, alerts: alerts.filter(({ _id }) => !seen.some((other) => other._id === _id)) };
  }

  /** Ends when the popover has been closed, or at once when there is nothing to tell. */
  async show({ sanction, alerts }: LaneNews): Promise<void> {
    if (!sanction && !alerts.length) return;
    await this.overlays.popover('lanealert-popover', {
      isUNSanctionedCtry: !!sanction,
      unSanctionedDesc: sanction?.desc ?? '',
      isBrevantAlert: alerts.length > 0,
      brevantAlertDesc: alerts.map(({ message }) => laneAlertCheckUrl(message)),
    });
  }
}

/** Makes links of the web addresses in a message that has no link of its own. Addresses inside a tag stay as they are. */
export function laneAlertCheckUrl(message: string): string {
  if (/<a[\s>]/i.test(message)) return message;
  return message.replace(/<[^>]*>|(https?:\/\/[^\s<>"]*[^\s<>".,;:!?)])/g, (found, address?: string) =>
    address ? `<a class="brevant-viewmore" href="${address}">${address}</a>` : found,
  );
}

function logged(operation: string): (error: unknown) => undefined {
  return (error) => void console.error(`${operation} Err = `, error);
}
