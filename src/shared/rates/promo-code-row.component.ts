import { Component, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { IconComponent } from '@app/ui/parts/icon.component';
import { NoticeComponent } from '@app/ui/parts/notice.component';

/** Offers to enter a promo code, or shows the applied one with the way to remove it. What it takes off, the prices show. */
@Component({
  selector: 'app-promo-code-row',
  imports: [ButtonComponent, IconComponent, NoticeComponent, TranslatePipe],
  template: `
    @if (promoCode(); as promoCode) {
      <app-notice tone="good" role="status">
        {{ 'promo_appliedNoDiscount' | translate: { promoCode } }}
        <button appButton look="link" (click)="remove.emit()">{{ 'promo_remove' | translate }}</button>
      </app-notice>
    } @else {
      <button appButton look="link" class="add" (click)="add.emit()">
        <app-icon name="plus" [size]="18" />{{ 'promo_havePromoCode' | translate }}
      </button>
    }
  `,
  styles: `
    .add {
      gap: 6px;
      margin: 6px 4px;
    }
  `,
})
export class PromoCodeRowComponent {
  readonly promoCode = input.required<string>();
  readonly add = output();
  readonly remove = output();
}
