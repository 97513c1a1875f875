import { SupportedLanguage } from '../../../core/records/supported-language';

export interface ShellScreens {
  /** The first start: country, language and terms. Opened without its inputs, it starts the app anew. */
  'terms-and-condition': {
    inputs: {
      /** In capitals. */
      deviceCountryCode: string;
      /** What the country's languages are, as far as they could be had. */
      countryLanguages?: readonly SupportedLanguage[];
      deviceLanguage?: SupportedLanguage;
    };
  };

  /** Asks whether the app may use the position. */
  'locationaccess-popover': { result: 'allow' | 'skip' };
  /** Tells how to allow it later. */
  'locationaccess-skip-popover': { result: 'back' | 'ok' };
}
