import { Component, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { CardComponent } from '@app/ui/parts/card.component';
import { IconButtonComponent } from '@app/ui/parts/icon-button.component';
import { IconComponent } from '@app/ui/parts/icon.component';

/** Offers somebody new to shipping to leave the invoice to the service point. */
@Component({
  selector: 'app-skip-offer',
  imports: [ButtonComponent, CardComponent, IconButtonComponent, IconComponent, TranslatePipe],
  template: `
    <app-card class="stack">
      <div class="row">
        <h2 class="strong grow">{{ 'walkflow_newToShipping' | translate }}</h2>
        <button appIconButton icon="close" [label]="'ui_close' | translate" (click)="decline.emit()"></button>
      </div>
      <p class="muted">{{ 'walkflow_newToShippingDesc' | translate }}</p>
      <button appButton look="link" (click)="accept.emit()">
        {{ 'walkflow_shipToServicePoint' | translate }}<app-icon name="arrow" [size]="18" />
      </button>
    </app-card>
  `,
  styles: `
    :host {
      padding: 4px var(--gutter) 12px;
      background: var(--ground);
    }
    app-card {
      --gap: 8px;
    }
    [appIconButton] {
      margin: -12px;
    }
    [appButton] {
      justify-self: start;
    }
  `,
})
export class SkipOfferComponent {
  readonly accept = output();
  readonly decline = output();
}
