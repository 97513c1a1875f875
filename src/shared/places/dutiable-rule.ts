import { inject, Injectable } from '@angular/core';
import { Globals } from '@app/core/globals/globals';
import { LocObj } from '@app/core/records/rates';
import { RatesService } from '@app/services/shipping/rates.service';

/** Where a shipment starts or ends. */
export interface LaneEnd extends Pick<LocObj, 'ctryCd' | 'ctyNm' | 'zip'> {
  /** The service area, as the check of the place has told it. */
  srvACd?: string;
}

export interface Duty {
  isDutiable: boolean;
  /** The goods cross a border within the EU, and no customs. */
  intraEUCountriesSelected: boolean;
}

/** Documents, and goods that stay in their country. */
export const DUTY_FREE: Duty = { isDutiable: false, intraEUCountriesSelected: false };
const DUTIABLE: Duty = { isDutiable: true, intraEUCountriesSelected: false };
const INTRA_EU: Duty = { isDutiable: false, intraEUCountriesSelected: true };

export const isDomestic = (from: Pick<LaneEnd, 'ctryCd'>, to: Pick<LaneEnd, 'ctryCd'>): boolean =>
  from.ctryCd.toUpperCase() === to.ctryCd.toUpperCase();

/** Decides whether goods go through customs between two places. Documents never do. */
@Injectable({ providedIn: 'root' })
export class DutiableRule {
  private readonly globals = inject(Globals);
  private readonly rates = inject(RatesService);
  private euCountries: string[] = [];

  /** Fails when the backend can't tell: goods mustn't go through customs for a lost answer, nor past them. */
  async decide(from: LaneEnd, to: LaneEnd): Promise<Duty> {
    if (isDomestic(from, to)) return this.entersNorthernIreland(from, to) ? DUTIABLE : DUTY_FREE;

    const countries = await this.intraEUCountries();
    if (![from, to].every(({ ctryCd }) => countries.includes(ctryCd.toUpperCase()))) return DUTIABLE;

    // Islands and exclaves of EU countries can lie outside the customs union.
    const status = await this.rates.getSplIntraEUStatus([placeOf(from), placeOf(to)]);
    return status?.dutiable === 'N' ? INTRA_EU : DUTIABLE;
  }

  /** The codes of the EU's countries. */
  async intraEUCountries(): Promise<string[]> {
    if (!this.euCountries.length) this.euCountries = (await this.rates.getIntraEUCountries()).map(({ CtryCd }) => CtryCd.toUpperCase());
    return this.euCountries;
  }

  /** The one domestic lane with customs. A place whose service area is unknown counts as lying in Northern Ireland. */
  entersNorthernIreland(from: LaneEnd, to: LaneEnd): boolean {
    const areas = this.globals.generalSettings().serviceArea_NI ?? '';
    const isListed = ({ srvACd = '' }: LaneEnd) => areas.includes(srvACd);
    return isDomestic(from, to) && from.ctryCd.toUpperCase() === 'GB' && isListed(to) && !isListed(from);
  }
}

const placeOf = ({ ctryCd, ctyNm, zip }: LaneEnd) => ({ ctryCd, ctyNm, zip });
