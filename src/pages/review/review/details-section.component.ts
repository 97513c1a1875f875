import { Component, computed, inject, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Globals } from '@app/core/globals/globals';
import { DIMENSION_OTHERS_IN } from '@app/core/constants/units';
import { formatShippingDate } from '@app/core/utils/date-convert';
import { transformTitleCase } from '@app/core/utils/string-util';
import { CacheService } from '@app/services/country/cache.service';
import { PackageFormat } from '@app/shared/packages/package-format';
import { ContactLinesComponent } from '@app/shared/places/contact-lines.component';
import { RateFormats } from '@app/shared/rates/rate-formats';
import { productMasks } from '@app/shared/shipment/shipment-masks';
import { FactRowComponent } from '@app/ui/parts/fact-row.component';
import { SumLineComponent } from '@app/ui/parts/sum-line.component';
import { ColonPipe } from '@app/ui/pipes/colon.pipe';
import { FactListComponent } from './fact-list.component';
import { shipmentFacts } from './facts';
import { Review } from './review';
import { ReviewSectionComponent } from './review-section.component';
import { injectWording } from './wording';

/** When the shipment goes, from whom to whom, what it is, who pays, and with which product. */
@Component({
  selector: 'app-details-section',
  imports: [ColonPipe, ContactLinesComponent, FactListComponent, FactRowComponent, ReviewSectionComponent, SumLineComponent, TranslatePipe],
  templateUrl: './details-section.component.html',
})
export class DetailsSectionComponent {
  private readonly cache = inject(CacheService);
  private readonly globals = inject(Globals);
  private readonly packageFormat = inject(PackageFormat);
  private readonly wording = injectWording();
  protected readonly formats = inject(RateFormats);
  protected readonly review = inject(Review);

  readonly edit = output();

  private readonly shippingDay = computed(() => formatShippingDate(this.review.rates().shippingDate));
  protected readonly shippingDate = computed(() => this.wording.day(this.shippingDay()));

  /** The day of a pickup that can't be made on the shipping date. */
  protected readonly laterPickup = computed(() => {
    const day = this.review.isPickUp() && this.review.data().schedulePickup?.puDate;
    return day && day > this.shippingDay() ? this.wording.day(day) : '';
  });

  protected readonly packages = computed(() => {
    const { packages, isShipmentImport, fromLocObj } = this.review.rates();
    const country = this.cache.getCountryByCode(isShipmentImport === 'Y' ? this.globals.countryCd() : fromLocObj.ctryCd);
    const isMetric = country?.DimUom?.toUpperCase() !== DIMENSION_OTHERS_IN;
    return packages.map((line) => ({
      name: [...new Set(['box_title_locale' in line && line.box_title_locale, line.packageType])].filter(Boolean).join(', '),
      size: this.packageFormat.sides([line.length, line.width, line.height], isMetric),
      pieces: this.wording.whole(line.pieces),
      weight: `${this.packageFormat.number(line.weight)}\u00a0${this.review.data().UOMValue}`,
      isSeveral: Number(line.pieces) > 1,
    }));
  });

  protected readonly facts = computed(() => shipmentFacts(this.review.data(), this.globals.generalSettings(), this.wording));

  protected readonly masks = computed(() =>
    productMasks(this.globals.generalSettings(), this.review.product(), this.review.rates().shipmentOnline),
  );

  /** Those of a shipment that exists have a name and no label. */
  protected readonly addOns = computed(() =>
    this.review.product().addonServices.map(({ label, name, netPrice, price }) => ({
      name: transformTitleCase(label || name || ''),
      amount: [netPrice, price].find(Number),
    })),
  );

  protected price(amount: string | null | undefined): string {
    return this.formats.price(amount, this.review.product().currency, this.masks().tariff);
  }
}
