import { inject, Injectable } from '@angular/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { Globals } from '@app/core/globals/globals';
import { ServicePointLocatorParams } from '@app/core/records/service-point-locator-params';
import { settings, webAddress } from '@app/core/settings';
import { getCountryCodeForMap } from '@app/core/utils/country-code-util';
import { getBuildInformation } from '@app/core/utils/device-util';
import { prepareLanguageParamForLOKRA } from '@app/core/utils/language-code-util';
import { DeviceInfo } from '@app/platform/device-info';
import { Coordinates } from '@app/platform/position';
import { CacheService } from '@app/services/country/cache.service';

/** Where the locator starts to look. */
export interface SearchPlace {
  here?: Coordinates;
  ctryCd?: string;
  ctryNm?: string;
  postCd?: string;
  ctyNm?: string;
}

const SHIPMENT_PAGES: readonly unknown[] = [
  AppConstants.PAGE_SHIPMENTCREATIONDROPOFF,
  AppConstants.PAGE_SHIPMENTCREATION_PICKUPDROPOFF,
  AppConstants.PAGE_SHIPMENTCREATION_PRINTPOPOVER,
];
const OFFERS_A_CODE: readonly unknown[] = [AppConstants.SHIPMENTCREATION_LOKRAFROM_PICKUPDROPOFFPAGE, AppConstants.LOKRAFROM_QUOTEDETAILS];

// What is used where the country has no setting of its own
const PLAIN = '/ServicePointLocator/?mobile=y&cookies=no&';
const QUOTE = '/results?mobile=y&cookies=no&countryCode={countryCode}&address={address}&capability=80,89,88&servicePointTypes=PRT,CTY,STN';
const SHIPMENT =
  '/results?mobile=y&cookies=no&clientAppcode=Tvex&countryCode={countryCode}&address={address}&capability={capabilities}&servicePointTypes=PRT,CTY,STN';
const TRACKING = '&mobile=y&cookies=no&clientAppcode=Tvex&externalLinks=new_tab&';
const TYPES = 'PRT,CTY,STN';

/** Writes the address of the service point locator, a web application that takes all it has to know there. */
@Injectable({ providedIn: 'root' })
export class LocatorAddress {
  private readonly cache = inject(CacheService);
  private readonly device = inject(DeviceInfo);
  private readonly globals = inject(Globals);

  /** The locator's own window knows places by postcode; a frame in the app also gives it their names. */
  generateURL(params: ServicePointLocatorParams, place: SearchPlace, withNames = false): string {
    const base = this.baseURL(params);
    if (params.page === AppConstants.PAGE_RATESANDTRANSIT) {
      const { countryCd, cityNm, zip } = params;
      return base + (countryCd ? query({ address: withNames ? cityNm : '', zipcode: zip }) : '');
    }
    const unit = `&u=${this.distanceUnit()}`;
    return SHIPMENT_PAGES.includes(params.page) ? base + unit : base + this.search(place, withNames) + unit;
  }

  private search({ here, ctryCd, ctryNm, postCd, ctyNm }: SearchPlace, withNames: boolean): string {
    if (here) return query({ latitude: String(here.latitude), longitude: String(here.longitude) });
    const { userCountryCd } = this.globals.currentUser();
    const country = ctryCd || userCountryCd;
    const address = (ctryCd && (postCd || ctyNm) ? ctyNm : ctryNm) || this.cache.getCountryByCode(country)?.CtryNm;
    return query({ countryCode: getCountryCodeForMap(country), address: withNames ? address : '', zipcode: ctryCd && postCd });
  }

  private baseURL(params: ServicePointLocatorParams): string {
    const { servicePointLocatorUrl, servicePointLocatorQVXUrlWalkFlow } = this.globals.generalSettings();
    if (params.page === AppConstants.PAGE_RATESANDTRANSIT)
      return `${this.fill(servicePointLocatorQVXUrlWalkFlow || locator(QUOTE), { ...params, shipmentType: 'WalkFlow' })}&${this.common()}`;
    if (params.page === AppConstants.FEATURE_CODE_TRACKING_DETAIL) return (params.servicePointUrl ?? '') + TRACKING + this.common();
    if (SHIPMENT_PAGES.includes(params.page))
      return `${this.fill((this.ofFlow(params, 'servicePointLocatorQVXUrl') || locator(SHIPMENT)) + defaultQRCode(params), params)}&${this.common()}`;
    return (servicePointLocatorUrl || locator(PLAIN)) + this.common();
  }

