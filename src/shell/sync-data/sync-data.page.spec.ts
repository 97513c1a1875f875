/*
 * Runs the page of the first sync with a stubbed sync service and navigator, and notes in one list
 * what happened in which order. `open` builds the page, enters it and hands out `tap`, which
 * presses a button by its text and waits until the page is stable. The first test follows the way
 * through failures to the first page and a waiting link, the second one counts the taps that
 * reveal what stands behind a code.
 */
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular';
import { provideTranslateService } from '@ngx-translate/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { Events } from '@app/core/events';
import { Failure } from '@app/core/failure';
import { Globals } from '@app/core/globals/globals';
import { DataSyncService } from '@app/services/sync/data-sync.service';
import { TaskFailure } from '@app/services/sync/sequential-processor';
import { SyncError } from '@app/services/sync/sync-error';
import { provideTestDatabase } from '@app/testing/database';
import { provideTestDevice } from '@app/testing/device';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { Navigator } from '@app/ui/navigation/navigator';
import { SyncDataPage } from './sync-data.page';

const LINK = 'https://delivery.trevik.example';
/**
 * Nested as the page has to unwrap it: the task's failure holds the SyncError with the code, and
 * that one holds the message.
 */
const FAILURE = new TaskFailure(0, new SyncError('MENU01', new Failure('Timeout has occurred')));

async function open(failures: number, linkIsFor = 'ann') {
  const happened: string[] = [];
  const sync = {
    init: vi.fn(async () => {
      // Counts down per call: with 2, the first and second call fail and the third gets through.
      if (failures-- > 0) throw FAILURE;
    }),
    schedulePeriodicSync: () => happened.push('timer'),
  };
  // Handing over nothing means that the page wasn't reached from a sign-in.
  const navigator = { handOver: () => undefined, root: async (address: string) => happened.push(address) };
  const alerts = { showAlertToast: vi.fn() };
  TestBed.configureTestingModule({
    providers: [
      provideIonicAngular(),
      provideTestDatabase(),
      provideTestDevice(),
      provideTranslateService(),
      { provide: AlertUtil, useValue: alerts },
      { provide: DataSyncService, useValue: sync },
      { provide: Navigator, useValue: navigator },
    ],
  });
  TestBed.inject(Events).subscribe(AppConstants.EVENT_LAUNCH_IFRAME_BROWSER, (url) => happened.push(url));
  const globals = TestBed.inject(Globals);
  globals.setUser({ userId: 'ann' });
  // A link waits for the user in `userId`; it is opened only if that is the current one, 'ann'.
  globals.tempData.vydURL.set(LINK);
  globals.tempData.userId.set(linkIsFor);

  const fixture = TestBed.createComponent(SyncDataPage);
  const tap = async (text: string) => {
    const buttons = [...(fixture.nativeElement as HTMLElement).querySelectorAll('button')];
    buttons.find(({ textContent }) => textContent.trim() === text)?.click();
    await fixture.whenStable();
  };
  const enter = async () => {
    fixture.componentInstance.ionViewWillEnter();
    await fixture.whenStable();
  };
  await enter();
  return { alerts, globals, happened, sync, tap };
}

describe('the first sync', () => {
  it.each([
    [0, 'ann', [LINK]],
    [2, 'ann', [LINK]],
    [0, 'lukas', []],
  ])('after %s failures leads to the first page, and to a waiting link if it is for Ann: %s', async (failures, linkIsFor, opened) => {
    const { happened, sync, tap } = await open(failures, linkIsFor);
    // Entering has called `init` once already. With 0 failures nothing is tapped; with 2, two taps
    // bring it to three calls.
    while (sync.init.mock.calls.length <= failures) await tap('common_tap');
    // The link is published after the navigation has resolved, so the list is read one macrotask
    // later.
    await new Promise((done) => setTimeout(done));
    expect(happened).toEqual(['timer', '/side-menu', ...opened]);
  });

  it('keeps what stands behind the code of a failure for who taps it seven times', async () => {
    const { alerts, tap } = await open(1);
    for (let taps = 0; taps < 6; taps++) await tap('ERR: MENU01');
    expect(alerts.showAlertToast).not.toHaveBeenCalled();
    await tap('ERR: MENU01');
    expect(alerts.showAlertToast).toHaveBeenCalledWith('Timeout has occurred');
  });
});
