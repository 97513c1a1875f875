import { computed, inject, Injectable, signal } from '@angular/core';
import { form, hidden, readonly } from '@angular/forms/signals';
import { TranslateService } from '@ngx-translate/core';
import { SCHEDULE_PICKUP_OTHER } from '@app/core/constants/pickup';
import { HeldAddress, PickupAddressInputs, PickupAddressResult } from '@app/core/records/address-page';
import { RatesData } from '@app/core/records/rates';
import { CutOffInfo, SchedulePickup, withSeconds } from '@app/core/records/schedule-pickup';
import { formatShippingDate } from '@app/core/utils/date-convert';
import { getTodayDeviceOffset2 } from '@app/core/utils/date-now';
import { decimalText, decimalValue } from '@app/core/utils/decimal-text';
import { CacheService } from '@app/services/country/cache.service';
import { PackageFormat } from '@app/shared/packages/package-format';
import { totalPieces, totalWeight } from '@app/shared/packages/package-line';
import { HeavyWeight } from '@app/shared/pickup/heavy-weight';
import { heldAddress, pickupAtSender } from '@app/shared/pickup/pickup-address';
import { pickupAccount, pickupOffset } from '@app/shared/pickup/pickup-cut-off';
import {
  instructionsOf,
  instructionsSchema,
  noInstructions,
  PickupInstructions,
  puRemarksOf,
} from '@app/shared/pickup/pickup-instructions';
import { PickupTimes } from '@app/shared/pickup/pickup-times';
import { nextDayToAsk, passHolidays, pickupWindow } from '@app/shared/pickup/pickup-window';
import { ShipmentDraft } from '@app/shared/shipment/shipment-draft';
import { whatHasPassed } from '@app/shared/shipment/what-has-passed';
import { mandatory, Problem, rule } from '@app/ui/forms/rules';

interface HandIn {
  choice: 'pickUp' | 'dropOff' | '';
  pickupTotalWeight: string;
  instructions: PickupInstructions;
}

const LEAST_WEIGHT = 0.1;

/** How a shipment reaches the carrier, and all that a courier needs to know. `fill` comes first. */
@Injectable()
export class HandInForm {
  private readonly cache = inject(CacheService);
  private readonly draft = inject(ShipmentDraft);
  private readonly format = inject(PackageFormat);
  private readonly times = inject(PickupTimes);
  private readonly translate = inject(TranslateService);
  private readonly model = signal<HandIn>({ choice: '', pickupTotalWeight: '', instructions: noInstructions() });

  readonly shipment = this.draft.shipment;
  readonly address = signal<HeldAddress>(heldAddress({}));
  readonly cutOffInfo = signal<CutOffInfo | undefined>(undefined);

  private readonly rates = computed(() => this.shipment()?.ratesDTOData);
  private readonly packages = computed(() => this.rates()?.packages ?? []);
  readonly settings = computed(() => this.rates()?.pickupADTSettings?.pickupSettings ?? {});
  readonly choice = computed(() => this.model().choice);
  readonly isPickupMandatory = computed(() => !!this.rates()?.otherAccountPayment && this.settings().isPickupMandatoryNAUser === 'Y');
  readonly pickupWeightUOM = computed(() => this.format.unit('weight', this.rates()?.dimensionWeight.toUpperCase() === 'KG'));
  readonly totalPieces = computed(() => totalPieces(this.packages()));
  private readonly totalShipmentWeight = computed(() => totalWeight(this.packages(), this.format.packageMaxDecimal()));
  private readonly heavy = new HeavyWeight(
    computed(() => (this.choice() === 'pickUp' ? this.settings() : undefined)),
    this.pickupWeightUOM,
  );

  readonly fields = form(this.model, (path) => {
    const { choice, pickupTotalWeight, instructions } = path;
    const hasNoWindow = () => this.choice() !== 'pickUp' || !this.times.chosen();
    const isFixed = () => !!this.rates()?.otherAccountPayment;
    mandatory(choice);
    hidden(pickupTotalWeight, { when: hasNoWindow });
    readonly(pickupTotalWeight, { when: isFixed });
    rule(pickupTotalWeight, (text) => this.validateWeightEntered(decimalValue(text)));
    // The rules of a read-only field are left out
    rule(path, (handIn) => isFixed() && !hasNoWindow() && this.validateWeightEntered(decimalValue(handIn.pickupTotalWeight)));
    hidden(instructions, { when: hasNoWindow });
    instructionsSchema(instructions);
  });

