import { inject, Injectable } from '@angular/core';
import * as AppConstants from '@app/core/constants/app-constants';
import * as SyncModules from '@app/core/constants/sync-module-names';
import { Globals } from '@app/core/globals/globals';
import { LegalInfo } from '@app/core/records/legal-info';
import { ReferenceDao } from '../reference.dao';
import { LEGAL } from '../schema/reference-tables';

/** One document of each type: the country's own before the one for all countries, then the user's language before English. */
const BEST_OF_EACH_TYPE = `
  SELECT _id, countryCd, languageCd, link, legalTxt, type, description, seq, description AS title, 0 AS sortOrder
  FROM (
    SELECT *, row_number() OVER (PARTITION BY type ORDER BY countryCd = ?1 DESC, languageCd = ?2 DESC, rowid) AS place
    FROM TBL_LEGALS
    WHERE countryCd IN (?1, 'ALL') AND languageCd IN (?2, ?3) AND (coalesce(legalTxt, '') <> '') = ?4
  )
  WHERE place = 1
  ORDER BY CAST(seq AS NUMERIC)`;

/** Legal documents, for each country and language. */
@Injectable({ providedIn: 'root' })
export class LegalsDao extends ReferenceDao {
  private readonly globals = inject(Globals);

  /** Replaces all documents. */
  saveOrUpdate(documents: readonly Omit<LegalInfo, 'title' | 'sortOrder'>[]): Promise<'success'> {
    return this.replaceRows(LEGAL, documents);
  }

  /** The documents for the user's country and language: those with a text, or those that are only linked. */
  getLegalsDetails(withText: boolean): Promise<LegalInfo[]> {
    const { userCountryCd, userLanguageCode } = this.globals.currentUser();
    return this.recordsOf(SyncModules.LEGALINFO, BEST_OF_EACH_TYPE, [
      userCountryCd,
      userLanguageCode,
      AppConstants.ENGLISH_LAN_CODE,
      Number(withText),
    ]);
  }
}
