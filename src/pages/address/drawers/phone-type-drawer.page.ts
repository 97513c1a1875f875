/*
 * Asks whether a phone number is a mobile or a landline one. It keeps no choice of its own: a tap
 * closes the drawer, and the code travels to the opener as the result of closing.
 */
import { Component, inject } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Overlays } from '@app/ui/navigation/overlays';
import { PhoneType } from '@app/ui/navigation/screens/address.screens';
import { DrawerFrameComponent } from '@app/ui/parts/drawer-frame.component';
import { RowComponent } from '@app/ui/parts/row.component';

@Component({
  selector: 'app-phone-type-drawer',
  imports: [DrawerFrameComponent, RowComponent, TranslatePipe],
  template: `
    <app-drawer-frame [heading]="'walkflow_phone_type' | translate">
      <button appRow icon="mobile" [heading]="'clickflow_mobilePhone' | translate" (click)="pick('MOB')"></button>
      <button appRow icon="phone" [heading]="'clickflow_landlinePhone' | translate" (click)="pick('TEL')"></button>
    </app-drawer-frame>
  `,
})
export class PhoneTypeDrawerPage {
  private readonly overlays = inject(Overlays);

  protected pick(code: PhoneType): Promise<void> {
    // The code is wrapped in an object, so a tap on the first row yields `{ code: 'MOB' }`.
    return this.overlays.close('phone-type-drawer', { code });
  }
}
