import { TestBed } from '@angular/core/testing';
import { faults } from '../../../carrier/faults';
import { refuse } from '../../../carrier/refusals';
import { changePassword, findUser } from '../../../carrier/state/users';
import { failureCode } from '@app/core/failure';
import { accepted } from '@app/services/backend/status-reply';
import { UserOperations } from '@app/services/backend/user-operations.service';
import { annsPhone } from '@app/testing/signed-in';
import { PasswordReplacement } from './password-replacement';
import { SignInService } from './sign-in.service';

const ANN = 'ann@trevik.example';
const [OLD, NEW] = ['Trevik-2026', 'Parcel-2027'];

describe('a password that is replaced', () => {
  async function start(options: Parameters<typeof annsPhone>[0]) {
    const { carrier } = await annsPhone(options);
    const operations = TestBed.inject(UserOperations);
    const replacement = TestBed.inject(PasswordReplacement);
    const replace = (oldPassword = OLD, newPassword = NEW) =>
      replacement
        .replace({ userName: ANN, oldPassword, newPassword }, async (present) =>
          accepted(await operations.resetExpiredPasswordUsingOldPass(ANN, present, newPassword)),
        )
        .then(() => 'replaced', failureCode);
    return { carrier, replace };
  }

  it('counts though the answer was lost', async () => {
    const { replace } = await start({ faults: { 'registration/resetExpiredPassword': 'declined' } });

    expect(await replace()).toBe('replaced');
  });

  it('counts at the next attempt when the backend was slow, though the old password no longer holds', async () => {
    const { carrier, replace } = await start({ faults: { 'registration/resetExpiredPassword': 'outage' } });
    expect(await replace()).not.toBe('replaced');

    changePassword(findUser(carrier.state, ANN)!, NEW);

    expect(await replace()).toBe('replaced');
  });

  it('gives way to another one, though the backend took it after it had seemed to fail', async () => {
    const { carrier, replace } = await start({ faults: { 'registration/resetExpiredPassword': 'outage' } });
    await replace();
    faults(carrier.state).clear();
    changePassword(findUser(carrier.state, ANN)!, NEW);

    expect(await replace('Mistyped-1', 'Letter-2028')).not.toBe('replaced');
    expect(await replace(OLD, 'Letter-2028')).toBe('replaced');

    expect((await TestBed.inject(SignInService).verifyPassowrd(ANN, 'Letter-2028')).access_token).toBeTruthy();
  });

  it('leaves the account open, however often it fails', async () => {
    const { replace } = await start({ operations: { 'registration/resetExpiredPassword': () => refuse('Oops', { statusCode: 500 }) } });

    for (const oldPassword of [OLD, OLD, OLD, OLD, OLD, OLD, 'Mistyped-1', 'Mistyped-1']) await replace(oldPassword);

    expect((await TestBed.inject(SignInService).verifyPassowrd(ANN, OLD)).access_token).toBeTruthy();
  });
});
