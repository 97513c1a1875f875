/** The forms of postcodes, with their countries: a 9 stands for any digit, an A for any letter, a * for either. */
const FORMS: Record<string, string> = {
  '999': 'BH FO GN IS LS MG OM PG',
  '9999': 'AF AL AM AR AT AU BD BE BG BH CC CH CV CX CY DK ET GE GL GW HU LI LR LU MK MZ NE NF NO NZ PA PH PY SI SJ SV TN VE ZA',
  '99999':
    'AS AX BA BL BT CR CU DE DO DZ EE EG EH ES FI FM FR GF GP GT GU HN HR ID IQ IT JO KE KR KW LA LK MA MC ME MF MH MM MN MP MQ MU MV MX MY NA NC NI NP PE PF PK PM PR PW RE RS SA SD SM SN SO TH TR TZ UA US UY VA VI WF XK YT ZM',
  '999999': 'BY CN CO EC IN KG KH KZ NG RO RU SG TJ TM TT TW UZ VN',
  '9999999': 'CL IL',
  '999 99': 'CZ GR SE SK',
  '99-999': 'PL',
  '999-9999': 'JP',
  '9999-999': 'PT',
  '99999-999': 'BR',
  '99999-9999': 'AS GU MP PR SA US VI',
  '99999-99999': 'IR',
  '9999 9999': 'LB',
  '9999 AA': 'NL',
  'A9A 9A9': 'CA',
  'A9 9AA': 'GB',
  'A99 9AA': 'GB',
  'A9A 9AA': 'GB',
  'AA9 9AA': 'GB GG IM JE',
  'AA99 9AA': 'GB GG GI IM JE',
  'AA9A 9AA': 'GB',
  'A99 ****': 'IE',
  'AAAA 9AA': 'AC FK IO SH TA TC',
  'AAA 9999': 'MT',
  A9999AAA: 'AR',
  AA999: 'AD',
  AA9999: 'BN HT VC VG',
  'AA 9999': 'AZ',
  AA99999: 'BB',
  'AA 99': 'BM',
  'AA9-9999': 'KY',
  'AA-9999': 'LV MD',
  'AA-99999': 'LT',
  A999: 'SZ',
  'AA99 999': 'LC',
};

export interface PostcodeForm {
  countryCd: string;
  form: string;
}

/**
 * Turns the table round into one pair for each country and form. A country with several forms
 * appears several times: 'US' comes with '99999' and with '99999-9999', and a postcode needs to
 * fit just one of them.
 */
export const POSTCODE_FORMS: readonly PostcodeForm[] = Object.entries(FORMS).flatMap(([form, countries]) =>
  countries.split(' ').map((countryCd) => ({ countryCd, form })),
);

/**
 * Countries in no row of the table, such as 'AE', get false.
 */
export const hasPostcodes = (countryCd: string): boolean => POSTCODE_FORMS.some((each) => each.countryCd === countryCd);

/** Whether a postcode has one of its country's forms, with or without the blank. */
export function isPostcode(countryCd: string, text: string): boolean {
  // Digits go first, then letters: "sw1a 1aa" becomes "SW1A1AA", "SW9A9AA" and at last "AA9A9AA",
  // which equals the bare form of 'AA9A 9AA'.
  const shape = bare(text).replace(/\d/g, '9').replace(/[A-Z]/g, 'A');
  return POSTCODE_FORMS.some((each) => each.countryCd === countryCd && fits(bare(each.form), shape));
}

/**
 * Applied to input and form alike, so hyphens are as optional as blanks. Upper case is needed
 * because isPostcode replaces only A to Z.
 */
const bare = (text: string): string => text.toUpperCase().replace(/[\s-]/g, '');

/**
 * Equal lengths rule out half-typed postcodes and give every position of the form a counterpart.
 */
const fits = (form: string, shape: string): boolean =>
  form.length === shape.length && [...form].every((character, i) => character === '*' || character === shape[i]);
