import { inject, Injectable } from '@angular/core';
import { AppLife } from '@app/platform/app-life';
import { EmailLinks } from '../session/email-links';
import { Arrivals } from './arrivals';
import { DeliveryLinks } from './delivery-links';

/** Takes every link that opens the app. One that leads nowhere in particular just opens it. */
@Injectable({ providedIn: 'root' })
export class OpenedLinks {
  constructor() {
    const arrivals = inject(Arrivals);
    const deliveryLinks = inject(DeliveryLinks);
    const emailLinks = inject(EmailLinks);
    inject(AppLife).onLink((link) => {
      if (emailLinks.isEmailLink(link)) void emailLinks.open(link);
      else if (deliveryLinks.isDeliveryLink(link)) void arrivals.open('link', { link });
    });
  }
}
