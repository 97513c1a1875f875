import { inject, Injectable } from '@angular/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { Globals } from '@app/core/globals/globals';
import { GenericService } from '@app/services/country/generic.service';
import { MaintenanceNotice } from '@app/core/records/maintenance-notice';
import { Navigator } from '@app/ui/navigation/navigator';
import { Overlays } from '@app/ui/navigation/overlays';
import { CountryDetection } from './country-detection';

/** Outages of the backend, announced or under way. */
@Injectable({ providedIn: 'root' })
export class Maintenance {
  private readonly detection = inject(CountryDetection);
  private readonly globals = inject(Globals);
  private readonly navigator = inject(Navigator);
  private readonly overlays = inject(Overlays);
  private readonly service = inject(GenericService);

  /** What this user has to know: a notice for all countries, or for the one where the user is. */
  async checkServerMaintainStatus(): Promise<MaintenanceNotice | undefined> {
    const notice = await this.service.getServerMaintenanceListOnline();
    if (!notice?.countryCd || notice.countryCd === AppConstants.MAINTENANCE_ALL_COUNTRY) return notice?.countryCd ? notice : undefined;
    const countryCd = this.globals.currentUser().userCountryCd ?? (await this.detection.deviceCountry());
    return notice.countryCd.toUpperCase() === countryCd ? notice : undefined;
  }

  /** Shows the notice; true when the app can be used once it has been read. */
  async callMaintenanceScreen(maintainStatusObj: MaintenanceNotice): Promise<boolean> {
    if (maintainStatusObj.typeDownOrNotify === AppConstants.MAINTENANCE_TYPE_NOTIFY) {
      await this.overlays.page('server-maintenance', { maintainStatusObj });
      return true;
    }
    await this.overlays.closeAll();
    await this.navigator.root('/server-maintenance', { maintainStatusObj });
    return false;
  }
}
