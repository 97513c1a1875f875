import { TestBed } from '@angular/core/testing';
import { Failure } from '@app/core/failure';
import { Recorder } from '@app/platform/recorder';
import { provideTestDevice } from '@app/testing/device';
import { SequentialProcessor } from './sequential-processor';

describe('a failed task', () => {
  it("is logged with what the backend said, but without anybody's data", async () => {
    TestBed.configureTestingModule({ providers: [provideTestDevice()] });
    const failure = new Failure('Server Error', { statusCode: 503, firstName: 'Ann' });

    await TestBed.inject(SequentialProcessor).processAll([() => Promise.reject(failure)], ['Sync', 'init']);

    const [{ message }] = TestBed.inject(Recorder).entries('crash-line');
    expect(JSON.parse(message)).toEqual({ index: 0, error: 'Server Error', message: { statusCode: 503 } });
  });
});
