import { EDITEMAIL_FROMHOMPAGE } from '@app/core/constants/page-markers';
import { Country } from '@app/core/records/country';
import { FromSideMenu } from './shell.screens';

export interface AccountScreens {
  /** The user's details and preferences. */
  'new-settings': { inputs: FromSideMenu | undefined };

  /** Takes a new e-mail address. From the home page it replaces the temporary one of a user who has registered by phone. */
  'edit-email': { inputs: { data: typeof EDITEMAIL_FROMHOMPAGE; phoneNumber?: string; countryCd?: string } | undefined };

  /** Confirms a change of the account. */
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
