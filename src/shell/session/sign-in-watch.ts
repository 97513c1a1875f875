import { inject, Injectable } from '@angular/core';
import { EVENT_FORCE_LOGOUT_NEW, EVENT_LOGOUT } from '@app/core/constants/channels';
import { Events } from '@app/core/events';
import { injectSoon } from '@app/ui/inject-soon';
import { SignOut } from '../sign-out';

/** Ends the sign-in, whatever page is open, when the backend no longer takes it, and the shipment that was begun with it, however it ends. */
@Injectable({ providedIn: 'root' })
export class SignInWatch {
  constructor() {
    const events = inject(Events);
    const signOut = inject(SignOut);
    const draft = injectSoon(() => import('@app/shared/shipment/shipment-draft').then((m) => m.ShipmentDraft));
    events.subscribe(EVENT_FORCE_LOGOUT_NEW, () => void signOut.forceLogout());
    events.subscribe(EVENT_LOGOUT, async () => (await draft()).reset());
  }
}
