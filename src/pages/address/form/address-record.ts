import { ContactDetails } from '@app/core/records/contact-details';
import { toIndicator } from '@app/core/records/indicator';
import { UserAddress } from '@app/core/records/user-address';
import { Need } from '@app/shared/places/place-rules.service';
import { AddressForm } from './address-form';
import { Phone } from './address-values';
import { CheckedNumbers } from './phone-check';
import { TaxNumberName, wantedTaxNumber } from './tax-numbers';

/** The form as an address. What the flow and the rest of the address book decide is left to the caller. */
export function setAddressDetails(form: AddressForm, numbers: CheckedNumbers): UserAddress {
  return { _id: form.entry()._id ?? '', shippingImportExport: 'N', ...locationOf(form), ...joined(partsOf(form, numbers)) };
}

/** An entry of the address book with what has changed in the form. What the form doesn't show stays: its kind and marks, and often more. */
export function changedEntry(entry: Partial<UserAddress>, form: AddressForm, numbers: CheckedNumbers): UserAddress {
  const shown = partsOf(form, numbers, entry).filter(({ isShown }) => isShown);
  return { ...entry, ...locationOf(form), ...joined(shown) };
}

/** One of the user's own addresses is kept without a person: that is the user, whose details may change. */
export function setExistingAddressDetails(address: UserAddress): UserAddress {
  const texts = ['name', 'companyNm', 'shippingEmail', 'phoneNo', 'phoneNoCtryCd', 'taxID', 'taxDocNumber', 'taxDocTypeCode'] as const;
  const numbers = ['EORINumber', 'USCINumber', 'USCICode', 'CRNNumber', 'CRNCode'] as const;
  const indicators = ['businessContact', 'isVatTaxID', 'isTaxDocType', 'isUSCITax', 'isCRNTax'] as const;
  const reduced = { ...address };
  for (const name of [...texts, ...numbers]) reduced[name] = '';
  for (const name of indicators) reduced[name] = 'N';
  return reduced;
}

function locationOf(form: AddressForm) {
  const { place, selectedSVP, ...values } = form.model();
  const shows = (field: 'state' | 'province') => form.place.need(field) !== 'hidden';
  const point = form.isShipAtServicePoint() ? selectedSVP : null;
  // what was typed for another address isn't mixed into that of a service point
  if (point) {
    const { addLn1 = '', addLn2 = '', addLn3 = '', suburb: sbNm = '', ctyNm = '', state: ctryDivNm = '', postCd = '' } = point;
    const address = { addLn1, addLn2, addLn3, sbNm, ctyNm, ctryDivNm, ctryDivCd: '', postCd };
    return { ...address, ctryCd: point.countryCd || form.ctryCd(), showState: toIndicator(shows('state')), svpDetails: point };
  }
  return {
    addLn1: values.addressLine1,
    addLn2: values.addressLine2,
    addLn3: values.addressLine3,
    sbNm: place.suburb,
    ctyNm: place.city,
    postCd: place.postCode,
    ctryDivNm: shows('state') ? place.state : shows('province') ? place.province : '',
    ctryDivCd: shows('state') ? place.stateCd : shows('province') ? place.provinceCd : '',
    ctryCd: form.ctryCd(),
    showState: toIndicator(shows('state')),
    svpDetails: '' as const,
  };
}

interface Part {
  isShown: boolean;
  details: Partial<UserAddress>;
}

const joined = (parts: Part[]) => parts.reduce<Part['details']>((all, { details }) => ({ ...all, ...details }), {});

const extensionOf = ({ type, extension }: Phone) => (type === 'TEL' ? extension : '');

