import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular';
import { Failure } from '@app/core/failure';
import { SignInService } from '@app/services/account/sign-in.service';
import { BillingPortal } from '@app/shared/billing/billing-portal';
import { FeatureDao } from '@app/storage/dao/feature.dao';
import { provideTestMedia, TestMedia } from '@app/testing/device-media';
import { annsPhone } from '@app/testing/signed-in';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { Navigator } from '@app/ui/navigation/navigator';
import { EntryOpener } from './entry-opener';
import { SideMenuContents } from './side-menu-contents';
import { SideMenuEntry } from './side-menu-entries';

const SITE = 'https://trevik.example';

async function ann() {
  const media = new TestMedia();
  TestBed.configureTestingModule({ providers: [provideIonicAngular(), provideTestMedia(media)] });
  await annsPhone();
  return media;
}

describe('the warning of fraud', () => {
  it.each([
    ['https://mailto:fraud@trevik.example', 'mailto:fraud@trevik.example'],
    ['tel:+32000000200', 'tel:+32000000200'],
  ])('hands %s to the phone, and opens again where the user was', async (link, handedOver) => {
    const { browser, systemBrowser } = await ann();
    vi.spyOn(TestBed.inject(SideMenuContents), 'findFraudWarning').mockResolvedValue(`${SITE}/fraud`);
    await TestBed.inject(EntryOpener).openPage({ code: 'FraudAwareness' } as SideMenuEntry);

    browser.last.load(`${SITE}/fraud/report`);
    browser.last.load(link);

    await expect.poll(() => browser.opened.map(({ page }) => page)).toEqual([`${SITE}/fraud`, `${SITE}/fraud/report`]);
    expect(systemBrowser.opened).toEqual([handedOver]);
  });
});

describe('a link to a bill', () => {
  it.each<[string, SignInService['invoraSSOLogin'], string[][], string[]]>([
    ['is refused', async () => ({ statusCode: '401' }), [['/invora-login']], []],
    ['fails', () => Promise.reject(new Failure('Server Error')), [], ['common_invora']],
  ])("leads to the portal's own sign-in only after an answer: the sign-on %s", async (_, signOn, opened, missing) => {
    await ann();
    vi.spyOn(TestBed.inject(SignInService), 'invoraSSOLogin').mockImplementation(signOn);
    vi.spyOn(TestBed.inject(FeatureDao), 'retrieveInvoraStatus').mockResolvedValue(true);
    vi.spyOn(TestBed.inject(AlertUtil), 'while').mockImplementation((work) => work());
    const offered = vi.spyOn(TestBed.inject(AlertUtil), 'confirm').mockResolvedValue(false);
    const forward = vi.spyOn(TestBed.inject(Navigator), 'forward').mockResolvedValue(true);

    await TestBed.inject(BillingPortal).openPage(`${SITE}/bills/1`);

    expect(forward.mock.calls).toEqual(opened);
    expect(offered.mock.calls.map(([, text]) => text)).toEqual(missing);
  });
});
