import { Component, computed, inject, linkedSignal } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { ACTION_CLICK_SHIPMENT_TYPE_INFO } from '@app/core/constants/analytics-actions';
import { Globals } from '@app/core/globals/globals';
import { Overlays } from '@app/ui/navigation/overlays';
import { ErrorLineComponent } from '@app/ui/parts/error-line.component';
import { IconButtonComponent } from '@app/ui/parts/icon-button.component';
import { NoticeComponent } from '@app/ui/parts/notice.component';
import { SegmentComponent } from '@app/ui/parts/segment.component';
import { ShipmentAnalytics } from '../form/shipment-analytics';
import { ShipmentEntries } from '../form/shipment-entries';
import { ShipmentFlow } from '../form/shipment-flow';
import { ShipmentForm } from '../form/shipment-form';
import { ShipmentKind } from '../form/shipment-kind';

/** Documents or packages; at the counter in Mexico also domestic or international, and export or import. */
@Component({
  selector: 'app-kind-section',
  imports: [ErrorLineComponent, IconButtonComponent, NoticeComponent, SegmentComponent, TranslatePipe],
  templateUrl: './kind-section.component.html',
  host: { class: 'stack' },
})
export class KindSectionComponent {
  private readonly analytics = inject(ShipmentAnalytics);
  private readonly entries = inject(ShipmentEntries);
  private readonly overlays = inject(Overlays);
  private readonly settings = inject(Globals).generalSettings;

  protected readonly fields = inject(ShipmentForm).fields;
  protected readonly kind = inject(ShipmentKind);
  protected readonly onlyType = inject(ShipmentFlow).onlyType;
  protected readonly showExportImportInfo = computed(() => this.settings().shipmentCreationShowExportImportInfo === 'Y');

  // A tapped choice shows at once, but becomes an entry only when the user has agreed to what it costs.
  protected readonly type = linkedSignal(this.entries.typeOfShipment);
  protected readonly reach = linkedSignal(this.entries.of('reach'));
  protected readonly direction = linkedSignal(this.entries.of('direction'));

  protected async showWhatHolds(change: Promise<void>): Promise<void> {
    await change;
    const { typeOfShipment, reach, direction } = this.entries.model();
    this.type.set(typeOfShipment);
    this.reach.set(reach);
    this.direction.set(direction);
  }

  protected shipmentTypeInfo(): Promise<void> {
    this.analytics.trackAction(ACTION_CLICK_SHIPMENT_TYPE_INFO);
    return this.overlays.drawer('shipment-type-info-drawer');
  }

  protected shipmentExportImportInfo(): Promise<void> {
    return this.overlays.drawer('shipment-export-import-info-drawer');
  }
}
