import { Injectable } from '@angular/core';
import { AppConstants } from '../../core/constants/app-constants';
import { Feature } from '../../core/records/feature';
import { BaseDao } from '../base.dao';
import { FEATURES } from '../schema/reference-tables';

/** What the app offers in the user's country. */
@Injectable({ providedIn: 'root' })
export class FeatureDao extends BaseDao {
  /** Replaces all features. */
  saveOrUpdate(features: readonly Feature[]): Promise<'success'> {
    return this.replaceRows(FEATURES, features);
  }

  /** Whether the lists of shipments to and from the user are on; nothing when the country says neither. */
  async getFromMEToMEShipmentSettings(): Promise<{ receiveShipment: boolean; sentShipment: boolean } | undefined> {
    const codes = [AppConstants.FEATURE_CODE_RECEIVESHIPMENT, AppConstants.FEATURE_CODE_SENTSHIPMENT];
    const features = await this.records<Feature>('SELECT * FROM FEATURES WHERE code IN (?, ?)', codes);
    if (!features.length) return undefined;
    const [receiveShipment, sentShipment] = codes.map((code) =>
      features.some((feature) => feature.code === code && feature.active === 'Y'),
    );
    return { receiveShipment, sentShipment };
  }
}
