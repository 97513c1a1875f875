import { inject, Injectable } from '@angular/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { Events } from '@app/core/events';
import { SecurityService } from '@app/services/session/security.service';
import { Navigator } from '@app/ui/navigation/navigator';
import { SignOut } from '../sign-out';

/** Ends the sign-in, whatever page is open, when the backend no longer takes it or the account is gone. */
@Injectable({ providedIn: 'root' })
export class SignInWatch {
  private readonly navigator = inject(Navigator);
  private readonly security = inject(SecurityService);

  constructor() {
    const events = inject(Events);
    const signOut = inject(SignOut);
    events.subscribe(AppConstants.EVENT_FORCE_LOGOUT, () => void signOut.forceLogout());
    events.subscribe(AppConstants.EVENT_FORCE_LOGOUT_NEW, () => void signOut.forceLogout());
    events.subscribe(AppConstants.EVENT_DELETE_ACCOUNT, () => void this.userDeleteAccount());
  }

  private async userDeleteAccount(): Promise<void> {
    await this.security.logoutUser();
    await this.navigator.root('/side-menu');
  }
}
