import { inject, Injectable } from '@angular/core';
import { SecurityService, TokenReply } from '@app/services/session/security.service';

/** The tokens of somebody who proved the own e-mail address only to delete the account: good for a new password, and for nothing before. */
@Injectable({ providedIn: 'root' })
export class DeletionProof {
  private readonly security = inject(SecurityService);
  private tokens?: TokenReply;

  hold(tokens: TokenReply): void {
    this.tokens = tokens;
  }

  /** Signs in with them, where there are any. */
  signIn(): void {
    if (this.tokens) this.security.keepTokens(this.tokens);
    this.forget();
  }

  /** Whether there were any. */
  forget(): boolean {
    const wasHeld = !!this.tokens;
    this.tokens = undefined;
    return wasHeld;
  }
}
