import { inject } from '@angular/core';
import { Globals } from '@app/core/globals/globals';

/** Guards the pages for signing in and up: for whoever is in already, their addresses are unknown and so lead home. */
export const isGuest = (): boolean => inject(Globals).isGuest();
