/*
 * Checks on entry whether the phone is online, and if it is, passes the address to the portal
 * window and closes itself. Offline it shows an empty state whose button runs the same check
 * again. The loading view is all that an online user sees of it.
 */
import { Component, inject, input, signal } from '@angular/core';
import { IonContent, ViewDidEnter } from '@ionic/angular';
import { TranslatePipe } from '@ngx-translate/core';
import { NetworkState } from '@app/platform/network-state';
import { Overlays } from '@app/ui/navigation/overlays';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { EmptyStateComponent } from '@app/ui/parts/empty-state.component';
import { LoadingComponent } from '@app/ui/parts/loading.component';
import { PageHeaderComponent } from '@app/ui/parts/page-header.component';
import { PortalWindow } from './portal-window';

/** Hands the billing portal to the in-app browser and closes. It stays only while the phone is offline. */
@Component({
  selector: 'app-invora',
  imports: [ButtonComponent, EmptyStateComponent, IonContent, LoadingComponent, PageHeaderComponent, TranslatePipe],
  template: `
    <app-page-header back [heading]="'common_invora' | translate" />
    <ion-content>
      @if (isNetworkFailed()) {
        <app-empty-state icon="offline" [heading]="'common_serverError' | translate">
          <button appButton (click)="setURL()">{{ 'common_tap' | translate }}</button>
        </app-empty-state>
      } @else {
        <app-loading page />
      }
    </ion-content>
  `,
})
export class InvoraPage implements ViewDidEnter {
  private readonly network = inject(NetworkState);
  private readonly overlays = inject(Overlays);
  private readonly portal = inject(PortalWindow);

  readonly urlDetails = input.required<string>();

  protected readonly isNetworkFailed = signal(false);

  ionViewDidEnter(): void {
    this.setURL();
  }

  protected setURL(): void {
    // Set anew on each call, so a retry that finds the network takes the empty state away.
    this.isNetworkFailed.set(!this.network.online());
    if (this.isNetworkFailed()) return;
    // Not awaited, because this promise ends only after the browser window has closed. Waiting for
    // it would keep the page open underneath until then.
    void this.portal.open(this.urlDetails());
    void this.overlays.close('invora');
  }
}
