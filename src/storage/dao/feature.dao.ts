import { Injectable } from '@angular/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { Feature } from '@app/core/records/feature';
import { BaseDao } from '../base.dao';
import { FEATURES } from '../schema/reference-tables';

type NumberedFeature = Omit<Feature, 'seq'> & { seq: number };

/** What the app offers in the user's country. */
@Injectable({ providedIn: 'root' })
export class FeatureDao extends BaseDao {
  /** Replaces all features. */
  saveOrUpdate(features: readonly Feature[]): Promise<'success'> {
    return this.replaceRows(FEATURES, features);
  }

  hasFeatures(): Promise<boolean> {
    return this.holds(FEATURES);
  }

  /** Whether the feature is on; yes when that can't be read, or a fault of the database would take it from everybody. */
  async findCountryBaseFeatureStatus(code: string): Promise<boolean> {
    try {
      return !!(await this.activeFeature(code));
    } catch (error) {
      console.error(`The feature "${code}" couldn't be looked up`, error);
      return true;
    }
  }

  /** The feature while it is on, for who wants to mark it as new; null also when it can't be read. */
  async findCountryBaseFeatureIsNewStatus(code: string): Promise<NumberedFeature | null> {
    try {
      const feature = await this.activeFeature(code);
      return feature ? { ...feature, seq: Number(feature.seq ?? 0) } : null;
    } catch (error) {
      console.error(`The feature "${code}" couldn't be read`, error);
      return null;
    }
  }

  /** The features that the side menu leads to, in the order in which the backend sent them. */
  getMenuFeatures(): Promise<Feature[]> {
    return this.records(`SELECT * FROM FEATURES WHERE isMenu = 'Y' AND active = 'Y' ORDER BY rowid`);
  }

  async retreiveNotificationCenterStatus(): Promise<boolean> {
    return !!(await this.activeFeature(AppConstants.FEATURE_CODE_NOTIFICATIONCENTER));
  }

  /** The billing portal is on only while the side menu leads to it. */
  async retrieveInvoraStatus(): Promise<boolean> {
    return (await this.activeFeature(AppConstants.FEATURE_CODE_INVORA))?.isMenu === 'Y';
  }

  async findCountryDeliveryPreference(): Promise<boolean> {
    return !!(await this.activeFeature(AppConstants.FEATURES_DELIVERY_PREFERENCE));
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

  private async activeFeature(code: string): Promise<Feature | undefined> {
    const [feature] = await this.records<Feature>(`SELECT * FROM FEATURES WHERE code = ? AND active = 'Y'`, [code]);
    return feature;
  }
}
