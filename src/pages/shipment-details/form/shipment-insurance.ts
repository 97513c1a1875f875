import { computed, inject, Injectable } from '@angular/core';
import * as Labels from '@app/core/constants/content-labels';
import * as Insurance from '@app/core/constants/insurance';
import { Globals } from '@app/core/globals/globals';
import { ServerLabel, ShipmentLabelsService } from '@app/services/country/shipment-labels.service';
import { ShipmentSettingsService } from '@app/services/shipping/shipment-settings.service';
import { webAddress } from '@app/shared/links/outside-links';
import { LookUps } from '@app/ui/forms/look-ups';
import { ShipmentEntries } from './shipment-entries';
import { ShipmentFlow } from './shipment-flow';
import { ShipmentLane } from './shipment-lane';
import { ShipmentPayment } from './shipment-payment';
import { ShipmentUser } from './shipment-user';

const FOR_PACKAGES: readonly string[] = [Insurance.SHIPMENTCREATE_INSURANCE_II, Insurance.SHIPMENTCREATE_INSURANCE_IE];

/** The words by which a country says who is offered insurance. What a word leaves open doesn't matter. */
const AUDIENCES: readonly { word: string; hasAccount?: boolean; isDomestic?: boolean }[] = [
  { word: Insurance.SHIPMENTINSURANCE_SHIPMENTTYPE_NONACCOUNTDOMESTIC, hasAccount: false, isDomestic: true },
  { word: Insurance.SHIPMENTINSURANCE_SHIPMENTTYPE_NONACCOUNTINTERNATIONAL, hasAccount: false, isDomestic: false },
  { word: Insurance.SHIPMENTINSURANCE_SHIPMENTTYPE_NONACCOUNTBOTH, hasAccount: false },
  { word: Insurance.SHIPMENTINSURANCE_SHIPMENTTYPE_ACCOUNTDOMESTIC, hasAccount: true, isDomestic: true },
  { word: Insurance.SHIPMENTINSURANCE_SHIPMENTTYPE_ACCOUNTINTERNATIONAL, hasAccount: true, isDomestic: false },
  { word: Insurance.SHIPMENTINSURANCE_SHIPMENTTYPE_ACCOUNTBOTH, hasAccount: true },
  { word: Insurance.SHIPMENTINSURANCE_SHIPMENTTYPE_ALL },
];

export function isInAudience(audience: string | undefined, hasAccount: boolean, isDomestic: boolean): boolean {
  const words = (audience || Insurance.SHIPMENTINSURANCE_SHIPMENTTYPE_ALL).split('|').map((word) => word.trim().toLowerCase());
  return AUDIENCES.some(
    (one) =>
      words.includes(one.word.toLowerCase()) &&
      (one.hasAccount ?? hasAccount) === hasAccount &&
      (one.isDomestic ?? isDomestic) === isDomestic,
  );
}

/** The insurance of goods, or the extended liability for documents: whether it is offered and chosen, and the texts about it. */
@Injectable()
export class ShipmentInsurance {
  private readonly entries = inject(ShipmentEntries);
  private readonly flow = inject(ShipmentFlow);
  private readonly globals = inject(Globals);
  private readonly labels = inject(ShipmentLabelsService);
  private readonly lane = inject(ShipmentLane);
  private readonly lookUps = inject(LookUps);
  private readonly payment = inject(ShipmentPayment);
  private readonly shipments = inject(ShipmentSettingsService);
  private readonly user = inject(ShipmentUser);

  private readonly settings = this.lookUps.add({
    name: 'walkflow_protect',
    params: this.flow.shipmentCategory,
    loader: ({ params }) => this.shipments.getInsuranceSettings(params),
  });
  private readonly setting = computed(() =>
    this.settings.value()?.findLast(({ type }) => FOR_PACKAGES.includes(type) === this.entries.isPackage()),
  );

  readonly isOffered = computed(() => {
    const setting = this.setting();
    return setting?.active === 'Y' && isInAudience(setting.shipmentType, this.user.expressAccUser(), this.lane.isDomestic());
  });

  /** Where insurance is the rule it starts ticked, unless the key facts of an insurance for goods have to be accepted first. */
  private readonly isPreset = computed(
    () => this.setting()?.mandatory === 'Y' && !(this.entries.isPackage() && this.setting()?.tncPopup === 'Y'),
  );
  readonly insuranceTerms = computed(() => this.isOffered() && (this.entries.model().insuranceTerms ?? this.isPreset()));
  readonly isShipmentIns = computed(() => this.insuranceTerms() && this.entries.isPackage());
  readonly isExtendedLiabilitySrv = computed(() => this.insuranceTerms() && !this.entries.isPackage());

  private readonly keyFacts = this.lookUps.add({
    name: 'common_keyFacts',
    params: () => (this.payment.otherAccountPayment() && this.setting()?.tncPopup === 'Y') || undefined,
    loader: () => firstText(this.labels.getInsuranceKeyFactsLabel()),
    defaultValue: '',
  });
  /** What somebody without an account must accept first; empty when there is nothing to accept. */
  readonly keyFactsText = this.keyFacts.value;

  /** The country's web page about protection. */
  readonly shipProtectLink = this.lookUps.add({
    params: this.lane.originCountryCd,
    loader: ({ params }) => this.getShipmentProtectionLink(params),
  }).value;

  /** What has to be accepted before the insurance counts is there. */
  hasKeyFacts(): Promise<boolean> {
    return this.lookUps.complete(this.keyFacts);
  }

  private async getShipmentProtectionLink(countryCd: string): Promise<string | undefined> {
    const { userLanguageCode = '' } = this.globals.currentUser();
    const [type, key] = [Labels.SHIPMENTLABELCMS_TYPE_SHIPMENTPROTECTIONLINK, Labels.SHIPMENTLABELCMS_LABEL_SHIPMENTPROTECTIONLINK];
    const url = webAddress(await firstText(this.labels.getShipmenLabelsCMS(countryCd, userLanguageCode, type, key)));
    return url?.protocol === 'https:' ? url.href : undefined;
  }
}

async function firstText(labels: Promise<ServerLabel[]>): Promise<string> {
  return (await labels).at(0)?.labelValue ?? '';
}