/** All but the location, which every form shows. */
function partsOf(form: AddressForm, numbers: CheckedNumbers, entry: Partial<UserAddress> = {}): Part[] {
  const { primary, secondary, ...values } = form.model();
  const { name, hasPerson, hasPhoneType, hasSecondPhone, hasTaxIds } = form.flow();
  // tax numbers don't move abroad
  const hasMoved = !!entry.ctryCd && entry.ctryCd.toUpperCase() !== form.ctryCd();
  return [
    { isShown: true, details: { nickName: values.nickName } },
    {
      isShown: hasPerson,
      details: {
        name: values.name,
        companyNm: values.companyNm,
        shippingEmail: values.emailAddress.trim().toLowerCase(),
        phoneNo: numbers.primary,
        phoneNoCtryCd: numbers.primary && primary.ctryCd,
      },
    },
    {
      isShown: hasPhoneType || (hasPerson && numbers.primary !== entry.phoneNo),
      details: { phoneType: numbers.primary && primary.type, extension: numbers.primary && extensionOf(primary) },
    },
    {
      isShown: hasSecondPhone,
      details: {
        phoneNoOther: numbers.secondary,
        phoneNoOtherCtryCd: numbers.secondary && secondary.ctryCd,
        phoneNoOtherType: numbers.secondary && secondary.type,
        phoneNoOtherExtension: numbers.secondary && extensionOf(secondary),
      },
    },
    { isShown: form.rules().showResidentialAddress, details: { addType: toIndicator(form.isResidential()), isResidentialAddress: '' } },
    { isShown: hasTaxIds || hasMoved, details: taxIdsOf(form) },
    {
      isShown: name === 'other',
      details: {
        isFavouriteFrom: toIndicator(values.addFavouriteShipFromAddress),
        isFavouriteTo: toIndicator(values.addFavouriteShipToAddress),
      },
    },
  ];
}

function taxIdsOf(form: AddressForm): ContactDetails & Pick<UserAddress, 'isEORINumber'> {
  const { tax, addBusinessContact } = form.model();
  const [rules, source] = [form.taxRules(), form.source()];
  const ofBusiness = (text = '') => (addBusinessContact ? text : '');
  // where the country's settings weren't asked for or haven't come, an entry keeps the numbers that it has
  const isUnknown = !form.lookUps.country();
  const applies = (need: Need, number: string) => toIndicator(need !== 'hidden' || (isUnknown && !!number));
  // a number that only a business is asked for goes with the box, unless a private entry had it all along
  const stillOf = (need: Need, number: string, before?: string) =>
    need !== 'hidden' || isUnknown || (source.businessContact !== 'Y' && number === before) ? number : ofBusiness(number);
  const isDeclined = rules.offersVATCheckbox && !tax.VATTaxIDCheckbox;
  const wanted = (name: TaxNumberName, number = ofBusiness(tax[name])) => wantedTaxNumber(form, name, number) ?? number;
  const taxID = wanted('vatTaxID', isDeclined ? '' : stillOf(rules.vat, tax.vatTaxID, source.taxID));
  const taxDocNumber = wanted('taxNumber', stillOf(rules.document, tax.taxNumber, source.taxDocNumber));
  const code = (name: 'USCI' | 'CRN') => ofBusiness(isUnknown ? source[`${name}Code`] : rules[name].type?.code);
  return {
    businessContact: toIndicator(addBusinessContact),
    taxID,
    isVatTaxID: applies(rules.vat, taxID),
    isTaxDocType: applies(rules.document, taxDocNumber),
    taxDocTypeCode: taxDocNumber && tax.taxDocTypeCode,
    taxDocNumber,
    taxDocIsRegex: toIndicator(!!(taxDocNumber && form.documentType()?.regExp)),
    EORINumber: wanted('EORINumber'),
    isEORINumber: toIndicator(rules.eori !== 'hidden'),
    isUSCITax: applies(rules.USCI.need, ofBusiness(tax.USCINumber)),
    USCINumber: wanted('USCINumber'),
    USCICode: code('USCI'),
    USCIIsRegex: toIndicator(!!ofBusiness(rules.USCI.type?.regExp)),
    isCRNTax: applies(rules.CRN.need, ofBusiness(tax.CRNNumber)),
    CRNNumber: wanted('CRNNumber'),
    CRNCode: code('CRN'),
    CRNIsRegex: toIndicator(!!ofBusiness(rules.CRN.type?.regExp)),
  };
}
