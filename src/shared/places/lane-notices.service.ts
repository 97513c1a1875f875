import { computed, effect, inject, Injectable, signal, untracked } from '@angular/core';
import { LaneAlert } from '@app/core/records/rates';
import { ANY_COUNTRY, LanesService } from '@app/services/places/lanes.service';
import { LookUps } from '@app/ui/forms/look-ups';
import { Overlays } from '@app/ui/navigation/overlays';

export interface LaneQuestion {
  /** The lane whose alerts are wanted; an end without a country stands for any. */
  lane?: { from?: string; to?: string };
  /** The destination that may be under sanctions. */
  sanctionsOn?: string;
  /** Alerts that the other end of the lane has shown already. */
  seen?: readonly LaneAlert[];
  /** What the user was told when this place was entered. */
  isTold?: { sanction: boolean; alerts: boolean };
}

/** Sanctions on a destination and alerts for a lane, told together in one popover. For a drawer that provides `LookUps` too. */
@Injectable()
export class LaneNotices {
  private readonly lanes = inject(LanesService);
  private readonly lookUps = inject(LookUps);
  private readonly overlays = inject(Overlays);
  private readonly question = signal<LaneQuestion>({});
  private told = new Set<unknown>();
  private reading?: Promise<unknown>;

  private readonly sanctions = this.lookUps.add({
    name: 'shipping_customsRules',
    params: () => this.question().sanctionsOn,
    loader: ({ params }) => this.lanes.shipmentCreationUNSanction(params),
  });
  private readonly laneAlerts = this.lookUps.add({
    params: () => this.question().lane,
    loader: ({ params: { from, to } }) => this.lanes.shipmentCreationBrevantAlert(from || ANY_COUNTRY, to || ANY_COUNTRY),
    defaultValue: [],
  });

  readonly sanction = this.sanctions.value;
  readonly alerts = computed(() => {
    const { seen = [] } = this.question();
    return this.laneAlerts.value().filter(({ _id }) => !seen.some((other) => other._id === _id));
  });

  constructor() {
    effect(() => {
      if (!this.sanctions.isLoading() && !this.laneAlerts.isLoading()) untracked(() => void this.tell());
    });
  }

  /** The user is told as soon as the news are there. */
  ask(question: LaneQuestion): void {
    this.told = new Set();
    this.question.set(question);
  }

  /** Before a shipment goes on: ends when the user has read of sanctions. False when they won't wait for that. */
  async complete(): Promise<boolean> {
    const isKnown = await this.lookUps.complete(this.sanctions);
    if (isKnown) await this.tell();
    return isKnown;
  }

  private tell(): Promise<unknown> | undefined {
    const { isTold } = this.question();
    const sanction = isTold?.sanction || this.told.has(this.sanction()) ? undefined : this.sanction();
    const alerts = isTold?.alerts ? [] : this.alerts().filter((alert) => !this.told.has(alert));
    if (!sanction && !alerts.length) return this.reading;
    for (const news of [sanction, ...alerts]) this.told.add(news);
    this.reading = this.overlays.popover('lanealert-popover', {
      isUNSanctionedCtry: !!sanction,
      unSanctionedDesc: sanction?.desc ?? '',
      isBrevantAlert: alerts.length > 0,
      brevantAlertDesc: alerts.map(({ message }) => laneAlertCheckUrl(message)),
    });
    return this.reading;
  }
}

/** Makes links of the web addresses in a message that has no link of its own. Addresses inside a tag stay as they are. */
export function laneAlertCheckUrl(message: string): string {
  if (/<a[\s>]/i.test(message)) return message;
  return message.replace(/<[^>]*>|(https?:\/\/[^\s<>"]*[^\s<>".,;:!?)])/g, (found, address?: string) =>
    address ? `<a class="brevant-viewmore" href="${address}">${address}</a>` : found,
  );
}
