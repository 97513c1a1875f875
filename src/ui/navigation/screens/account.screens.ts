import { Country } from '@app/core/records/country';
import { FromSideMenu } from './shell.screens';

export interface FromSettings {
  /** Called once a change is confirmed and stored, so that the settings can say so. */
  callback: () => void;
}

export interface AccountScreens {
  /** The user's details and preferences. */
  'new-settings': { inputs: FromSideMenu | undefined };

  'edit-name': { inputs: FromSettings };
  'edit-mobileno': { inputs: FromSettings };
  'edit-password': { inputs: FromSettings };

  /** Takes a new e-mail address; of a guest, the one of the registration that waits to be confirmed. */
  'edit-email': { inputs: FromSettings | undefined };

  /** The signature and logo for paperless customs invoices. */
  'digital-custom-invoices': { inputs: FromSettings };

  /** The channels on which the user is notified, and a word about push notifications. */
  'comm-preference': { inputs: undefined };
  'comm-preference-drawer': { inputs: undefined };

  /** The user's customer account numbers, and what an account brings. */
  'express-account': { inputs: undefined };
  'exp-info-drawer': { inputs: undefined };

  /** Leads to the site for standing delivery instructions, and tells what they are. */
  'account-delivery-preference': { inputs: undefined };
  'account-delivery-preference-info': { inputs: undefined };

  'delete-account': { inputs: undefined };

  /** Confirms that the account is deleted. */
  'account-updated': { inputs: undefined };

  /** Moves the app to the country that is picked. From a phone field ("ShipmentCreationPage") it only picks a dialling code. */
  'country-drawer': {
    inputs:
      | { fromPage?: 'TermsAndCondition' | 'RegistrationPersonalInfoPage' }
      | { fromPage: 'ShipmentCreationPage'; /** The country of the number so far. */ ctryCd?: string }
      | undefined;
    result: Country;
  };

  /** Has the app speak another language. Closes with the one that it speaks, by its own name, picked or not. */
  'language-drawer': { result: { code: string; name: string } };
}
