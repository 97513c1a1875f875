import { Component, inject } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Overlays } from '@app/ui/navigation/overlays';
import { ButtonBarComponent } from '@app/ui/parts/button-bar.component';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { DrawerFrameComponent } from '@app/ui/parts/drawer-frame.component';

/** Explains the emergency surcharge. */
@Component({
  selector: 'app-shipment-creation-emergency-info-drawer',
  imports: [ButtonBarComponent, ButtonComponent, DrawerFrameComponent, TranslatePipe],
  template: `
    <app-drawer-frame [heading]="'walkflow_EmergencyInfoDrawerTitle' | translate">
      <div class="prose" [innerHTML]="'walkflow_EmergencyInfoDrawerDesc' | translate"></div>
      <app-button-bar>
        <button appButton (click)="goBack()">{{ 'common_labelOk' | translate }}</button>
      </app-button-bar>
    </app-drawer-frame>
  `,
})
export class ShipmentCreationEmergencyInfoDrawerPage {
  private readonly overlays = inject(Overlays);

  protected goBack(): Promise<void> {
    return this.overlays.close('shipment-creation-emergency-info-drawer');
  }
}
