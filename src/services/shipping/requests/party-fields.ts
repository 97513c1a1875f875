import { toIndicator } from '@app/core/records/indicator';
import { PartyAddress } from '@app/core/records/party-address';
import { PARTY_FIELDS } from '@app/core/records/party-fields';
import { ConfirmedShipment, RequestContext } from './confirmed-shipment';
import { Sources, taken } from './fields';

const SENDER: Sources<PartyAddress> = { ...PARTY_FIELDS, Export: 'exportImport' };

const RECEIVER: Sources<PartyAddress> = {
  ...PARTY_FIELDS,
  Import: 'exportImport',
  ExtensionNo: 'extNo',
  PhoneType: 'phoneType',
  MobilePhoneNoTyp: 'phoneType',
  MobilePhoneNoExt: 'extension',
  PhoneNo: 'phoneNoOther',
  PhoneNoTyp: 'phoneNoOtherType',
  PhoneNoExt: 'phoneNoOtherExtension',
  PhoneNoIDDCtryCd: 'phoneNoOtherCtryCd',
};

/** The keys of a request that begin with "sender" or "receiver" and tell of the two addresses. */
export function partyFields({ rates, isMXWalkFlow }: ConfirmedShipment, { countryOf }: RequestContext): Record<string, unknown> {
  const party = (side: string, address: PartyAddress, sources: Sources<PartyAddress>) => {
    const fields = {
      ...taken(address, sources),
      CtryNm: address.ctryNm ? (countryOf(address.ctryCd)?.CtryNm ?? address.ctryNm) : '',
      ShowState: toIndicator(address.showState),
      ServicepointDetails: isMXWalkFlow ? address.svpDetails || '' : null,
    };
    return Object.fromEntries(Object.entries(fields).map(([name, value]) => [side + name, value]));
  };
  return {
    ...party('sender', rates.fromLocObj, SENDER),
    senderAddAddress: rates.isAddAddressOrigin || 'N',
    senderAddID: rates.isAddIDOrigin || 'N',
    senderDefaultAdd: rates.isDefaultOrigin || '',
    senderMandatoryVatTaxDocType: rates.originMandatoryVatTaxDocType || '',

    ...party('receiver', rates.toLocObj, RECEIVER),
    receiverAddAddress: rates.isAddAddressDestination || 'N',
    receiverAddID: rates.isAddIDDestination || 'N',
    receiverDefaultAdd: rates.isDefaultDestination || '',
    receiverMandatoryVatTaxDocType: rates.destinationMandatoryVatTaxDocType || '',
  };
}
