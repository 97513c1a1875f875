import { inject, Injectable } from '@angular/core';
import { EVENT_FORCE_LOGOUT_NEW } from '@app/core/constants/channels';
import { Events } from '@app/core/events';
import { Globals } from '@app/core/globals/globals';
import { SignOut } from '../sign-out';

/** Ends the sign-in, whatever page is open, when the backend no longer takes it. Before somebody is let in, the start does so itself. */
@Injectable({ providedIn: 'root' })
export class SignInWatch {
  constructor() {
    const globals = inject(Globals);
    const signOut = inject(SignOut);
    inject(Events).subscribe(EVENT_FORCE_LOGOUT_NEW, async () => {
      const isDeleted = await globals.tempData.deletion(); // of which its page tells
      if (!isDeleted && !globals.isGuest()) void signOut.endRefused();
    });
  }
}
