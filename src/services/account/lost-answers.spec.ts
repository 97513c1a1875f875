import { TestBed } from '@angular/core/testing';
import { failOnce, faults } from '../../../carrier/faults';
import { OperationName } from '../../../carrier/operations/operation';
import { findUser } from '../../../carrier/state/users';
import { failureCode } from '@app/core/failure';
import { UserAddress } from '@app/core/records/user-address';
import { AddressBookService } from '@app/services/places/address-book.service';
import { annsPhone } from '@app/testing/signed-in';
import { CommPreferenceService } from './comm-preference.service';
import { ProfileService } from './profile.service';

const book = () => TestBed.inject(AddressBookService);
const profile = () => TestBed.inject(ProfileService);
const preferences = () => TestBed.inject(CommPreferenceService);

type Change = (contact: UserAddress & { _id: string }) => Promise<unknown>;

const CHANGES: readonly (readonly [OperationName, Change])[] = [
  ['registration/updateUserAddress', (contact) => book().updateUserAddressOnline({ ...contact, nickName: 'Atelier', addLn2: '' })],
  ['registration/deleteUserAddress', ({ _id }) => book().deleteUserAddressOnline(_id, 'N')],
  ['registration/setUserDefaultAddress', ({ _id }) => book().setUserDefaultAddressOnline(_id)],
  ['registration/changeName', () => profile().changeUserNameOnline('Ann', 'PEETERS')],
  ['registration/updateUserSettings', () => profile().updateUserSettingsOnline({ signature: 'a picture', signatureTitle: undefined })],
  ['registration/updateUserCommPreferences', () => preferences().updateCommPreference('MOB', 'N')],
  ['registration/updateInvoraUserCommPreferences', () => preferences().updateInvoraCommPreference('EML', 'N')],
];

describe('a change without a good answer', () => {
  async function change([operation, make]: (typeof CHANGES)[number], fault: 'declined' | 'outage') {
    await annsPhone({ faults: { [operation]: fault } });
    const contact = (await book().getUserAddressesOnline())?.find(({ nickName }) => nickName === 'Studio');
    return make({ ctryCd: 'BE', _id: '', ...contact }).then(() => 'made', failureCode);
  }

  it.each(CHANGES)('counts when the backend has made it: %s', async (...each) => {
    expect(await change(each, 'declined')).toBe('made');
  });

  it.each(CHANGES)('is sent again when the backend has not made it, and answers again: %s', async (operation, make) => {
    const { carrier } = await annsPhone();
    const contact = (await book().getUserAddressesOnline())?.find(({ nickName }) => nickName === 'Studio');
    failOnce(carrier.state, operation);
    await make({ ctryCd: 'BE', _id: '', ...contact });
  });

  it('never undoes a later one', async () => {
    const { carrier } = await annsPhone();
    const delays = [300];
    faults(carrier.state).get = (name) => (name === 'registration/updateUserSettings' ? delays.shift() : undefined);
    await Promise.all(['fr', 'nl'].map((languageCd) => profile().updateUserSettingsOnline({ languageCd })));
    expect(findUser(carrier.state, 'ann@trevik.example')?.settings.languageCd).toBe('nl');
  });

  it.each(CHANGES)('fails when the backend has not: %s', async (...each) => {
    expect(await change(each, 'outage')).not.toBe('made');
  });
});
