import { TestBed } from '@angular/core/testing';
import * as SyncModules from '@app/core/constants/sync-module-names';
import { PartialList } from '@app/core/partial-list';
import { useCarrier } from '@app/testing/carrier';
import { provideTestDevice } from '@app/testing/device';
import { Marks } from './marks';

it('what the user has deleted stays so after a list in which its row could not be read', async () => {
  useCarrier({ faults: { 'shipments/markAsDelete': 'drop' } });
  TestBed.configureTestingModule({ providers: [provideTestDevice()] });
  const marks = TestBed.inject(Marks);
  const list = SyncModules.TOMESHIPMENTS;
  await marks.set({ list, id: '1', kind: 'deleted', service: 'shipments', method: 'markAsDelete', data: {} });

  const rows = [{ _id: '1' }, { _id: '2' }];
  await marks.on(list, Promise.resolve(PartialList.from([rows[1]])));
  expect(await marks.on(list, Promise.resolve(rows))).toEqual([rows[1]]);
});
