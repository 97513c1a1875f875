import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { findUser } from '../../../carrier/state/users';
import { SecurityService } from '@app/services/session/security.service';
import { waitForConfirmation } from '@app/testing/registration';
import { annsPhone } from '@app/testing/signed-in';
import { EmailVerificationPoll } from './email-verification-poll';

it('asking how a registration stands leaves whoever has signed in meanwhile alone', async () => {
  const { carrier } = await annsPhone();
  const security = TestBed.inject(SecurityService);
  const annsSession = security.secureData();
  waitForConfirmation(findUser(carrier.state, 'unverified@trevik.example')!, 'Trevik-2026');

  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  onTestFinished(() => void vi.useRealTimers());
  const router = TestBed.inject(Router);
  router.resetConfig([{ path: '**', children: [] }]);
  TestBed.inject(EmailVerificationPoll);
  await router.navigateByUrl('/side-menu/dashboard');
  TestBed.tick();
  await vi.advanceTimersByTimeAsync(6000);
  await expect.poll(() => carrier.log).toContainEqual(expect.stringContaining('DRG10005'));
  await vi.advanceTimersByTimeAsync(1000);

  expect(security.userAlreadyLogin()).toBe(true);
  expect(security.secureData()).toEqual(annsSession);
});
