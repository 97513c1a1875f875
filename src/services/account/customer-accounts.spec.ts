import { TestBed } from '@angular/core/testing';
import * as AppConstants from '@app/core/constants/app-constants';
import { Events } from '@app/core/events';
import { failureCode } from '@app/core/failure';
import { annsPhone } from '@app/testing/signed-in';
import { CommPreferenceService } from './comm-preference.service';
import { ExpressAccountService } from './express-account.service';

describe('customer account numbers', () => {
  async function accounts(options?: Parameters<typeof annsPhone>[0]) {
    await annsPhone(options);
    const service = TestBed.inject(ExpressAccountService);
    await service.getTrevikExpressAccountOnline();
    const numbers = async () => (await service.getTrevikExpressAccountListDb()).map(({ accountNo }) => accountNo);
    return { service, numbers };
  }

  it('are on the phone as soon as the backend has taken them, and their screens are told', async () => {
    const { service, numbers } = await accounts();
    const before = await numbers();
    const seen: string[][] = [];
    TestBed.inject(Events).subscribe(AppConstants.EVENT_RELOAD_EXPRESSACCOUNTS, async () => void seen.push(await numbers()));

    await service.validateAndAddCustomerAccNo({ accountNo: '950000009' });

    await vi.waitFor(() => expect(seen).toEqual([[...before, '950000009'].sort()]));
  });

  it.each([
    ['an unknown one', '123456789', { error: '10001' }],
    ['an inactive one', '950010004', { error: '10004' }],
    ['one that was only checked', '950000008', { accountType: 'DTP' }],
  ])('are not kept: %s', async (_, accountNo, reply) => {
    const { service, numbers } = await accounts();
    const before = await numbers();

    expect(await service.validateAndAddCustomerAccNoForClickFlow({ accountNo }, 'PU', accountNo === '950000008')).toMatchObject(reply);
    expect(await numbers()).toEqual(before);
  });

  it('stay on the phone when the backend refuses to delete them', async () => {
    const { service, numbers } = await accounts({ operations: { 'registration/deleteCustomerAccNo': () => ({ error: '10002' }) } });
    const [{ _id = '' }] = await service.getTrevikExpressAccountListDb();
    const before = await numbers();

    expect(await service.deleteTrevikExpressAccount(_id).catch(failureCode)).toBe('10002');
    expect(await numbers()).toEqual(before);
  });

  it('stay on the phone while nothing has changed, and go with the last one', async () => {
    let reply: null | [] = null;
    await annsPhone({ operations: { 'registration/userAccNos': () => reply } });
    const service = TestBed.inject(ExpressAccountService);
    await service.validateAndAddCustomerAccNo({ accountNo: '950000009' });

    await service.getTrevikExpressAccountOnline();
    expect(await service.getTrevikExpressAccountListDb()).toHaveLength(1);
    reply = [];
    await service.getTrevikExpressAccountOnline();
    expect(await service.getTrevikExpressAccountListDb()).toEqual([]);
  });
});

describe('communication preferences', () => {
  it('change on the phone only when the backend agrees, and come back the same', async () => {
    await annsPhone();
    const service = TestBed.inject(CommPreferenceService);
    await service.getCommPreferenceListOnline();
    const active = async () =>
      (await service.getCommPreferenceListDb()).filter(({ isChecked }) => isChecked).map((each) => each.commPrefType);

    await service.updateCommPreference('MOB', 'N');
    await service.updateCommPreference('WAP', 'Y');
    expect(await service.updateCommPreference('FBM', 'Y').catch(failureCode)).toBe('TVK90001');

    expect(await active()).toEqual(['EML', 'PSH', 'WAP']);
    await service.getCommPreferenceListOnline();
    expect(await active()).toEqual(['EML', 'PSH', 'WAP']);
  });

  it('of the billing portal are a list of their own', async () => {
    await annsPhone();
    const service = TestBed.inject(CommPreferenceService);
    await Promise.all([service.getCommPreferenceListOnline(), service.getInvoraCommPreferenceListOnline()]);

    await service.updateInvoraCommPreference('EML', 'N');

    expect((await service.getInvoraCommPreferenceListDb()).map(({ isActive }) => isActive)).toEqual(['N', 'N']);
    expect((await service.getCommPreferenceListDb())[0]).toMatchObject({ commPrefType: 'EML', isActive: 'Y' });
  });
});
