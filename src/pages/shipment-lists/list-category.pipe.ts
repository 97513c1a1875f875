import { inject, Pipe, PipeTransform } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { ShipmentsCategory } from '../../core/records/shipment';
import { ShipmentDates } from '../../services/shipment-dates.service';

/** What a group of shipments is called: by its day, or by what has become of them. */
@Pipe({ name: 'listCategory', pure: false })
export class ListCategoryPipe implements PipeTransform {
  private readonly dates = inject(ShipmentDates);
  private readonly translate = inject(TranslateService);

  transform({ shipmentsCategory, shipmentsCategoryType }: ShipmentsCategory): string {
    if (shipmentsCategoryType === 's') return this.translate.instant(shipmentsCategory);
    return shipmentsCategory ? this.dates.getParsedDate(shipmentsCategory, 1, 'short') : this.translate.instant('tome_noDate');
  }
}
