/*
 * Puts a consent text with one checkbox in front of the registration form. The text comes from
 * translation keys: the kinds of data are looped over, and each gets its own items followed by the
 * same lines on purpose and retention. The checkbox writes to a signal, which alone decides
 * whether the button can be pressed, and the press moves on to the personal details.
 */
import { Component, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular';
import { TranslatePipe } from '@ngx-translate/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { Navigator } from '@app/ui/navigation/navigator';
import { ButtonBarComponent } from '@app/ui/parts/button-bar.component';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { CardComponent } from '@app/ui/parts/card.component';
import { CheckRowComponent } from '@app/ui/parts/check-row.component';
import { PageHeaderComponent } from '@app/ui/parts/page-header.component';

/** What is collected, first what must be. */
const DATA = [
  { heading: 'terms_consent_contenttitle1', items: 'terms_consent_content_item1' },
  { heading: 'terms_consent_contenttitle2', items: 'terms_consent_content_item2' },
];

/** Asks new users of some countries, before they register, whether their data may be collected. The answer is kept nowhere. */
@Component({
  selector: 'app-terms-country-specific',
  imports: [ButtonBarComponent, ButtonComponent, CardComponent, CheckRowComponent, IonContent, PageHeaderComponent, TranslatePipe],
  template: `
    <app-page-header [label]="'registration_signup' | translate" [heading]="'terms_consent_title' | translate" back />
    <ion-content>
      <p>{{ 'terms_consent_titlecontent' | translate }}</p>
      <app-card class="prose">
        <h2 class="title">{{ 'terms_consent_subtitle' | translate }}</h2>
        @for (kind of data; track kind.heading) {
          <h3 class="strong">{{ kind.heading | translate }}</h3>
          <ul>
            <li>{{ kind.items | translate }}</li>
            <li>{{ 'terms_consent_content_purpose' | translate }}</li>
            <li>{{ 'terms_consent_content_retention' | translate }}</li>
          </ul>
        }
        <p>{{ 'terms_consent_reason' | translate }}</p>
      </app-card>
      <app-card rows><app-check-row [heading]="'terms_consent_chkbox_content' | translate" [(checked)]="terms1" /></app-card>
    </ion-content>
    <app-button-bar>
      <button appButton [disabled]="!terms1()" (click)="agreeTerms()">{{ 'terms_consent_btnagree' | translate }}</button>
    </app-button-bar>
  `,
})
export class TermsCountrySpecificPage {
  private readonly navigator = inject(Navigator);

  protected readonly data = DATA;
  /**
   * Starts unticked, so that consent takes an act of the user. The check row writes it through the
   * two-way binding, and the button is disabled while it is false.
   */
  protected readonly terms1 = signal(false);

  protected agreeTerms(): Promise<boolean> {
    // The signal isn't read here: the disabled button is what keeps an unticked box from getting
    // this far. The next page can tell from fromPage that the user came through these terms.
    return this.navigator.forward('/registration-personal-info', { data: { fromPage: AppConstants.KOREA_TERMS } });
  }
}
