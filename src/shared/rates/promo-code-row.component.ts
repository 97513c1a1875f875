import { Component, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { IconComponent } from '@app/ui/parts/icon.component';
import { NoticeComponent } from '@app/ui/parts/notice.component';

/** Offers to enter a promo code, or shows the applied one with the way to remove it. */
@Component({
  selector: 'app-promo-code-row',
  imports: [ButtonComponent, IconComponent, NoticeComponent, TranslatePipe],
  template: `
    @if (promoCode(); as promoCode) {
      <app-notice tone="good" role="status">
        {{
          (discount() ? 'promo_appliedWithDiscount' : 'promo_appliedNoDiscount')
            | translate: { promoCode, promoCodeDiscount: discount() + '%' }
        }}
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
  /** By how many percent the prices are lower with the code, where both are known. The code's own name promises nothing. */
  readonly discount = input<number>();
  readonly add = output();
  readonly remove = output();
}
