import { Component, inject } from '@angular/core';
import { PaymentMethods } from './payment-methods';

/** The logos of the ways to pay online, side by side. The page provides `PaymentMethods`. */
@Component({
  selector: 'app-payment-logos',
  template: `
    @for (logo of logos(); track $index) {
      <img [src]="logo.address" [alt]="logo.name" />
    }
  `,
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      gap: 8px;
      margin-block-start: 6px;
    }
    img {
      max-inline-size: 45px;
      max-block-size: 40px;
    }
  `,
})
export class PaymentLogosComponent {
  protected readonly logos = inject(PaymentMethods).logos;
}