  readonly heavyWeightNotice = computed(() => {
    const isHeavy = this.heavy.min() > 0 && decimalValue(this.model().pickupTotalWeight) >= this.heavy.min();
    return isHeavy && this.fields.pickupTotalWeight().valid() ? this.heavy.withinRangeLabel() : '';
  });

  /** The courier comes later than the shipping date. */
  readonly puNextBusinessDayDisplay = computed(() => !!this.times.chosen() && (this.cutOffInfo()?.publishDt ?? '') > this.shippingDate());

  /** Shows the choice that the shipment holds, or else the country's default. */
  async fill(): Promise<void> {
    const shipment = this.shipment();
    if (!shipment) return;
    const kept = this.draft.courier();
    this.startAfresh(shipment.ratesDTOData);
    if (kept) this.restore(kept);
    // the times that came with the product are those of the sender's address
    const isKnown = !!this.draft.cutOffInfo() || isAt(this.address().schedulePickup, shipment.ratesDTOData);
    this.cutOffInfo.set(isKnown ? shipment.cutOffInfo : undefined);
    const isPreset = !kept?.isDropOff && this.settings().selectPickupByDefault === 'Y';
    const choice = kept?.isPickUp || this.isPickupMandatory() || isPreset ? 'pickUp' : kept?.isDropOff ? 'dropOff' : '';
    this.fields.choice().reset(choice);
    await this.setPickupTime();
  }

  /** Writes the choice into the draft, whichever way the step is left. */
  keep(): void {
    const rates = this.rates();
    const isElsewhere = !!rates && !isAt(this.address().schedulePickup, rates);
    this.draft.keepPickup(this.record(), !!this.times.wanted());
    this.draft.cutOffInfo.set(this.choice() === 'dropOff' && isElsewhere ? undefined : this.cutOffInfo());
  }

  /** For the address form: where the courier comes, and what is asked about another address. */
  asked(): PickupAddressInputs['dtmData'] {
    const dateSelected = nextDayToAsk(undefined, this.now(), this.shippingDate());
    return { ...this.address(), dateSelected, pickupAccount: pickupAccount(this.rates()) };
  }

  setAddDetails({ addressDetails, cutOffInfo, timezoneOffset }: PickupAddressResult): Promise<void> {
    this.setAddress(heldAddress(addressDetails), timezoneOffset);
    this.cutOffInfo.set(cutOffInfo);
    return this.setPickupTime();
  }

  /** Offers the window of the pickup's day, once a pickup is chosen. When that is over, the next working day is asked for, once. */
  async setPickupTime(): Promise<void> {
    if (this.choice() !== 'pickUp') return;
    const known = this.cutOffInfo() ?? (await this.findCutOff(this.shippingDate()));
    if (!known || this.offer(known) !== 'over') return;
    const now = this.now();
    const next = await passHolidays(nextDayToAsk(known, now, this.shippingDate()), now, (day) => this.findCutOff(day));
    if (next) this.offer(next);
  }

  /** Whether it's too late by now for the pickup that `keep` has written. The next window is then offered. */
  async isTooLate(): Promise<boolean> {
    this.draft.moveToToday();
    const shipment = this.shipment();
    if (!shipment || !whatHasPassed(shipment).includes('pickup')) return false;
    await this.setPickupTime();
    return true;
  }

  /** The choice with all that was entered for a courier; nothing while there is none. */
  private record(): SchedulePickup | undefined {
    const shipment = this.shipment();
    if (!shipment || !this.choice()) return undefined;
    const { otherAccountPayment, customerAccNo, dimensionWeight } = shipment.ratesDTOData;
    const { pickupTotalWeight, instructions } = this.model();
    const address = this.address().schedulePickup;
    const puRemarks = puRemarksOf(instructions);
    return withSeconds({
      ...address,
      ...this.times.record(this.timezoneOffset()),
      accNumber: (otherAccountPayment ? shipment.deliveryOptionsData[0].ratesAccountTypeADT : customerAccNo) ?? '',
      ctryNm: this.cache.getCountryByPELMOName(address.ctryCd, ''),
      noPieces: this.totalPieces(),
      dimensionWeight: dimensionWeight.toUpperCase(),
      packageWeight: this.weight(pickupTotalWeight),
      totalShipmentWeight: this.totalShipmentWeight(),
      puRemarks,
      isShowOthers: instructions.selectedMeetingPoint === SCHEDULE_PICKUP_OTHER && puRemarks !== SCHEDULE_PICKUP_OTHER,
      puInstructions: instructions.instruction.trim(),
      isPickUp: this.choice() === 'pickUp',
      isDropOff: this.choice() === 'dropOff',
    });
  }

