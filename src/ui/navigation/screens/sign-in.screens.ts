export interface SignInScreens {
  /** Sends, with the solved captcha, what needed it. Closes with nothing when the user gave up. */
  'registration-captcha': {
    inputs: {
      pageType: string;
      userCountryCode?: string;
      /** The e-mail address or number that gets the code; none for tracking. */
      userInput?: string;
      userPhoneCountryCode?: string;
      airWayBill?: string;
      addShipment?: boolean;
      foundInLocalDB?: boolean;
    };
    /** True when a code was sent or a guest verified, the checkpoints when tracking, or that there is no captcha to be had. */
    result: true | unknown[] | 'SHOW_CAPTCHA_ALERT_ERROR';
  };

  /** Asks a guest for the code that was sent, or sends another. Closes with true when it was the right one. */
  'shipment-creation-otp': { inputs: { userMobileNo: string; userMobileNoCtryCd: string }; result: true };
}
