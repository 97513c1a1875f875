import { inject, Injectable } from '@angular/core';
import { EVENT_FORCE_LOGOUT_NEW } from '@app/core/constants/channels';
import { Events } from '@app/core/events';
import { SignOut } from '../sign-out';

/** Ends the sign-in, whatever page is open, when the backend no longer takes it. */
@Injectable({ providedIn: 'root' })
export class SignInWatch {
  constructor() {
    const signOut = inject(SignOut);
    inject(Events).subscribe(EVENT_FORCE_LOGOUT_NEW, () => void signOut.forceLogout());
  }
}
