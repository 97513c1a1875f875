import type { HomeCountry } from './countries.ts';

export interface Feature {
  code: string;
  title: string;
  isMenu: 'Y' | 'N';
  active: 'Y' | 'N';
  icon: string;
  isNew: 'Y' | 'N';
  seq: string;
}

/** Entries of the side menu, in its order. Those of one page lead there for different people. */
const MENU = {
  Tracking: 'Track a shipment',
  RatesClickFlow: 'Get a quote',
  RatesWalkFlow: 'Get a quote',
  RatesPickup: 'Get a quote',
  RatesDropOff: 'Get a quote',
  RatesCFB: 'Get a quote',
  SchedulePickup: 'Schedule a pickup',
  SchedulePickupGuest: 'Schedule a pickup',
  ServicePointLocator: 'Find a service point',
  invora: 'Bills',
  ContactUs: 'Support',
  Legal: 'Legal',
  FraudAwareness: 'Fraud awareness',
};

/** Everything else that can be switched. */
const SWITCHES = {
  Home: 'Home',
  TrackingDetail: 'Shipment details',
  RatesAndCapabilities: 'Quotes',
  SchedulePickupDetail: 'Booked pickups',
  receiveShipment: 'Shipments to me',
  sentShipment: 'Shipments from me',
  notificationCenter: 'Notifications',
  PasswordPolicyFeatures: 'Stronger passwords',
  MobileNumberValidationAPI: 'Check of phone numbers',
  RegisterOrLogin: 'Registration',
  ShipmentCreation: 'Shipping',
  ShipmentInApp: 'The web portal inside the app',
  ShipmentOnline: 'Ship with a pickup',
  ShipmentOnlineGuest: 'Ship with a pickup',
  ShipmentDropOff: 'Ship from a service point',
  ShipmentDropOffGuest: 'Ship from a service point',
  ShipmentCreationSelectSVPSupported: 'Delivery to a service point',
  'Drop Off': 'Drop-off points',
  QVX: 'Counters',
  CFB: 'Book by phone',
  ExpressAccount: 'Customer accounts',
  ExpressAccountForRates: 'Account prices',
  Chat: 'Chat',
  CommPreference: 'Communication preferences',
  DeliveryPreference: 'Delivery preferences',
};

/** What a country does without; everything else is on. */
const OFF: Partial<Record<HomeCountry, string[]>> = {
  CN: ['Chat'],
  ZA: ['Chat', 'DeliveryPreference', 'invora'],
};

/** Booking by phone is for countries whose number the settings name. */
const BY_PHONE = { codes: ['CFB', 'RatesCFB'], countries: ['ES'] };

/** Where people ship in the web portal instead of the app. */
export const WITH_SHIPPING_PORTAL: readonly string[] = ['AE'];

export function featuresOf(countryCd: HomeCountry): Feature[] {
  return Object.entries({ ...MENU, ...SWITCHES }).map(([code, title], index) => ({
    code,
    title,
    isMenu: code in MENU ? 'Y' : 'N',
    active: isOff(countryCd, code) ? 'N' : 'Y',
    icon: '',
    isNew: code === 'ShipmentDropOff' ? 'Y' : 'N',
    seq: String(index + 1),
  }));
}

function isOff(countryCd: HomeCountry, code: string): boolean {
  if (BY_PHONE.codes.includes(code)) return !BY_PHONE.countries.includes(countryCd);
  if (code === 'ShipmentInApp') return !WITH_SHIPPING_PORTAL.includes(countryCd);
  return !!OFF[countryCd]?.includes(code);
}
