import { inject, Injectable } from '@angular/core';
import * as AppConstants from '@app/core/constants/app-constants';
import * as SyncModules from '@app/core/constants/sync-module-names';
import { failureCode } from '@app/core/failure';
import { Globals } from '@app/core/globals/globals';
import { TempData } from '@app/core/globals/temp-data';
import { PushMessage, PushMessages } from '@app/platform/push-messages';
import { SecurityService } from '@app/services/session/security.service';
import { SignInService } from '@app/services/account/sign-in.service';
import { portalPage } from '@app/shared/billing/portal-page';
import { Navigator } from '@app/ui/navigation/navigator';
import { Overlays } from '@app/ui/navigation/overlays';
import { Arrivals } from './arrivals';
import { DeliveryLinks } from './delivery-links';
import { News } from './news';
import { Arrival } from './outcomes';

type PushType = ReturnType<TempData['pushType']>;
type Data = PushMessage['additionalData'];

interface Kind {
  about: Arrival;
  /** Where its link stands. A message without one is news. */
  link?: 'mngDlvryURL' | 'url';
}

const KINDS: Record<NonNullable<PushType>, Kind> = {
  [AppConstants.PUSH_TYPE_VYD]: { about: 'delivery', link: 'mngDlvryURL' },
  [AppConstants.PUSH_TYPE_INVORA]: { about: 'bill', link: 'url' },
  [AppConstants.PUSH_TYPE_PROMO]: { about: 'news' },
  [AppConstants.PUSH_TYPE_INFO]: { about: 'news' },
};
const UNTYPED: Kind = { about: 'link', link: 'mngDlvryURL' };

/** Pages on which nobody has begun anything that a message could interrupt. */
const IDLE_PAGES = /^\/(splash|side-menu|notification-center)?(\/|$)/;

/** Has the phone get push messages, and opens what they are about. */
@Injectable({ providedIn: 'root' })
export class PushArrivals {
  private readonly arrivals = inject(Arrivals);
  private readonly deliveryLinks = inject(DeliveryLinks);
  private readonly globals = inject(Globals);
  private readonly navigator = inject(Navigator);
  private readonly news = inject(News);
  private readonly overlays = inject(Overlays);
  private readonly push = inject(PushMessages);
  private readonly security = inject(SecurityService);
  private readonly signIn = inject(SignInService);

  constructor() {
    this.push.onToken((pushToken) => this.keepToken(pushToken));
    this.push.onRegistrationError((error) => console.error('There will be no push messages', error));
    this.push.onTap(({ additionalData }) => this.receive(additionalData));
    this.push.onMessage(({ additionalData }) => this.receive(additionalData, this.isIdle()));
    void this.register();
  }

  /** The system asks the user, where it hasn't yet; messages then only show when they are allowed. */
  private async register(): Promise<void> {
    try {
      await this.push.register();
      const isGranted = (await this.push.requestPermission()) === 'granted';
      this.globals.setGeneralSettings({ remoteNotificationStatus: isGranted });
    } catch (error) {
      console.debug('There will be no push messages:', failureCode(error));
    }
  }

  /** The backend hears of it from each sign-in and start, unless it comes later. */
  private keepToken(pushToken: string): void {
    this.globals.setGeneralSettings({ pushToken });
    if (this.security.userAlreadyLogin()) void this.signIn.updatePushTokenOnline().catch(() => undefined);
  }

  private receive(data: Data, opens = true): void {
    if (this.globals.currentUser().userCountryCd) this.news.refresh(SyncModules.INVORA_NOTIFICATIONS);
    if (opens) void this.getPushType(data);
  }

  /** The system shows a message that comes while somebody is at work; it waits there to be tapped. */
  private isIdle(): boolean {
    return !this.overlays.top() && IDLE_PAGES.test(this.navigator.address);
  }

  private async getPushType(data: Data): Promise<void> {
    if (data.type === AppConstants.PUSH_TYPE_UPDATE_MOBILE_EMAIL) return this.arrivals.closeSites();
    const type = isPushType(data.type) ? data.type : undefined;
    if (type) this.globals.tempData.pushType.set(type); // the notification centre opens at these messages
    const { about, link: member } = type ? KINDS[type] : UNTYPED;
    const link = member && data[member];
    if (link && this.isTrusted(about, link)) await this.arrivals.open(about, { link, userId: data.userId });
    else await this.arrivals.open('news');
  }

  private isTrusted(about: Arrival, link: string): boolean {
    return about === 'bill' ? !!portalPage(link) : this.deliveryLinks.isDeliveryLink(link);
  }
}

function isPushType(type = ''): type is NonNullable<PushType> {
  return type in KINDS;
}
