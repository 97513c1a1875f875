/** How far a shipment goes. */
export type Zone = 'domestic' | 'continent' | 'world';

export interface AddOn {
  code: string;
  label: string;
  desc: string;
  /** Euros; insurance costs at least this. */
  price: number;
  /** Where it is offered, when that isn't everywhere. */
  zones?: readonly Zone[];
  /** The app isn't to offer it. */
  hidden?: boolean;
}

export interface Product {
  name: string;
  /** Its code within a country, abroad without customs and abroad with them; empty where it isn't sold. */
  codes: readonly [domestic: string, free: string, dutiable: string];
  /** Times the price of Express. */
  factor: number;
  /** Working days more than Express takes. */
  slower: number;
  eddTime: string;
  /** Paid online, at a service point or either way. */
  category: 'clickFlow' | 'walkFlow' | 'ALL';
  isGuaranteed?: boolean;
  /** Its price includes insurance, asked for or not. */
  isInsured?: boolean;
  addOns: readonly AddOn[];
  /** The one country that sells it. */
  onlyIn?: string;
}

const INSURANCE: AddOn = { code: 'II', label: 'Shipment insurance', desc: 'Pays the insured value after loss or damage.', price: 6 };
const LIABILITY: AddOn = { code: 'IB', label: 'Extended liability', desc: 'Pays a fixed sum when documents are lost.', price: 4 };
const SATURDAY = { label: 'Saturday delivery', desc: 'We also deliver on Saturday.' };

/** Where both codes of a protection are offered, the later one counts. */
export const INSURANCE_CODES = ['II', 'IE'];
export const LIABILITY_CODES = ['IB', 'IG'];

const ADD_ONS: readonly AddOn[] = [
  INSURANCE,
  { ...INSURANCE, code: 'IE', zones: ['world'] },
  LIABILITY,
  { ...LIABILITY, code: 'IG', zones: ['world'] },
  { ...SATURDAY, code: 'AA', price: 30, zones: ['continent', 'world'] },
  { ...SATURDAY, code: 'AG', price: 12, zones: ['domestic'] },
  { code: 'SG', label: 'Signature of the receiver', desc: 'Only the person you name can accept the shipment.', price: 3.5 },
  { code: 'CC', label: 'Climate contribution', desc: 'Pays for cleaner fuel on the way.', price: 1.2 },
  { code: 'HV', label: 'Hidden value', desc: 'The receiver does not see what the contents are worth.', price: 0 },
  { code: 'WY', label: 'Paperless trade', desc: 'Customs get the invoice electronically.', price: 0, hidden: true },
];

const END_OF_DAY = 'End of Day';
const EXPRESS = { factor: 1, slower: 0, eddTime: END_OF_DAY, category: 'ALL', isGuaranteed: true, addOns: ADD_ONS } as const;

export const PRODUCTS: readonly Product[] = [
  { ...EXPRESS, name: 'Trevik Express', codes: ['N', 'D', 'P'] },
  { ...EXPRESS, name: 'Trevik Morning', codes: ['A', 'B', 'C'], factor: 1.45, eddTime: '12:00', category: 'clickFlow' },
  { name: 'Trevik Economy', codes: ['G', 'E', 'F'], factor: 0.65, slower: 3, eddTime: END_OF_DAY, category: 'ALL', addOns: [] },
  {
    name: 'Trevik Easy',
    codes: ['', '7', '8'],
    factor: 0.85,
    slower: 1,
    eddTime: END_OF_DAY,
    category: 'walkFlow',
    isInsured: true,
    addOns: [INSURANCE, LIABILITY],
    onlyIn: 'MX',
  },
];
