import { computed, Directive, input } from '@angular/core';
import { MapData } from '@app/core/records/map-address';
import { MapInputs } from '@app/ui/navigation/screens/service-points.screens';

/** What an opener hands to a map. It is the same for both maps, as the country decides which one opens. */
@Directive()
export abstract class MapPicker {
  readonly callback = input.required<MapInputs['callback']>();
  readonly mapData = input.required<MapData>();
  readonly page = input.required<MapInputs['page']>();
  readonly scUnsupportedCountries = input<readonly string[]>();
  readonly fromModule = input<string>();

  /** Only an address in the user's own country can be picked. */
  protected readonly isCountryRestricted = computed(() => this.page() === 'addLocation');
}
