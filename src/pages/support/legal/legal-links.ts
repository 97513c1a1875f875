/*
 * Sorts a link by its kind and opens it the fitting way: actions go to the phone, PDFs to the PDF
 * opener, and the rest to the in-app browser.
 */
import { inject, Injectable } from '@angular/core';
import { actionIn, DocumentBrowser } from '@app/shared/links/document-browser';
import { OutsideLinks, webAddress } from '@app/shared/links/outside-links';
import { AlertUtil } from '@app/ui/alert/alert.service';

/** Opens legal documents, and hands the e-mail addresses and phone numbers in them to the phone's own apps. */
@Injectable()
export class LegalLinks {
  private readonly alerts = inject(AlertUtil);
  private readonly documents = inject(DocumentBrowser);
  private readonly links = inject(OutsideLinks);

  async openLink(link?: string): Promise<void> {
    // Callers may pass on a tap that hit no link; nothing happens then.
    if (!link) return;
    // Actions are sorted out first, so a mail link that mentions ".pdf" isn't fetched as a
    // document.
    const action = actionIn(link);
    if (action) await this.documents.handToPhone(action);
    else if (link.includes('.pdf')) await this.links.openPDF(link, { module: 'Legal', error: 'Legal:Legal PDF Error' });
    else await this.openLinkInApp(link);
  }

  private async openLinkInApp(link: string): Promise<void> {
    const url = webAddress(link);
    // An unusable address counts as a failure without anything being opened, so both cases end in
    // the same alert.
    const closedBy = url ? await this.documents.open(url.href) : 'failure';
    if (closedBy === 'failure') await this.alerts.showAlert('common_titleError', 'common_serverError');
  }
}
