import { inject, Injectable } from '@angular/core';
import { PAGE_RATESANDTRANSIT } from '@app/core/constants/page-markers';
import { RATESPACKAGES } from '@app/core/constants/sync-module-names';
import { Globals } from '@app/core/globals/globals';
import { injectLater } from '@app/core/inject-later';
import { patiently } from '@app/core/look-up';
import { toIndicator } from '@app/core/records/indicator';
import { Package, PackageOffer, setBoxTitleLocale } from '@app/core/records/package';
import { ReferenceOperations } from '@app/services/backend/reference-operations.service';
import { GenericService } from '@app/services/country/generic.service';
import { CrashLog } from '@app/telemetry/crash-log';
import { isOwnSize } from './package-line';

const HOLDS = { package: ['1', '3'], document: ['2', '3'] };

/** The package types that somebody can choose for a quote or a shipment. */
@Injectable({ providedIn: 'root' })
export class PackageTypes {
  private readonly crashLog = inject(CrashLog);
  private readonly dataSets = injectLater(() => import('@app/services/sync/data-sets').then((m) => m.DataSets));
  private readonly generic = inject(GenericService);
  private readonly globals = inject(Globals);
  private readonly references = inject(ReferenceOperations);
  private refreshing: Promise<unknown> = Promise.resolve();

  /** Fetches the origin's types for the offer's category. Nobody has to wait for it: `offered` does. */
  refresh({ originCd, shipmentCategory = 'ALL' }: PackageOffer): void {
    this.globals.setGeneralSettings({ countryRatesShipmentCategory: shipmentCategory });
    this.refreshing = patiently(async () => (await this.dataSets()).refresh(RATESPACKAGES, originCd)).catch((error: unknown) =>
      console.error('The package types are those that the phone has', error),
    );
  }

  /** The user's own packaging first, then the boxes by title. None when they can't be read. */
  async offered(offer: PackageOffer, isAccountUser: boolean): Promise<Package[]> {
    try {
      const types = await this.ofOrigin(offer, isAccountUser);
      return types.filter(({ shipmentType }) => HOLDS[offer.typeOfShipment].includes(shipmentType)).sort(ownSizeFirst);
    } catch (error) {
      this.crashLog.logError(PAGE_RATESANDTRANSIT, 'RatesAndTransit:initPackageList()', error);
      return [];
    }
  }

  private async ofOrigin({ originCd, shipmentCategory = 'ALL', isMXWalkFlow }: PackageOffer, isAccountUser: boolean): Promise<Package[]> {
    const { userLanguageCode = '' } = this.globals.currentUser();
    if (isMXWalkFlow && originCd !== this.globals.countryCd()) {
      const types = await this.references.getAvailablePackages(originCd, 'walkFlow');
      return types.map((type) =>
        setBoxTitleLocale({ ...type, shipmentCategory: type.shipmentCategory ?? '' }, userLanguageCode, type.label),
      );
    }

    await this.refreshing;
    // The carrier's boxes are for customers with an account, and for those who come to a service point.
    const customizableOnly = !isAccountUser && shipmentCategory !== 'walkFlow';
    const types = await this.generic.getPackages(originCd, userLanguageCode, toIndicator(customizableOnly));
    // Mexico lists its types once for each way of shipping.
    const flow = (isMXWalkFlow || originCd === 'MX') && (isMXWalkFlow || shipmentCategory === 'walkFlow' ? 'walkFlow' : 'clickFlow');
    return flow ? types.filter((type) => type.shipmentCategory === flow) : types;
  }
}

function ownSizeFirst(a: Package, b: Package): number {
  const [first, second] = [a.box_title_locale ?? '', b.box_title_locale ?? ''];
  const byTitle = Number(first > second) - Number(first < second);
  return Number(isOwnSize(b)) - Number(isOwnSize(a)) || (isOwnSize(a) ? -byTitle : byTitle);
}
