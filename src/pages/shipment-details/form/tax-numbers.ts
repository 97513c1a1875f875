import { computed, inject, Injectable } from '@angular/core';
import { CustomsNumbers } from '@app/shared/places/customs-numbers';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { LookUps } from '@app/ui/forms/look-ups';
import { lacksTaxDocument, Party, Side } from './party';
import { ShipmentEntries } from './shipment-entries';
import { ShipmentLane } from './shipment-lane';

/** In the order in which the user is told; only the first that applies is. */
const ALERTS = [
  { side: 'origin', lacks: ['vat', 'eori'], title: 'alert_vattax_eori_required_title', text: 'alert_vattax_eori_required_desc' },
  { side: 'origin', lacks: ['vat'], title: 'alert_vattax_required_shipper_title', text: 'alert_vattax_required_desc' },
  { side: 'destination', lacks: ['vat'], title: 'alert_vattax_required_receiver_title', text: 'alert_vattax_required_desc' },
  { side: 'origin', lacks: ['eori'], title: 'alert_eori_required_shipper_title', text: 'alert_eori_required_desc' },
] as const;

const DOCUMENT_ALERTS = { origin: 'clickflow_taxIDAlertDescFrom', destination: 'clickflow_taxIDAlertDescTo' } as const;

type Missing = Record<'vat' | 'eori' | 'document', boolean>;
const NONE_MISSING: Missing = { vat: false, eori: false, document: false };

/** The tax numbers that customs need of the two parties of dutiable goods, and that their addresses lack. */
@Injectable()
export class TaxNumbers {
  private readonly alerts = inject(AlertUtil);
  private readonly customs = inject(CustomsNumbers);
  private readonly entries = inject(ShipmentEntries);
  private readonly lane = inject(ShipmentLane);
  private readonly lookUps = inject(LookUps);

  private readonly wanted = this.lookUps.add({
    name: 'shipping_customsRules',
    params: () => (this.lane.isDutiable() ? this.lane.ends() : undefined),
    loader: async ({ params: { from, to } }) => {
      const [shipperVAT, shipperEORI, receiverVAT] = await Promise.all([
        this.customs.wantsShipperVAT(from.ctryCd),
        this.customs.wantsShipperEORI(from.ctryCd),
        this.customs.wantsReceiverVAT(to.ctryCd),
      ]);
      return { shipperVAT, shipperEORI, receiverVAT };
    },
  });

  readonly missing = computed<Record<Side, Missing>>(() => {
    const [wanted, origin, destination] = [this.wanted.value(), this.entries.origin(), this.entries.destination()];
    if (!wanted || !origin || !destination) return { origin: NONE_MISSING, destination: NONE_MISSING };

    const eori = !!wanted.shipperEORI && origin.isEORINumber === 'Y' && !origin.address.EORINumber;
    // Saying at either end that there is no VAT number excuses both, but not a sender who has no EORI number either.
    const asksForVAT = origin.vatTaxIDChecked !== 'N' && destination.vatTaxIDChecked !== 'N';
    const document = (party: Party) => !this.lane.isDomestic() && lacksTaxDocument(party);
    return {
      origin: { vat: !!wanted.shipperVAT && lacksVAT(origin) && (asksForVAT || eori), eori, document: document(origin) },
      destination: { vat: !!wanted.receiverVAT && lacksVAT(destination) && asksForVAT, eori: false, document: document(destination) },
    };
  });

  isAnyMissing(side: Side): boolean {
    return Object.values(this.missing()[side]).includes(true);
  }

  /** Tells of the tax documents that are missing, one after the other. */
  async tellOfDocuments(...sides: Side[]): Promise<void> {
    await this.lookUps.ended(this.lane.duty, this.wanted);
    for (const side of sides) {
      if (!this.missing()[side].document) continue;
      const ctryCd = this.entries[side]()?.ctryNm ?? '';
      await this.alerts.showAlert('clickflow_taxIDAlertTitle', [DOCUMENT_ALERTS[side], { ctryCd }]);
    }
  }

  /** Tells of one missing VAT or EORI number; gives the side whose address is to get it. */
  async tellOfNumber(): Promise<Side | undefined> {
    await this.lookUps.ended(this.lane.duty, this.wanted);
    const alert = ALERTS.find(({ side, lacks }) => lacks.every((number) => this.missing()[side][number]));
    if (alert) await this.alerts.showAlert(alert.title, alert.text);
    return alert?.side;
  }
}

const lacksVAT = ({ address }: Party): boolean => address.isVatTaxID === 'Y' && !address.taxID;
