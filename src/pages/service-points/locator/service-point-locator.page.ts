/*
 * Hosts the locator's frame either as a separate page with a header or inside tabs without one.
 * Entering the view reports the state to analytics and tells the frame to load; the frame then
 * calls back into findAddress for the address to show. The page thus decides when to load and with
 * which parameters, while the frame handles waiting, failing and retrying.
 */
import { Component, inject, viewChild } from '@angular/core';
import { IonTabs, ViewWillEnter } from '@ionic/angular';
import { TranslatePipe } from '@ngx-translate/core';
import { ADOBE_MODULE_LOKRA, ADOBE_SUBMODULE_SERVICEPOINTLOCATOR } from '@app/core/constants/analytics';
import { ACTION_GO_BACK } from '@app/core/constants/analytics-actions';
import { CTX_DATA_NAVIGATE_FROM } from '@app/core/constants/analytics-context';
import { LocatorSearch } from '@app/shared/places/locator-search';
import { injectPageAnalytics } from '@app/telemetry/page-analytics';
import { Navigator } from '@app/ui/navigation/navigator';
import { PageHeaderComponent } from '@app/ui/parts/page-header.component';
import { LocatorFrameComponent } from './locator-frame.component';

/** The service point locator as a page of its own, and as a tab of the dashboard. */
@Component({
  selector: 'app-service-point-locator',
  imports: [LocatorFrameComponent, PageHeaderComponent, TranslatePipe],
  template: `
    @if (!isTab) {
      <app-page-header back [heading]="'servicepoint_title2' | translate" (leave)="goBack()" />
    }
    <app-locator-frame role="main" [findAddress]="findAddress" />
  `,
  host: { style: 'background: var(--ground)' },
})
export class ServicePointLocatorPage implements ViewWillEnter {
  private readonly analytics = injectPageAnalytics(ADOBE_MODULE_LOKRA, ADOBE_SUBMODULE_SERVICEPOINTLOCATOR);
  private readonly navigator = inject(Navigator);
  private readonly search = inject(LocatorSearch);
  /**
   * Reading a required view child before the view exists throws, so it is read in the enter hook
   * and not in the constructor.
   */
  private readonly frame = viewChild.required(LocatorFrameComponent);

  /** The tab has the dashboard's header, and doesn't take over what the page was last opened with. */
  protected readonly isTab = !!inject(IonTabs, { optional: true });

  /**
   * An arrow function, because the frame calls it detached from this object and it needs the
   * page's own this. As a tab, or when nothing was handed over, it searches with empty parameters.
   */
  protected readonly findAddress = () => {
    const params = this.isTab ? undefined : this.navigator.handOver('service-point-locator');
    return this.search.addressFor('page', params ?? {});
  };

  ionViewWillEnter(): void {
    this.analytics.trackState(ADOBE_MODULE_LOKRA);
    void this.frame().load();
  }

  protected async goBack(): Promise<void> {
    this.analytics.trackAction(ACTION_GO_BACK, { [CTX_DATA_NAVIGATE_FROM]: '-' });
    // When back() gives a falsy result, the dashboard is the way out.
    if (!(await this.navigator.back())) await this.navigator.backTo('/dashboard');
  }
}
