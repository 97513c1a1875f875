import { inject, Pipe, PipeTransform } from '@angular/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { Globals } from '@app/core/globals/globals';

/** The same as the pipe, for label keys that are chosen in code. */
export function injectAppendTerritory(): (key: string) => string {
  const { generalSettings } = inject(Globals);
  return (key) => (generalSettings().appendTerritory === AppConstants.INDICATOR_YES ? key + AppConstants.APPEND_TERRITORY : key);
}

/** The label key for countries where labels speak of a country or territory: `'register_country' | appendTerritory | translate`. */
@Pipe({ name: 'appendTerritory', pure: false })
export class AppendTerritoryPipe implements PipeTransform {
  private readonly append = injectAppendTerritory();

  transform(key: string): string {
    return this.append(key);
  }
}
