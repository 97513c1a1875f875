import { inject, Injectable } from '@angular/core';
import * as AppConstants from '../../core/constants/app-constants';
import { Events } from '../../core/events';
import { Globals } from '../../core/globals/globals';
import { CommonService } from '../common.service';

/** How numbers are written in the user's country. */
@Injectable({ providedIn: 'root' })
export class DecimalSettings {
  private readonly common = inject(CommonService);
  private readonly events = inject(Events);
  private readonly globals = inject(Globals);

  /** Never fails: without an answer numbers have a dot. */
  async getDecimalSettings(): Promise<void> {
    const countryCd = this.globals.currentUser().userCountryCd ?? '';
    try {
      const settings = await this.common.getShipmentDecimalsSettings(countryCd);
      this.globals.setDecimalSeparatorType(settings?.decimalSeparator);
      this.globals.setOverwriteDecimal(settings?.overwriteDecimal);
      this.events.publish(AppConstants.EVENT_DECIMALSETTINGS);
    } catch {
      this.globals.setDecimalSeparatorType(AppConstants.DECIMALSEPARATOR_DOT);
    }
  }
}
