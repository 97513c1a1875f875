import * as Names from '@app/core/constants/address-fields';
import { AddressSetting } from '@app/core/records/address-setting';
import { Need, needOf } from '@app/shared/places/place-rules.service';
import { Flow } from './flow';

/** What a country asks of one text. */
export interface FieldRule {
  need: Need;
  minLength: number;
  maxLength?: number;
  pattern: string;
}

export const LINES = ['addressLine1', 'addressLine2', 'addressLine3'] as const;
export type Line = (typeof LINES)[number];

export type FieldRules = Record<Line | 'name' | 'companyNm' | 'EORINumber' | 'vatTaxID', FieldRule> & {
  taxDocument: Need;
  showResidentialAddress: boolean;
};

/** The ends of a shipment heed only the settings for its way of shipping. */
export function appliesTo({ shipment }: Flow, { shipmentCategory }: AddressSetting): boolean {
  const way = shipment?.isShipmentOnline ? Names.ADDRESS_RESIDENTIALADDRESS_SCCLICKFLOW : Names.ADDRESS_RESIDENTIALADDRESS_SCWALKFLOW;
  return !shipment || [way, Names.ADDRESS_RESIDENTIALADDRESS_SCBOTH].includes(shipmentCategory.toUpperCase());
}

/** A field that the settings don't name is hidden and has no limits. Of two settings for one field the later counts. */
export function fieldRulesOf(all: readonly AddressSetting[], flow: Flow): FieldRules {
  const party = flow.name === 'to' ? Names.ADDRESS_RECEIVER : Names.ADDRESS_SHIPPER;
  const settings = all.filter((setting) => appliesTo(flow, setting));
  const last = (name: string, types?: string[]) => settings.findLast((each) => each.name === name && (!types || types.includes(each.type)));
  const ruleOf = (name: string): FieldRule => {
    const lengths = last(name, [party, '']);
    return {
      need: needOf(last(name)),
      minLength: parseInt(lengths?.minLength ?? '', 10) || 0,
      maxLength: parseInt(lengths?.maxLength ?? '', 10) || undefined,
      pattern: last(name)?.regExp ?? '',
    };
  };
  const residents = [...(flow.name === 'to' ? [] : [Names.ADDRESS_SHIPPER]), ...(flow.isAddressbook ? [] : [Names.ADDRESS_RECEIVER])];

  return {
    addressLine1: ruleOf(Names.ADDRESS_ADDRESS1),
    addressLine2: ruleOf(Names.ADDRESS_ADDRESS2),
    addressLine3: ruleOf(Names.ADDRESS_ADDRESS3),
    name: ruleOf(Names.ADDRESS_NAME),
    companyNm: ruleOf(Names.ADDRESS_COMPANYNAME),
    EORINumber: ruleOf(Names.ADDRESS_EORI),
    vatTaxID: {
      ...ruleOf(Names.ADDRESS_VATTAXID),
      need: needOf(last(Names.ADDRESS_VATTAXID, [party])),
      pattern: last(Names.ADDRESS_VATTAXID, [party, ''])?.regExp ?? '',
    },
    taxDocument: needOf(last(Names.ADDRESS_PII, [party])),
    showResidentialAddress:
      flow.name !== 'billing' && !flow.isMXWalkFlow && last(Names.ADDRESS_RESIDENTIALADDRESS, residents)?.visible === 'Y',
  };
}
