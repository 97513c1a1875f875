import { inject, Injectable } from '@angular/core';
import { AppLife } from '@app/platform/app-life';
import { SecurityService } from '@app/services/session/security.service';
import { EmailLinks } from '../session/email-links';
import { Arrivals } from './arrivals';
import { DeliveryLinks } from './delivery-links';

/** Takes every link that opens the app. One that leads nowhere in particular just opens it. */
@Injectable({ providedIn: 'root' })
export class OpenedLinks {
  private readonly arrivals = inject(Arrivals);
  private readonly deliveryLinks = inject(DeliveryLinks);
  private readonly emailLinks = inject(EmailLinks);
  private readonly security = inject(SecurityService);

  constructor() {
    inject(AppLife).onLink((link) => this.open(link));
  }

  /** Whether the link leads anywhere. Whoever is signed in has no address left to confirm. */
  open(link: string): boolean {
    if (this.emailLinks.isEmailLink(link)) {
      void this.emailLinks.open(link);
      return !this.security.userAlreadyLogin();
    }
    if (!this.deliveryLinks.isDeliveryLink(link)) return false;
    void this.arrivals.open('link', { link });
    return true;
  }
}
