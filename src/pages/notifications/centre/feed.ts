import { PlainChannel } from '@app/core/channel-values/channel-values';
import { PersonalSet } from '@app/services/sync/data-sets';
import { IconName } from '@app/ui/parts/icons';

/** A notification of any kind, as its row shows it. */
export interface Notice {
  id: string;
  heading: string;
  text?: string;
  date: string;
  icon?: IconName;
  isUnread: boolean;
  /** Shows the whole notice, and ends when that has been closed. */
  showDetails?: () => Promise<unknown>;
  /** Leads to what the notice is about. */
  follow?: () => Promise<unknown>;
}

/** One kind of notifications: all in which a tab of the centre differs from the others. */
export interface Feed {
  set: PersonalSet;
  /** Gives the list that the service holds. */
  read: () => Notice[] | Promise<Notice[]>;
  /** Builds that list anew from the table. */
  rebuild: () => Promise<unknown>;
  markAsRead: (id: string) => Promise<void>;
  delete: (id: string) => Promise<void>;
  /** A sync has rebuilt the list. */
  listChannel: PlainChannel;
  /** Has the unread ones counted again. */
  counterChannel: PlainChannel;
  empty: { icon: IconName; label: string };
  /** How the crash log names the tab and what failed in it. */
  loggedAs: { tag: string; read: string; markAsRead: string; delete: string };
}
