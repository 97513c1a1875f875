import { Component, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular';
import { TranslatePipe } from '@ngx-translate/core';
import { ADOBE_MODULE_LEGAL } from '@app/core/constants/analytics';
import { CTX_DATA_NAVIGATE_FROM, CTX_DATA_NAVIGATE_FROM_OPTIONS } from '@app/core/constants/analytics-context';
import { EVENT_SYNCH_COMPLETE } from '@app/core/constants/channels';
import { LEGALS_TYPE_FA } from '@app/core/constants/legal';
import { LEGALINFO } from '@app/core/constants/sync-module-names';
import { Globals } from '@app/core/globals/globals';
import { Latest } from '@app/core/latest';
import { injectListen } from '@app/core/listen';
import { LegalInfo } from '@app/core/records/legal-info';
import { CommonService } from '@app/services/country/common.service';
import { linkAt } from '@app/shared/links/link-at';
import { actionIn } from '@app/shared/links/document-browser';
import { injectPageAnalytics } from '@app/telemetry/page-analytics';
import { CardComponent } from '@app/ui/parts/card.component';
import { IconComponent } from '@app/ui/parts/icon.component';
import { PageHeaderComponent } from '@app/ui/parts/page-header.component';
import { RowComponent } from '@app/ui/parts/row.component';
import { LegalLinks } from './legal-links';

/** The legal documents of the user's country: as links, or, where the country wants it, as texts that unfold. */
@Component({
  selector: 'app-legal',
  imports: [CardComponent, IconComponent, IonContent, PageHeaderComponent, RowComponent, TranslatePipe],
  providers: [LegalLinks],
  templateUrl: './legal.page.html',
  styles: `
    .prose {
      padding: 0 var(--row-inset) 16px;
    }
  `,
})
export class LegalPage {
  private readonly common = inject(CommonService);
  private readonly globals = inject(Globals);
  private readonly latest = new Latest();
  protected readonly links = inject(LegalLinks);

  protected readonly legals = signal<LegalInfo[]>([]);
  protected readonly twoStepLegals = signal<(LegalInfo & { expand: boolean })[]>([]);

  constructor() {
    injectPageAnalytics(ADOBE_MODULE_LEGAL).trackState(ADOBE_MODULE_LEGAL, {
      [CTX_DATA_NAVIGATE_FROM]: CTX_DATA_NAVIGATE_FROM_OPTIONS.SIDEMENU,
    });
    injectListen()(EVENT_SYNCH_COMPLETE, (modules) => (modules.includes(LEGALINFO) ? this.initData() : undefined));
    void this.initData();
  }

  protected toggleSection(index: number): void {
    this.twoStepLegals.update((all) => all.with(index, { ...all[index], expand: !all[index].expand }));
  }

  /** A link in a text never takes the app's place. */
  protected openAnchorLinksInAppBrowser(tap: Event): Promise<void> {
    tap.preventDefault();
    const element = tap.target as Element;
    return this.links.openLink(actionIn(element.closest('a')?.getAttribute('href') ?? '') ?? linkAt(element));
  }

  private async initData(): Promise<void> {
    const call = this.latest.next();
    const withTexts = this.globals.generalSettings().twoStepLegalSettings === 'Y';
    const documents = await this.common
      .getLegalInfoOffline(withTexts)
      .catch((error: unknown) => console.error('LegalPage: the documents could not be read', error));
    if (call.aborted || !documents?.length) return;
    // Among links the fraud warning is left out: the side menu has an entry for it.
    const linked = documents.filter(({ type }) => type !== LEGALS_TYPE_FA).toSorted((a, b) => a.sortOrder - b.sortOrder);
    this.legals.set(withTexts ? [] : linked);
    this.twoStepLegals.set(withTexts ? documents.map((document, index) => ({ ...document, expand: index === 0 })) : []);
  }
}
