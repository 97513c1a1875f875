import { NO_SECOND_PHONE } from '../records/contact-details';
import { toIndicator } from '../records/indicator';
import { PartyAddress } from '../records/party-address';
import { ShipmentCreation } from '../records/shipment-creation';

/** What is stored of both parties, under "sender…" and "receiver…". */
type Shared = keyof {
  [
    Field in keyof ShipmentCreation as Field extends `sender${infer Name}`
      ? `receiver${Name}` extends keyof ShipmentCreation
        ? Name
        : never
      : never
  ]: never;
};

/** Members that are stored in another way for each of the two. */
type ToldApart = 'phoneType' | 'addType' | 'businessContact' | 'exportImport';

export function senderOf(stored: ShipmentCreation): PartyAddress {
  return {
    ...party(stored, 'sender'),
    phoneType: stored.senderPhoneType || '',
    addType: stored.senderResAdd || 'N',
    businessContact: stored.senderBusinessContact || 'N',
    exportImport: stored.senderExport || 'N',
  };
}

export function receiverOf(stored: ShipmentCreation): PartyAddress {
  return {
    ...party(stored, 'receiver'),
    phoneType: stored.receiverMobilePhoneNoTyp || '',
    addType: stored.receiverResAdd || '',
    businessContact: stored.receiverBusinessContact || '',
    exportImport: stored.receiverImport || 'N',
    extension: stored.receiverMobilePhoneNoExt || '',
    phoneNoOther: stored.receiverPhoneNo || '',
    phoneNoOtherCtryCd: stored.receiverPhoneNoIDDCtryCd || '',
    phoneNoOtherExtension: stored.receiverPhoneNoExt || '',
    phoneNoOtherType: stored.receiverPhoneNoTyp || '',
  };
}

function party(stored: ShipmentCreation, side: 'sender' | 'receiver'): Omit<PartyAddress, ToldApart> {
  const text = (name: Shared) => (stored[`${side}${name}`] || '') as string;
  const flag = (name: Shared) => toIndicator(stored[`${side}${name}`]);
  return {
    name: text(''),
    nickName: text('NickName'),
    companyNm: text('Company'),
    email: text('Email'),
    addLn1: text('Address1'),
    addLn2: text('Address2'),
    addLn3: text('Address3'),
    sbNm: text('SbNm'),
    ctyNm: text('CtyNm'),
    postCd: text('Zip'),
    ctryDivCd: text('StateCd'),
    ctryDivNm: text('StNm') || text('Province'),
    ctryCd: text('CtryCd'),
    ctryNm: text('CtryNm'),
    mobileNo: text('MobilePhoneNo'),
    mobileIDDCtryCd: text('MobileIDDCtryCd'),
    extNo: text('ExtensionNo'),
    EORINumber: text('EORINumber'),
    taxID: text('TaxId'),
    isVatTaxID: flag('IsVatTaxID'),
    isTaxDocType: flag('IsTaxDocType'),
    taxDocNumber: text('TaxDocType'),
    taxDocTypeCode: text('TaxDocTypeCd'),
    taxDocIsRegex: flag('IsTaxDocTypeRegex'),
    isUSCITax: flag('IsUSCITax'),
    USCINumber: text('USCITaxId'),
    USCICode: text('USCICode'),
    USCIIsRegex: flag('IsUSCIRegex'),
    isCRNTax: flag('IsCRNTax'),
    CRNNumber: text('CRNTaxId'),
    CRNCode: text('CRNCode'),
    CRNIsRegex: flag('IsCRNRegex'),
    showState: flag('ShowState'),
    svpDetails: stored[`${side}ServicepointDetails`] || '',

    // Stored of one party only, or of none.
    ...NO_SECOND_PHONE,
    extension: '',
    relationshipType: '',
    srvaCd: '',
    facCd: '',
    unSanctionedClosed: false,
  };
}
