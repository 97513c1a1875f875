import { computed, inject, resource, Signal } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import {
  SCHEDULE_PICKUP_IN_RANGE_KEY,
  SCHEDULE_PICKUP_MAX_KEY,
  SCHEDULE_PICKUP_MAX_VALUE,
  SCHEDULE_PICKUP_TYPE_PUALERT,
} from '@app/core/constants/pickup';
import { Globals } from '@app/core/globals/globals';
import { PickupSettings } from '@app/core/records/shipment-settings';
import { decimalValue } from '@app/core/utils/decimal-text';
import { ShipmentLabelsService } from '@app/services/country/shipment-labels.service';
import { injectNumberFormat } from '@app/ui/forms/number-format';

/**
 * From which weight on a country calls a pickup heavy, above which it refuses one, and how it says so. A limit of 0 is none.
 * Make it where `inject` works; the backend's wording is asked for once there are settings, and the app's own stands in for it.
 */
export class HeavyWeight {
  private readonly format = injectNumberFormat();
  private readonly globals = inject(Globals);
  private readonly labels = inject(ShipmentLabelsService);
  private readonly translate = inject(TranslateService);

  constructor(
    private readonly settings: Signal<PickupSettings | undefined>,
    private readonly unit: Signal<string>,
  ) {}

  readonly min = computed(() => decimalValue(this.settings()?.pickupHeavyWeightMin));
  readonly max = computed(() => decimalValue(this.settings()?.pickupHeavyWeightMax));

  private readonly texts = resource({
    params: () => this.settings(),
    loader: () => Promise.all([SCHEDULE_PICKUP_IN_RANGE_KEY, SCHEDULE_PICKUP_MAX_KEY].map((key) => this.getWarningOrErrorText(key))),
    defaultValue: [],
  });

  withinRangeLabel(): string {
    return this.texts.value()[0] || this.ownText('clickflow_pickup_minheavyweight');
  }

  errorLabel(): string {
    const text = this.texts.value()[1]?.replace(SCHEDULE_PICKUP_MAX_VALUE, `${this.format(this.max(), 0)} ${this.unit()}`);
    return text || this.ownText('clickflow_pickup_maxheavyweight');
  }

  private ownText(label: string): string {
    return this.translate.instant(label, {
      minADTHeavyWeight: this.format(this.min(), 0),
      maxADTHeavyWeight: this.format(this.max(), 0),
      weightUOM: this.unit(),
      csnumber: this.globals.generalSettings().shipmentCreationPickupCSNumber,
    });
  }

  private getWarningOrErrorText(key: string): Promise<string | undefined> {
    return this.labels.textFor(this.globals.countryCd(), SCHEDULE_PICKUP_TYPE_PUALERT, key);
  }
}
