import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { useCarrier } from '@app/testing/carrier';
import { provideTestDatabase } from '@app/testing/database';
import { provideTestDevice } from '@app/testing/device';
import { provideTestMedia, TestMedia } from '@app/testing/device-media';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { Overlays } from '@app/ui/navigation/overlays';
import { ServicePointLocatorUtil } from './service-point-locator-util';

/** A phone in Ghent whose owner allows the app to use the position. */
function inGhent() {
  useCarrier();
  const media = new TestMedia();
  media.position.here = { latitude: 51.05, longitude: 3.72 };
  // Overlays ignores what is opened once more before it can be seen
  const popover = vi.fn().mockResolvedValueOnce('allow').mockResolvedValue(undefined);
  TestBed.configureTestingModule({
    providers: [
      provideTestDevice(),
      provideTestDatabase(),
      provideTestMedia(media),
      provideTranslateService(),
      { provide: AlertUtil, useValue: { while: <T>(work: () => Promise<T>) => work() } },
      { provide: Overlays, useValue: { popover } },
    ],
  });
  return { media, locator: TestBed.inject(ServicePointLocatorUtil) };
}

it('a double tap on the service point locator asks for the position once, and opens one window after the answer', async () => {
  const { media, locator } = inGhent();

  await Promise.all([locator.launchLOKRABrowser({}), locator.launchLOKRABrowser({})]);

  expect(media.browser.opened.map(({ page }) => page)).toEqual([expect.stringContaining('latitude=51.05')]);
});

it("the locator's window has pages and phone numbers opened outside, and only by a message that begins with the marker", async () => {
  const { media, locator } = inGhent();
  await locator.launchLOKRABrowser({});

  const ignored = ['say launchExtBrowser-https://a.example', 'launchExtBrowser-/login', 'https://b.example'];
  const opened = ['https://c.example/?launchExtBrowser-1', 'tel:+3225550100'];
  for (const message of [...ignored, ...opened.map((link) => `launchExtBrowser-${link}`)]) media.browser.last.tell('message', message);

  expect(media.systemBrowser.opened).toEqual(opened);
});
