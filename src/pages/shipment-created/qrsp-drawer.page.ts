import { Component, computed, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { unFormat } from '@app/core/utils/string-util';
import { InfoDrawerComponent } from '@app/ui/parts/info-drawer.component';

/** Explains how a shipment is dropped off with a QR code instead of a label. */
@Component({
  selector: 'app-shipment-creation-qrsp-drawer',
  imports: [InfoDrawerComponent, TranslatePipe],
  template: `
    <app-info-drawer [heading]="'clickflow_qrServicePointInfoTitle' | translate">
      <p>{{ 'created_qrServicePointInfo' | translate }}</p>
      @if (distance(); as maxDistance) {
        <p>{{ 'clickflow_qrServicePointInfoDesc' | translate: { maxDistance } }}</p>
      }
    </app-info-drawer>
  `,
})
export class ShipmentCreationQrspDrawerPage {
  /** In metres. */
  readonly maxDistance = input<string | number>('');
  /** The unit of the service point's own distance, which isn't shown here. */
  readonly weightUOM = input<'km' | 'mi'>();

  /** Grouped as the language does it: to a German, "10,000" is ten. */
  protected readonly distance = computed(() => {
    const metres = parseInt(unFormat(this.maxDistance(), false), 10);
    return metres ? metres.toLocaleString(document.documentElement.lang || 'en', { numberingSystem: 'latn' }) : '';
  });
}
