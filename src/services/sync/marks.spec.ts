import { TestBed } from '@angular/core/testing';
import * as SyncModules from '@app/core/constants/sync-module-names';
import { faults } from '../../../carrier/faults';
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

it('the backend is told again what it has not heard, but not what it does not accept', async () => {
  const { sent, state } = useCarrier({ operations: { 'shipments/markAsDelete': () => ({ statusCode: '500' }) } });
  TestBed.configureTestingModule({ providers: [provideTestDevice()] });
  const marks = TestBed.inject(Marks);
  const list = SyncModules.TOMESHIPMENTS;
  faults(state).set('shipments/markAsDelete', 'drop');
  await marks.set({ list, id: '3', kind: 'deleted', service: 'shipments', method: 'markAsDelete', data: { _id: '3' } });

  const told = async () => {
    expect(await marks.on(list, Promise.resolve([{ _id: '3' }]))).toEqual([]);
    await new Promise((resolve) => setTimeout(resolve, 50));
    return sent.filter(({ body }) => body?.data['_id'] === '3').length;
  };
  expect([await told(), faults(state).clear(), await told(), await told()]).toEqual([2, undefined, 3, 3]);
});
