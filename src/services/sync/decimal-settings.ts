import { inject, Injectable } from '@angular/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { Globals } from '@app/core/globals/globals';
import { Latest } from '@app/core/latest';
import { CommonService } from '@app/services/country/common.service';

/** How numbers are written in the user's country. */
@Injectable({ providedIn: 'root' })
export class DecimalSettings {
  private readonly common = inject(CommonService);
  private readonly globals = inject(Globals);
  private readonly latest = new Latest();

  /** Never fails: without an answer numbers have a dot. An overtaken answer is dropped: it may be for the country before. */
  async getDecimalSettings(): Promise<void> {
    const call = this.latest.next();
    try {
      const settings = await this.common.getShipmentDecimalsSettings(this.globals.countryCd());
      if (call.aborted) return;
      this.globals.setDecimalSeparatorType(settings?.decimalSeparator);
      this.globals.setOverwriteDecimal(settings?.overwriteDecimal);
    } catch {
      if (!call.aborted) this.globals.setDecimalSeparatorType(AppConstants.DECIMALSEPARATOR_DOT);
    }
  }
}
