import { computed, inject, Injectable, resource, signal } from '@angular/core';
import { FEATURE_CODE_SHIPMENTDROPOFF, FEATURE_CODE_SHIPMENTINAPP } from '@app/core/constants/features';
import { Globals } from '@app/core/globals/globals';
import { HandInOffer, ReviewData } from '@app/core/records/final-data';
import { ShipmentSettingsService } from '@app/services/shipping/shipment-settings.service';
import { ShipmentDraft } from '@app/shared/shipment/shipment-draft';
import { FeatureDao } from '@app/storage/dao/feature.dao';
import { LookUps } from '@app/ui/forms/look-ups';
import { hasPickup, isSummary } from './review-rules';

/** The shipment on the review page, and what may be done with it. */
@Injectable()
export class Review {
  private readonly features = inject(FeatureDao);
  private readonly globals = inject(Globals);
  private readonly settings = inject(ShipmentSettingsService);
  private readonly draft = inject(ShipmentDraft);

  /** What the page was opened with. */
  readonly received = signal<HandInOffer | ReviewData>({});
  private readonly reviewed = computed<ReviewData | undefined>(() => {
    const [received, shipment] = [this.received(), this.draft.shipment()];
    return 'ratesDTOData' in received ? received : shipment && { ...shipment, ...received };
  });

  /** Nothing else may be read while this is false. */
  readonly isOpen = computed(() => !!this.reviewed());
  readonly data = computed(() => this.reviewed() as ReviewData);
  readonly rates = computed(() => this.data().ratesDTOData);
  /** At the counter the rules of Mexico hold however the shipment has begun. */
  readonly isMXWalkFlow = computed(() => !this.rates().shipmentOnline && this.globals.countryCd() === 'MX');
  readonly product = computed(() => this.data().deliveryOptionsData[0]);
  readonly isSummary = computed(() => isSummary(this.data()));
  readonly isPickUp = computed(() => hasPickup(this.data()));

  private readonly isStillOffered = resource({ params: this.reviewed, loader: ({ params }) => this.couldBeCreatedAgain(params) });
  private readonly needsPickup = inject(LookUps).add({ params: this.reviewed, loader: ({ params }) => this.getIsPickupMandatory(params) });

  /** A shipment that exists can only be changed while it waits to be finished at a counter. */
  readonly canEditPickup = computed(() => !this.isSummary() || (!this.rates().shipmentOnline && !this.data().fromZorbin));
  readonly canEdit = computed(() => !this.isSummary() || (this.canEditPickup() && !!this.isStillOffered.value()));
  readonly isPickupMandatory = computed(() => !!this.needsPickup.value());

  open(received: HandInOffer | ReviewData): void {
    this.received.set(received);
  }

  private async couldBeCreatedAgain({ ratesDTOData, fromFromMe }: ReviewData): Promise<boolean> {
    const onlyKind = this.globals.generalSettings().walkFlowShippingType.toLowerCase();
    if (['package', 'document'].includes(onlyKind) && onlyKind !== ratesDTOData.selectedPackageType) return false;
    if (!fromFromMe) return true;
    const codes = [FEATURE_CODE_SHIPMENTDROPOFF, FEATURE_CODE_SHIPMENTINAPP];
    const [hasDropOff, hasPortal] = await Promise.all(codes.map((code) => this.features.findCountryBaseFeatureStatus(code)));
    return hasDropOff && !hasPortal;
  }

  /** The step before has found it out already; a summary has to ask. */
  private async getIsPickupMandatory({ isPickupMandatory, ratesDTOData }: ReviewData): Promise<boolean> {
    if (isPickupMandatory !== undefined || !ratesDTOData.otherAccountPayment) return !!isPickupMandatory;
    const settings = await this.settings.getShipmentPickupSettings(ratesDTOData.fromLocObj.ctryCd);
    return settings?.pickupSettings?.isPickupMandatoryNAUser === 'Y';
  }
}
