import { inject, Pipe, PipeTransform } from '@angular/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { Globals } from '@app/core/globals/globals';

/** The label key for countries where labels speak of a country or territory: `'register_country' | appendTerritory | translate`. */
@Pipe({ name: 'appendTerritory', pure: false })
export class AppendTerritoryPipe implements PipeTransform {
  private readonly globals = inject(Globals);

  transform(key: string): string {
    return this.globals.generalSettings().appendTerritory === AppConstants.INDICATOR_YES ? key + AppConstants.APPEND_TERRITORY : key;
  }
}
