import { TestBed } from '@angular/core/testing';
import { refuse } from '../../../carrier/refusals';
import * as AppConstants from '@app/core/constants/app-constants';
import { Events } from '@app/core/events';
import { failureCode } from '@app/core/failure';
import { Globals } from '@app/core/globals/globals';
import { useCarrier } from '@app/testing/carrier';
import { provideTestDevice } from '@app/testing/device';
import { HttpService } from './http.service';
import { ReferenceOperations } from './reference-operations.service';
import { ServerFiles } from './server-files.service';
import { TransIdGenerator } from './trans-id-generator';
import { PHONE_CHECK_FAILED, UserOperations } from './user-operations.service';

beforeEach(() => TestBed.configureTestingModule({ providers: [provideTestDevice()] }));

describe('what anybody may ask', () => {
  it('fails with a code of its own and leaves the sign-in alone', async () => {
    const noToken = () => refuse('', { statusCode: 500, message: 'invalid_token' });
    useCarrier({ operations: { 'registration/validateOtherPhoneNumber': noToken, 'common/appVersionDetails': noToken } });
    const told = vi.fn();
    TestBed.inject(Events).subscribe(AppConstants.EVENT_FORCE_LOGOUT_NEW, told);
    TestBed.inject(Globals).isGuest.set(false);

    expect(await TestBed.inject(UserOperations).validateOtherPhoneNumber('470', 'BE').catch(failureCode)).toBe(PHONE_CHECK_FAILED);
    expect(
      await TestBed.inject(ReferenceOperations).getAppVersionUpdateOnline('1.0.0', 'android', 'PlayStore').catch(failureCode),
    ).toContain('getAppVersionUpdateOnline');
    expect(told).not.toHaveBeenCalled();
  });
});

describe('the UTC offset of a place', () => {
  it.each([
    ['+5:30', '+05:30'],
    [undefined, undefined],
  ])('is that of its service area, %s read as %s', async (serviceAreaOffSet, expected) => {
    const area = () => ({ srvACd: 'DEL' });
    useCarrier({ operations: { 'rates/validatePostalLocation': area, 'shipments/serviceAreaTimezone': () => ({ serviceAreaOffSet }) } });

    expect(await TestBed.inject(ReferenceOperations).getTimezoneOffsetByCountry({ countryCode: 'IN', city: 'Delhi' })).toBe(expected);
  });

  it('is unknown, and no failure, when nobody knows the place', async () => {
    useCarrier({ operations: { 'rates/validatePostalLocation': () => refuse('Server Error') } });

    expect(await TestBed.inject(ReferenceOperations).getTimezoneOffsetByCountry({ countryCode: 'IN' })).toBeUndefined();
  });
});

describe('transaction ids', () => {
  it('tie the requests of one attempt together and tell them apart', () => {
    const globals = TestBed.inject(Globals);
    const ids = TestBed.inject(TransIdGenerator);
    globals.setUser({ userId: '64f1c0ffee', userCountryCd: 'be' });
    globals.isGuest.set(false);
    ids.setTransactionID();

    const [first, second] = [ids.getFinalTransactionID(), ids.getFinalTransactionID()];
    expect(first).toMatch(/^SHIPMENTCREA-BE-ffee-cafe-\d{8}-[A-Za-z0-9]{6}-[A-Za-z0-9]{4}$/);
    expect(second.slice(0, -4)).toBe(first.slice(0, -4));
    expect(second).not.toBe(first);

    globals.isGuest.set(true);
    ids.setGuestUserId();
    ids.setTransactionID();
    expect(ids.getFinalTransactionID()).toMatch(/^SHIPMENTCREA-BE-[a-z0-9]{4}-cafe-/);
  });
});

describe('files of the server', () => {
  it('are named after the country and keep the port, also before the user has a language', () => {
    vi.spyOn(TestBed.inject(HttpService), 'getBaseUrl').mockReturnValue('http://localhost:4200');
    TestBed.inject(Globals).setUser({ userCountryCd: 'MY' });

    const files = TestBed.inject(ServerFiles);
    expect(files.getCountryImageURL(true)).toBe('http://localhost:4200/static/img/bg/v2/tablet/bg-MY.jpg');
    expect(files.getCountryEULAURL()).toBe('http://localhost:4200/static/legal/MY/termsAndCondition-en.html');
  });

  it('are never read from a cache', async () => {
    const carrier = useCarrier();
    const files = TestBed.inject(ServerFiles);

    expect(await files.getServerMaintenanceListOffline()).toEqual([]);
    await files.getServerMaintenanceListOffline();
    expect(new Set(carrier.sent.map(({ url }) => url.search)).size).toBe(2);
  });

  it('fail in time when only their beginning arrives', async () => {
    vi.spyOn(globalThis, 'fetch').mockResolvedValueOnce(new Response(new ReadableStream()));
    TestBed.inject(Globals).setGeneralSettings({ timeOutDelay: 20 });

    expect(await TestBed.inject(ServerFiles).getLanguageJsonServer('nl').catch(failureCode)).toBe('Server error');
  });
});
