import { Component, effect, ElementRef, inject, input, viewChild } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import JsBarcode from 'jsbarcode';
import { Globals } from '@app/core/globals/globals';

const USUAL_FORMAT = 'CODE128';

/** Scanners need black on white, also in the dark look, and ten modules of white at both ends. */
const LOOK = { displayValue: false, height: 80, width: 3, marginLeft: 30, marginRight: 30, lineColor: '#000', background: '#fff' };

/** A reference number for the scanner of a service point. */
@Component({
  selector: 'app-barcode',
  imports: [TranslatePipe],
  template: `<svg #barCode role="img" [attr.aria-label]="'created_barcode' | translate"></svg>`,
  styles: `
    svg {
      display: block;
      max-inline-size: 100%;
      block-size: auto;
      margin-inline: auto;
      border-radius: var(--r-field);
    }
  `,
})
export class BarcodeComponent {
  private readonly globals = inject(Globals);
  private readonly barCode = viewChild.required<ElementRef<SVGElement>>('barCode');

  readonly value = input.required<string>();

  constructor() {
    effect(() => {
      try {
        this.draw(this.globals.generalSettings().shipmentCreationBarcodeType || USUAL_FORMAT);
      } catch (error) {
        console.error("The reference number doesn't fit the country's barcode format", error);
        this.draw(USUAL_FORMAT);
      }
    });
  }

  private draw(format: string): void {
    JsBarcode(this.barCode().nativeElement, this.value(), { ...LOOK, format });
  }
}
