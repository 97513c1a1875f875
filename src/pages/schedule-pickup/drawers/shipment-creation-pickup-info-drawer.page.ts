import { Component, inject } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Overlays } from '@app/ui/navigation/overlays';
import { ButtonBarComponent } from '@app/ui/parts/button-bar.component';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { DrawerFrameComponent } from '@app/ui/parts/drawer-frame.component';
import { RowComponent } from '@app/ui/parts/row.component';

const WAYS = [
  { icon: 'pickup', title: 'clickflow_pickupinfo_courierpickuptitle', text: 'clickflow_pickupinfo_courierpickupdesc' },
  { icon: 'store', title: 'clickflow_pickupinfo_dropoffsptitle', text: 'clickflow_pickupinfo_dropoffspdesc' },
  { icon: 'calendar', title: 'clickflow_pickupinfo_regularcourierpickuptitle', text: 'clickflow_pickupinfo_regularcourierpickupdesc' },
  { icon: 'phone', title: 'clickflow_pickupinfo_callcustomertitle', text: 'clickflow_pickupinfo_callcustomerdesc' },
] as const;

/** Explains the ways in which a shipment can be handed over. */
@Component({
  selector: 'app-shipment-creation-pickup-info-drawer',
  imports: [ButtonBarComponent, ButtonComponent, DrawerFrameComponent, RowComponent, TranslatePipe],
  template: `
    <app-drawer-frame [heading]="'clickflow_pickupinfo_title' | translate">
      @for (way of ways; track way) {
        <div appRow [icon]="way.icon" [heading]="way.title | translate" [text]="way.text | translate"></div>
      }
      <app-button-bar>
        <button appButton (click)="overlays.close('shipment-creation-pickup-info-drawer')">{{ 'common_labelOk' | translate }}</button>
      </app-button-bar>
    </app-drawer-frame>
  `,
})
export class ShipmentCreationPickupInfoDrawerPage {
  protected readonly overlays = inject(Overlays);
  protected readonly ways = WAYS;
}
