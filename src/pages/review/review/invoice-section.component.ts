/*
 * Shows the customs invoice as one section of the review. `createInvoice` decides its form: an
 * invoice made by the app lists its items, each opening to its own facts, while the user's own
 * invoice shows a few totals and its files. The invoice comes in from the parent and everything
 * else from the shared `Review`, so the computed values follow both. An edit is only passed on to
 * the parent, which decides where it leads.
 */
import { Component, computed, inject, input, linkedSignal, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Globals } from '@app/core/globals/globals';
import { ShipmentInvoice, ShipmentItem } from '@app/core/records/shipment-invoice';
import { ShipmentDocuments } from '@app/shared/shipment/shipment-documents';
import { DisclosureComponent } from '@app/ui/parts/disclosure.component';
import { RowComponent } from '@app/ui/parts/row.component';
import { ColonPipe } from '@app/ui/pipes/colon.pipe';
import { FactListComponent } from './fact-list.component';
import { createdInvoiceFacts, Fact, itemFacts, ownInvoiceFacts, uploadFacts } from './facts';
import { Review } from './review';
import { ReviewSectionComponent } from './review-section.component';
import { injectWording } from './wording';

/** The customs invoice: its items and totals, or the files of the user's own. */
@Component({
  selector: 'app-invoice-section',
  imports: [ColonPipe, DisclosureComponent, FactListComponent, ReviewSectionComponent, RowComponent, TranslatePipe],
  template: `
    <app-review-section [heading]="'walkflow_customInvTitle' | translate" [editable]="review.canEdit()" (edit)="edit.emit()">
      @if (invoice().createInvoice) {
        <div class="line ruled line-body">
          <div class="stack grow">
            <h3 class="muted">{{ 'walkflow_shipItem' | translate }}</h3>
            @for (item of invoice().shipmentItems; track item) {
              @let isOpen = opened().includes(item);
              <button appDisclosure [open]="isOpen" (click)="showHideShipmentItem(item)">
                {{ ('walkflow_item' | translate) + ' ' + item.itemNo | colon: item.description }}
              </button>
              @if (isOpen) {
                <app-fact-list [facts]="factsOf(item)" />
              }
            }
          </div>
        </div>
      }
      <app-fact-list class="line ruled line-body" [facts]="facts()" />
      @if (hasDocument()) {
        <button appRow icon="download" [heading]="'clickflow_viewdigitalcustominvoices' | translate" (click)="loadPDF()"></button>
      }
    </app-review-section>
  `,
  styles: `
    [appDisclosure] {
      justify-content: space-between;
      min-block-size: 32px;
      overflow-wrap: anywhere;
      text-align: start;
    }
  `,
})
export class InvoiceSectionComponent {
  private readonly globals = inject(Globals);
  private readonly documents = inject(ShipmentDocuments);
  private readonly wording = injectWording();
  protected readonly review = inject(Review);

  readonly invoice = input.required<ShipmentInvoice>();
  readonly edit = output();

  /**
   * Starts with the items that are marked as shown and can then be changed by the user. A new
   * invoice resets it, which discards what was opened by hand and keeps items of the old invoice
   * from lingering.
   */
  protected readonly opened = linkedSignal(() => this.invoice().shipmentItems.filter(({ isShowItem }) => isShowItem));

  /**
   * A shipment that is not dropped off takes files in any case. A drop-off does so only when the
   * country's setting is 'Y'.
   */
  private readonly takesFiles = computed(
    () => !this.review.rates().shipmentDropOff || this.globals.generalSettings().shipmentCreationIsDigitalCustomsInvoiceSupported === 'Y',
  );

  /**
   * An invoice made by the app returns early, so `takesFiles` matters only for the user's own.
   * Without it the upload lines are left out altogether, and no "no" is shown for something that
   * couldn't be chosen.
   */
  protected readonly facts = computed(() => {
    const [invoice, data] = [this.invoice(), this.review.data()];
    if (invoice.createInvoice) return createdInvoiceFacts(invoice, data, this.wording);
    return [...ownInvoiceFacts(invoice, data, this.wording), ...(this.takesFiles() ? uploadFacts(invoice, this.wording) : [])];
  });

  /**
   * The download belongs to the summary of an existing shipment, not to one that is still being
   * created. An own invoice must also have been one that could take files.
   */
  protected readonly hasDocument = computed(
    () => this.review.isSummary() && this.review.data().isDigitalCustomInvoices && (this.invoice().createInvoice || this.takesFiles()),
  );

  /**
   * The template calls this only for opened items, so closed ones cost no formatting.
   */
  protected factsOf(item: ShipmentItem): Fact[] {
    return itemFacts(item, this.review.data(), this.wording);
  }

  /**
   * Items are compared by identity, not by content, so two equal lines open separately. A new
   * array is made each time because a signal doesn't notice a change inside the old one. With
   * items a and b open, a click on a leaves b, and a second click gives b, a; the order is
   * harmless as the template only asks `includes`.
   */
  protected showHideShipmentItem(item: ShipmentItem): void {
    this.opened.update((opened) => (opened.includes(item) ? opened.filter((other) => other !== item) : [...opened, item]));
  }

  protected loadPDF(): Promise<void> {
    // A missing document or shipment number is handed on as an empty text, since the call is made
    // with text for both.
    const { digitalCustomInvoicesDocId = '' } = this.review.data();
    return this.documents.loadPDF(digitalCustomInvoicesDocId, this.invoice().shipmentId ?? '', 'invoice_additionalDoc');
  }
}
