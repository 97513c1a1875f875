/*
 * Renders the message it is given as HTML under a fixed heading, with one button that closes the
 * page.
 */
import { Component, inject, input } from '@angular/core';
import { IonContent } from '@ionic/angular';
import { TranslatePipe } from '@ngx-translate/core';
import { Overlays } from '@app/ui/navigation/overlays';
import { ButtonBarComponent } from '@app/ui/parts/button-bar.component';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { PageHeaderComponent } from '@app/ui/parts/page-header.component';

/** Tells on a page of its own that the chat is closed. */
@Component({
  selector: 'app-chat-out-of-working-hour',
  imports: [ButtonBarComponent, ButtonComponent, IonContent, PageHeaderComponent, TranslatePipe],
  template: `
    <app-page-header [heading]="'common_liveChatOffline' | translate" />
    <ion-content><div class="prose" [innerHTML]="msg()"></div></ion-content>
    <app-button-bar>
      <button appButton (click)="overlays.close('chat-out-of-working-hour')">{{ 'common_labelOk' | translate }}</button>
    </app-button-bar>
  `,
})
export class ChatOutOfWorkingHourPage {
  protected readonly overlays = inject(Overlays);

  /**
   * Bound to innerHTML, so tags such as a line break take effect, after Angular's sanitiser has
   * removed what it doesn't allow. Left out, it gives an empty body under the heading.
   */
  readonly msg = input('');
}
