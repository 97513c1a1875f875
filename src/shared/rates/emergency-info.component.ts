import { Component, computed, inject, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Overlays } from '@app/ui/navigation/overlays';
import { IconComponent } from '@app/ui/parts/icon.component';
import { checkEmergencyService } from './charge-lines';

/** Stands behind the name of a charge; for an emergency surcharge it is a button that explains it. */
@Component({
  selector: 'app-emergency-info',
  imports: [IconComponent, TranslatePipe],
  template: `
    @if (isEmergency()) {
      <button type="button" [attr.aria-label]="'rates_aboutSurcharge' | translate" (click)="openEmergencyInfo()">
        <app-icon name="info" [size]="18" />
      </button>
    }
  `,
  styles: `
    button {
      display: inline-flex;
      margin: -12px -6px;
      padding: 12px;
      color: var(--link, var(--accent));
      vertical-align: middle;
    }
  `,
})
export class EmergencyInfoComponent {
  private readonly overlays = inject(Overlays);

  readonly code = input<string>();

  protected readonly isEmergency = computed(() => checkEmergencyService(this.code()));

  protected async openEmergencyInfo(): Promise<void> {
    await this.overlays.drawer('shipment-creation-emergency-info-drawer');
  }
}
