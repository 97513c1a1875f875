import * as AppConstants from '@app/core/constants/app-constants';
import { TrackingCheckpoint } from '@app/core/records/tracking-checkpoint';

/** What the captcha is wanted for: the popover sends it again, with the solution. */
export type CaptchaRequest = {
  /** Whose captcha it is. */
  userCountryCode?: string;
} & (
  | {
      /** Sends a one-time code. */
      pageType: typeof AppConstants.CAPTCHA_TYPE_OTP;
      /** The e-mail address or mobile number that gets it. */
      userInput: string;
      /** Where the number is from. */
      userPhoneCountryCode?: string;
    }
  | {
      /** Takes the solution itself as the proof of a guest's number. */
      pageType: typeof AppConstants.CAPTCHA_TYPE_VERIFY_FOR_GUEST;
      userInput: string;
      userPhoneCountryCode?: string;
    }
  | {
      pageType: typeof AppConstants.CAPTCHA_TYPE_TRACKING;
      airWayBill: string;
      addShipment?: boolean;
      foundInLocalDB?: boolean;
    }
);

/** What came of it, in the order in which it is read. Nothing at all means that the app closed the popover. */
export type CaptchaOutcome =
  | typeof AppConstants.SHOW_CAPTCHA_ALERT_ERROR // there is no captcha to be had
  | { isClosed: true } // the user gave up
  | true // the code was sent, or the number is proved
  | TrackingCheckpoint[]; // none for an unknown number

export interface SignInScreens {
  /** Signs in. Comes from a new password, or with the link of an e-mail that has opened the app. */
  login: {
    inputs:
      | { origin: 'forgotPage'; /** Or the mobile number. */ email: string }
      | { inEmailVerificationAfterAppLaunch: true; emailVerificationLinkAfterAppLaunch: string }
      | undefined;
  };

  /** Tells what an account brings, and leads to one. */
  'signup-info': { inputs: undefined };

  /** Asks for the consent that some countries want in the app itself. */
  'terms-country-specific': { inputs: undefined };

  /** Offers to sign in by face or finger; closes with true when the user wants that. */
  'registration-fingerprint': { inputs: { /** The kind of sensor, "face", "touch" or any other. */ isType: string }; result: true };

  /** The first page of a registration. */
  'registration-personal-info': {
    inputs: { data: { /** Where the user has agreed to the terms of the country. */ fromPage: typeof AppConstants.KOREA_TERMS } };
  };

  /** Takes the code that was sent to the mobile number of the registration, and opens the account. Takes the password away with the rest. */
  'registration-verify': { inputs: { firstName: string; lastName: string; email: string; mobileNo: string; password: string } };

  /** Waits for the user to follow the link in the e-mail. */
  'registration-complete': { inputs: undefined };

  /** Takes the code that was sent to a new e-mail address, and publishes "closeEditEmail" when the account has moved there; else to the user's own. */
  'register-email': { inputs: { newEmail?: string } | undefined };

  /** Opened by `CaptchaPrompt`, which reads the outcome for everybody. */
  'registration-captcha': { inputs: CaptchaRequest; result: CaptchaOutcome };

  /** Opened by `JWTService`. Asks a guest for the code that was sent, or sends another. Closes with true when it was the right one. */
  'shipment-creation-otp': {
    inputs: { userMobileNo: string; userMobileNoCtryCd: string };
    result: true | /** The backend wants one before it sends another code. */ 'captcha';
  };

  /** Over a form, when the backend has ended the sign-in: takes the user's password. Closes with true when the sign-in goes on. */
  'sign-in-again': { inputs: undefined; result: boolean };

  /** Tells a guest what an account is good for. */
  'not-loggedin-popover': { result: 'loginsignup' | 'cancel' };

  /** Sends a code to who has forgotten the password. */
  'forgot-password': { inputs: undefined };

  /** Takes that code. */
  'reset-password-code': {
    inputs: {
      /** The e-mail address or mobile number that got it. */ receiver: string;
      /** The password is wanted to delete the account. */ originDelete?: boolean;
    };
  };

  /** Sets a new password after a code, or in place of one that has expired. Who reads the old one takes it away. */
  'reset-password': {
    inputs: { /** Or the mobile number. */ email: string } & ({ originDelete?: boolean } | { passwordExpired: true; oldPassword: string });
  };

  /** Takes the code that was sent to a new mobile number. Publishes "closeEditPhone" when the account has moved to it. */
  'register-etac': { inputs: { newMobileNo: string; /** With its plus sign. */ internationalDailInNo: string } };
}
