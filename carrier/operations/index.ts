import { addressBookOperations } from './address-book.ts';
import { appOperations } from './app.ts';
import { countryOperations } from './countries.ts';
import { currencyOperations } from './currencies.ts';
import { oneTimeCodeOperations } from './one-time-codes.ts';
import { joined } from './operation.ts';
import { placeOperations } from './places.ts';
import { profileOperations } from './profile.ts';
import { registrationOperations } from './registration.ts';
import { shipmentLists } from './shipment-lists.ts';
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
  oneTimeCodeOperations,
  placeOperations,
  profileOperations,
  registrationOperations,
  signInOperations,
  shipmentLists,
  textOperations,
  tokens,
  trackingOperations,
]);
