/*
 * Shows a header with a way back and an empty state that names the route, so one component can
 * serve several unfinished routes.
 */
import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { IonContent } from '@ionic/angular';
import { EmptyStateComponent } from '@app/ui/parts/empty-state.component';
import { PageHeaderComponent } from '@app/ui/parts/page-header.component';

/** Stands in for a screen that isn't built yet. */
@Component({
  selector: 'app-placeholder',
  imports: [IonContent, EmptyStateComponent, PageHeaderComponent],
  template: `
    <app-page-header heading="Coming soon" back />
    <ion-content>
      <app-empty-state icon="box" heading="This screen is on its way" [text]="'“' + name + '” is not built yet.'" />
    </ion-content>
  `,
})
export class PlaceholderPage {
  /**
   * This is the configured path, so a parameter would appear as its pattern, such as ':id', not
   * its value.
   */
  readonly name = inject(ActivatedRoute).snapshot.routeConfig?.path;
}
