import { SHIPMENTCREATE_DEFAULT_REDIRECTURL } from '@app/core/constants/web-addresses';
import { toIndicator } from '@app/core/records/indicator';
import { newPaymentAddress } from '@app/core/records/payment-address';
import { RatesData } from '@app/core/records/rates';
import { getPaymentProviderCode, isLikeWorldlinePaymentProviderHandling } from '@app/core/utils/shipping-util';
import { ConfirmedShipment, paymentTypeOf, RequestContext } from './confirmed-shipment';
import { sameNames, taken } from './fields';

// prettier-ignore
const PAYERS = sameNames<RatesData>(
  'spAccountType', 'spAccntCtryCd', 'pyAccountType', 'pyAccntCtryCd', 'dtAccountType', 'dtAccntCtryCd', 'dutyTaxesAcc',
  'thirdPartyTransportAccNo', 'otherPaymentAccountType', 'promocode',
);
const METHOD = sameNames<RatesData>('paymentProductId', 'paymentMethod', 'code', 'cardDescription');
const METHOD_OPTIONS = sameNames<RatesData>('showResultPage', 'tokenization', 'recurringAllowed', 'saveCreditCardData');

/** The address to which the provider's page leads when a payment has ended; empty where the country names none. */
export function getRedirectURL(settings: RequestContext['settings']): string {
  return isLikeWorldlinePaymentProviderHandling(settings.shipmentCreationPaymentProvider)
    ? settings.shipmentCreationPayRedirectURL || SHIPMENTCREATE_DEFAULT_REDIRECTURL
    : settings.shipmentCreationIXOPayRedirectURL;
}

/** The keys of a request that tell who pays, and how. */
export function paymentFields(shipment: ConfirmedShipment, context: RequestContext): Record<string, unknown> {
  const { rates } = shipment;
  return {
    ...taken(rates, PAYERS),
    ...(rates.otherAccountPayment ? withoutAccount(shipment, context) : byAccount(rates)),
    ...chosenMethod(rates, context),
    paymentType: paymentTypeOf(rates),
    otherAccountPayment: toIndicator(rates.otherAccountPayment),
    isDutyTaxesSrv: toIndicator(rates.isTREVIKSrv),
    isReceiverPaySrv: toIndicator(rates.isReceiverPaySrv),
    isThirdPartySrv: toIndicator(rates.isThirdPartySrv),
    isThirdPartyTransportSrv: toIndicator(rates.isThirdPartyTransportSrv),
    isTransportationSrv: toIndicator(rates.isTransportationSrv),
    isPromocode: rates.isPromocodeValid || 'N',
    isPromocodeValid: rates.isPromocodeValid || 'N',
    shippingAddress: shipment.shippingAddress ?? newPaymentAddress(),
    customerIpAddress: context.settings.ipAddress || '',
    returnUrl: getRedirectURL(context.settings),
  };
}

function byAccount(rates: RatesData) {
  return {
    shipmentAccntNo: rates.spAccountNo || '',
    transportationChargesAcc: rates.transportationChargesAccForPayment || '',
    billingAddress: {},
    paymentProvider: '',
  };
}

/** Online, the carrier books such a shipment on an account of its own, which the product names. */
function withoutAccount({ rates, product, billingAddress }: ConfirmedShipment, { settings }: RequestContext) {
  const account = (rates.shipmentOnline && product.ratesAccountTypeADT) || '';
  return {
    shipmentAccntNo: account,
    transportationChargesAcc: account,
    billingAddress: billingAddress ?? newPaymentAddress(),
    paymentProvider: getPaymentProviderCode(settings.shipmentCreationPaymentProvider),
  };
}

/** With the other providers the method is chosen on their own page. */
function chosenMethod(rates: RatesData, { settings, user }: RequestContext) {
  const fields = {
    ...taken(rates, METHOD),
    ...taken(rates, METHOD_OPTIONS, 'N'),
    locale: `${user.userLanguageCode?.toLowerCase()}_${user.userCountryCd?.toUpperCase()}`,
  };
  if (isLikeWorldlinePaymentProviderHandling(settings.shipmentCreationPaymentProvider)) return fields;
  return Object.fromEntries(Object.keys(fields).map((key) => [key, '']));
}
