import * as Channels from '../constants/channels';

/** Account, addresses, service points. */
export interface AccountChannels {
  [Channels.EVENT_REFRESH_USER]: [];
  [Channels.EVENT_CHECKEXISTADDRESS]: [];
  [Channels.EVENT_RELOAD_LOCATIONS]: [];
  [Channels.EVENT_RECHECK_EXPRESSACCOUNT]: [];
  [Channels.SERVICE_POINT_RELOAD]: [];
  /** The account has moved to the new e-mail address or mobile number. */
  closeEditEmail: [];
  closeEditPhone: [];
}
