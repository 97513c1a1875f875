import { inject, Injectable } from '@angular/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { Events } from '@app/core/events';
import { Globals } from '@app/core/globals/globals';
import { SecurityService } from '@app/services/session/security.service';
import { FingerPrintService } from '@app/shared/sign-in/finger-print.service';
import { Navigator } from '@app/ui/navigation/navigator';
import { SignOut } from '../sign-out';

/** Ends the sign-in, whatever page is open, when the backend no longer takes it or the account is gone. */
@Injectable({ providedIn: 'root' })
export class SignInWatch {
  private readonly fingerPrint = inject(FingerPrintService);
  private readonly globals = inject(Globals);
  private readonly navigator = inject(Navigator);
  private readonly security = inject(SecurityService);

  constructor() {
    const events = inject(Events);
    const signOut = inject(SignOut);
    events.subscribe(AppConstants.EVENT_FORCE_LOGOUT_NEW, () => void signOut.forceLogout());
    events.subscribe(AppConstants.EVENT_DELETE_ACCOUNT, () => void this.userDeleteAccount());
  }

  private async userDeleteAccount(): Promise<void> {
    await this.fingerPrint.forgetUser().catch((error: unknown) => console.error('A biometric entry was not removed', error));
    await this.security.logoutUser();
    this.globals.setUser({ userEmail: undefined }); // a sign-out keeps it for the next sign-in
    await this.navigator.root('/side-menu');
  }
}
