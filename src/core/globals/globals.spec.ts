/*
 * Runs `Globals` against the store of a simulated device and checks what survives a restart, what
 * takes a default and what happens when the store fails. Each test gets a new device; calling
 * `start` again within a test builds a new instance on the same device and so acts as a restart.
 * Tests write to `device.store` directly to stand for an earlier run, call setters, and then look
 * at the signals, the store or both. Some set values before `initGlobals`, because that order
 * decides how set and stored values are merged.
 */
import { computed } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideTestDevice, TestDevice } from '@app/testing/device';
import { Globals } from './globals';

describe('globals', () => {
  let device: TestDevice;
  let globals: Globals;

  // Resetting the module drops the former injector, so the next `inject` makes a new instance with
  // defaults in its signals. `device` is kept, and with it everything that was stored.
  const start = () => {
    TestBed.resetTestingModule();
    TestBed.configureTestingModule({ providers: [provideTestDevice(device)] });
    globals = TestBed.inject(Globals);
  };

  beforeEach(() => {
    device = new TestDevice();
    start();
  });

  it('remembers the user, the settings and the counters after a restart, and nothing that pages left each other', async () => {
    // With the records read, a setter hands its write to the store before it returns. The writes
    // therefore come before the reads of the second instance, and the restart needs no waiting.
    await globals.initGlobals();
    globals.setUser({ userFirstName: 'Ana', userCountryCd: 'be' });
    globals.setUser({ userLanguageCode: 'fr' });
    globals.setGeneralSettings({ UIClient: 'TREVIK' });
    globals.setNotificationSettings({ shipmentsToMeUnreadCount: 3 });
    globals.setCurrentDbVersion(52);
    globals.setSelectedAppTheme('dark-theme');
    globals.isGuest.set(false);

    start();
    await globals.initGlobals();

    expect(globals.currentUser()).toMatchObject({ userFirstName: 'Ana', userCountryCd: 'BE', userLanguageCode: 'fr', keepLoggedIn: true });
    expect(globals.generalSettings().UIClient).toBe('TREVIK');
    expect(globals.notificationSettings().shipmentsToMeUnreadCount).toBe(3);
    expect([await globals.initCurrentDbVersion(), await globals.checkSavedTheme()]).toEqual([52, 'dark-theme']);
    expect(globals.isGuest()).toBe(true);
  });

  it('starts with defaults on a first run', async () => {
    expect((await globals.initGlobals()).keepLoggedIn).toBe(true);
    expect(await globals.initCurrentDbVersion()).toBeUndefined();
    expect(await globals.initLocationAccessDisplayMAP()).toBe('REQUESTACCESS');
    expect(await globals.checkSavedTheme()).toBe('light-theme');
  });

  it('keeps what was set before the records were read, and loses nothing that was stored', async () => {
    await device.store.set('GENERAL_SETTINGS', { pushToken: 'old', networkAvailable: true, chatUrl: 'https://chat.example' });
    await device.store.set('APP_USER', { userId: '7', userLanguageCode: 'en' });

    globals.setGeneralSettings({ pushToken: 'new', networkAvailable: false });
    globals.setUser({ userLanguageCode: 'fr' });
    // Defaults come first, then the stored record, then what was set before the read: `chatUrl` is
    // only in the store and stays, while `new` wins over `old`.
    await globals.initGlobals();

    expect(globals.generalSettings()).toMatchObject({ pushToken: 'new', networkAvailable: false, chatUrl: 'https://chat.example' });
    // `setUser` started a save that has to read first, and it returns no promise, so the test
    // polls the store.
    await vi.waitFor(async () => expect(await device.store.get('APP_USER')).toMatchObject({ userId: '7', userLanguageCode: 'fr' }));
    globals.setGeneralSettings({ pushToken: 'newest' });
    // A second call reads nothing, since the record counts as read; otherwise a stored token could
    // replace `newest`.
    await globals.initGlobals();
    expect(globals.generalSettings().pushToken).toBe('newest');
  });

  it('uses the stored push token until this run has one', async () => {
    await device.store.set('GENERAL_SETTINGS', { pushToken: 'old' });
    await globals.initGlobals();
    expect(globals.generalSettings().pushToken).toBe('old');
  });

  it('stores the state of the device only together with something else', async () => {
    await globals.initGlobals();
    globals.setGeneralSettings({ networkAvailable: true, textDirection: 'rtl' });
    // Neither member causes a write by itself. The next change does, and then the whole record
    // goes out, these two included.
    expect(await device.store.has('GENERAL_SETTINGS')).toBe(false);

    globals.setGeneralSettings({ isNewUserRegistered: true });
    expect(await device.store.get('GENERAL_SETTINGS')).toMatchObject({ networkAvailable: true, textDirection: 'rtl' });
  });

  it('does not replace versions and prompt states that it has not read yet', async () => {
    await device.store.set('DATABASE_VERSION', 52);
    await device.store.set('LOCATIONACCESS_MAP_DISPLAYED', 'DENYACCESS');

    // Nothing has read these two values yet, so they are undefined in the new instance, and saving
    // skips them instead of writing over 52.
    await globals.saveAllGlobals();

    expect(await globals.initCurrentDbVersion()).toBe(52);
    expect(await globals.initLocationAccessDisplayMAP()).toBe('DENYACCESS');
  });

  it('takes over what an earlier release stored, but for the password', async () => {
    await device.store.set('APP_USER', { userCountryCd: 'my', userPassword: 'secret' });
    await device.store.set('GENERAL_SETTINGS', { UIClient: 'TREVIK' });

    await globals.initGlobals();

    expect(globals.currentUser()).toMatchObject({ userCountryCd: 'MY', keepLoggedIn: true });
    expect(globals.generalSettings()).toMatchObject({ UIClient: 'TREVIK', timeOutDelay: 20_000, dataCleanupDays: 21 });
    // Reading a record that was upgraded also writes it back, so the password leaves the store
    // without a setter being called.
    expect(await device.store.get('APP_USER')).not.toHaveProperty('userPassword');
  });

  it('forgets the user, and keeps what the country has set', async () => {
    await globals.initGlobals();
    globals.setUser({ userEmail: 'ana@example.com', userFirstName: 'Ana' });
    globals.setGeneralSettings({ chatUrl: 'https://chat.example', isNewUserRegistered: true });
    globals.setNotificationSettings({ infosNotificationsUnreadCount: 2 });
    // Not awaited until the clearing is done: a call that overlaps it must not bring the old user
    // back.
    const loading = globals.initGlobals();

    await globals.clearAllGlobals();
    await loading;

    expect(globals.currentUser()).toMatchObject({ formerEmail: 'ana@example.com' });
    expect(globals.generalSettings()).toMatchObject({ chatUrl: 'https://chat.example', isNewUserRegistered: false });
    expect(globals.getAllNotificationsUnreadCount()).toBe(0);
    await vi.waitFor(async () => expect(JSON.stringify(await device.store.get('APP_USER'))).not.toContain('Ana'));
  });

  it('refuses an empty country code and takes the rest', () => {
    const log = vi.spyOn(console, 'error').mockReturnValue(undefined);
    globals.setUser({ userCountryCd: 'BE' });
    globals.setUser({ userCountryCd: '', userFirstName: 'Ana' });
    expect(globals.currentUser()).toMatchObject({ userCountryCd: 'BE', userFirstName: 'Ana' });
    expect(log).toHaveBeenCalled();
  });

  it('names what it sets in the log, and shows no value', () => {
    const log = vi.spyOn(console, 'debug').mockReturnValue(undefined);
    globals.setUser({ userEmail: 'ana@example.com', userMobileNo: '+32470' });
    globals.setGeneralSettings({ pushToken: 'token-1' });
    const lines = log.mock.calls.flat().join('\n');
    expect(lines).toContain('userEmail');
    expect(lines).not.toMatch(/ana@|32470|token-1/);
  });

  it('goes on with what it holds when the store cannot be read, and then overwrites nothing', async () => {
    await device.store.set('APP_USER', { userId: '7' });
    vi.spyOn(console, 'error').mockReturnValue(undefined);
    const read = vi.spyOn(device.store, 'get').mockRejectedValue(new Error('locked'));

    // This starts a save, which reads first and fails there, so the incomplete record never
    // reaches the store.
    globals.setUser({ userFirstName: 'Ana' });
    expect((await globals.initGlobals()).userFirstName).toBe('Ana');
    await expect(globals.initCurrentDbVersion()).rejects.toMatchObject({ code: 'Failure' });
    expect(await globals.initLocationAccessDisplaySplash()).toBe('REQUESTACCESS');

    read.mockRestore();
    // A failed read leaves the record unread, so this call tries again and merges the name set
    // meanwhile with the stored `userId`.
    expect(await globals.initGlobals()).toMatchObject({ userId: '7', userFirstName: 'Ana' });
  });

  // Shipment notifications need both the country's `Y`, in upper case, and the user's own switch
  // for the same direction; promotions need the country alone.
  it.each([
    [{}, {}, true],
    [{ notifyToMeShipmentCountryLvl: 'Y' }, {}, true],
    [{ notifyToMeShipmentCountryLvl: 'y' }, { isToMeShipmentEnable: true }, true],
    [{ notifyToMeShipmentCountryLvl: 'Y' }, { isToMeShipmentEnable: true }, false],
    [{ notifyFromMeShipmentCountryLvl: 'Y' }, { isToMeShipmentEnable: true }, true],
    [{ notifyInvoraCountryLvl: 'Y' }, {}, true],
    [{ notifyPromotionCountryLvl: 'Y' }, {}, false],
  ])('with %o and %o all notifications being off is %s', (country, user, off) => {
    // Read once before the settings change, the computed has cached true. The last check shows
    // that a change of the settings makes it compute again.
    const shown = computed(() => globals.isAllNotificationsOff());
    expect(shown()).toBe(true);
    globals.setNotificationSettings(country);
    globals.setGeneralSettings(user);
    expect(shown()).toBe(off);
  });

  it.each([
    [{ userFirstName: 'Ana', userLastName: 'Peeters' }, 'Ana Peeters'],
    [{ userFirstName: 'Ana' }, 'Ana '],
    [{ userLastName: 'Peeters' }, 'Peeters'],
    [{}, ''],
  ])('the full name of %o is "%s"', (user, name) => {
    globals.setUser(user);
    expect(globals.getUserFullName()).toBe(name);
  });
});
