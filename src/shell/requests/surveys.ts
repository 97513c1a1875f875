/*
 * Passes app events on to Medallia: a change of country initialises its SDK, and signing in or out
 * sets whether the user counts as registered. Creating the service is enough, as the constructor
 * subscribes.
 */
import { inject, Injectable } from '@angular/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { Events } from '@app/core/events';
import { Medallia } from '@app/telemetry/medallia';

/** Tells the surveys who is asked, and where. */
@Injectable({ providedIn: 'root' })
export class Surveys {
  constructor() {
    const events = inject(Events);
    const medallia = inject(Medallia);
    events.subscribe(AppConstants.EVENT_COUNTRY_CHANGE, () => void medallia.initMedalliaSdk());
    events.subscribe(AppConstants.EVENT_LOGIN, () => medallia.setRegisteredUserCustomParameter(true));
    events.subscribe(AppConstants.EVENT_LOGOUT, () => medallia.setRegisteredUserCustomParameter(false));
  }
}
