import { inject, Injectable } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { ShipmentDates } from '@app/services/tracking/shipment-dates.service';
import { Category } from './listed-shipment';

/** What groups of shipments are called: by their day, or by what has become of them. */
@Injectable({ providedIn: 'root' })
export class CategoryNames {
  private readonly dates = inject(ShipmentDates);
  private readonly translate = inject(TranslateService);

  nameOf({ shipmentsCategory, shipmentsCategoryType, caption }: Category): string {
    if (shipmentsCategoryType === 's') return this.translate.instant(shipmentsCategory);
    const day = this.dates.getParsedDate(shipmentsCategory, 1, 'short');
    return caption ? `${this.translate.instant(caption)} · ${day}` : day;
  }
}
