import { inject, Injectable } from '@angular/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { Globals } from '@app/core/globals/globals';
import { FeatureDao } from '@app/storage/dao/feature.dao';
import { SecurityService } from '@app/services/session/security.service';

/** What somebody who wants to ship can do in the app. */
export interface ShippingOffer {
  /** The shipments that have prices: online ones, those handed in at a service point, those booked by phone. */
  readonly enabledClickFlow: boolean;
  readonly enabledWalkFlow: boolean;
  readonly enabledCFB: boolean;
  readonly enableRates: boolean;
  readonly isNewRates: boolean;

  readonly shipmentDropOff: boolean;
  readonly shipmentOnline: boolean;
  readonly isNewShipmentCreation: boolean;

  readonly enableCallForBooking: boolean;
  readonly isNewCFB: boolean;
}

export interface Customer {
  /** Signed in, with a customer account number. */
  expressAccUser: boolean;
  /** Pickup and drop-off have prices of their own in the country. */
  hasSplitRates: boolean;
  /** The features for shipping differ for guests. */
  isSignedIn: boolean;
}

/** Those that are on, and whether they are marked as new. */
type Features = ReadonlyMap<string, { isNew: boolean }>;

const PHONE = AppConstants.FEATURE_CODE_CALLFORBOOKING;
const PHONE_RATES = AppConstants.FEATURE_CODE_RATESCALLFORBOOKING;
const ONLINE_RATES = AppConstants.FEATURE_CODE_RATESCLICKFLOW;
const DROP_OFF_RATES = AppConstants.FEATURE_CODE_RATESDROPOFF;
const PICKUP_RATES = AppConstants.FEATURE_CODE_RATESPICKUP;
const COUNTER_RATES = AppConstants.FEATURE_CODE_RATESWALKFLOW;
const FOR_GUESTS = AppConstants.SHIPMENT_FEATURE_LISTING_GUEST;
const FOR_USERS = AppConstants.SHIPMENT_FEATURE_LISTING_LOGIN;
const RATES = [ONLINE_RATES, COUNTER_RATES, PHONE_RATES, PICKUP_RATES, DROP_OFF_RATES];
const CODES = [...RATES, PHONE, ...FOR_USERS, ...FOR_GUESTS];

/** Reads from the phone what the user's country offers. */
@Injectable({ providedIn: 'root' })
export class ShippingOffers {
  private readonly features = inject(FeatureDao);
  private readonly globals = inject(Globals);
  private readonly security = inject(SecurityService);

  async find(expressAccUser: boolean): Promise<ShippingOffer> {
    const rows = await Promise.all(CODES.map((code) => this.features.findCountryBaseFeatureIsNewStatus(code)));
    const features = new Map(rows.flatMap((row) => (row ? [[row.code, { isNew: row.isNew === AppConstants.INDICATOR_YES }]] : [])));
    return shippingOffer(features, this.customer(expressAccUser));
  }

  /** For the empty list of sent shipments: account holders may drop off too, and a feature that can't be read counts as on. */
  async findForFirstShipment(expressAccUser: boolean): Promise<ShippingOffer> {
    const isOn = await Promise.all(CODES.map((code) => this.features.findCountryBaseFeatureStatus(code)));
    const features = new Map(CODES.filter((_, index) => isOn[index]).map((code) => [code, { isNew: false }]));
    const { shipmentDropOff } = shippingOffer(features, this.customer(false));
    return { ...shippingOffer(features, this.customer(expressAccUser)), shipmentDropOff };
  }

  private customer(expressAccUser: boolean): Customer {
    const hasSplitRates = this.globals.generalSettings().samePickupDropoffRate === AppConstants.INDICATOR_NO;
    return { expressAccUser, hasSplitRates, isSignedIn: this.security.userAlreadyLogin() };
  }
}

export function shippingOffer(features: Features, customer: Customer): ShippingOffer {
  const isNew = (codes: readonly string[]) => codes.some((code) => features.get(code)?.isNew);
  const [online, dropOff] = customer.isSignedIn ? FOR_USERS : FOR_GUESTS;
  const shipmentOnline = features.has(online);
  const shipmentDropOff = features.has(dropOff) && !customer.expressAccUser;
  return {
    enabledClickFlow: features.has(ONLINE_RATES),
    enabledWalkFlow: features.has(COUNTER_RATES),
    enabledCFB: features.has(PHONE_RATES),
    enableRates: hasRates(features, customer),
    isNewRates: isNew(isSplit(customer) ? [PICKUP_RATES, DROP_OFF_RATES, PHONE_RATES] : [ONLINE_RATES, COUNTER_RATES, PHONE_RATES]),
    shipmentDropOff,
    shipmentOnline,
    isNewShipmentCreation: isNew([online, ...(shipmentDropOff ? [dropOff] : [])]),
    enableCallForBooking: features.has(PHONE),
    isNewCFB: isNew([PHONE]),
  };
}

function hasRates(features: Features, customer: Customer): boolean {
  const [online, counter, phone, pickup, dropOff] = RATES.map((code) => features.has(code));
  if (phone || customer.expressAccUser) return phone || online;
  return isSplit(customer) ? (pickup && online) || (dropOff && (online || counter)) : online || counter;
}

/** Who has an account number pays its prices, whatever pickup and drop-off cost others. */
const isSplit = ({ expressAccUser, hasSplitRates }: Customer): boolean => hasSplitRates && !expressAccUser;
