import { inject, Injectable } from '@angular/core';
import { Globals } from '@app/core/globals/globals';
import { SecurityService } from '@app/services/session/security.service';

/** The tokens of somebody who proved the own e-mail address only to delete the account: good for a new password, and for nothing before. */
@Injectable({ providedIn: 'root' })
export class DeletionProof {
  private readonly globals = inject(Globals);
  private readonly security = inject(SecurityService);

  /** Signs in with them, where there are any. */
  setToken(): void {
    if (!this.globals.isDeleteAccount()) return;
    this.security.keepTokens({
      refresh_token: this.globals.tempRefeshToken(),
      access_token: this.globals.tempAccessToken(),
      client_id: this.globals.tempClientId(),
      expires_in: this.globals.tempAccessTokenExpiry(),
    });
    this.resetTempToken();
  }

  resetTempToken(): void {
    this.globals.tempRefeshToken.set('');
    this.globals.tempAccessToken.set('');
    this.globals.tempClientId.set('');
    this.globals.tempAccessTokenExpiry.set(0);
    this.globals.isDeleteAccount.set(false);
  }
}
