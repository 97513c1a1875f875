import { TestBed } from '@angular/core/testing';
import { provideTestDevice, TestDevice } from '../testing/device';
import { SecurityService } from '../services/security.service';
import { SignInService } from '../services/sign-in.service';
import { AlertUtil } from '../ui/alert/alert.service';
import { Navigator } from '../ui/navigation/navigator';
import { Overlays } from '../ui/navigation/overlays';
import { SignOut } from './sign-out';

function open(logoutUserOnline: () => Promise<void>) {
  const device = new TestDevice();
  const logoutUser = vi.fn();
  const root = vi.fn(async () => true);
  const [closeAlert, showAlertToast] = [vi.fn(), vi.fn()];
  TestBed.configureTestingModule({
    providers: [
      provideTestDevice(device),
      { provide: AlertUtil, useValue: { while: (work: () => Promise<unknown>) => work(), closeAlert, showAlertToast } },
      { provide: Navigator, useValue: { root } },
      { provide: Overlays, useValue: { closeAll: vi.fn() } },
      { provide: SecurityService, useValue: { logoutUser } },
      { provide: SignInService, useValue: { logoutUserOnline } },
    ],
  });
  return { closeAlert, device, logoutUser, root, showAlertToast, signOut: TestBed.inject(SignOut) };
}

const fail = () => Promise.reject(new Error('Server Error'));

describe('signing out', () => {
  it('works when the backend fails, but not offline', async () => {
    const { device, logoutUser, root, signOut } = open(fail);
    device.network.go('none');
    expect(await signOut.logoutUser()).toBe(false);
    expect(logoutUser).not.toHaveBeenCalled();

    device.network.go('wifi');
    expect(await signOut.logoutUser()).toBe(true);
    expect(logoutUser).toHaveBeenCalledOnce();
    expect(root).toHaveBeenCalledExactlyOnceWith('/sync-data', { fromPage: 'HomeNewPage' });
  });

  it('happens once when many requests are refused, and is all that is said about it', async () => {
    const online = vi.fn(async () => undefined);
    const { closeAlert, showAlertToast, signOut } = open(online);
    await Promise.all([signOut.forceLogout(), signOut.forceLogout()]);
    await signOut.explain();
    await signOut.explain();
    expect(online).toHaveBeenCalledOnce();
    expect(closeAlert).toHaveBeenCalledOnce();
    expect(showAlertToast).toHaveBeenCalledExactlyOnceWith('userSession_expired');
  });
});
