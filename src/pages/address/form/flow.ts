import * as Pages from '@app/core/constants/address-pages';
import { GeneralSettings } from '@app/core/globals/general-settings';
import { AddressBookInputs, AddressPageInputs, PartyAddressInputs, PickupAddressInputs } from '@app/core/records/address-page';
import { UserAddress } from '@app/core/records/user-address';
import { LaneEnd } from '@app/shared/places/dutiable-rule';

/** The user's own address and a contact's in the address book, a pickup, the two ends of a shipment, and its bill. */
export type FlowName = 'own' | 'other' | 'pickup' | 'from' | 'to' | 'billing';

/** The flows that have each part of the form. */
const PARTS = {
  /** The form is an entry of the address book, with its nickname on top. */
  isAddressbook: ['own', 'other'],
  /** Name, company, e-mail address and phone. */
  hasPerson: ['other', 'pickup', 'from', 'to', 'billing'],
  hasPhoneType: ['other', 'to', 'billing'],
  hasSecondPhone: ['other', 'to'],
  /** The box for a business, and the tax numbers. */
  hasTaxIds: ['other', 'from', 'to'],
  hasFixedCountry: ['own', 'pickup', 'from'],
  needsEmail: ['pickup', 'from'],
  /** A signed-in user can have the address put into the address book as well. */
  offersSaving: ['pickup', 'from', 'to'],
} satisfies Record<string, FlowName[]>;

const NAMES: Partial<Record<string, FlowName>> = {
  [Pages.ADDRBOOK_SCHEDULEPICKUP_PAGE]: 'pickup',
  [Pages.ADDRBOOK_SHIPMENTCREATESHIPFROM_PAGE]: 'from',
  [Pages.ADDRBOOK_SHIPMENTCREATESHIPTO_PAGE]: 'to',
  [Pages.ADDRBOOK_BILLINGADDRESS_PAGE]: 'billing',
  [Pages.ADDRBOOK_TYPE_ADDRESSBOOK_PA]: 'own',
  [Pages.ADDRBOOK_TYPE_ADDRESSBOOK_PA_UPDATE]: 'own',
};

export type FlowData = PickupAddressInputs['dtmData'] | PartyAddressInputs['dtmData'];

/** The inputs of all flows side by side. */
export interface FlowInputs extends Pick<AddressPageInputs, 'addressPage' | 'analyticsData'> {
  addressType?: AddressBookInputs['addressType'];
  addressData?: Partial<UserAddress>;
  dtmData?: FlowData;
  locationType?: PartyAddressInputs['locationType'];
  isMXWalkFlow?: boolean;
  isNewUserRegistered?: boolean;
}

/** What the form is for, and what that means for it. It doesn't change while the form is open. */
export interface Flow extends FlowInputs, Record<keyof typeof PARTS, boolean> {
  name: FlowName;
  shipment?: PartyAddressInputs['dtmData'];
  /** The kind of shipment that was chosen for the counter in Mexico. */
  mexico?: 'domestic' | 'export' | 'import';
  /** The other end of the shipment, once its country is known. */
  otherEnd?: LaneEnd & { name?: string };
  /** A domestic shipment at the counter has no tax numbers, not even those of an entry. */
  isVAT22Disabled: boolean;
}

export function flowOf(inputs: FlowInputs, settings: Pick<GeneralSettings, 'shipmentCreationDisableVAT22'>): Flow {
  const name = NAMES[inputs.addressPage] ?? NAMES[inputs.addressType ?? ''] ?? 'other';
  const parts = Object.entries<FlowName[]>(PARTS).map(([part, flows]) => [part, flows.includes(name)]);
  const has = Object.fromEntries(parts) as Record<keyof typeof PARTS, boolean>;
  const shipment = name === 'from' || name === 'to' ? (inputs.dtmData as Flow['shipment']) : undefined;
  const mexico = inputs.isMXWalkFlow && shipment ? kindOf(shipment) : undefined;
  const isVAT22Disabled =
    shipment?.isShipmentDomestic === 'Y' && !shipment.isShipmentOnline && settings.shipmentCreationDisableVAT22 === 'Y';
  return {
    ...inputs,
    ...has,
    name,
    shipment,
    mexico,
    otherEnd: shipment && otherEndOf(name, shipment),
    isVAT22Disabled,
    hasTaxIds: has.hasTaxIds && !isVAT22Disabled,
    hasFixedCountry: mexico ? mexico !== (name === 'from' ? 'import' : 'export') : has.hasFixedCountry,
  };
}

function kindOf({ isShipmentDomestic, isShipmentExport, isShipmentImport }: PartyAddressInputs['dtmData']): Flow['mexico'] {
  if (isShipmentDomestic === 'Y') return 'domestic';
  if (isShipmentExport === 'Y') return 'export';
  return isShipmentImport === 'Y' ? 'import' : undefined;
}

function otherEndOf(name: FlowName, shipment: PartyAddressInputs['dtmData']): Flow['otherEnd'] {
  const end = name === 'from' ? 'destination' : 'origin';
  const ctryCd = shipment[`${end}CountryCd`];
  if (!ctryCd) return undefined;
  return { ctryCd, ctyNm: shipment[`${end}City`] ?? '', zip: shipment[`${end}Zip`] ?? '', name: shipment[`${end}Name`] };
}
