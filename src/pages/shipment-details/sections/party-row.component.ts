import { Component, computed, ElementRef, inject, input, model, output, viewChild } from '@angular/core';
import { FormValueControl } from '@angular/forms/signals';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { OTHER_PHONE_TEL } from '@app/core/constants/address-fields';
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
    const { address } = party;
    const division = address.showState === 'Y' ? [address.ctryDivNm, address.suburb] : [address.suburb, address.ctryDivNm];
    return [
      listed(address.addLn1, address.addLn2, address.addLn3),
      listed(address.ctyNm, ...division, address.postCd, party.ctryNm),
      address.email,
      this.phone(address.phoneNo, address.phoneType, address.extension),
      this.phone(address.phoneNoOther, address.phoneNoOtherType, address.phoneNoOtherExtension),
      this.needsAttention() && this.translate.instant('shipping_completeAddress'),
    ]
      .filter(Boolean)
      .join('\n');
  });

  focus(options?: FocusOptions): void {
    this.button().nativeElement.focus(options);
  }

  /** The marks around it keep the number running from left to right in every language. */
  private phone(number?: string, type?: string, extension?: string): string {
    const extra = type === OTHER_PHONE_TEL && extension ? ` (${this.translate.instant('addressbook_phoneExtension')}: ${extension})` : '';
    return number ? `\u2066${number}${extra}\u2069` : '';
  }
}

const listed = (...parts: string[]): string => parts.filter(Boolean).join(', ');
