import { Component, computed, ElementRef, inject, input, model, output, viewChild } from '@angular/core';
import { FormValueControl } from '@angular/forms/signals';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { leftToRight } from '@app/core/utils/left-to-right';
import { injectContactLines } from '@app/shared/places/contact-lines';
import { RowComponent } from '@app/ui/parts/row.component';
import { Party, Side } from '../form/party';

const LOOKS = {
  origin: { icon: 'out', label: 'shipping_from', placeholder: 'rates_tapSetOrigin' },
  destination: { icon: 'in', label: 'shipping_to', placeholder: 'rates_tapSetDestination' },
} as const;

/** The sender or the receiver, as a button that opens the address form. */
@Component({
  selector: 'app-party-row',
  imports: [RowComponent, TranslatePipe],
  template: `
    <button
      appRow
      chevron
      [class.attention]="needsAttention()"
      [class.missing]="touched() && invalid()"
      [icon]="look().icon"
      [label]="look().label | translate"
      [heading]="heading()"
      [text]="lines()"
      (click)="choose.emit()"
    ></button>
  `,
  host: { class: 'line ruled' },
  styles: `
    button {
      inline-size: 100%;
      white-space: pre-line;
    }
    :host(:first-child) button {
      border-end-start-radius: 0;
      border-end-end-radius: 0;
    }
    :host(:last-child) button {
      border-start-start-radius: 0;
      border-start-end-radius: 0;
    }
    .attention {
      background: var(--care-tint);
    }
    .missing {
      background: var(--wrong-tint);
    }
  `,
})
export class PartyRowComponent implements FormValueControl<Party | null> {
  private readonly translate = inject(TranslateService);
  private readonly write = injectContactLines();
  private readonly button = viewChild.required<RowComponent, ElementRef<HTMLElement>>(RowComponent, { read: ElementRef });

  readonly value = model<Party | null>(null);
  readonly side = input.required<Side>();
  readonly needsAttention = input(false);
  readonly touched = input(false);
  readonly invalid = input(false);
  readonly choose = output();

  protected readonly look = computed(() => LOOKS[this.side()]);
  /** A place that comes from a quote has no name yet. */
  protected readonly heading = computed(() => {
    const party = this.value();
    return party ? party.address.name || party.ctryNm : this.translate.instant(this.look().placeholder);
  });

  protected readonly lines = computed(() => {
    const party = this.value();
    if (!party) return '';
    const { lines, phones } = this.write({ ...party.address, ctryNm: party.ctryNm });
    const advice = this.needsAttention() ? [this.translate.instant('shipping_completeAddress')] : [];
    return [...lines, ...phones.map(leftToRight), ...advice].join('\n');
  });

  focus(options?: FocusOptions): void {
    this.button().nativeElement.focus(options);
  }
}
