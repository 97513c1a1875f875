import { inject, Injectable } from '@angular/core';
import { failureCode } from '@app/core/failure';
import { DEVREG_OLD_PASSWORD_USED, ERROR_INVALIDUSERORPASS } from '@app/services/backend/api-statuses';
import { made } from '@app/services/backend/sent';
import { replyOf } from '@app/services/backend/status-reply';
import { isTokenReply } from '@app/services/session/security.service';
import { SignInService } from './sign-in.service';

/** Five wrong passwords block an account, and its owner needs the others. */
const MOST_WRONG = 3;

interface Replacement {
  userName: string;
  newPassword: string;
  /** Unless a one-time code stands for it. */
  oldPassword?: string;
}

/** Replaces passwords. The answer may be lost, and the password another all the same; the next attempt would then be refused. */
@Injectable({ providedIn: 'root' })
export class PasswordReplacement {
  private readonly signIn = inject(SignInService);
  /** One that got no answer. */
  private unanswered?: Replacement;
  private wrong = 0;

  /** Fails only when the new password doesn't hold, or nobody can tell. */
  async replace(replacement: Replacement, request: (oldPassword: string) => Promise<unknown>): Promise<void> {
    const earlier = this.unanswered;
    await this.send(replacement, request).catch((error: unknown) => {
      const isOldRefused = passwordRefusal(error)?.[0] === 'oldPassword';
      if (!isOldRefused || !earlier || !isSameOld(earlier, replacement)) throw error;
      return this.send({ ...replacement, oldPassword: earlier.newPassword }, request); // the earlier one has gone through after all
    });
    this.unanswered = undefined;
  }

  private async send(replacement: Replacement, request: (oldPassword: string) => Promise<unknown>): Promise<void> {
    const { newPassword, oldPassword = '' } = replacement;
    const change = () =>
      request(oldPassword).catch((error: unknown) => {
        if (!passwordRefusal(error)) this.unanswered = replacement;
        throw error;
      });
    await made(change, async () => this.unanswered?.newPassword === newPassword && (await this.isReplaced(replacement)));
  }

  /** The old one is tried first: as long as it holds, the account sees no wrong password. */
  private async isReplaced({ userName, newPassword, oldPassword }: Replacement): Promise<boolean> {
    if (oldPassword && (await this.holds(userName, oldPassword)) !== false) return false;
    return (await this.holds(userName, newPassword)) === true;
  }

  /** Nothing when nobody can tell. */
  private async holds(userName: string, password: string): Promise<boolean | undefined> {
    if (this.wrong === MOST_WRONG) return undefined;
    try {
      return isTokenReply(await this.signIn.verifyPassowrd(userName, password)) || undefined;
    } catch (error) {
      if (failureCode(error) !== ERROR_INVALIDUSERORPASS) return undefined;
      this.wrong++;
      return false;
    }
  }
}

const isSameOld = (one: Replacement, other: Replacement) =>
  !!one.oldPassword && one.oldPassword === other.oldPassword && one.userName === other.userName;

/** Which password the backend has refused, and why: a label key, or its own words. Nothing when the failure is the fault of neither. */
export function passwordRefusal(error: unknown): ['oldPassword' | 'newPassword', string] | undefined {
  const code = failureCode(error);
  if (code === DEVREG_OLD_PASSWORD_USED) return ['newPassword', 'editpassword_passwordUsedPreviously'];
  const { statusCode, status, statusDesc } = replyOf(error);
  if ((statusCode ?? status) !== code || Number(code) >= 500) return undefined;
  return statusDesc ? ['newPassword', statusDesc] : ['oldPassword', 'editpassword_incorrectCurrentPassword'];
}
