import { computed, inject, Injectable } from '@angular/core';
import { FieldTree, form, hidden } from '@angular/forms/signals';
import { freeText } from '@app/shared/places/characters';
import { PackageLimits, PackageTerms } from '@app/shared/packages/package-limits';
import { mandatory, MISSING, rule } from '@app/ui/forms/rules';
import { Side } from './party';
import { ShipmentContents } from './shipment-contents';
import { Entries, ShipmentEntries } from './shipment-entries';
import { ShipmentFlow } from './shipment-flow';
import { ShipmentInsurance } from './shipment-insurance';
import { ShipmentLane } from './shipment-lane';
import { ShipmentPayment } from './shipment-payment';
import { ShipmentUser } from './shipment-user';
import { ShipmentValues } from './shipment-values';
import { TaxNumbers } from './tax-numbers';

/** The rules of the first step. Each section shows once those above it are answered; a hidden one can't refuse the form. */
@Injectable()
export class ShipmentForm {
  private readonly contents = inject(ShipmentContents);
  private readonly entries = inject(ShipmentEntries);
  private readonly flow = inject(ShipmentFlow);
  private readonly insurance = inject(ShipmentInsurance);
  private readonly lane = inject(ShipmentLane);
  private readonly packageLimits = inject(PackageLimits);
  private readonly payment = inject(ShipmentPayment);
  private readonly taxNumbers = inject(TaxNumbers);
  private readonly user = inject(ShipmentUser);
  private readonly values = inject(ShipmentValues);

  readonly packageTerms = computed<PackageTerms>(() => {
    const [isOnline, isMXWalkFlow] = [this.flow.shipmentOnline(), this.flow.isMXWalkFlow()];
    const hasWeightLimit = isOnline && !this.user.hasAccounts() && !this.user.expressAccUser();
    return {
      weight_KG: this.lane.weight_KG(),
      allowsSeveral: isOnline || (isMXWalkFlow && this.entries.isPackage()),
      allowsChangeOfType: !isOnline && !isMXWalkFlow,
      isImport: this.flow.isImport(),
      maxTotalPackageWeight: hasWeightLimit ? this.user.maxTotalPackageWeight() : undefined,
    };
  });

  /** The sections below the packages can be shown. */
  readonly showsDetails = computed(() => this.entries.packageSelected() && this.lane.isDutyKnown());

  readonly fields = form(this.entries.model, (shipment) => {
    const { entries, flow, contents } = this;
    const unless = (applies: () => boolean) => ({ when: () => !this.showsDetails() || !applies() });

    mandatory(shipment.typeOfShipment);
    hidden(shipment.reach, { when: () => !flow.isMXWalkFlow() || !entries.typeOfShipment() });
    mandatory(shipment.reach);
    hidden(shipment.direction, { when: ({ valueOf }) => valueOf(shipment.reach) !== 'international' });
    mandatory(shipment.direction);

    for (const side of ['origin', 'destination'] as const) {
      hidden(shipment[side], { when: () => !flow.asksForAddresses() });
      mandatory(shipment[side]);
      rule(shipment[side], () => this.needsAttention(side) && MISSING);
    }

    hidden(shipment.packages, { when: () => !flow.asksForAddresses() || !this.lane.ends() });
    this.packageLimits.applyTo(shipment.packages, this.packageTerms);

    const isAsked = (entry: ReturnType<typeof contents.asksFor>) => () => contents.asksFor() === entry;
    hidden(shipment.selectedPurpose, unless(isAsked('purpose')));
    mandatory(shipment.selectedPurpose);
    hidden(shipment.summarizeShipmentContent, unless(isAsked('summary')));
    mandatory(shipment.summarizeShipmentContent);
    hidden(shipment.selectedItem, unless(isAsked('description')));
    mandatory(shipment.selectedItem);
    const takesAddition = () => contents.asksFor() === 'description' && !!contents.descriptionMode().takesAddition;
    hidden(shipment.selectedItemAddDesc, unless(takesAddition));
    hidden(shipment.shipmentReference, { when: () => !this.showsDetails() });
    for (const path of [shipment.summarizeShipmentContent, shipment.selectedItemAddDesc, shipment.shipmentReference]) freeText(path);
    // What is picked from the carrier's own list can't be corrected by the user.
    freeText(shipment.selectedItem, { when: () => !contents.descriptionMode().picks });

    hidden(shipment.payment, unless(flow.shipmentOnline));
    rule(shipment.payment, () => !this.payment.paymentAccsSelected() && MISSING);
    rule(shipment.payment, () => this.payment.isPaymentBlockCountry() && 'clickflow_paymentnotsupport_destination');

    hidden(shipment.declaredValue, unless(this.values.displayDeclareValue));
    mandatory(shipment.declaredValue, { when: this.lane.isDutiable });
    rule(shipment.declaredValue, (text) => this.values.problemWithDeclared(text));
    hidden(shipment.insuredValue, unless(this.insurance.isShipmentIns));
    mandatory(shipment.insuredValue);
    rule(shipment.insuredValue, (text) => !(Number(text) > 0) && 'clickflow_minError');
    rule(shipment.insuredValue, (text) => this.values.problemWithInsured(text));
  });

  /** There is an address, but the shipment can't go on with it as it is. */
  needsAttention(side: Side): boolean {
    return !!this.entries[side]()?.lacks || this.taxNumbers.isAnyMissing(side);
  }

  /** Sets entries and forgets that their fields were visited, so that an emptied one shows no error yet. */
  reset(changes: Partial<Entries>): void {
    this.entries.set(changes);
    for (const name of Object.keys(changes) as (keyof Entries)[]) (this.fields[name] as FieldTree<unknown>)().reset();
  }
}
