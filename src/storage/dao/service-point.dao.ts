import { Injectable } from '@angular/core';
import { ServicePoint } from '@app/core/records/service-point';
import { BaseDao } from '../base.dao';
import { SERVICEPOINT_LISTING } from '../schema/reference-tables';
import { containing } from '../search';

const SEARCHED = ['ctyNm', 'state', 'postCd', 'addLn1', 'addLn2', 'addLn3', 'svpName', 'suburb']
  .map((column) => `${column} GLOB ?1`)
  .join(' OR ');

/** The service points of the user's country, in the order of their states. */
@Injectable({ providedIn: 'root' })
export class ServicePointDao extends BaseDao {
  /** Replaces all service points. */
  saveOrUpdateCountryServicePointListing(servicePoints: readonly ServicePoint[]): Promise<'success'> {
    return this.replaceRows(SERVICEPOINT_LISTING, servicePoints);
  }

  hasServicePointsIn(countryCd: string): Promise<boolean> {
    return this.holds(SERVICEPOINT_LISTING, 'countryCd = ?', [countryCd]);
  }

  getCountryServicePointListing(): Promise<ServicePoint[]> {
    return this.records('SELECT * FROM TBL_COUNTRY_SVP_LISTING ORDER BY state, rowid');
  }

  /** Those whose name or address holds the text, in any letter case; "%" and "_" stand for any characters. */
  getCountryServicePointListingSearch(text: string): Promise<ServicePoint[]> {
    return this.records(`SELECT * FROM TBL_COUNTRY_SVP_LISTING WHERE ${SEARCHED} ORDER BY state, rowid`, [containing(text)]);
  }
}
