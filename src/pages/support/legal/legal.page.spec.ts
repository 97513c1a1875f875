/*
 * Opens the legal page on stored documents and checks both of its forms, the list of links and the
 * unfolding texts. Each of three types is stored twice, once with a link and once with a text, so
 * the setting alone decides which form appears. Taps then have to reach the right opener for each
 * sort of link.
 */
import { TestBed } from '@angular/core/testing';
import { LegalsDao } from '@app/storage/dao/legals.dao';
import { provideTestMedia, TestMedia } from '@app/testing/device-media';
import { aDrawer } from '@app/testing/drawer';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { LegalPage } from './legal.page';

const SITE = 'https://trevik.example';
/**
 * Holds one case of each sort: a PDF link with an element inside it, an encoded slash and a query;
 * a bare address outside any anchor; a mail link; and an image whose handler must not survive.
 */
const TEXT = `<a href="${SITE}/a%2F..b.pdf?v=2"><b>PDF</b></a> <span>${SITE}/more</span> <a href="mailto:a@b.example">Write</a><img onerror="x()">`;

async function aLegalPage(twoStepLegalSettings?: string) {
  const media = new TestMedia();
  TestBed.configureTestingModule({ providers: [provideTestMedia(media)] });
  const { globals, open } = await aDrawer('legal', LegalPage);
  // Runs the work at once in place of the alert service's own handling, so the test needn't deal
  // with that.
  vi.spyOn(TestBed.inject(AlertUtil), 'while').mockImplementation((work) => work());
  globals.setGeneralSettings({ twoStepLegalSettings });
  await TestBed.inject(LegalsDao).saveOrUpdate(
    ['PN', 'FA', 'AC'].flatMap((type) => [
      { _id: type, type, countryCd: 'ALL', languageCd: 'en', link: `${SITE}/${type}` },
      { _id: `${type}-text`, type, countryCd: 'ALL', languageCd: 'en', legalTxt: TEXT },
    ]),
  );
  const page = await open({});
  // The documents are loaded asynchronously, so the tests get the page only when its first rows
  // are there.
  await vi.waitUntil(() => page.all('[appRow]').length);
  return { ...page, media };
}

describe('legal page', () => {
  // Only a capital "Y" asks for texts; a missing setting, "N" and "y" all lead to links.
  it.each([undefined, 'N', 'y'])('lists links without the fraud warning when the setting is %s', async (setting) => {
    const { texts, press, media } = await aLegalPage(setting);
    expect(texts('[appRow]')).toEqual(['legal_accessibility', 'legal_privacyStatement']);
    await press('[appRow]', 'legal_privacyStatement');
    expect(media.browser.opened).toHaveLength(1);
  });

  it('unfolds each text by itself, the first from the start, without its scripts', async () => {
    const { all, press } = await aLegalPage('Y');
    expect(all('.prose')).toHaveLength(1);
    await press('[appRow]', 'legal_fraudAwareness');
    expect(all('.prose')).toHaveLength(2);
    expect(all('[onerror]')).toEqual([]);
  });

  it('opens the links in a text: a PDF under a safe name, a page, the mail app', async () => {
    const { press, media } = await aLegalPage('Y');
    media.files.web.set(`${SITE}/a%2F..b.pdf?v=2`, new Blob(['%PDF']));
    // The tap hits the bold element, not the anchor around it, so the page has to look upwards for
    // the link.
    await press('.prose b');
    await press('.prose span');
    await press('.prose a', 'Write');
    // The encoded slash and the two dots of the address come out as one underscore, so the name
    // can't point into another folder.
    await vi.waitFor(() => expect(media.files.opened).toMatchObject([{ name: 'a_b.pdf' }]));
    expect(media.browser.opened).toHaveLength(1);
    expect(media.systemBrowser.opened).toEqual(['mailto:a@b.example']);
  });
});
