/*
 * Plays the deletion of an account from the password field to the confirmation page, against the
 * simulated carrier and a test device. deleteWith opens the page, types a password and sends it,
 * with faults set on chosen operations. The tests then look at three places: the carrier's own
 * users, the calls on the navigator, and what is left in the phone's store and database.
 */
import { TestBed } from '@angular/core/testing';
import { Marks } from '@app/services/sync/marks';
import { SecurityService } from '@app/services/session/security.service';
import { TrackingHistoryService } from '@app/services/tracking/tracking-history.service';
import { FingerPrintService } from '@app/shared/sign-in/finger-print.service';
import { SentPickups } from '@app/shared/pickup/sent-pickups';
import { UnclearShipment } from '@app/shared/shipment/unclear-shipment';
import { Database } from '@app/storage/database';
import { annsSettings } from '@app/testing/settings';
import { CarrierOptions } from '../../../../carrier/carrier';
import { findUser, users } from '../../../../carrier/state/users';
import { DeleteAccountPage } from './delete-account.page';

async function deleteWith(password: string, faults?: CarrierOptions['faults']) {
  const settings = await annsSettings({ faults });
  const page = await settings.open(DeleteAccountPage);
  await page.type('common_password', password);
  await page.send();
  return { ...settings, page };
}

describe('deleting the account', () => {
  it('sends no deletion after a wrong password, and works at the next try', async () => {
    const { ann, carrier, device, navigator, page, sent } = await deleteWith('Wrong-2026');
    // From here to the marks, something of the user's is put in each place that the deletion has
    // to empty; without these entries the checks at the end would pass on a phone that never held
    // anything.
    await TestBed.inject(FingerPrintService).setUserFingerPrint(true);
    await TestBed.inject(TrackingHistoryService).saveTrackingDetails('1000000003');
    await TestBed.inject(UnclearShipment).keep({});
    await TestBed.inject(SentPickups).keep({ shipmentId: '1', accNumber: '', puDate: '', readyTime: '', closeTime: '', known: [] });
    await TestBed.inject(Marks).set({ list: 'TOMESHIPMENTS', id: '1', kind: 'read', service: 'shipments', method: 'markAsRead', data: {} });
    const lists = () => Promise.all(['UNCLEAR_SHIPMENT', 'SENT_PICKUPS', 'UNCONFIRMED_MARKS'].map((key) => device.store.get(key)));
    // Each of the three lists is kept under the user's _id and holds one entry.
    expect(await lists()).toEqual([1, 2, 3].map(() => ({ [ann._id]: [expect.anything()] })));
    await page.shows('common_invalidPassword');
    // The wrong password stopped the page before the deletion request.
    expect(sent('deleteUserProfile')).toEqual([]);

    await page.type('common_password', 'Trevik-2026');
    await page.send();
    expect(findUser(carrier.state, 'ann@trevik.example')).toBeUndefined();
    // The page goes on only after forgetAccount, so the store can be checked right away.
    expect(navigator.root).toHaveBeenCalledWith('/account-updated');

    // Nothing of Ann's is left on the phone, though she goes no further
    expect(TestBed.inject(SecurityService).userAlreadyLogin()).toBe(false);
    const values = await Promise.all(['APP_USER', 'GENERAL_SETTINGS', 'FINGER_PRINT_DATA'].map((key) => device.store.get(key)));
    // Searches the raw values for the user's name, whatever field it might be in.
    expect(JSON.stringify(values)).not.toMatch(/ann|peeters/i);
    expect(await lists()).toEqual([undefined, undefined, undefined]);
    expect(await TestBed.inject(Database).all('SELECT * FROM TBL_TRACK_SHIPMENT')).toEqual([]);
  });

  // One fails while the password is checked, the other at the deletion itself; both must give the
  // general message and keep the user on the page.
  it.each(['registration/user_login_register', 'registration/deleteUserProfile'])('fails when %s does', async (operation) => {
    const { navigator, page } = await deleteWith('Trevik-2026', { [operation]: 'outage' });
    await page.shows('common_serverError');
    expect(navigator.root).not.toHaveBeenCalled();
  });

  // Here the request does reach the backend and only its reply is odd, so the page must treat the
  // account as deleted.
  it.each(['hollow', 'declined'] as const)('is done when the account is gone, whatever the reply says: %s', async (fault) => {
    const { navigator } = await deleteWith('Trevik-2026', { 'registration/deleteUserProfile': fault });
    expect(navigator.root).toHaveBeenCalledWith('/account-updated');
  });

  it('is done at the next try when the backend came to it only after it was given up', async () => {
    const { carrier, navigator, page } = await deleteWith('Trevik-2026', { 'registration/deleteUserProfile': 'outage' });
    await page.shows('common_serverError');
    // Stands for a backend that carries out the request late: the first try has failed on the
    // page, and the account disappears afterwards.
    users(carrier.state).delete(findUser(carrier.state, 'ann@trevik.example')?._id ?? '');

    // The password is still in the field. The account is found to be gone, so the password isn't
    // verified, which could no longer succeed.
    await page.send();
    expect(navigator.root).toHaveBeenCalledWith('/account-updated');
  });

  it('sends a code to who has forgotten the password', async () => {
    const { navigator, open, sent } = await annsSettings();
    await (await open(DeleteAccountPage)).tap('button', 'login_forgotPassword');
    await vi.waitFor(() =>
      expect(navigator.forward).toHaveBeenCalledWith('/reset-password-code', { receiver: 'ann@trevik.example', originDelete: true }),
    );
    expect(sent('user_getpinV3')).toMatchObject([{ state: 'ann@trevik.example' }]);
  });
});
