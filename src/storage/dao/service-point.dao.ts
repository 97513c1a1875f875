import { Injectable } from '@angular/core';
import * as SyncModules from '@app/core/constants/sync-module-names';
import { ServicePoint } from '@app/core/records/service-point';
import { ReferenceDao } from '../reference.dao';
import { SERVICEPOINT_LISTING } from '../schema/reference-tables';
import { containing } from '../search';

const SEARCHED = ['ctyNm', 'state', 'postCd', 'addLn1', 'addLn2', 'addLn3', 'svpName', 'suburb']
  .map((column) => `${column} GLOB ?1`)
  .join(' OR ');

/** The service points of one country at a time, in the order of their states. */
@Injectable({ providedIn: 'root' })
export class ServicePointDao extends ReferenceDao {
  /** Replaces all service points. */
  saveOrUpdateCountryServicePointListing(servicePoints: readonly ServicePoint[]): Promise<'success'> {
    return this.replaceRows(SERVICEPOINT_LISTING, servicePoints);
  }

  hasServicePointsIn(countryCd: string): Promise<boolean> {
    return this.holds(SERVICEPOINT_LISTING, 'countryCd = ?', [countryCd]);
  }

  getCountryServicePointListing(countryCd: string): Promise<ServicePoint[]> {
    return this.recordsOf(SyncModules.SERVICEPOINTLIST, 'SELECT * FROM TBL_COUNTRY_SVP_LISTING WHERE countryCd = ? ORDER BY state, rowid', [
      countryCd,
    ]);
  }

  /** Those whose name or address holds the text, in any letter case; "%" and "_" stand for any characters. */
  getCountryServicePointListingSearch(countryCd: string, text: string): Promise<ServicePoint[]> {
    const query = `SELECT * FROM TBL_COUNTRY_SVP_LISTING WHERE countryCd = ?2 AND (${SEARCHED}) ORDER BY state, rowid`;
    return this.recordsOf(SyncModules.SERVICEPOINTLIST, query, [containing(text), countryCd]);
  }
}
