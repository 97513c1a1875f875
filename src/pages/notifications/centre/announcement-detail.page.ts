/*
 * Shows one announcement in full: it takes the entry as a required input, leaves the rendering of
 * it to the news article component, and adds a header with a way back around it.
 */
import { Component, input } from '@angular/core';
import { IonContent } from '@ionic/angular';
import { TranslatePipe } from '@ngx-translate/core';
import { InfoOfferEntry } from '@app/core/records/notification';
import { PageHeaderComponent } from '@app/ui/parts/page-header.component';
import { NewsArticleComponent } from './news-article.component';

@Component({
  selector: 'app-announcement-detail',
  imports: [IonContent, NewsArticleComponent, PageHeaderComponent, TranslatePipe],
  template: `
    <app-page-header back [heading]="'common_info' | translate" />
    <ion-content><app-news-article [entry]="announcementItem()" /></ion-content>
  `,
})
export class AnnouncementDetailPage {
  readonly announcementItem = input.required<InfoOfferEntry>();
}
