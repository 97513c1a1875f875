import { TestBed } from '@angular/core/testing';
import { DeleteAccountPage } from '@app/pages/account/deletion/delete-account.page';
import { ProfileService } from '@app/services/account/profile.service';
import { annsSettings } from '@app/testing/settings';
import { endSessions } from '../../../carrier/state/sessions';
import { users } from '../../../carrier/state/users';
import { SignOut } from '../sign-out';
import { SignInWatch } from './sign-in-watch';

it('an account is deleted, not signed out, though another request is refused before the deletion has its answer', async () => {
  const { ann, carrier, globals, navigator, open } = await annsSettings({
    operations: {
      'registration/deleteUserProfile': async () => {
        users(carrier.state).delete(ann._id);
        endSessions(carrier.state, ann._id);
        await expect(TestBed.inject(ProfileService).getUserDetails()).rejects.toThrow();
        return { statusCode: '200' };
      },
    },
  });
  globals.isGuest.set(false);
  TestBed.inject(SignInWatch);
  const endRefused = vi.spyOn(TestBed.inject(SignOut), 'endRefused').mockResolvedValue();
  const page = await open(DeleteAccountPage);
  await page.type('common_password', 'Trevik-2026');
  await page.send();
  expect(navigator.root).toHaveBeenCalledExactlyOnceWith('/account-updated');
  expect(endRefused).not.toHaveBeenCalled();
});
