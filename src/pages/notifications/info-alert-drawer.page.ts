import { Component, inject, resource } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Attempt } from '@app/core/attempt';
import { InAppBrowser } from '@app/platform/browser/in-app-browser';
import { InfoAlertsDao } from '@app/storage/dao/info-alerts.dao';
import { Overlays } from '@app/ui/navigation/overlays';
import { ButtonBarComponent } from '@app/ui/parts/button-bar.component';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { DrawerFrameComponent } from '@app/ui/parts/drawer-frame.component';
import { EmptyStateComponent } from '@app/ui/parts/empty-state.component';
import { IconComponent } from '@app/ui/parts/icon.component';
import { SkeletonComponent } from '@app/ui/parts/skeleton.component';
import { linkAt } from '@app/shared/links/link-at';

/** What the people of the user's country have to know, in the backend's own words and order. */
@Component({
  selector: 'app-info-alert-drawer',
  imports: [
    ButtonBarComponent,
    ButtonComponent,
    DrawerFrameComponent,
    EmptyStateComponent,
    IconComponent,
    SkeletonComponent,
    TranslatePipe,
  ],
  template: `
    <app-drawer-frame [heading]="'clickflow_unsanctionImportant' | translate">
      @for (alert of infoAlerts.value(); track $index) {
        <div class="row">
          <app-icon name="warn" />
          <!-- eslint-disable-next-line @angular-eslint/template/click-events-have-key-events, @angular-eslint/template/interactive-supports-focus -- catches what its links do -->
          <div class="prose grow" [innerHTML]="alert.message" (click)="openAnchorLinksInAppBrowser($event)"></div>
        </div>
      } @empty {
        @if (infoAlerts.isLoading()) {
          <app-skeleton />
        } @else {
          <app-empty-state icon="megaphone" [heading]="'common_infoAlert' | translate" />
        }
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
  private readonly browser = inject(InAppBrowser);
  private readonly overlays = inject(Overlays);
  private readonly reading = new Attempt();

  protected readonly infoAlerts = resource({
    loader: () =>
      this.alerts.getSortedInfoAlerts().catch((error: unknown) => {
        console.error('The alerts were not read', error);
        return [];
      }),
  });

  protected goBack(): Promise<void> {
    return this.overlays.close('info-alert-drawer');
  }

  protected openAnchorLinksInAppBrowser(event: Event): Promise<void> {
    event.preventDefault();
    return this.reading.run(async () => {
      const link = linkAt(event.target as Element);
      if (link) await this.browser.openLink(link).closed;
    });
  }
}
