import { TestBed } from '@angular/core/testing';
import { provideTestDevice, TestDevice } from '@app/testing/device';
import { SignInService } from '@app/services/account/sign-in.service';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { Navigator } from '@app/ui/navigation/navigator';
import { Overlays } from '@app/ui/navigation/overlays';
import { Unsaved } from '@app/ui/navigation/unsaved';
import { SignOut } from './sign-out';

function open(hasEntries = false) {
  const device = new TestDevice();
  const end = vi.fn(async () => undefined);
  const root = vi.fn(async () => false); // another page was quicker
  const [closeAlert, popover, showAlertToast] = [vi.fn(), vi.fn(), vi.fn()];
  TestBed.configureTestingModule({
    providers: [
      provideTestDevice(device),
      { provide: AlertUtil, useValue: { while: (work: () => Promise<unknown>) => work(), closeAlert, showAlertToast } },
      { provide: Navigator, useValue: { root } },
      { provide: Overlays, useValue: { closeAll: vi.fn(), popover } },
      { provide: Unsaved, useValue: { hasEntries: () => hasEntries } },
      { provide: SignInService, useValue: { signOut: end } },
    ],
  });
  return { closeAlert, device, end, popover, root, showAlertToast, signOut: TestBed.inject(SignOut) };
}

describe('signing out', () => {
  it('leads to a new start, but does nothing offline', async () => {
    const { device, end, root, signOut } = open();
    device.network.go('none');
    expect(await signOut.logoutUser()).toBe(false);
    expect(end).not.toHaveBeenCalled();

    device.network.go('wifi');
    expect(await signOut.logoutUser()).toBe(true);
    expect(end).toHaveBeenCalledOnce();
    expect(root).toHaveBeenCalledExactlyOnceWith('/sync-data', { fromPage: 'HomeNewPage' });
  });

  it.each([
    [true, 0],
    [false, 1],
  ])('over a half-entered form, the user can sign in again: %s', async (isSignedInAgain, times) => {
    const { end, popover, signOut } = open(true);
    popover.mockResolvedValue(isSignedInAgain);
    await Promise.all([signOut.endRefused(), signOut.endRefused()]);
    expect(popover).toHaveBeenCalledExactlyOnceWith('sign-in-again');
    expect(end).toHaveBeenCalledTimes(times);
  });

  it('happens once when many requests are refused, and is all that is said about it', async () => {
    const { closeAlert, end, showAlertToast, signOut } = open();
    await Promise.all([signOut.endRefused(), signOut.endRefused()]);
    await signOut.explain();
    await signOut.explain();
    expect(end).toHaveBeenCalledOnce();
    expect(closeAlert).toHaveBeenCalledOnce();
    expect(showAlertToast).toHaveBeenCalledExactlyOnceWith('userSession_expired');
  });
});
