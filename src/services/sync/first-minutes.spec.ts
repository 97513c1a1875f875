import { TestBed } from '@angular/core/testing';
import { faults } from '../../../carrier/faults';
import { FROMMESHIPMENTS } from '@app/core/constants/sync-module-names';
import { SecurityService } from '@app/services/session/security.service';
import { GenericService } from '@app/services/country/generic.service';
import { annsPhone } from '@app/testing/signed-in';
import { DataSets } from './data-sets';
import { DataSyncService } from './data-sync.service';

const packages = () => TestBed.inject(GenericService).getPackages('BE', 'en');

describe('a list that the first page has not waited for', () => {
  it('is there for whoever opens another page at once, and asked for only once', async () => {
    const { carrier } = await annsPhone();
    await TestBed.inject(DataSyncService).init();

    expect((await packages()).length).toBeGreaterThan(0);
    expect(carrier.sent.filter(({ name }) => name === 'rates/packagesV3')).toHaveLength(1);
  });

  it('fails as long as the backend does not give it, and is never empty', async () => {
    const { carrier } = await annsPhone();
    faults(carrier.state).set('rates/packagesV3', 'outage');
    await TestBed.inject(DataSyncService).init();
    await expect(packages()).rejects.toThrow();

    faults(carrier.state).clear();
    expect((await packages()).length).toBeGreaterThan(0);
  });
});

it('a list is not taken for empty when its user signs in again', async () => {
  const { carrier, globals } = await annsPhone();
  const [security, sets] = [TestBed.inject(SecurityService), TestBed.inject(DataSets)];
  await sets.refresh(FROMMESHIPMENTS);
  await sets.confirmEmpty(FROMMESHIPMENTS);
  const [tokens, { userId }] = [security.secureData(), globals.currentUser()];
  await security.logoutUser();

  globals.setUser({ userId });
  security.setSecureData(tokens);
  await security.loginUser();
  faults(carrier.state).set('shipments/fromMeListingV3', 'error');
  await expect(sets.confirmEmpty(FROMMESHIPMENTS)).rejects.toThrow();
});

describe('a backend that is down', () => {
  it('is asked by a few requests, not for every list', async () => {
    const { carrier } = await annsPhone();
    const sync = TestBed.inject(DataSyncService);
    await sync.init();
    const asked = async () => {
      const { length } = carrier.sent;
      await sync.periodicSync();
      return carrier.sent.length - length;
    };
    const usually = await asked();

    for (const { name } of [...carrier.sent]) faults(carrier.state).set(name, 'outage');
    expect(await asked()).toBeLessThan(usually / 2);
  });
});
