import { Injectable } from '@angular/core';
import { LanguageJson } from '@app/core/records/language-json';
import { BaseDao } from '../base.dao';
import { LANGUAGEJSON } from '../schema/reference-tables';

/** Label sets received from the backend. A set is JSON text, stored as a JSON string. */
@Injectable({ providedIn: 'root' })
export class LanguageJsonDao extends BaseDao {
  saveOrUpdateLanguageJson({ langCd, langLbls }: LanguageJson): Promise<'success'> {
    return this.storeRows(LANGUAGEJSON, [{ langCd, langLbls: JSON.stringify(langLbls) }]);
  }

  /** An empty record when there is no set of the language. */
  async getLanguageJsons(langCd: string): Promise<LanguageJson> {
    const [set] = await this.sets('SELECT * FROM TBL_LANGUAGEJSON WHERE langCd = ?', [langCd]);
    return set ?? { langCd: '', langLbls: '' };
  }

  getLanguageJsonsAll(): Promise<LanguageJson[]> {
    return this.sets('SELECT * FROM TBL_LANGUAGEJSON ORDER BY rowid');
  }

  private async sets(query: string, values?: readonly string[]): Promise<LanguageJson[]> {
    const sets = await this.database.all<LanguageJson>(query, values);
    return sets.map(({ langCd, langLbls }) => ({ langCd, langLbls: JSON.parse(langLbls) as string }));
  }
}
