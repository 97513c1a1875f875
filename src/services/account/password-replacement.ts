import { inject, Injectable } from '@angular/core';
import { failureCode } from '@app/core/failure';
import { DEVREG_OLD_PASSWORD_USED } from '@app/services/backend/api-statuses';
import { isRefused } from '@app/services/backend/sent';
import { replyOf } from '@app/services/backend/status-reply';
import { isTokenReply } from '@app/services/session/security.service';
import { SignInService } from './sign-in.service';

/** Five wrong passwords block an account, and its owner needs the others. */
const MOST_CHECKS = 3;

/** Replaces passwords. The answer may be lost, and the password another all the same. */
@Injectable({ providedIn: 'root' })
export class PasswordReplacement {
  private readonly signIn = inject(SignInService);
  private checks = 0;

  /** Fails only when the new password doesn't hold, or nobody can tell. */
  async replace(userName: string, newPassword: string, request: () => Promise<unknown>): Promise<void> {
    try {
      await request();
    } catch (error) {
      if (isRefused(error) || !(await this.holds(userName, newPassword))) throw error;
    }
  }

  private async holds(userName: string, password: string): Promise<boolean> {
    return this.checks++ < MOST_CHECKS && this.signIn.verifyPassowrd(userName, password).then(isTokenReply, () => false);
  }
}

/** Which password the backend has refused, and why: a label key, or its own words. Nothing when the failure is the fault of neither. */
export function passwordRefusal(error: unknown): ['oldPassword' | 'newPassword', string] | undefined {
  const code = failureCode(error);
  if (code === DEVREG_OLD_PASSWORD_USED) return ['newPassword', 'editpassword_passwordUsedPreviously'];
  const { statusCode, status, statusDesc } = replyOf(error);
  if ((statusCode ?? status) !== code || Number(code) >= 500) return undefined;
  return statusDesc ? ['newPassword', statusDesc] : ['oldPassword', 'editpassword_incorrectCurrentPassword'];
}
