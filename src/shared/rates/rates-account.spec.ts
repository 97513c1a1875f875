import { TestBed } from '@angular/core/testing';
import { ExpressAccountService } from '@app/services/account/express-account.service';
import { FeatureDao } from '@app/storage/dao/feature.dao';
import { annsPhone } from '@app/testing/signed-in';
import { RatesAccount } from './rates-account';

describe('the account for prices', () => {
  it('is missed, while it can’t be looked up, only by who has accounts on the phone', async () => {
    await annsPhone({ faults: { 'registration/userValidExpressAccNo': 'error' } });
    vi.spyOn(TestBed.inject(FeatureDao), 'findCountryBaseFeatureStatus').mockResolvedValue(true);
    const account = TestBed.inject(RatesAccount);
    expect(await account.isAccountUser()).toBe(false);

    await TestBed.inject(ExpressAccountService).getTrevikExpressAccountOnline();
    await expect(account.isAccountUser()).rejects.toThrow();
  });
});
