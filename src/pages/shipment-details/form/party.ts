import * as Fields from '@app/core/constants/address-fields';
import { ShipmentAddressResult } from '@app/core/records/address-page';
import { AddressSetting } from '@app/core/records/address-setting';
import { SECOND_PHONE, TAX_INDICATORS, TAX_TEXTS } from '@app/core/records/contact-details';
import { Indicator, toIndicator } from '@app/core/records/indicator';
import { PartyAddress } from '@app/core/records/party-address';
import { LaneAlert, LocObj } from '@app/core/records/rates';
import { newSchedulePickup, SchedulePickup } from '@app/core/records/schedule-pickup';
import { UserAddress } from '@app/core/records/user-address';
import { indicators, texts } from '@app/shared/shipment/fields';

export type Side = 'origin' | 'destination';

/** The sender or the receiver. */
export interface Party {
  address: SchedulePickup;
  ctryNm: string;
  /** Why the address form must be passed once more: the quote knew only the place, a text is too short or too long, or a tax number is missing. */
  lacks?: 'person' | 'length' | 'vatTaxID' | 'taxDocument';

  /** It is new to the address book. */
  isAddAddress: boolean;
  isAddID: string;
  /** "Y" for a home. */
  isAddType: Indicator;
  isDefault: Indicator;

  /** The address form has a field for the EORI number. */
  isEORINumber: Indicator;
  /** The numbers that customs need of this party. */
  mandatoryVatTaxDocType: Indicator;
  mandatoryUSCITax: Indicator;
  mandatoryCRNTax: Indicator;
  /** "N" when the user has said that there is no VAT number. */
  vatTaxIDChecked: Indicator;

  brevantAlertData: LaneAlert[];
  indemnityLetterPrinting: Indicator;
  shipFromBlockCountriesList: { blockedCtry: string }[];
}

/** An address of the address book or the address form, or one that a later step has sent back. */
type AnyAddress = UserAddress &
  Partial<Pick<PartyAddress, 'email' | 'mobileNo' | 'mobileIDDCtryCd' | 'extNo' | 'relationshipType' | 'exportImport'>>;

export function partyAt(address: AnyAddress): Party {
  return {
    address: recordOf(address),
    ctryNm: address.ctryNm ?? '',
    isAddAddress: true,
    isAddID: address._id ?? '',
    isAddType: address.addType || 'N',
    isDefault: address.isDefault || 'N',
    isEORINumber: toIndicator(address.isEORINumber),
    mandatoryVatTaxDocType: 'N',
    mandatoryUSCITax: 'N',
    mandatoryCRNTax: 'N',
    vatTaxIDChecked: '',
    brevantAlertData: [],
    indemnityLetterPrinting: toIndicator(address.indemnityLetterPrinting),
    shipFromBlockCountriesList: [],
  };
}

export function chosenParty(result: ShipmentAddressResult, side: Side): Party {
  return {
    ...partyAt(result.addressDetails),
    ctryNm: result.ctryNm || (result.addressDetails.ctryNm ?? ''),
    isAddAddress: result.isAddAddress,
    mandatoryVatTaxDocType: toIndicator(result.isMandatoryDutiableVATTaxDocType),
    mandatoryUSCITax: toIndicator(result.isMandatoryDutiableUSCI),
    mandatoryCRNTax: toIndicator(result.isMandatoryDutiableCRN),
    vatTaxIDChecked: result.vatTaxIDChecked,
    brevantAlertData: side === 'origin' ? result.brevantAlertDataFrom : result.brevantAlertDataTo,
    shipFromBlockCountriesList: result.shipFromBlockCountriesList,
  };
}

function recordOf(address: AnyAddress): SchedulePickup {
  return {
    ...newSchedulePickup(),
    ...texts(address, 'name', 'companyNm', 'nickName', 'relationshipType'),
    ...texts(address, 'addLn1', 'addLn2', 'addLn3', 'ctryCd', 'postCd', 'ctyNm', 'ctryDivCd', 'ctryDivNm'),
    suburb: address.sbNm ?? '',
    svpDetails: address.svpDetails || '',
    unSanctionedClosed: !!address.unSanctionedClosed,
    ...indicators(address, 'showState', 'businessContact', 'isFavouriteFrom', 'isFavouriteTo'),
    exportImport: toIndicator(address.shippingImportExport ?? address.exportImport),

    email: address.shippingEmail || (address.email ?? ''),
    phoneNo: address.phoneNo || (address.mobileNo ?? ''),
    phoneNoCtryCd: address.phoneNoCtryCd || (address.mobileIDDCtryCd ?? ''),
    phoneType: address.phoneType ?? '',
    extension: address.extension || (address.extNo ?? ''),
    ...texts(address, ...SECOND_PHONE, ...TAX_TEXTS),
    ...indicators(address, ...TAX_INDICATORS),
  };
}

export function locObjOf({ address, ctryNm }: Party): LocObj {
  const { ctryCd, ctyNm, suburb: dist, postCd: zip, ctryDivCd: cDivCd, ctryDivNm: cDivNm } = address;
  return { ctryCd, ctryNm, ctyNm, dist, zip, cDivCd, cDivNm };
}

const LIMITED_TEXTS: Partial<Record<string, 'name' | 'companyNm' | 'addLn1' | 'addLn2' | 'addLn3'>> = {
  [Fields.ADDRESS_NAME]: 'name',
  [Fields.ADDRESS_COMPANYNAME]: 'companyNm',
  [Fields.ADDRESS_ADDRESS1]: 'addLn1',
  [Fields.ADDRESS_ADDRESS2]: 'addLn2',
  [Fields.ADDRESS_ADDRESS3]: 'addLn3',
};

/** The country's rules for the fields that this side's form shows. */
export function settingsFor(side: Side, settings: readonly AddressSetting[]): AddressSetting[] {
  const role = side === 'origin' ? Fields.ADDRESS_SHIPPER : Fields.ADDRESS_RECEIVER;
  return settings.filter(({ visible, type }) => visible === 'Y' && [role, ''].includes(type));
}

/** Marks the party when a text is too short or too long for the country. It isn't cut unseen: the address form shows it. */
export function markLengths(party: Party, settings: readonly AddressSetting[]): Party {
  const isOutside = settings.some(({ name, minLength, maxLength }) => {
    const field = LIMITED_TEXTS[name];
    const length = field ? party.address[field].length : 0;
    return !!length && (length < parseInt(minLength, 10) || length > (parseInt(maxLength, 10) || Infinity));
  });
  return isOutside ? { ...party, lacks: 'length' } : party;
}

/** The number of a tax document that customs need is missing. China has two kinds of its own. */
export function lacksTaxDocument({ address, mandatoryVatTaxDocType, mandatoryUSCITax, mandatoryCRNTax }: Party): boolean {
  const lacks = (isAsked?: Indicator, isMandatory?: Indicator, number?: string) => isAsked === 'Y' && isMandatory === 'Y' && !number;
  if (address.ctryCd.toUpperCase() !== 'CN') return lacks(address.isTaxDocType, mandatoryVatTaxDocType, address.taxDocNumber);
  return lacks(address.isUSCITax, mandatoryUSCITax, address.USCINumber) || lacks(address.isCRNTax, mandatoryCRNTax, address.CRNNumber);
}