  /** Nothing without an answer, which the user is told, and when it was overtaken. */
  private async findCutOff(day: string): Promise<CutOffInfo | undefined> {
    const before = this.cutOffInfo();
    const place = { ...this.address().schedulePickup, timezoneOffset: this.timezoneOffset() };
    const found = await this.times.getPostalCutOff(place, day, pickupAccount(this.rates()));
    if (!found || this.cutOffInfo() !== before) return undefined;
    this.cutOffInfo.set(found);
    return found;
  }

  private offer(cutOffInfo: CutOffInfo): 'over' | undefined {
    const offered = pickupWindow(cutOffInfo, this.now());
    // A day that the pickup was moved to already is booked in time, even where its service begins after the cut-off.
    const isMoved = cutOffInfo.publishDt > this.shippingDate() && cutOffInfo.publishDt > this.now().slice(0, 10);
    if (offered && (!offered.isOver || isMoved)) return void this.times.offer(cutOffInfo, offered);
    this.times.clear('noPickup');
    return offered && 'over';
  }

  private startAfresh({ fromLocObj: sender, isAddIDOrigin: isAddID, isAddTypeOrigin, isDefaultOrigin }: RatesData): void {
    const schedulePickup = pickupAtSender(sender);
    this.address.set({ schedulePickup, isAddID, isAddType: isAddTypeOrigin || 'N', isDefault: isDefaultOrigin || 'N' });
    this.fields.pickupTotalWeight().reset(this.leastWeight());
    this.fields.instructions().reset(noInstructions());
    this.times.clear();
    this.times.wanted.set(undefined);
  }

  private restore(kept: SchedulePickup): void {
    const { puDate, readyTime, closeTime, packageWeight, puRemarks, suburb, email } = kept;
    if (!this.draft.pickup()?.isAtSender)
      this.setAddress(heldAddress({ ...kept, sbNm: suburb, shippingEmail: email }), kept.timezoneOffset);

    const places = [SCHEDULE_PICKUP_OTHER, ...(this.settings().pickupLocations ?? []).map(({ desc }) => desc)];
    this.fields.instructions().value.set(instructionsOf({ ...kept, isShowOthers: !!puRemarks && !places.includes(puRemarks) }));
    if (!this.rates()?.otherAccountPayment && decimalValue(packageWeight) > decimalValue(this.leastWeight()))
      this.fields.pickupTotalWeight().value.set(this.weight(packageWeight));
    if (this.draft.pickup()?.hasOwnWindow && readyTime && closeTime)
      this.times.wanted.set({ readyTime: `${puDate}T${readyTime.slice(0, 5)}`, closingTime: `${puDate}T${closeTime.slice(0, 5)}` });
  }

  private setAddress(address: HeldAddress, timezoneOffset?: string): void {
    this.address.set({ ...address, schedulePickup: { ...address.schedulePickup, timezoneOffset } });
  }

  private timezoneOffset(): string | undefined {
    const rates = this.rates();
    return rates && pickupOffset(rates, this.address().schedulePickup);
  }

  /** By the clock of the place where the courier comes. */
  private now(): string {
    return getTodayDeviceOffset2(this.timezoneOffset());
  }

  private validateWeightEntered(weight: number): Problem | false {
    const least = decimalValue(this.leastWeight());
    const label = 'clickflow_pickup_minweight';
    if (weight < least)
      return { label, message: `${this.translate.instant(label)} ${this.format.number(least)}\u00a0${this.pickupWeightUOM()}` };
    const [min, max] = [this.heavy.min(), this.heavy.max()];
    const isOnlyTheShipment = weight === least && !(min && weight >= min);
    return !isOnlyTheShipment && max > 0 && weight > max && { label: 'clickflow_pickup_maxheavyweight', message: this.heavy.errorLabel() };
  }

  private leastWeight(): string {
    return this.weight(Math.max(decimalValue(this.totalShipmentWeight()), LEAST_WEIGHT));
  }

  private weight(value: string | number): string {
    return decimalText(value, this.format.packageMaxDecimal());
  }

  private shippingDate(): string {
    return formatShippingDate(this.rates()?.shippingDate ?? '');
  }
}

function isAt({ ctryCd, postCd, ctyNm }: SchedulePickup, { fromLocObj: sender }: RatesData): boolean {
  return ctryCd === sender.ctryCd && postCd === sender.postCd && ctyNm === sender.ctyNm;
}
