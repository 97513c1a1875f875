import { Country } from '@app/core/records/country';

export interface AccountScreens {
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
