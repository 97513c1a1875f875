/*
 * Keeps the package types of all countries in one table and lists those that a country offers.
 * Saving renames fields to columns and turns the titles and sizes into JSON; both public queries
 * pass a condition to one private method, which renames the columns back, parses the sizes and has
 * the title chosen for the language.
 */
import { Injectable } from '@angular/core';
import * as SyncModules from '@app/core/constants/sync-module-names';
import { Indicator } from '@app/core/records/indicator';
import { Package, setBoxTitleLocale } from '@app/core/records/package';
import { ReferenceDao } from '../reference.dao';
import { PACKAGES } from '../schema/reference-tables';

/**
 * In a row, the two sets of sizes are still JSON text.
 */
type StoredPackage = Omit<Package, 'metric' | 'imperial'> & { metric?: string; imperial?: string };

/**
 * The aliases undo the renaming on save, so a column renamed in one place must be renamed in the
 * other.
 */
const FIELDS = `id, countryCd, box_title, image_name AS box_image, metric, imperial, max_quantity AS maxQuantityOfPackaging,
  isActive AS active, isCustomizable AS customizable, isDocument, shipmentType, packageTyCd, shipmentCategory, cost, label`;

/** The package types that each country offers. */
@Injectable({ providedIn: 'root' })
export class PackageDao extends ReferenceDao {
  /** Replaces the package types of the country. */
  saveOrUpdatePackages(types: readonly Partial<Package>[], countryCd: string): Promise<'success'> {
    // The spread comes first so that the converted values below replace the fields of the same
    // name.
    const rows = types.map((type) => ({
      ...type,
      // SQLite gives the next free number, whatever other countries have.
      id: null,
      box_title: JSON.stringify(type.box_title),
      image_name: type.box_image,
      metric: JSON.stringify(type.metric),
      imperial: JSON.stringify(type.imperial),
      max_quantity: type.maxQuantityOfPackaging,
      isActive: type.active,
      isCustomizable: type.customizable,
    }));
    // The delete goes by the parameter, while the new rows carry their own countryCd, so the
    // caller has to pass types of this very country.
    return this.replaceRows(PACKAGES, rows, ['DELETE FROM TBL_PACKAGES WHERE countryCd = ?', [countryCd]]);
  }

  /** The country's package types, titled in the language; with "Y" only those whose size the user enters. */
  selectPackages(countryCd: string, languageCd: string, customizableOnly?: Indicator): Promise<Package[]> {
    return this.offered(languageCd, customizableOnly === 'Y' ? `countryCd = ? AND isCustomizable = 'Y'` : 'countryCd = ?', [countryCd]);
  }

  getPackageFilterTyCd(countryCd: string, languageCd: string, packageTyCd: string): Promise<Package[]> {
    return this.offered(languageCd, 'countryCd = ? AND packageTyCd = ?', [countryCd, packageTyCd]);
  }

  /**
   * The condition becomes part of the SQL text; values belong in `values`, one for each
   * placeholder.
   */
  private async offered(languageCd: string, condition: string, values: readonly string[]): Promise<Package[]> {
    // `IS NOT 'N'` also keeps types whose isActive is null, which `<>` would drop. A type that is
    // neither 'Y' nor 'N' in isCustomizable sorts as NULL, in SQLite ahead of 0.
    const types = await this.recordsOf<StoredPackage>(
      SyncModules.RATESPACKAGES,
      `SELECT ${FIELDS} FROM TBL_PACKAGES WHERE ${condition} AND isActive IS NOT 'N'
       ORDER BY CASE isCustomizable WHEN 'Y' THEN 0 WHEN 'N' THEN 1 END, id`,
      values,
    );
    return types.map(({ label, ...type }) =>
      setBoxTitleLocale(
        {
          ...type,
          shipmentCategory: type.shipmentCategory ?? '',
          metric: JSON.parse(type.metric ?? 'null') as Package['metric'],
          imperial: JSON.parse(type.imperial ?? 'null') as Package['imperial'],
          pieces: '1',
          packageType: '',
          dimensionLabel: 'LWH',
        },
        languageCd,
        label,
      ),
    );
  }
}
