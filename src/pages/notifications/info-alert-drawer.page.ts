/*
 * Loads the info alerts from storage and lists their messages as HTML text in a drawer. The
 * resource drives the display: while it has no value, app-pending gets the resource itself; once
 * it has one, the rows appear or, for an empty list, the empty state. The button closes the drawer
 * in either case.
 */
import { Component, inject, resource } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { InfoAlertsDao } from '@app/storage/dao/info-alerts.dao';
import { Overlays } from '@app/ui/navigation/overlays';
import { ButtonBarComponent } from '@app/ui/parts/button-bar.component';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { DrawerFrameComponent } from '@app/ui/parts/drawer-frame.component';
import { EmptyStateComponent } from '@app/ui/parts/empty-state.component';
import { IconComponent } from '@app/ui/parts/icon.component';
import { PendingComponent } from '@app/ui/parts/pending.component';
import { LinkedTextComponent } from './linked-text.component';

/** What the people of the user's country have to know, in the backend's own words and order. */
@Component({
  selector: 'app-info-alert-drawer',
  imports: [
    ButtonBarComponent,
    ButtonComponent,
    DrawerFrameComponent,
    EmptyStateComponent,
    IconComponent,
    LinkedTextComponent,
    PendingComponent,
    TranslatePipe,
  ],
  template: `
    <app-drawer-frame [heading]="'clickflow_unsanctionImportant' | translate">
      @if (infoAlerts.hasValue()) {
        @for (alert of infoAlerts.value(); track $index) {
          <div class="row">
            <app-icon name="warn" />
            <app-linked-text class="grow" [html]="alert.message" />
          </div>
        } @empty {
          <app-empty-state icon="megaphone" [heading]="'common_infoAlert' | translate" />
        }
      } @else {
        <app-pending [of]="infoAlerts" />
      }
      <app-button-bar
        ><button appButton (click)="goBack()">{{ 'common_labelOk' | translate }}</button></app-button-bar
      >
    </app-drawer-frame>
  `,
  styles: `
    .row {
      align-items: start;
      padding-block: 8px;
    }
    app-icon {
      color: var(--care);
    }
  `,
})
export class InfoAlertDrawerPage {
  private readonly alerts = inject(InfoAlertsDao);
  private readonly overlays = inject(Overlays);

  /**
   * Without params the loader runs once when the page is created, so the drawer doesn't follow
   * later changes in the table by itself. An empty array still counts as a value.
   */
  protected readonly infoAlerts = resource({ loader: () => this.alerts.getSortedInfoAlerts() });

  protected goBack(): Promise<void> {
    // The name given here is also the path of this page in notificationsRoutes.
    return this.overlays.close('info-alert-drawer');
  }
}
