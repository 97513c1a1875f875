import { TestBed } from '@angular/core/testing';
import { apiKey, apiKeyAppVersionOnly } from '../../../carrier/cipher';
import * as AppConstants from '@app/core/constants/app-constants';
import { Events } from '@app/core/events';
import { Globals } from '@app/core/globals/globals';
import { provideTestDevice, TestDevice } from '@app/testing/device';
import { SecurityService } from './security.service';

const TOKENS = { access_token: 'access', refresh_token: 'refresh', client_id: 'client', expires_in: 7200 };

/** The app as it starts on a device. */
async function startOn(device: TestDevice) {
  TestBed.resetTestingModule().configureTestingModule({ providers: [provideTestDevice(device)] });
  const globals = TestBed.inject(Globals);
  const security = TestBed.inject(SecurityService);
  await Promise.all([globals.initGlobals(), security.initSecurity()]);
  return { globals, security };
}

describe('the sign-in', () => {
  it('outlives the run, with its tokens where nobody can read them', async () => {
    const device = new TestDevice();
    const { security } = await startOn(device);
    security.keepTokens(TOKENS);
    await security.loginUser();

    const later = await startOn(device);

    expect(await later.security.isUserAlreadyLogin()).toBe(true);
    expect(later.security.secureData()).toMatchObject({ accessToken: 'access', refreshToken: 'refresh', clientId: 'client' });
    expect(await device.store.has('SECURE_DATA')).toBe(false);
  });

  it('takes the tokens over that an earlier release kept in the open', async () => {
    const device = new TestDevice();
    await device.store.set('SECURE_DATA', { provider: 'TVK', clientId: 'client', accessToken: 'access', refreshToken: 'refresh' });

    const { security } = await startOn(device);

    expect(security.secureData().accessToken).toBe('access');
    expect(await device.secrets.get('SECURE_DATA')).toMatchObject({ accessToken: 'access' });
    expect(await device.store.has('SECURE_DATA')).toBe(false);
  });

  it("ends with what is the user's, and leaves the device and the country as they are", async () => {
    const device = new TestDevice();
    const { globals, security } = await startOn(device);
    const country = { chatUrl: 'https://chat.example', enableAWBEncryption: 'Y', lineItemWeightNumDec: '3' } as const;
    globals.setUser({ userId: 'ann', userEmail: 'ann@trevik.example', userCountryCd: 'AE', userLanguageCode: 'ar', userFirstName: 'Ann' });
    globals.setGeneralSettings({ ...country, textDirection: 'rtl', pushToken: 'push', isNewUserRegistered: true });
    globals.setNotificationSettings({ shipmentsToMeUnreadCount: 3 });
    globals.isGuest.set(false);
    security.keepTokens(TOKENS);
    await security.loginUser();

    await security.logoutUser();
    expect(globals.isGuest()).toBe(true);

    const later = await startOn(device);
    expect(later.globals.currentUser()).toEqual({
      formerEmail: 'ann@trevik.example',
      userCountryCd: 'AE',
      userLanguageCode: 'ar',
      keepLoggedIn: true,
    });
    expect(later.globals.generalSettings()).toMatchObject({
      ...country,
      textDirection: 'rtl',
      pushToken: 'push',
      isNewUserRegistered: false,
    });
    expect(later.globals.notificationSettings().shipmentsToMeUnreadCount).toBe(0);
    expect(later.security.secureData()).toMatchObject({ clientId: 'client', accessToken: null, refreshToken: null });
    expect(await later.security.isUserAlreadyLogin()).toBe(false);
  });

  it('tells of its end in a fixed order, when nothing of it is left', async () => {
    const { globals, security } = await startOn(new TestDevice());
    security.keepTokens(TOKENS);
    await security.loginUser();
    const told: string[] = [];
    const { SIDE_MENU_REFRESH, EVENT_TRUNCATE_TABLE, EVENT_UPDATE_ICON_BADGE, EVENT_LOGOUT } = AppConstants;
    const channels = [SIDE_MENU_REFRESH, EVENT_TRUNCATE_TABLE, EVENT_UPDATE_ICON_BADGE, EVENT_LOGOUT] as const;
    for (const channel of [...channels, AppConstants.EVENT_ACCESSTOKEN_REFRESH_SCHEDULER_STOP] as const)
      TestBed.inject(Events).subscribe(channel, () => {
        expect(globals.isGuest() && !security.secureData().accessToken).toBe(true);
        told.push(channel);
      });

    await security.logoutUser();

    expect(told).toEqual([...channels, AppConstants.EVENT_ACCESSTOKEN_REFRESH_SCHEDULER_STOP] as const);
  });
});

it('names the app to the backend with its deciphered keys', async () => {
  const { security } = await startOn(new TestDevice());

  expect([await security.getApiKey(), await security.getApiKeyAppVersionOnly()]).toEqual([apiKey, apiKeyAppVersionOnly]);
});
