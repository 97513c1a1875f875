import { Component, inject, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Overlays } from '@app/ui/navigation/overlays';
import { ButtonBarComponent } from '@app/ui/parts/button-bar.component';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { DrawerFrameComponent } from '@app/ui/parts/drawer-frame.component';

/** The whole aviation security notice, as markup from the backend. */
@Component({
  selector: 'app-shipment-creation-pickup-tsa-drawer',
  imports: [ButtonBarComponent, ButtonComponent, DrawerFrameComponent, TranslatePipe],
  template: `
    <app-drawer-frame [heading]="'schedulepickup_tsa_title' | translate">
      <div class="prose" [innerHTML]="data().TSADetails"></div>
      <app-button-bar>
        <button appButton (click)="overlays.close('shipment-creation-pickup-tsa-drawer')">{{ 'common_labelOk' | translate }}</button>
      </app-button-bar>
    </app-drawer-frame>
  `,
})
export class ShipmentCreationPickupTsaDrawerPage {
  protected readonly overlays = inject(Overlays);

  readonly data = input.required<{ TSADetails: string }>();
}
