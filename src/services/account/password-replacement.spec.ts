import { TestBed } from '@angular/core/testing';
import { refuse } from '../../../carrier/refusals';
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
    await annsPhone(options);
    const operations = TestBed.inject(UserOperations);
    const replacement = TestBed.inject(PasswordReplacement);
    return () =>
      replacement
        .replace(ANN, NEW, async () => accepted(await operations.resetExpiredPasswordUsingOldPass(ANN, OLD, NEW)))
        .then(() => 'replaced', failureCode);
  }

  it('counts though the answer was lost', async () => {
    const replace = await start({ faults: { 'registration/resetExpiredPassword': 'declined' } });

    expect(await replace()).toBe('replaced');
  });

  it('leaves the account open, however often it fails', async () => {
    const replace = await start({ operations: { 'registration/resetExpiredPassword': () => refuse('Oops', { statusCode: 500 }) } });

    for (let times = 1; times <= 6; times++) await replace();

    expect((await TestBed.inject(SignInService).verifyPassowrd(ANN, OLD)).access_token).toBeTruthy();
  });
});
