import { computed, inject, Injectable } from '@angular/core';
import { Failure } from '@app/core/failure';
import { Globals } from '@app/core/globals/globals';
import { LocObj } from '@app/core/records/rates';
import { ReferenceOperations } from '@app/services/backend/reference-operations.service';
import { CacheService } from '@app/services/country/cache.service';
import { PostalLocationService } from '@app/services/places/postal-location.service';
import { ShipmentSettingsService } from '@app/services/shipping/shipment-settings.service';
import { DutiableRule, Duty, DUTY_FREE, isDomestic } from '@app/shared/places/dutiable-rule';
import { postalPlaceOf } from '@app/shared/places/place';
import { LookUps } from '@app/ui/forms/look-ups';
import { locObjOf, Party } from './party';
import { ShipmentEntries } from './shipment-entries';
import { ShipmentFlow } from './shipment-flow';

/** What follows from the two places. An answer for a place that has been replaced is dropped. */
@Injectable()
export class ShipmentLane {
  private readonly cache = inject(CacheService);
  private readonly dutiableRule = inject(DutiableRule);
  private readonly entries = inject(ShipmentEntries);
  private readonly flow = inject(ShipmentFlow);
  private readonly globals = inject(Globals);
  private readonly lookUps = inject(LookUps);
  private readonly postal = inject(PostalLocationService);
  private readonly references = inject(ReferenceOperations);
  private readonly settings = inject(ShipmentSettingsService);

  readonly from = placeOf(this.entries.origin);
  readonly to = placeOf(this.entries.destination);
  readonly originCountryCd = computed(() => this.from()?.ctryCd.toUpperCase());
  readonly destinationCountryCd = computed(() => this.to()?.ctryCd.toUpperCase());

  /** Both ends, once both are chosen. */
  readonly ends = computed(() => {
    const [from, to] = [this.from(), this.to()];
    return from && to ? { from, to } : undefined;
  });
  readonly isDomestic = computed(() => !!this.ends() && this.originCountryCd() === this.destinationCountryCd());

  /** Kilograms and centimetres, as at the origin. An import is measured as the user's own country does. */
  readonly weight_KG = computed(() => {
    const unitIn = (countryCd?: string) => this.cache.getCountryByCode(countryCd)?.WgtUom;
    const unit = (!this.flow.isImport() && unitIn(this.originCountryCd())) || unitIn(this.globals.countryCd()) || 'KG';
    return unit.toUpperCase() === 'KG';
  });

  readonly duty = this.lookUps.add({
    name: 'shipping_customsRules',
    params: () => (this.entries.isPackage() ? this.ends() : undefined),
    loader: ({ params: { from, to } }) => this.decideDuty(from, to),
    defaultValue: DUTY_FREE,
  });
  readonly isDutiable = computed(() => this.duty.value().isDutiable);
  readonly intraEUCountriesSelected = computed(() => this.duty.value().intraEUCountriesSelected);
  readonly isDutyKnown = computed(() => !this.duty.isLoading() && !this.duty.error());

  private readonly offset = this.lookUps.add({
    name: 'shipping_date',
    params: this.from,
    loader: ({ params }) => this.references.getTimezoneOffsetByCountry(postalPlaceOf(params)),
  });
  readonly shipperTimezoneOffset = this.offset.value;

  readonly pickupADTSettings = this.lookUps.add({
    name: 'schedule_pickup',
    params: () => (this.flow.shipmentOnline() ? this.originCountryCd() : undefined),
    loader: ({ params }) => this.settings.getShipmentPickupSettings(params),
  }).value;

  /** The service areas count only within the United Kingdom. An address that hasn't passed the form has none yet, so both are asked for. */
  private async decideDuty(from: LocObj, to: LocObj): Promise<Duty> {
    if (!isDomestic(from, to) || from.ctryCd.toUpperCase() !== 'GB') return this.dutiableRule.decide(from, to);
    const [sender, receiver] = await Promise.all([from, to].map((place) => this.postal.validatePostalLocation(postalPlaceOf(place))));
    if (!sender || !receiver) throw new Failure('The service areas of the two places are unknown');
    return this.dutiableRule.decide(
      { ...from, srvACd: sender.srvACd ?? this.globals.shipmentSenderSrvACd() },
      { ...to, srvACd: receiver.srvACd ?? this.globals.shipmentReceiverSrvACd() },
    );
  }
}

/** Stays the same while only the person or the street changes, so that nothing is looked up again for those. */
function placeOf(party: () => Party | null) {
  return computed(
    () => {
      const held = party();
      return held ? locObjOf(held) : undefined;
    },
    { equal: (a, b) => JSON.stringify(a) === JSON.stringify(b) },
  );
}
