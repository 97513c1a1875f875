import { computed, DestroyRef, inject, Injectable, signal } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { IS_POP_IND, IS_SHIPMENT_FROMME } from '@app/core/constants/app-constants';
import { FROMMESHIPMENTS, TOMESHIPMENTS } from '@app/core/constants/sync-module-names';
import { rebuildShipment, RebuiltShipment } from '@app/core/created-shipment/created-shipment';
import { Latest } from '@app/core/latest';
import { Shipment } from '@app/core/records/shipment';
import { TrackingCheckpoint } from '@app/core/records/tracking-checkpoint';
import { SecurityService } from '@app/services/session/security.service';
import { ShipmentListsService } from '@app/services/tracking/shipment-lists.service';
import { DataSets } from '@app/services/sync/data-sets';
import { TrackingHistoryService } from '@app/services/tracking/tracking-history.service';
import { TrackingService } from '@app/services/tracking/tracking.service';
import { LookUps } from '@app/ui/forms/look-ups';
import { Inputs } from '@app/ui/navigation/screens';
import { CrashLog } from '@app/telemetry/crash-log';
import { ProofOfDelivery } from './proof-of-delivery';

export type OpenedShipment = Inputs<'tracking-details'>;

/** One stored with the user, or made from what the backend says. */
export interface ShownShipment extends Shipment {
  /** The page of the service point that keeps it. */
  servicePointUrl?: string;
}

/** What is known of the shipment on the screen: what the phone has stored comes at once, then what the backend says. */
@Injectable()
export class TrackedShipment {
  private readonly crashLog = inject(CrashLog);
  private readonly dataSets = inject(DataSets);
  private readonly history = inject(TrackingHistoryService);
  private readonly lists = inject(ShipmentListsService);
  private readonly proof = inject(ProofOfDelivery);
  private readonly security = inject(SecurityService);
  private readonly tracking = inject(TrackingService);
  private readonly translate = inject(TranslateService);
  private readonly latest = new Latest();

  private readonly opened = signal<OpenedShipment>({ airWayBill: '' });
  private readonly stored = signal<Shipment | undefined>(undefined);
  private readonly checkpoints = signal<readonly TrackingCheckpoint[]>([]);
  private call = this.latest.next();

  readonly shipment = computed<ShownShipment | undefined>(() => this.stored() ?? shipmentFromReply(this.opened(), this.checkpoints()));
  readonly foundInLocalDB = computed(() => !!this.stored());
  /** The newest first. */
  readonly shipmentTrackingList = this.checkpoints.asReadonly();
  /** The backend knows the shipment. */
  readonly fetchCompleted = computed(() => this.checkpoints().length > 0);
  /** With what the shipment was created, if the app did that. */
  readonly creation = signal<RebuiltShipment | undefined>(undefined);
  /** The address of the picture that proves the delivery. */
  readonly imgSrc = inject(LookUps).add({
    params: () => (this.fetchCompleted() && this.shipment()?.popInd === IS_POP_IND ? this.shipment()?.airWayBill : undefined),
    loader: ({ params: airWayBill }) => this.proof.generateEPOP(airWayBill),
  });

  /** The stored shipments take up what the backend knows by now. The one on the screen shows it, too, also when it has only now joined them. */
  readonly refreshed = inject(LookUps).add({
    params: () => (this.fetchCompleted() && this.security.userAlreadyLogin() ? this.checkpoints() : undefined),
    loader: async () => {
      const call = this.call;
      await this.dataSets.refresh(this.opened().isShipmentToMe === IS_SHIPMENT_FROMME ? FROMMESHIPMENTS : TOMESHIPMENTS);
      if (!call.aborted && this.security.userAlreadyLogin()) await this.readStored(call);
    },
  });

  constructor() {
    inject(DestroyRef).onDestroy(() => this.latest.next());
  }

  /** Gives the checkpoints that the backend has, none for an unknown number, or nothing when somebody opened another shipment meanwhile. */
  async load(opened: OpenedShipment): Promise<readonly TrackingCheckpoint[] | undefined> {
    const call = (this.call = this.latest.next());
    this.reset(opened);
    if (this.security.userAlreadyLogin()) {
      await this.readStored(call);
      void this.readCreation(opened);
    }
    return call.aborted ? undefined : this.getTrackingDetails(call);
  }

  /** Asks the backend once more. */
  reload(): Promise<readonly TrackingCheckpoint[] | undefined> {
    return this.getTrackingDetails((this.call = this.latest.next()));
  }

  setTrackingDetails(checkpoints: readonly TrackingCheckpoint[]): void {
    const { airWayBill, saveTracking } = this.opened();
    this.checkpoints.set(checkpoints);
    if (checkpoints.length && saveTracking)
      this.history.saveTrackingDetails(airWayBill).catch((error) => this.log('saveTrackingDetails', error));
  }

  private reset(opened: OpenedShipment): void {
    this.opened.set(opened);
    this.stored.set(undefined);
    this.checkpoints.set([]);
    this.creation.set(undefined);
  }

  /** Where the shipment is doesn't wait for how it was created. */
  private async readCreation(opened: OpenedShipment): Promise<void> {
    const { airWayBill, isShipmentToMe, _id = '' } = opened;
    if (isShipmentToMe !== IS_SHIPMENT_FROMME) return;
    try {
      const [stored] = await this.lists.getMyShipmentCreationDetailOffLine(airWayBill, _id);
      if (!stored) return;
      if (opened === this.opened()) this.creation.set(rebuildShipment(stored, (key) => this.translate.instant(key)));
    } catch (error) {
      this.log('getMyShipmentCreationDetailOffLine', error);
    }
  }

  private async readStored(call: AbortSignal): Promise<void> {
    const { airWayBill, isShipmentToMe, _id } = this.opened();
    const stored = await this.lists
      .getMyShipmentsDetailOffLine(airWayBill, isShipmentToMe, _id)
      .catch((error) => this.log('getMyShipmentsDetailOffLine', error));
    if (stored && !call.aborted) this.stored.set(stored);
  }

  private async getTrackingDetails(call: AbortSignal): Promise<readonly TrackingCheckpoint[] | undefined> {
    const { airWayBill, addShipment } = this.opened();
    try {
      const found = await this.tracking.getShipmentTrackingDetails({ airWayBill, addShipment, foundInLocalDB: this.foundInLocalDB() });
      return call.aborted ? undefined : found;
    } catch (error) {
      if (call.aborted) return undefined;
      throw error;
    }
  }

  private log(operation: string, error: unknown): void {
    this.crashLog.logError('TrackingDetails', `TrackingDetails:${operation}()`, error);
  }
}

/** The list's own status counts, else the one that a checkpoint carries. */
function shipmentFromReply(opened: OpenedShipment, checkpoints: readonly TrackingCheckpoint[]): ShownShipment | undefined {
  if (!checkpoints.length) return undefined;
  const { airWayBill, isShipmentToMe = '' } = opened;
  const [{ eddDate, eddTime, vydLink, servicePointUrl }] = checkpoints;
  const status = opened.status || checkpoints.find((checkpoint) => checkpoint.status)?.status;
  return { _id: '', airWayBill, isShipmentToMe, eddDate, eddTime, vydLink, servicePointUrl, status };
}
