/*
 * Shows one offer through app-news-article and, if the entry has a url, puts the address under the
 * text and a button below that opens it through OutsideLinks.
 */
import { Component, inject, input } from '@angular/core';
import { IonContent } from '@ionic/angular';
import { TranslatePipe } from '@ngx-translate/core';
import { InfoOfferEntry } from '@app/core/records/notification';
import { OutsideLinks } from '@app/shared/links/outside-links';
import { ButtonBarComponent } from '@app/ui/parts/button-bar.component';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { PageHeaderComponent } from '@app/ui/parts/page-header.component';
import { NewsArticleComponent } from './news-article.component';

/** An offer, with the way to it when it has a web page. */
@Component({
  selector: 'app-notification-details',
  imports: [ButtonBarComponent, ButtonComponent, IonContent, NewsArticleComponent, PageHeaderComponent, TranslatePipe],
  template: `
    @let url = item().url;
    <app-page-header back [heading]="'common_offers' | translate" />
    <ion-content>
      <app-news-article [entry]="item()">
        @if (url) {
          <p class="muted prose">
            {{ 'notifydetails_url' | translate }} <bdi>{{ url }}</bdi>
          </p>
        }
      </app-news-article>
    </ion-content>
    @if (url) {
      <app-button-bar>
        <button appButton (click)="links.open(url)">{{ 'notifydetails_useOffer' | translate }}</button>
      </app-button-bar>
    }
  `,
})
export class NotificationDetailsPage {
  /**
   * Protected, not private, because the template calls open() on it.
   */
  protected readonly links = inject(OutsideLinks);

  /**
   * Required, since the template reads item().url straight away. A missing or empty url drops both
   * the address and the button bar, leaving just the article.
   */
  readonly item = input.required<InfoOfferEntry>();
}
