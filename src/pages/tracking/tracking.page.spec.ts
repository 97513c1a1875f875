/*
 * Runs the search page against a database filled with past searches, while navigation and
 * analytics are replaced by spies. The `open` helper prepares everything and waits for the first
 * part of the list, so each test starts from a page that has finished loading.
 */
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular';
import { provideTranslateService } from '@ngx-translate/core';
import { CTX_DATA_INPUT_METHOD } from '@app/core/constants/analytics-constants';
import { Database } from '@app/storage/database';
import { provideTestMedia } from '@app/testing/device-media';
import { annsPhone } from '@app/testing/signed-in';
import { Navigator } from '@app/ui/navigation/navigator';
import { Analytics } from '@app/telemetry/analytics';
import { TrackingPage } from './tracking.page';

/** The search page of somebody who has tracked so many shipments, the last one a minute ago. */
async function open(count: number) {
  // Handed back to the test, which reads from it where the page wanted to go.
  const forward = vi.fn();
  const trackAction = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      provideIonicAngular(),
      provideTranslateService(),
      provideTestMedia(),
      { provide: Navigator, useValue: { forward } },
      { provide: Analytics, useValue: { trackAction, trackState: vi.fn() } },
    ],
  });
  const { globals } = await annsPhone();
  // Rows run from newest to oldest: index 0 is 1000000001, a minute ago, and index 59 is
  // 1000000060, an hour ago. They must be stored before the page reads them.
  await TestBed.inject(Database).batch(
    Array.from({ length: count }, (_, index) => [
      `INSERT INTO TBL_TRACK_SHIPMENT (user_id, airWayBill, search_date) VALUES (?, ?, datetime('now', ?))`,
      [globals.currentUser().userId, String(1_000_000_001 + index), `-${index + 1} minutes`],
    ]),
  );
  const page = TestBed.createComponent(TrackingPage);
  // No router outlet is there to call Ionic's hook, so the test does it.
  page.componentInstance.ionViewWillEnter();
  const element: HTMLElement = page.nativeElement;
  // A function, because the rows have to be looked up anew after every change.
  const recent = () => [...element.querySelectorAll<HTMLElement>('.line .strong')];
  await vi.waitFor(() => expect(recent()).toHaveLength(Math.min(count, 50)));
  return { element, forward, recent, trackAction };
}

describe('recent searches', () => {
  it('go on where the list ends, although one was removed', async () => {
    const { element, recent } = await open(60);

    element.querySelector<HTMLElement>('.line [appIconButton]')?.click();
    await vi.waitFor(() => expect(recent()).toHaveLength(49));
    element.querySelector('ion-infinite-scroll')?.dispatchEvent(new CustomEvent('ionInfinite'));
    // After the removal 59 rows are stored and 49 shown. Reading on from 49 adds the last 10; an
    // offset of 50 would skip one and end at 58.
    await vi.waitFor(() => expect(recent()).toHaveLength(59));

    // Different numbers prove that no row was read twice, which the length alone wouldn't show.
    expect(new Set(recent().map(({ textContent }) => textContent)).size).toBe(59);
  });

  it('count as such in every language', async () => {
    const { forward, recent, trackAction } = await open(1);

    recent()[0].click();
    await vi.waitFor(() =>
      expect(forward).toHaveBeenCalledWith('/tracking-details', expect.objectContaining({ airWayBill: '1000000001' })),
    );

    expect(trackAction.mock.calls[0][1]).toMatchObject({ [CTX_DATA_INPUT_METHOD]: 'HISTORY' });
  });
});
