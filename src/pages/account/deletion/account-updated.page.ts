/*
 * Shows that the account is gone and offers one way on, to the side menu. The deletion page comes
 * here only after the deletion has succeeded and the phone has been cleared, so nothing is fetched
 * or checked and no user is needed.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular';
import { TranslatePipe } from '@ngx-translate/core';
import { Navigator } from '@app/ui/navigation/navigator';
import { ButtonBarComponent } from '@app/ui/parts/button-bar.component';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { EmptyStateComponent } from '@app/ui/parts/empty-state.component';
import { PageHeaderComponent } from '@app/ui/parts/page-header.component';

/** Confirms that the account is deleted. */
@Component({
  selector: 'app-account-updated',
  imports: [ButtonBarComponent, ButtonComponent, EmptyStateComponent, IonContent, PageHeaderComponent, TranslatePipe],
  template: `
    <app-page-header [label]="'deleteAccount_title' | translate" [heading]="'accountUpdated_deleted' | translate" />
    <ion-content>
      <app-empty-state icon="done" [text]="'accountUpdated_deleteUpdated' | translate" />
    </ion-content>
    <app-button-bar>
      <button appButton (click)="goHome()">{{ 'common_home' | translate }}</button>
    </app-button-bar>
  `,
})
export class AccountUpdatedPage {
  private readonly navigator = inject(Navigator);

  protected goHome(): Promise<boolean> {
    // Goes by root, as the deletion page does to get here, and not by a step back: the form before
    // this page belongs to an account that no longer exists.
    return this.navigator.root('/side-menu');
  }
}
