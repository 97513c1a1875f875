/** An address as the provider of a card payment wants it: always with all of its fields. */
export type PaymentAddress = typeof EMPTY_ADDRESS;

const EMPTY_ADDRESS = {
  addLn1: '',
  addLn2: '',
  addLn3: '',
  city: '',
  companyNm: '',
  countryCode: '',
  countryNm: '' as string | null,
  houseNumber: '',
  name: '',
  province: '',
  state: '',
  street: '',
  suburb: '',
  zip: '',
  email: '',
  phoneNo: '',
  phoneExt: '',
  phoneType: '',
};

/** What isn't given is empty. */
export function newPaymentAddress(given: Partial<PaymentAddress> = {}): PaymentAddress {
  return { ...EMPTY_ADDRESS, ...Object.fromEntries(Object.entries(given).filter(([, value]) => value !== undefined)) };
}
