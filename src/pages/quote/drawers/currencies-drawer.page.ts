import { Component, computed, inject, input, resource } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Globals } from '@app/core/globals/globals';
import { CurrencyOption } from '@app/core/records/currency';
import { CacheService } from '@app/services/country/cache.service';
import { availableCurrencies, valueCurrency } from '@app/shared/rates/value-currencies';
import { ArrowKeysDirective } from '@app/ui/directives/arrow-keys.directive';
import { Overlays } from '@app/ui/navigation/overlays';
import { CurrencyDrawerData } from '@app/ui/navigation/screens/quote.screens';
import { DrawerFrameComponent } from '@app/ui/parts/drawer-frame.component';
import { PendingComponent } from '@app/ui/parts/pending.component';
import { RowComponent } from '@app/ui/parts/row.component';

/** The currencies in which the user's country lets people declare a value; closes with the chosen one. */
@Component({
  selector: 'app-currencies-drawer',
  imports: [ArrowKeysDirective, DrawerFrameComponent, PendingComponent, RowComponent, TranslatePipe],
  template: `
    <app-drawer-frame appArrowKeys [heading]="'rates_currency' | translate">
      @for (option of currenciesByCountry(); track option.value) {
        <button
          appRow
          [heading]="option.value"
          [text]="option.label"
          [chosen]="option.value === data().currency"
          (click)="choose(option, $index)"
        ></button>
      }
      <app-pending [of]="groups" />
    </app-drawer-frame>
  `,
})
export class CurrenciesDrawerPage {
  private readonly cache = inject(CacheService);
  private readonly globals = inject(Globals);
  private readonly overlays = inject(Overlays);

  readonly data = input.required<CurrencyDrawerData>();

  protected readonly groups = resource({ loader: () => this.cache.getCurrencyGroups(this.globals.countryCd()) });

  protected readonly currenciesByCountry = computed(() => {
    const { origin = '', destination = '' } = this.data();
    if (!this.groups.hasValue() || (destination && !origin)) return [];
    const isDomestic = !!origin && origin.toLowerCase() === destination.toLowerCase();
    return availableCurrencies(this.groups.value(), isDomestic ? 'domestic' : 'declared');
  });

  protected choose(option: CurrencyOption, currencyIndex: number): Promise<void> {
    return this.overlays.close('currencies-drawer', { ...valueCurrency(option), currencyIndex });
  }
}
