import { RATES_PACKAGES_CM, RATES_PACKAGES_IN, RATES_PACKAGES_KG, RATES_PACKAGES_LB } from '@app/core/constants/units';
import { toIndicator } from '@app/core/records/indicator';
import { QuotesPageData } from '@app/core/records/quotes-page-data';
import { formatShippingDate } from '@app/core/utils/date-convert';
import { getCurrentDateOnly } from '@app/core/utils/date-now';

/** Who is handed over to the portal. */
export interface Visitor {
  referenceId: string;
  /** Empty for a guest. */
  token: string;
  langCd?: string;
  countryCd: string;
}

const UNITS = { KG: RATES_PACKAGES_KG, LBS: RATES_PACKAGES_LB, CM: RATES_PACKAGES_CM, INCH: RATES_PACKAGES_IN };

/** The address at which the portal takes over: from a quote, or from the dashboard with nothing but the country. */
export function handOffAddress(portal: string, visitor: Visitor, quote?: QuotesPageData): string {
  const record = {
    srcAppCd: 'TVEX',
    redirectTo: 'create-shipment',
    redirectFrom: quote ? 'get-a-quote' : 'dashboard',
    referenceId: visitor.referenceId,
    token: visitor.token,
    payload: {
      ...(quote ? payloadOfQuote(quote) : emptyPayload(visitor)),
      langCd: visitor.langCd,
      countryCd: visitor.countryCd,
      showHeader: false,
    },
    showHeader: false,
  };
  // The portal reads each byte as one character, so the characters that don't fit into one travel as JSON escapes.
  const json = JSON.stringify(record).replace(/[\u0100-\uffff]/g, (letter) => `\\u${letter.charCodeAt(0).toString(16).padStart(4, '0')}`);
  return `${portal}redirect/?dtl=${btoa(json)}`;
}

function emptyPayload({ countryCd }: Visitor) {
  return {
    originAddress: { ...placeOf({ originCtryCd: countryCd }, 'origin'), businessParty: '' },
    destinationAddress: placeOf({}, 'destination'),
    selectedPackages: [],
    productDetails: null,
    promocode: '',
    selectedAccountNumber: '',
    declaredValueCurrency: '',
    declaredValue: '',
    weightUOM: '',
    dimUOM: '',
    shippingType: '',
    dutiable: 'N',
    shipmentFlowType: '',
    isUserSelectedPickupMandatory: false,
    shipmentDate: formatShippingDate(getCurrentDateOnly()),
  };
}

function payloadOfQuote(quote: QuotesPageData) {
  const { selectedPackage, productDetails: product } = quote;
  const { dimensionWeight, dimensionOthers } = selectedPackage.at(0) ?? {};
  return {
    originAddress: placeOf(quote, 'origin'),
    destinationAddress: placeOf(quote, 'destination'),
    selectedPackages: selectedPackage.map(({ packageTyCd, weight, length, width, height, pieces }) => ({
      packageTyCd,
      weight,
      length,
      width,
      height,
      quantity: pieces,
    })),
    productDetails: product
      ? {
          productCode: product.productCode,
          productLocalCode: product.productLocalCode,
          eddDate: product.eddDate,
          eddTime: product.eddTime,
          addonServices: [],
        }
      : null,
    promocode: quote.promocode,
    selectedAccountNumber: quote.customerAccNo,
    declaredValueCurrency: quote.currencyCode,
    declaredValue: quote.declaredValue,
    weightUOM: dimensionWeight && UNITS[dimensionWeight],
    dimUOM: dimensionOthers && UNITS[dimensionOthers],
    shippingType: quote.isPackage ? 'package' : 'document',
    dutiable: toIndicator(quote.dutiable),
    // The portal spells the two differently.
    shipmentFlowType: quote.isShipmentOnline ? 'clickFlow' : 'walkflow',
    isUserSelectedPickupMandatory: !!quote.isCourierPickup,
    shipmentDate: formatShippingDate(quote.shippingDate || getCurrentDateOnly()),
  };
}

function placeOf(quote: Partial<QuotesPageData>, end: 'origin' | 'destination') {
  return {
    CtryCd: quote[`${end}CtryCd`] ?? '',
    city: quote[`${end}City`] ?? '',
    postalCode: quote[`${end}Zip`] ?? '',
    suburb: quote[`${end}SbNm`] ?? '',
    stateOrProvinceCode: quote[`${end}DivCd`] ?? '',
    stateOrProvinceName: quote[`${end}DivNm`] ?? '',
    businessParty: false,
    residentialAddress: false,
  };
}
