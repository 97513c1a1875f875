/** Who sends or receives a parcel, and where. */
export interface Party {
  name: string;
  companyNm?: string;
  addLn1: string;
  /**
   * Optional parts may be missing here, but `addressFields` still lists the address ones, as empty
   * text.
   */
  addLn2?: string;
  addLn3?: string;
  /**
   * Appears in the lists as the field ending in `CtyDist`.
   */
  sbNm?: string;
  /**
   * Text, because codes can hold letters and spaces or begin with a zero, as in '06700'.
   */
  postCd: string;
  ctyNm: string;
  ctryCd: string;
  /**
   * Neither this nor the mobile number is among the fields that `addressFields` returns.
   */
  email?: string;
  mobileNo?: string;
}

/** Shops and friends that the sample parcels travel between. */
export const PARTIES: readonly Party[] = [
  { name: 'Lumen & Lark', addLn1: 'Lange Koepoortstraat 41', postCd: '2000', ctyNm: 'Antwerp', ctryCd: 'BE' },
  { name: 'Nordlicht Buchhandlung', addLn1: 'Lange Reihe 88', sbNm: 'St. Georg', postCd: '20099', ctyNm: 'Hamburg', ctryCd: 'DE' },
  { name: 'Atelier Mirabel', addLn1: '12 Rue Mercière', postCd: '69002', ctyNm: 'Lyon', ctryCd: 'FR' },
  { name: 'MARTA WIŚNIEWSKA', addLn1: 'ul. Grodzka 17', addLn2: 'm. 4', postCd: '31-006', ctyNm: 'Kraków', ctryCd: 'PL' },
  { name: 'Casa Tejido', addLn1: 'Calle del Pez 22', postCd: '28004', ctyNm: 'Madrid', ctryCd: 'ES' },
  { name: "Siobhán O'Hara", addLn1: '9 Cow Lane', sbNm: 'Temple Bar', postCd: 'D08 KC95', ctyNm: 'Dublin', ctryCd: 'IE' },
  { name: 'Harbour Ceramics', addLn1: '5 Hanover Place', postCd: 'BS1 6XT', ctyNm: 'Bristol', ctryCd: 'GB' },
  { name: 'Kiyomi Paper', addLn1: 'Teramachi-dori 512', sbNm: 'Nakagyo-ku', postCd: '604-8091', ctyNm: 'Kyoto', ctryCd: 'JP' },
  { name: 'Prairie Cycle Parts', addLn1: '1123 W Randolph St', addLn2: 'Unit 3B', postCd: '60607', ctyNm: 'Chicago', ctryCd: 'US' },
  { name: 'Tessuti Bruno', addLn1: 'Via Solferino 30', postCd: '20121', ctyNm: 'Milan', ctryCd: 'IT' },
  { name: 'Daniel Cruz Ibarra', addLn1: 'Calle Colima 189', sbNm: 'Roma Norte', postCd: '06700', ctyNm: 'Mexico City', ctryCd: 'MX' },
];

/** The fields of an address in lists of shipments; `side` begins their names. */
export function addressFields(side: 'sender' | 'receiver', party: Party): Record<string, string> {
  // The keys are endings of field names. The empty one leaves `side` alone, so the name of the
  // party is in `sender` or `receiver` itself.
  const fields = {
    '': party.name,
    Address1: party.addLn1,
    Address2: party.addLn2,
    Address3: party.addLn3,
    CtyDist: party.sbNm,
    Zip: party.postCd,
    CtyNm: party.ctyNm,
    CtryCd: party.ctryCd,
  };
  // Every field is present in the result, whatever the party lacks: for the receiver in Hamburg
  // `receiverZip` is '20099', `receiverCtyDist` is 'St. Georg' and `receiverAddress2` is ''.
  return Object.fromEntries(Object.entries(fields).map(([name, value]) => [side + name, value ?? '']));
}
