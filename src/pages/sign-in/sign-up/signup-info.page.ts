/*
 * Shows a guest a card of reasons to sign up, with two ways onward: a link to the login and a
 * button into registration. The card is drawn from a constant list of icons and translation keys,
 * so its content changes there and not in the template. Registration runs through an Attempt,
 * whose running state marks the button as busy, while the login is a plain forward navigation.
 * Leaving by the header first settles where the user lands and then may ask for the info alerts to
 * be refreshed.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular';
import { TranslatePipe } from '@ngx-translate/core';
import { Attempt } from '@app/core/attempt';
import * as AppConstants from '@app/core/constants/app-constants';
import { Events } from '@app/core/events';
import { Globals } from '@app/core/globals/globals';
import { Navigator } from '@app/ui/navigation/navigator';
import { ButtonBarComponent } from '@app/ui/parts/button-bar.component';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { CardComponent } from '@app/ui/parts/card.component';
import { IconName } from '@app/ui/parts/icons';
import { PageHeaderComponent } from '@app/ui/parts/page-header.component';
import { RowComponent } from '@app/ui/parts/row.component';
import { RegistrationEntry } from './registration-entry';

/**
 * The texts are translation keys, and the template also tracks its rows by them, so a key may
 * appear only once.
 */
const BENEFITS: readonly { icon: IconName; text: string }[] = [
  { icon: 'out', text: 'login_viewTrack' },
  { icon: 'box', text: 'login_captionTrack' },
  { icon: 'calendar', text: 'login_captionSchedule' },
  { icon: 'bell', text: 'login_customizeNotiPrefs' },
  { icon: 'quote', text: 'login_accessPrefRates' },
];

/** Tells a guest what an account brings, and leads to it. */
@Component({
  selector: 'app-signup-info',
  imports: [ButtonBarComponent, ButtonComponent, CardComponent, IonContent, PageHeaderComponent, RowComponent, TranslatePipe],
  template: `
    <app-page-header [label]="'registration_signup' | translate" [heading]="'login_captionSigningUp' | translate" back (leave)="goBack()" />
    <ion-content>
      <app-card rows>
        @for (benefit of benefits; track benefit.text) {
          <div appRow [icon]="benefit.icon" [heading]="benefit.text | translate"></div>
        }
      </app-card>
      <p class="center">
        {{ 'login_alreadyHaveAcct' | translate }}
        <button appButton look="link" (click)="onClickLogin()">{{ 'registration_login' | translate }}</button>
      </p>
    </ion-content>
    <app-button-bar>
      <button appButton [busy]="opening.running()" (click)="onClickRegistration()">{{ 'registration_signup' | translate }}</button>
    </app-button-bar>
  `,
})
export class SignupInfoPage {
  private readonly events = inject(Events);
  private readonly globals = inject(Globals);
  private readonly navigator = inject(Navigator);
  private readonly registrationEntry = inject(RegistrationEntry);

  protected readonly benefits = BENEFITS;
  protected readonly opening = new Attempt();

  protected async goBack(): Promise<void> {
    // When back() resolves to false, the side menu becomes the root instead, so the header's
    // button leads somewhere in either case.
    if (!(await this.navigator.back())) await this.navigator.root('/side-menu');
    // Comes after the awaited navigation, so the refresh is published only once the move has been
    // settled.
    if (this.globals.tempData.shouldAutoDisplayInfoAlertPopup()) this.events.publish(AppConstants.REFRESH_INFO_ALERTS, true);
  }

  protected onClickLogin(): Promise<boolean> {
    return this.navigator.forward('/login');
  }

  protected onClickRegistration(): Promise<void> {
    return this.opening.run(() => this.registrationEntry.open());
  }
}
