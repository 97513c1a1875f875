import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular';
import { TranslatePipe } from '@ngx-translate/core';
import { EVENT_DELETE_ACCOUNT } from '@app/core/constants/channels';
import { Events } from '@app/core/events';
import { ButtonBarComponent } from '@app/ui/parts/button-bar.component';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { EmptyStateComponent } from '@app/ui/parts/empty-state.component';
import { PageHeaderComponent } from '@app/ui/parts/page-header.component';

/** Confirms that the account is deleted. Its only way out signs the user out on this phone. */
@Component({
  selector: 'app-account-updated',
  imports: [ButtonBarComponent, ButtonComponent, EmptyStateComponent, IonContent, PageHeaderComponent, TranslatePipe],
  template: `
    <app-page-header [heading]="'deleteAccount_title' | translate" />
    <ion-content>
      <app-empty-state icon="done" [heading]="'accountUpdated_deleted' | translate" [text]="'accountUpdated_deleteUpdated' | translate" />
    </ion-content>
    <app-button-bar>
      <button appButton (click)="deleteThenLogout()">{{ 'common_home' | translate }}</button>
    </app-button-bar>
  `,
})
export class AccountUpdatedPage {
  private readonly events = inject(Events);

  protected deleteThenLogout(): void {
    this.events.publish(EVENT_DELETE_ACCOUNT);
  }
}
