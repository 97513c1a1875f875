import { Component, computed, inject, linkedSignal, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { ShipmentItem } from '@app/core/records/shipment-invoice';
import { neededDecimals } from '@app/core/utils/decimal-text';
import { injectNumberFormat } from '@app/ui/forms/number-format';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { CardComponent } from '@app/ui/parts/card.component';
import { ErrorLineComponent } from '@app/ui/parts/error-line.component';
import { IconComponent } from '@app/ui/parts/icon.component';
import { RowComponent } from '@app/ui/parts/row.component';
import { SumLineComponent } from '@app/ui/parts/sum-line.component';
import { InvoiceForm } from '../invoice-form';

/** The goods of an invoice that the app makes, with their totals. */
@Component({
  selector: 'app-invoice-items',
  imports: [ButtonComponent, CardComponent, ErrorLineComponent, IconComponent, RowComponent, SumLineComponent, TranslatePipe],
  templateUrl: './invoice-items.component.html',
  host: { class: 'stack' },
  styles: `
    :host {
      --gap: 8px;
    }
    :host > p,
    app-error-line {
      padding-inline: 4px;
    }
    :host(:has(app-error-line:not([hidden]))) app-card {
      box-shadow: 0 0 0 1.5px var(--wrong);
    }
    header {
      padding: 16px 16px 8px;
    }
    .details {
      padding: 0 16px 12px;
      overflow-wrap: anywhere;
    }
    footer {
      margin-inline: 16px;
      padding-block: 12px 16px;
      border-block-start: 1px solid var(--line);
    }
  `,
})
export class InvoiceItemsComponent {
  protected readonly format = injectNumberFormat();
  protected readonly invoice = inject(InvoiceForm);

  readonly edit = output();

  /** The places of the items whose details show; the last one of a new list. */
  protected readonly expanded = linkedSignal(() => [this.invoice.items().length - 1]);
  private readonly UOMValue = computed(() => this.invoice.shipment()?.UOMValue);

  protected showHideShipmentItem(index: number): void {
    this.expanded.update((open) => (open.includes(index) ? open.filter((other) => other !== index) : [...open, index]));
  }

  protected detailsOf(item: ShipmentItem): { label: string; value?: string }[] {
    const details = [
      { label: 'walkflow_itemDesc', value: item.description },
      { label: 'walkflow_commCode', value: item.commCode },
      { label: 'lineitem_quantity', value: this.format(item.qty, 0) },
      { label: 'walkflow_unit', value: item.units },
      { label: 'common_weightPerItem', value: this.weight(item.netWeight) },
      { label: 'walkflow_itemValPerItem', value: this.money(item.unitAmt) },
      { label: 'walkflow_countryOrigin', value: item.originCtryNm },
    ];
    return details.filter(({ value }) => value);
  }

  protected weight(value: string | number): string {
    return `${this.format(value, neededDecimals(value, this.invoice.weightDecimals()))} ${this.UOMValue()}`;
  }

  /** Empty until the value is entered, as after a change of the currency. */
  protected money(value: string | number): string {
    return Number(value) ? `${this.invoice.currencyCode()} ${this.format(value, this.invoice.currencyDecimal())}` : '';
  }
}
