import { TranslateService } from '@ngx-translate/core';
import { ShipmentPurpose } from '@app/core/records/shipment-invoice';
import { PurposeSetting } from '@app/core/records/shipment-settings';

/** A purpose in the user's language. Printed documents keep the backend's words. */
export function purposeOf(row: PurposeSetting, translate: TranslateService): ShipmentPurpose {
  return {
    label: row.labelKey ? translate.instant(row.labelKey) : (row.label ?? ''),
    exportType: row.exportType ?? '',
    tradingTransactionType: row.tradingTransactionType ?? '',
    invoiceType: row.invoiceType ?? '',
    reaForTrDsc: row.exportTypeLabel ?? '',
    purposeForPrint: row.label ?? '',
  };
}
