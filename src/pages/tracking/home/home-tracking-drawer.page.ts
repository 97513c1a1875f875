import { Component, inject } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { TrackingHelp } from '@app/services/tracking/tracking-help.service';
import { Overlays } from '@app/ui/navigation/overlays';
import { ButtonBarComponent } from '@app/ui/parts/button-bar.component';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { DrawerFrameComponent } from '@app/ui/parts/drawer-frame.component';
import { IconComponent } from '@app/ui/parts/icon.component';

/** Explains what a tracking number looks like, and leads to the web page that tells the other kinds. */
@Component({
  selector: 'app-home-tracking-drawer',
  imports: [ButtonBarComponent, ButtonComponent, DrawerFrameComponent, IconComponent, TranslatePipe],
  template: `
    <app-drawer-frame [heading]="'tracking_trackingNumber' | translate">
      <p class="center"><app-icon name="barcode" [size]="72" /></p>
      <p class="center">{{ 'tracking_numberInfo' | translate }}</p>
      <button appButton look="link" (click)="help.launch()">{{ 'tracking_identifiers' | translate }}</button>
      <app-button-bar>
        <button appButton (click)="goBack()">{{ 'common_labelOk' | translate }}</button>
      </app-button-bar>
    </app-drawer-frame>
  `,
})
export class HomeTrackingDrawerPage {
  private readonly overlays = inject(Overlays);
  protected readonly help = inject(TrackingHelp);

  protected goBack(): Promise<void> {
    return this.overlays.close('home-tracking-drawer');
  }
}
