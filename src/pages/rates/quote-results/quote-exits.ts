import { inject, Injectable } from '@angular/core';
import { Attempt } from '@app/core/attempt';
import { ACTION_CALL_FOR_BOOKING } from '@app/core/constants/analytics-actions';
import { EVENT_QUOTE_SHIPPED } from '@app/core/constants/channels';
import { LOKRAFROM_QUOTEDETAILS } from '@app/core/constants/locator';
import { PAGE_RATESANDTRANSIT } from '@app/core/constants/page-markers';
import { ADOBE_SUBMODULE_QUOTESDETAILS } from '@app/core/constants/analytics';
import { Events } from '@app/core/events';
import { Globals } from '@app/core/globals/globals';
import { toIndicator } from '@app/core/records/indicator';
import { QuotesPageData } from '@app/core/records/quotes-page-data';
import { RatesRequest } from '@app/core/records/rates';
import { isLikeWorldlinePaymentProviderHandling } from '@app/core/utils/shipping-util';
import { SystemBrowser } from '@app/platform/browser/system-browser';
import { ServicePointLocatorUtil } from '@app/shared/places/service-point-locator-util';
import { ShipmentCreationOpener } from '@app/shared/shipment/shipment-creation-opener.service';
import { injectPageAnalytics } from '@app/telemetry/page-analytics';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { Navigator } from '@app/ui/navigation/navigator';
import { NextStep } from './next-steps';
import { QuoteResults, RatedQuote } from './quote-results';

/** Where a quote leads: into a shipment, to a service point, or to the phone. */
@Injectable()
export class QuoteExits {
  private readonly alerts = inject(AlertUtil);
  private readonly analytics = injectPageAnalytics(PAGE_RATESANDTRANSIT, ADOBE_SUBMODULE_QUOTESDETAILS);
  private readonly events = inject(Events);
  private readonly globals = inject(Globals);
  private readonly locator = inject(ServicePointLocatorUtil);
  private readonly navigator = inject(Navigator);
  private readonly opener = inject(ShipmentCreationOpener);
  private readonly results = inject(QuoteResults);
  private readonly systemBrowser = inject(SystemBrowser);
  private readonly leaving = new Attempt();

  take({ action, notAvailable }: NextStep): Promise<void> {
    return this.leaving.run(async () => {
      const rated = this.results.rated();
      if (action === 'call') this.analytics.trackAction(ACTION_CALL_FOR_BOOKING);
      if (notAvailable) return this.alerts.showAlert(notAvailable);
      if (!rated || !this.results.selected()) return this.alerts.showAlert('mandatory_shipping_option');
      if (action === 'call') return this.openContactUs();
      if (action === 'findServicePoint') return this.openLOKRA(rated.quote.ratesDTO);
      this.events.publish(EVENT_QUOTE_SHIPPED, true);
      const isOpen = await this.opener.openFromQuote(this.prepareQuotesDetailsData(rated, action));
      if (!isOpen) this.events.publish(EVENT_QUOTE_SHIPPED, false);
    });
  }

  openLOKRA({ fromLocObj: origin, customerAccNo }: RatesRequest): Promise<void> {
    return this.locator.open({
      page: PAGE_RATESANDTRANSIT,
      countryCd: origin.ctryCd,
      countryNm: origin.ctryNm,
      cityNm: origin.ctyNm,
      zip: origin.zip,
      divNm: origin.cDivNm,
      header: true,
      labelfree: true,
      accountUser: !!customerAccNo,
      pageType: LOKRAFROM_QUOTEDETAILS,
    });
  }

  private async openContactUs(): Promise<void> {
    const { directCFBPhoneNo } = this.globals.generalSettings();
    if (!directCFBPhoneNo) {
      await this.navigator.forward('/contactus', { page: PAGE_RATESANDTRANSIT, notMenu: true, hideChat: true, displayPhoneNumber: true });
    } else if (await this.alerts.confirm('contactus_callAlert', directCFBPhoneNo, 'common_labelCancel', 'contactus_call')) {
      await this.systemBrowser.call(directCFBPhoneNo).catch((error: unknown) => console.error('Error launching dialer', error));
    }
  }

  private prepareQuotesDetailsData({ quote, terms }: RatedQuote, action: NextStep['action']): QuotesPageData {
    const { ratesDTO } = quote;
    const { fromLocObj: from, toLocObj: to } = ratesDTO;
    const promocode = this.results.promoCode();
    return {
      originCtryCd: from.ctryCd,
      originCtryNm: from.ctryNm,
      originZip: from.zip,
      originCity: from.ctyNm,
      originDivNm: from.cDivNm,
      originDivCd: from.cDivCd,
      originSbNm: from.dist,
      originIsState: quote.originIsState,
      destinationCtryCd: to.ctryCd,
      destinationCtryNm: to.ctryNm,
      destinationZip: to.zip,
      destinationCity: to.ctyNm,
      destinationDivNm: to.cDivNm,
      destinationDivCd: to.cDivCd,
      destinationIsState: quote.destinationIsState,
      destinationSbNm: to.dist,
      customerAccNo: ratesDTO.customerAccNo ?? '',
      pyAccountType: terms.pyAccountType,
      pyAccntCtryCd: terms.pyAccntCtryCd,
      shippingDate: ratesDTO.shippingDate,
      selectedPackage: structuredClone(ratesDTO.packages),
      dutiable: ratesDTO.dutiable === 'Y',
      declaredValue: String(ratesDTO.declaredValue),
      isPackage: !!ratesDTO.isPackage,
      isShipmentOnline: action !== 'prepare',
      currencyCode: ratesDTO.currencyCode,
      isWLPaymentProvider: isLikeWorldlinePaymentProviderHandling(this.globals.generalSettings().shipmentCreationPaymentProvider),
      getQuotesFlow: true,
      isPromocodeValid: toIndicator(!!promocode),
      promocode,
      productDetails: this.results.selected(),
      ...(action === 'courierPickup' && { isCourierPickup: true }),
    };
  }
}
