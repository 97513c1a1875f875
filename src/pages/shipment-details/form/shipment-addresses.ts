import { DestroyRef, inject, Injectable } from '@angular/core';
import { ADDRBOOK_SHIPMENTCREATESHIPFROM_PAGE, ADDRBOOK_SHIPMENTCREATESHIPTO_PAGE } from '@app/core/constants/address-pages';
import { ADOBE_MODULE_CREATE_SHIPMENT } from '@app/core/constants/analytics';
import { Globals } from '@app/core/globals/globals';
import { FAILED, lookUp } from '@app/core/look-up';
import { AddressPageInputs, ShipmentContext } from '@app/core/records/address-page';
import { newSchedulePickup } from '@app/core/records/schedule-pickup';
import { createShipmentModeOf } from '@app/shared/shipment/step-analytics';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { Overlays } from '@app/ui/navigation/overlays';
import { KeptEntries } from './kept-entries';
import { chosenParty, Party, Side } from './party';
import { PartyChecks } from './party-checks';
import { ShipmentEntries } from './shipment-entries';
import { ShipmentFlow } from './shipment-flow';
import { ShipmentForm } from './shipment-form';
import { ShipmentPayment } from './shipment-payment';
import { TaxNumbers } from './tax-numbers';

const PAGES = { origin: ADDRBOOK_SHIPMENTCREATESHIPFROM_PAGE, destination: ADDRBOOK_SHIPMENTCREATESHIPTO_PAGE } as const;

/** Opens the address form for the sender and the receiver, and leads on to whatever must be entered next. */
@Injectable()
export class ShipmentAddresses {
  private readonly alerts = inject(AlertUtil);
  private readonly checks = inject(PartyChecks);
  private readonly entries = inject(ShipmentEntries);
  private readonly flow = inject(ShipmentFlow);
  private readonly form = inject(ShipmentForm);
  private readonly globals = inject(Globals);
  private readonly kept = inject(KeptEntries);
  private readonly overlays = inject(Overlays);
  private readonly page = inject(DestroyRef);
  private readonly payment = inject(ShipmentPayment);
  private readonly taxNumbers = inject(TaxNumbers);

  /** Everything above the addresses has been answered. An import doesn't come from the user's own address. */
  async begin(): Promise<void> {
    if (this.entries.origin()) return this.askForTaxNumbers();
    if (this.flow.isEdit()) return;
    if (!this.globals.isGuest() && !this.flow.isImport()) await this.loadDefaultShipFromAddress();
    await this.open('origin', false);
  }

  /** `editAddress`: the user changes an address that is there already. */
  async open(side: Side, editAddress = !!this.entries[side]()): Promise<void> {
    if (this.page.destroyed) return;
    const result = await this.overlays.drawer('add-address-new', this.inputsFor(side, editAddress));
    if (!result || !('ctryNm' in result)) return this.form.fields[side]().markAsTouched();

    this.take(side, { ...chosenParty(result, side), isAddAddress: result.isAddAddress && !this.globals.isGuest() });

    const receiver = this.entries.destination();
    if (side === 'origin' && (receiver ? receiver.lacks === 'person' : !this.flow.isEdit())) return this.open('destination');
    await this.taxNumbers.tellOfDocuments(side === 'origin' ? 'destination' : 'origin');
    await this.askForTaxNumbers();
  }

  /** The addresses of a shipment that comes back to be changed may not meet today's rules. */
  async recheck(): Promise<void> {
    await this.taxNumbers.tellOfDocuments('destination', 'origin');
    for (const side of ['origin', 'destination'] as const) if (this.entries[side]()?.lacks) await this.open(side);
  }

  private async askForTaxNumbers(): Promise<void> {
    const side = await this.taxNumbers.tellOfNumber();
    if (side) await this.open(side);
  }

  private async loadDefaultShipFromAddress(): Promise<void> {
    const sender = await this.alerts.while(() => lookUp(this.checks.defaultSender()));
    // The address form, which opens next, proposes the address too and asks for its rules by itself.
    if (sender && sender !== FAILED) this.take('origin', sender);
  }

  private take(side: Side, party: Party): void {
    this.kept.change({ [side]: party });
    if (side === 'origin') this.globals.tempData.originCountryForPackages.set(party.address.ctryCd);
  }

  private inputsFor(side: Side, editAddress: boolean): AddressPageInputs {
    const party = this.entries[side]();
    const { address = newSchedulePickup(), isAddID = '', isAddType = 'N', isDefault = 'N', vatTaxIDChecked = '' } = party ?? {};
    const missing = this.taxNumbers.missing()[side];
    return {
      addressPage: PAGES[side],
      locationType: side,
      dtmData: {
        schedulePickup: structuredClone(address),
        editAddress,
        isAddID,
        isAddType,
        isDefault,
        vatTaxIDChecked,
        ...this.contextFor(side),
      },
      analyticsData: { fromModule: ADOBE_MODULE_CREATE_SHIPMENT, createShipmentMode: createShipmentModeOf(this.flow.shipmentOnline()) },
      isMXWalkFlow: this.flow.isMXWalkFlow(),
      vatTaxIDDutiableMandatoryAlert: missing.vat || party?.lacks === 'vatTaxID',
      shipperEORIDutiableMandatoryAlert: missing.eori,
    };
  }

  private contextFor(side: Side): ShipmentContext {
    const { origin, destination } = this.entries.model();
    const { ctryCd = '', ctyNm = '', postCd = '', name = '' } = (side === 'origin' ? destination : origin)?.address ?? {};
    return {
      packageType: this.entries.isPackage() ? 'package' : 'document',
      isShipmentOnline: this.flow.shipmentOnline(),
      otherAccountPayment: this.payment.otherAccountPayment(),
      ...this.flow.service(),
      brevantAlertDataFrom: origin?.brevantAlertData,
      brevantAlertDataTo: destination?.brevantAlertData,
      ...(side === 'origin'
        ? { destinationCountryCd: ctryCd, destinationCity: ctyNm, destinationZip: postCd, destinationName: name }
        : {
            originCountryCd: ctryCd,
            originCity: ctyNm,
            originZip: postCd,
            originName: name,
            shipFromBlockCountriesList: this.payment.shipFromBlockCountriesList(),
          }),
    };
  }
}
