import { Component, computed, inject, input, linkedSignal, resource } from '@angular/core';
import { applyEach, form } from '@angular/forms/signals';
import { TranslatePipe } from '@ngx-translate/core';
import { Attempt } from '@app/core/attempt';
import { ADOBE_SUBMODULE_SHIPMENT_CREATION_SHIPITEM_DRAWER } from '@app/core/constants/analytics';
import { ACTION_CLICK_COMMODITY_CODE_INFO } from '@app/core/constants/analytics-actions';
import { Globals } from '@app/core/globals/globals';
import { ItemUnit, ShipmentItem } from '@app/core/records/shipment-invoice';
import { CreateShipmentMode } from '@app/core/records/shipment-types';
import { digitsOfSetting } from '@app/core/utils/decimal-text';
import { ShipmentSettingsService } from '@app/services/shipping/shipment-settings.service';
import { PackageFormat } from '@app/shared/packages/package-format';
import { RateFormats } from '@app/shared/rates/rate-formats';
import { GuidedHintComponent } from '@app/shared/shipment/guided-hint.component';
import { injectStepAnalytics } from '@app/shared/shipment/step-analytics';
import { FormDirective } from '@app/ui/forms/form.directive';
import { injectMayLeave } from '@app/ui/forms/may-leave';
import { onBack } from '@app/ui/navigation/on-back';
import { Overlays } from '@app/ui/navigation/overlays';
import { ButtonBarComponent } from '@app/ui/parts/button-bar.component';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { DrawerFrameComponent } from '@app/ui/parts/drawer-frame.component';
import { IconComponent } from '@app/ui/parts/icon.component';
import { PendingComponent } from '@app/ui/parts/pending.component';
import { EntryCardComponent } from '../entries/entry-card.component';
import { EntryList, maximumOf } from '../entries/entry-list';
import { ItemFieldsComponent } from './item-fields.component';
import { ItemLine, itemsOf, ItemTerms, lineOf, unitsOf } from './item-line';
import { itemSchema } from './item-rules';

const PATH = 'shipment-creation-ship-item-drawer';
const USUAL_MAXIMUM = 99;
const USUAL_WEIGHT_DIGITS = 7;

/** The goods of a customs invoice, line by line. Closes with the lines, or with none when the last one is removed. */
@Component({
  selector: 'app-shipment-creation-ship-item-drawer',
  imports: [
    ButtonBarComponent,
    ButtonComponent,
    DrawerFrameComponent,
    EntryCardComponent,
    FormDirective,
    GuidedHintComponent,
    IconComponent,
    ItemFieldsComponent,
    PendingComponent,
    TranslatePipe,
  ],
  templateUrl: './shipment-creation-ship-item-drawer.page.html',
})
export class ShipmentCreationShipItemDrawerPage {
  private readonly overlays = inject(Overlays);
  private readonly packageFormat = inject(PackageFormat);
  private readonly rateFormats = inject(RateFormats);
  private readonly settings = inject(Globals).generalSettings;
  private readonly shipments = inject(ShipmentSettingsService);
  private readonly analytics = injectStepAnalytics(
    ADOBE_SUBMODULE_SHIPMENT_CREATION_SHIPITEM_DRAWER,
    () => this.createShipmentMode() === 'CLICKFLOW',
  );
  private readonly closing = new Attempt();

  readonly shipmentItemArr = input.required<ShipmentItem[]>();
  readonly isUnitKG = input.required<boolean>();
  readonly currency = input.required<string>();
  readonly originCountryCd = input.required<string>();
  readonly createShipmentMode = input.required<CreateShipmentMode>();
  readonly isMXWalkFlow = input(false);

  protected readonly units = resource({ loader: async () => unitsOf(await this.shipments.getShipmentItemUnits(this.originCountryCd())) });
  protected readonly codesOf = computed(() => (this.isMXWalkFlow() && this.originCountryCd() === 'MX' ? 'MX' : undefined));
  protected readonly terms = computed((): ItemTerms => {
    const weight = digitsOfSetting(this.settings().lineItemWeightNumDec, USUAL_WEIGHT_DIGITS);
    return {
      currency: this.currency(),
      currencyDecimal: this.rateFormats.getCurrencyDecimal(this.currency()),
      itemUOM: this.packageFormat.unit('weight', this.isUnitKG()),
      weightMaxNum: weight.whole,
      weightMaxDecimal: weight.decimals,
    };
  });

  /** Empty until the units have come, since a line starts with the country's usual one. */
  private readonly linesAtFirst = computed((): ItemLine[] => {
    if (!this.units.hasValue()) return [];
    const units = this.units.value();
    return (this.shipmentItemArr().length ? this.shipmentItemArr() : [{}]).map((item) => lineOf(item, units));
  });
  private readonly lines = linkedSignal(this.linesAtFirst);
  private readonly mayLeave = injectMayLeave(this.lines, this.linesAtFirst);
  protected readonly fields = form(this.lines, (lines) => applyEach(lines, (line) => itemSchema(line, this.terms)));
  protected readonly list = new EntryList(this.fields, () => maximumOf(this.settings().shipmentCreationShipItemMax, USUAL_MAXIMUM));

  constructor() {
    onBack(PATH, () => this.goBack('walkflow_sureLeaveNoSave'));
  }

  protected async addShipmentItem(units: ItemUnit[]): Promise<void> {
    if (await this.list.check()) this.list.add(lineOf({}, units));
  }

  protected async removeShipmentItem(index: number): Promise<void> {
    if (this.list.count() > 1) this.list.remove(index);
    else await this.closing.run(() => this.overlays.close(PATH, { shipmentItems: [] }));
  }

  protected saveShipmentItem(): Promise<void> {
    return this.closing.run(async () => {
      if (await this.list.check()) await this.overlays.close(PATH, { shipmentItems: itemsOf(this.lines(), this.terms()) });
    });
  }

  protected async presentShipmentItemInfoDrawer(): Promise<void> {
    this.analytics.trackAction(ACTION_CLICK_COMMODITY_CODE_INFO);
    await this.overlays.drawer('shipment-creation-ship-item-info-drawer');
  }

  protected goBack(question: string): Promise<void> {
    return this.closing.run(async () => {
      if (await this.mayLeave(question)) await this.overlays.close(PATH);
    });
  }
}
