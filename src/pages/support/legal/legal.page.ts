/*
 * Loads the legal documents for one of two forms, chosen by a setting, and derives a list for
 * each. Just one of the lists can be filled at a time; the other is empty. The lookup runs again
 * when the setting changes or a sync brings legal documents, and both lists follow. Taps inside a
 * text are caught here, turned into a link and passed on to be opened.
 */
import { Component, computed, inject, linkedSignal } from '@angular/core';
import { IonContent } from '@ionic/angular';
import { TranslatePipe } from '@ngx-translate/core';
import { ADOBE_MODULE_LEGAL } from '@app/core/constants/analytics';
import { CTX_DATA_NAVIGATE_FROM, CTX_DATA_NAVIGATE_FROM_OPTIONS } from '@app/core/constants/analytics-context';
import { EVENT_SYNCH_COMPLETE } from '@app/core/constants/channels';
import { LEGALS_TYPE_FA } from '@app/core/constants/legal';
import { LEGALINFO } from '@app/core/constants/sync-module-names';
import { Globals } from '@app/core/globals/globals';
import { injectListen } from '@app/core/listen';
import { CommonService } from '@app/services/country/common.service';
import { linkAt } from '@app/shared/links/link-at';
import { actionIn } from '@app/shared/links/document-browser';
import { injectPageAnalytics } from '@app/telemetry/page-analytics';
import { LookUps } from '@app/ui/forms/look-ups';
import { CardComponent } from '@app/ui/parts/card.component';
import { IconComponent } from '@app/ui/parts/icon.component';
import { PageHeaderComponent } from '@app/ui/parts/page-header.component';
import { PendingComponent } from '@app/ui/parts/pending.component';
import { RowComponent } from '@app/ui/parts/row.component';
import { LegalLinks } from './legal-links';

/** The legal documents of the user's country: as links, or, where the country wants it, as texts that unfold. */
@Component({
  selector: 'app-legal',
  imports: [CardComponent, IconComponent, IonContent, PageHeaderComponent, PendingComponent, RowComponent, TranslatePipe],
  providers: [LegalLinks, LookUps],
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
  protected readonly links = inject(LegalLinks);

  /**
   * Any value but a capital "Y", including none, means links.
   */
  private readonly withTexts = computed(() => this.globals.generalSettings().twoStepLegalSettings === 'Y');
  /**
   * The setting is part of the parameters, since the two forms need different documents: a change
   * of it has to load again, not just show the old ones differently.
   */
  protected readonly documents = inject(LookUps).add({
    params: () => ({ withTexts: this.withTexts() }),
    loader: ({ params }) => this.common.getLegalInfoOffline(params.withTexts),
  });
  /** Among links the fraud warning is left out: the side menu has an entry for it. */
  protected readonly legals = computed(() => {
    const documents = this.withTexts() ? [] : (this.documents.value() ?? []);
    return documents.filter(({ type }) => type !== LEGALS_TYPE_FA).toSorted((a, b) => a.sortOrder - b.sortOrder);
  });
  /**
   * Can be written to, unlike a plain computed value, which is what folding needs. It is worked
   * out anew when the documents change, so after a reload the first text is open and the others
   * are folded, whatever the user had opened.
   */
  protected readonly twoStepLegals = linkedSignal(() => {
    const documents = this.withTexts() ? (this.documents.value() ?? []) : [];
    return documents.map((document, index) => ({ ...document, expand: index === 0 }));
  });

  constructor() {
    injectPageAnalytics(ADOBE_MODULE_LEGAL).trackState(ADOBE_MODULE_LEGAL, {
      [CTX_DATA_NAVIGATE_FROM]: CTX_DATA_NAVIGATE_FROM_OPTIONS.SIDEMENU,
    });
    // Syncs that didn't cover the legal documents leave the list, and with it the unfolded texts,
    // as they are.
    injectListen()(EVENT_SYNCH_COMPLETE, (modules) => modules.includes(LEGALINFO) && this.documents.reload());
  }

  protected toggleSection(index: number): void {
    // Makes a new array with a new entry, because a signal doesn't notice a change inside the old
    // one. The other entries keep their state, so several texts can be open together. The index
    // has to be that of an existing entry.
    this.twoStepLegals.update((all) => all.with(index, { ...all[index], expand: !all[index].expand }));
  }

  /** A link in a text never takes the app's place. */
  protected openAnchorLinksInAppBrowser(tap: Event): Promise<void> {
    // Has to happen right away, while the tap is being handled; once that is over, the browser
    // would already have followed the link.
    tap.preventDefault();
    const element = tap.target as Element;
    // The anchor may lie above the tapped element, as with a bold word in a link. Its address is
    // tried as an action first, such as a mail address; otherwise linkAt() looks for a link at the
    // element, which also covers an address in plain text.
    return this.links.openLink(actionIn(element.closest('a')?.getAttribute('href') ?? '') ?? linkAt(element));
  }
}
