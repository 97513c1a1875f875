import * as Pages from '@app/core/constants/page-markers';
import { FromSideMenu } from './shell.screens';

export interface SupportScreens {
  /** Phone numbers and the chat. */
  contactus: {
    inputs:
      | (FromSideMenu & {
          /** The page that sends the user here to call. */
          page?:
            | typeof Pages.PAGE_FROMME
            | typeof Pages.PAGE_RATESANDTRANSIT
            | typeof Pages.PAGE_SCHEDULEPICKUPACCOUNT
            | typeof Pages.PAGE_SCHEDULEPICKUPCOMPLETED;
          hideChat?: boolean;
          notMenu?: boolean;
          displayPhoneNumber?: boolean;
        })
      | undefined;
  };

  /** Stands inside another page, through `app-embedded-screen`. It shows only where the country offers a chat. */
  'chat-button': {
    inputs: {
      /** The feature code of the page, which decides about the teams. */
      moduleCode: string;
      chatWaybill?: string;
      /** It floats above the page. */
      useIonFab?: boolean;
      /** The user can drag it out of the way. */
      isAbsoluteDrag?: boolean;
    };
  };

  /** The conversation with a team, opened above the page. */
  chat: {
    inputs: { identifier: string; localeCode: string; serviceTime: string; phoneNumber?: string; wayBill: string };
    result: undefined;
  };

  /** `msg` may hold simple markup. */
  'chat-out-of-working-hour': { inputs: { msg: string }; result: undefined };

  /** Terms, privacy notice and the other legal texts. */
  legal: { inputs: FromSideMenu | undefined };
}
