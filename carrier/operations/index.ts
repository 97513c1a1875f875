import { addressBookOperations } from './address-book.ts';
import { appOperations } from './app.ts';
import { countryOperations } from './countries.ts';
import { currencyOperations } from './currencies.ts';
import { customerAccountOperations } from './customer-accounts.ts';
import { laneOperations } from './lanes.ts';
import { notificationOperations } from './notifications.ts';
import { oneTimeCodeOperations } from './one-time-codes.ts';
import { joined } from './operation.ts';
import { pickupOperations } from './pickups.ts';
import { placeOperations } from './places.ts';
import { preferenceOperations } from './preferences.ts';
import { profileOperations } from './profile.ts';
import { rateOperations } from './rates.ts';
import { registrationOperations } from './registration.ts';
import { shipmentCreationOperations } from './shipment-creation.ts';
import { shipmentLists } from './shipment-lists.ts';
import { shipmentSettingOperations } from './shipment-settings.ts';
import { signInOperations } from './sign-in.ts';
import { textOperations } from './texts.ts';
import { tokens } from './tokens.ts';
import { trackingOperations } from './tracking.ts';

/** All that the carrier answers: a line for each area. */
export const operations = joined([
  addressBookOperations,
  appOperations,
  countryOperations,
  currencyOperations,
  customerAccountOperations,
  laneOperations,
  notificationOperations,
  oneTimeCodeOperations,
  pickupOperations,
  placeOperations,
  preferenceOperations,
  profileOperations,
  rateOperations,
  registrationOperations,
  signInOperations,
  shipmentCreationOperations,
  shipmentLists,
  shipmentSettingOperations,
  textOperations,
  tokens,
  trackingOperations,
]);
