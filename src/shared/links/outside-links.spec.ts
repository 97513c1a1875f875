import { TestBed } from '@angular/core/testing';
import { provideTestDevice, TestDevice } from '@app/testing/device';
import { provideTestMedia, TestMedia } from '@app/testing/device-media';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { OutsideLinks } from './outside-links';

const LOGGED_AS = { module: 'Quote', error: 'Quote:PDF' };

function phone(platform: TestDevice['info']['platform']) {
  const device = new TestDevice();
  device.info.platform = platform;
  const media = new TestMedia();
  const alerts = { while: (work: () => Promise<void>) => work(), showAlert: vi.fn(), showSystemError: vi.fn() };
  TestBed.configureTestingModule({
    providers: [provideTestDevice(device), provideTestMedia(media), { provide: AlertUtil, useValue: alerts }],
  });
  return { links: TestBed.inject(OutsideLinks), media, alerts };
}

describe('a link from outside', () => {
  it.each([
    ['https://trevik.example/content/guarantee.pdf?from=a/b', 'guarantee.pdf'],
    ['https://trevik.example/..%2F..%2Fapp%20data.pdf', 'app_data.pdf'],
    ['https://trevik.example/.pdf', 'document.pdf'],
  ])('%s is downloaded on Android and opened as %s', async (link, name) => {
    const { links, media } = phone('Android');
    media.files.web.set(link, new Blob(['%PDF']));
    await links.openDocument(link, LOGGED_AS);
    expect(media.files.opened).toMatchObject([{ name, content: { type: 'application/pdf' } }]);
  });

  it('to a PDF opens in the in-app browser on iOS', () => {
    const { links, media } = phone('iOS');
    void links.openDocument('https://trevik.example/terms.pdf', LOGGED_AS);
    expect(media.browser.last.page).toBe('https://trevik.example/terms.pdf');
  });

  it('that fails to download is reported', async () => {
    const { links, alerts } = phone('Android');
    await links.openDocument('https://trevik.example/gone.pdf', LOGGED_AS);
    expect(alerts.showSystemError).toHaveBeenCalledWith('Quote', 'Quote:PDF', expect.objectContaining({ code: 'download' }));
  });

  it.each(['javascript:alert(1)', 'file:///data/secret', '/side-menu', ''])('"%s" is no web address and opens nothing', async (link) => {
    const { links, media, alerts } = phone('Android');
    await links.open(link);
    expect(media.browser.opened).toEqual([]);
    expect(alerts.showAlert).toHaveBeenCalled();
  });
});
