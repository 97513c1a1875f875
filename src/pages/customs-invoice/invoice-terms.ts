import { GeneralSettings } from '@app/core/globals/general-settings';
import { TaxIdSettings } from '@app/core/records/address-tax-details';
import { FinalData } from '@app/core/records/final-data';
import { RatesData } from '@app/core/records/rates';
import { compilePattern } from '@app/core/utils/pattern';
import { printedNumber } from '@app/core/utils/printed-number';
import { isDomestic } from '@app/shared/places/dutiable-rule';

/** GB or XI, UKIM, twelve digits, and the time at which the number was issued. */
const UKIMS_NUMBER = /^(GB|XI)UKIM\d{12}(19|20)\d{2}(0[1-9]|1[0-2])(0[1-9]|[12][0-9]|3[01])([01][0-9]|2[0-3])([0-5][0-9]){2}$/;

/** What the invoice step offers and asks for, which depends on the shipment, its sender and their country. */
export interface InvoiceTerms {
  isShipmentOnline: boolean;
  /** The sender may choose between an invoice made here and their own. */
  isDisplayOwnInvoice: boolean;
  /** The invoice may be left to the service point. */
  isWalkFlowAllowSkipInvoice: boolean;
  /** An online shipment whose product takes customs papers electronically. */
  enablePLT: boolean;
  isDigitalCustomsInvoiceSupported: boolean;
  isMandatoryInvoiceNumber: boolean;
  /** Sent without an account: by a guest, or paid by card. */
  nonAccUser: boolean;
  /** An import that is handed in at a counter in Mexico. */
  isMXImport: boolean;
  /** Where the destination wants a tax number. */
  tax?: TaxIdSettings;
  /** Where goods go from Great Britain to a business in Northern Ireland. */
  UKIMSNoRegex?: RegExp;
  UKIMSCode: string;
}

export function invoiceTermsOf(shipment: FinalData | undefined, settings: GeneralSettings, isGuest: boolean): InvoiceTerms {
  const data = shipment?.ratesDTOData;
  const isShipmentOnline = !!data?.shipmentOnline;
  const nonAccUser = isGuest || !!data?.otherAccountPayment;
  return {
    isShipmentOnline,
    isDisplayOwnInvoice: (nonAccUser ? settings.nonAccountOwnInvoiceFlow : settings.accountOwnInvoiceFlow) === 'Y',
    isWalkFlowAllowSkipInvoice: !!data && !isShipmentOnline && settings.walkFlowAllowSkipInvoice === 'Y',
    enablePLT: isShipmentOnline && !!shipment?.deliveryOptionsData[0].isPLT,
    isDigitalCustomsInvoiceSupported: !data?.shipmentDropOff || settings.shipmentCreationIsDigitalCustomsInvoiceSupported === 'Y',
    isMandatoryInvoiceNumber: settings.shipmentCreationInvoiceNumberMandatory === 'Y',
    nonAccUser,
    isMXImport: !!shipment?.isMXWalkFlow && data?.isShipmentImport === 'Y',
    tax: data?.dutiable === 'Y' ? shipment?.SDTTaxSettings : undefined,
    UKIMSNoRegex:
      data && isShipmentOnline && takesUKIMSNumber(data)
        ? (compilePattern(settings.shipmentCreationUKIMSNoRegex) ?? UKIMS_NUMBER)
        : undefined,
    UKIMSCode: settings.shipmentCreationUKIMSCode ?? '',
  };
}

/** Between businesses. Goods into Northern Ireland are the only ones that pass customs without leaving their country. */
function takesUKIMSNumber({ dutiable, fromLocObj: sender, toLocObj: receiver }: RatesData): boolean {
  const entersNorthernIreland = dutiable === 'Y' && isDomestic(sender, receiver);
  return entersNorthernIreland && sender.businessContact === 'Y' && receiver.businessContact === 'Y';
}

/** A tax number as it is wanted, and the country whose pattern it fits: none where there are no patterns. Nothing when it fits none. */
export function knownTaxNumber(text: string, tax: TaxIdSettings | undefined): { number: string; countryCd: string } | undefined {
  const patterns = (tax?.regExp ?? []).map(({ regExp, countryCd }) => ({ pattern: compilePattern(regExp), countryCd }));
  if (!text || !patterns.some(({ pattern }) => pattern)) return { number: text, countryCd: '' };
  const countryOf = (number: string) => patterns.find(({ pattern }) => pattern?.test(number))?.countryCd;
  const number = printedNumber(text, (form) => countryOf(form) !== undefined);
  return number ? { number, countryCd: countryOf(number) ?? '' } : undefined;
}
