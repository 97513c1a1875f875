import { inject, Injectable } from '@angular/core';
import { Globals } from '@app/core/globals/globals';
import { ServicePoint, ServicePointsGroupData } from '@app/core/records/service-point';
import { ServicePointDao } from '@app/storage/dao/service-point.dao';
import { grouped } from '@app/core/utils/grouped';

/** The stored service points of the user's country, by state. */
@Injectable({ providedIn: 'root' })
export class ServicePointListsService {
  private readonly globals = inject(Globals);
  private readonly servicePoints = inject(ServicePointDao);

  async getCountryServicePointListingOffline(): Promise<ServicePointsGroupData> {
    return byState(await this.servicePoints.getCountryServicePointListing(this.globals.countryCd()));
  }

  /** Those whose name or address holds the text. */
  async getCountryServicePointListingOfflineSearch(text: string): Promise<ServicePointsGroupData> {
    return byState(await this.servicePoints.getCountryServicePointListingSearch(this.globals.countryCd(), text));
  }
}

function byState(servicePoints: ServicePoint[]): ServicePointsGroupData {
  const groups = grouped(servicePoints, ({ state }) => state);
  return { servicePointsGroup: groups.map((servicePointDetailsList) => ({ servicePointDetailsList })) };
}