  private fill(template: string, params: ServicePointLocatorParams): string {
    const values = {
      [AppConstants.SHIPMENTCREATION_LOKRA_COUNTRY_PARAM]: params.countryCd ?? '',
      [AppConstants.SHIPMENTCREATION_LOKRA_ADDRESS_PARAM]: this.addressText(params),
      [AppConstants.SHIPMENTCREATION_LOKRA_SERVICEPOINTTYPE_PARAM]: this.ofFlow(params, 'servicePointLocatorSPType') || TYPES,
      [AppConstants.SHIPMENTCREATION_LOKRA_CAPABILITIES_PARAM]: this.capabilities(params),
    };
    return Object.entries(values).reduce((text, [name, value]) => text.replace(name, () => value), template);
  }

  private addressText(params: ServicePointLocatorParams): string {
    const { addressLine1, addressLine2, addressLine3, cityNm, divNm, zip, countryCd, countryNm } = params;
    const lines = [addressLine1, addressLine2, addressLine3].filter(Boolean).map((line) => `${encoded(line)},+`);
    const country = countryNm && this.cache.getCountryByPELMOName(countryCd, countryNm);
    return `${lines.join('')}${encoded(cityNm)}${divNm ? `,+${encoded(divNm)}` : ''}${zip ? `+${encoded(zip)}` : ''},+${encoded(country)}`;
  }

  /** What the service point must be able to do; where the label is still open, both with and without one. */
  private capabilities(params: ServicePointLocatorParams): string {
    const { pageType, labelfree = false } = params;
    const isOpen = pageType === AppConstants.SHIPMENTCREATION_LOKRAFROM_LABELFREEPOPOVER || (labelfree && OFFERS_A_CODE.includes(pageType));
    const lists = (isOpen ? [true, false] : [labelfree]).map((withoutLabel) => this.capabilityList(params, withoutLabel));
    return [...new Set(lists.join().split(','))].filter(Boolean).join();
  }

  private capabilityList(params: ServicePointLocatorParams, withoutLabel: boolean): string {
    if (!params.shipmentType) return '';
    const kind = `${withoutLabel ? 'Labelfree' : 'NonLabelfree'}${params.accountUser ? 'Account' : 'NonAccount'}` as const;
    const own = this.ofFlow(params, `servicePointLocatorCapability${kind}`)?.replace(/\s/g, '');
    return own || `${params.accountUser ? 81 : 82},${withoutLabel ? '75,76' : '74'}`;
  }

  /** A setting that the country has for each way of shipping. */
  private ofFlow({ shipmentType }: ServicePointLocatorParams, setting: FlowSetting): string | undefined {
    return shipmentType ? this.globals.generalSettings()[`${setting}${shipmentType}`] : undefined;
  }

  private common(): string {
    const { userCountryCd, userLanguageCode } = this.globals.currentUser();
    const values = {
      [AppConstants.EVENT_PARAM_EVENTIDENTIFIER]: AppConstants.EVENT_LAUNCHEXTBROWSER,
      appVersion: getBuildInformation(this.device),
      wsbKey: this.globals.generalSettings().servicePointLocatorWsbKey,
      language: prepareLanguageParamForLOKRA(userLanguageCode, userCountryCd),
      languageCountryCode: getCountryCodeForMap(userCountryCd),
    };
    return `${query(values).slice(1)}&`;
  }

  private distanceUnit(): string {
    const country = this.cache.getCountryByCode(this.globals.currentUser().userCountryCd);
    if (!country) return '';
    const inMiles = country.DstnUom === AppConstants.PELMO_DISTANCE_UNIT_MILES;
    return inMiles ? AppConstants.LOKRA_DISTANCE_UNIT_MILES : AppConstants.LOKRA_DISTANCE_UNIT_KILOMETERS;
  }
}

type FlowSetting =
  | 'servicePointLocatorQVXUrl'
  | 'servicePointLocatorSPType'
  | `servicePointLocatorCapability${'Labelfree' | 'NonLabelfree'}${'Account' | 'NonAccount'}`;

/** Who may choose a code instead of a label sees such service points first, or last. */
function defaultQRCode({ pageType, labelfree }: ServicePointLocatorParams): string {
  if (pageType === AppConstants.SHIPMENTCREATION_LOKRAFROM_LABELFREEPOPOVER)
    return `${AppConstants.SHIPMENTCREATION_LOKRA_DEFAULTLABELFREE_PARAM}y`;
  return labelfree && OFFERS_A_CODE.includes(pageType) ? `${AppConstants.SHIPMENTCREATION_LOKRA_DEFAULTLABELFREE_PARAM}n` : '';
}

const locator = (path: string) => webAddress(settings.addresses.servicePoints) + path;
const encoded = (text = '') => encodeURIComponent(text);

/** Only what has a value. */
function query(values: Record<string, string | undefined>): string {
  return Object.entries(values)
    .map(([name, value]) => (value ? `&${name}=${encoded(value)}` : ''))
    .join('');
}
