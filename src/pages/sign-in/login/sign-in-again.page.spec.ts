import { TestBed } from '@angular/core/testing';
import { annsSettings } from '@app/testing/settings';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { SignInAgainPage } from './sign-in-again.page';

it('a password that has expired signs in nobody whose sign-in has ended', async () => {
  const { ann, open, overlays } = await annsSettings();
  const close = vi.fn();
  Object.assign(overlays, { close, onBack: vi.fn() });
  Object.assign(TestBed.inject(AlertUtil), { closeAlert: vi.fn() });
  const page = await open(SignInAgainPage);
  await page.type('registration_password', 'Trevik-2026');

  ann.hasExpiredPassword = true;
  await page.send();
  await page.shows('passwordpolicy_expired');
  expect(close).not.toHaveBeenCalled();

  ann.hasExpiredPassword = false;
  await page.send();
  expect(close).toHaveBeenCalledExactlyOnceWith('sign-in-again', true);
});
