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

it('the backend is told less and less often of what it does not accept, and not for ever', async () => {
  const { sent } = useCarrier({ operations: { 'shipments/markAsDelete': () => ({ statusCode: '500' }) } });
  TestBed.configureTestingModule({ providers: [provideTestDevice()] });
  vi.useFakeTimers({ toFake: ['Date'] });
  onTestFinished(() => void vi.useRealTimers());
  const marks = TestBed.inject(Marks);
  const list = SyncModules.TOMESHIPMENTS;
  await marks.set({ list, id: '3', kind: 'deleted', service: 'shipments', method: 'markAsDelete', data: { _id: '3' } });
  const told = () => sent.filter(({ body }) => body?.data['_id'] === '3').length;

  const days = [];
  for (let day = 1; day <= 10; day++) {
    const before = told();
    for (let syncs = 0; syncs < 48; syncs++) {
      vi.setSystemTime(Date.now() + 1_800_000);
      expect(await marks.on(list, Promise.resolve([{ _id: '3' }]))).toEqual([]);
      await new Promise((resolve) => setTimeout(resolve, 5));
    }
    days.push(told() - before);
  }
  expect(days[0]).toBeLessThan(12);
  expect(days[1]).toBeLessThan(4);
  expect(days.at(-1)).toBe(0);
});
