import { addressBookOperations } from './address-book.ts';
import { appOperations } from './app.ts';
import { oneTimeCodeOperations } from './one-time-codes.ts';
import { joined } from './operation.ts';
import { profileOperations } from './profile.ts';
import { registrationOperations } from './registration.ts';
import { signInOperations } from './sign-in.ts';
import { tokens } from './tokens.ts';

/** All that the carrier answers: a line for each area. */
export const operations = joined([
  addressBookOperations,
  appOperations,
  oneTimeCodeOperations,
  profileOperations,
  registrationOperations,
  signInOperations,
  tokens,
]);
