/*
 * Tests the contact rules as plain functions, and the page from the first missing contacts to a
 * call or a mail. The page's helper reports the contacts as missing before the page is entered, so
 * the page has to cope with data that arrives late. Questions to the user are answered by a mock,
 * and what the page was handed over is fixed by each test.
 */
import { TestBed } from '@angular/core/testing';
import { CONTACTUS } from '@app/core/constants/sync-module-names';
import { DataSyncService } from '@app/services/sync/data-sync.service';
import { MissingSets } from '@app/storage/missing-sets';
import { aStep } from '@app/testing/step';
import { provideTestMedia, TestMedia } from '@app/testing/device-media';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { Navigator } from '@app/ui/navigation/navigator';
import { Inputs } from '@app/ui/navigation/screens';
import { faults } from '../../../../carrier/faults';
import { isHidden, phoneEntriesOf, showsPhones } from './contact-rules';
import { ContactusPage } from './contactus.page';

/** Opened before the contacts have come. */
async function aContactPage(handOver?: Inputs<'contactus'>) {
  const media = new TestMedia();
  TestBed.configureTestingModule({ providers: [provideTestMedia(media)] });
  const page = await aStep('contactus', ContactusPage);
  // Injecting is enough to have the sync service exist by the time the missing set is reported on
  // the next line.
  TestBed.inject(DataSyncService);
  await TestBed.inject(MissingSets).add([CONTACTUS]);
  // Without an answer set by a test the mock returns undefined, which the page takes for a no.
  const confirm = vi.fn<AlertUtil['confirm']>();
  Object.assign(TestBed.inject(AlertUtil), { confirm });
  // Stands for what the sending page passes on; undefined is the case of a user who comes without
  // any parameters.
  Object.assign(TestBed.inject(Navigator), { handOver: () => handOver });
  const count = (selector: string) => page.screen.querySelectorAll(selector).length;
  return { ...page, media, confirm, count };
}

describe('contact page', () => {
  it('sorts phone numbers by kind, and keeps the first bracket of a description', () => {
    // "Toll Free (CS) (local)" would fit customer service as well, but the kinds are tried in
    // order and toll-free comes first. Its bracket text runs up to the next opening bracket, which
    // is why "(CS) " is expected with a blank at its end.
    const descriptions = ['Fax', 'Toll Free (CS) (local)', 'Overseas', 'Express line', undefined];
    const entries = phoneEntriesOf(descriptions.map((description, index) => ({ phoneNumber: String(index), description })));
    expect(entries.map(({ phoneNumber, descriptionAdd }) => phoneNumber + descriptionAdd)).toEqual(['3', '2', '1(CS) ', '0', '4']);
    // Both "technical" and "hotline" fit here; the earlier kind wins, so the number is labelled as
    // technical support.
    expect(phoneEntriesOf([{ phoneNumber: '5', description: 'Technical hotline' }])[0].kind).toBe('contactus_lbl_techsupport');
  });

  // A category is hidden if a field of the matching entry contains it: "Support" is part of
  // "TECHNICAL SUPPORT", while "General Shipping " with its last blank is part of nothing. Only
  // fields before the page's name are searched, so "From" isn't found in "FromMe".
  it.each([
    ['Support', 'FromMe', 'D', true],
    ['General Shipping', 'FromMe', 'D', true],
    ['General Shipping ', 'FromMe', 'D', false],
    ['Support', 'ContactUs', 'D', false],
    ['Support', 'FromMe', 'E', false],
    ['From', 'FromMe', 'D', false],
  ])('"%s" from %s with the flag %s is hidden: %s', (category, page, flag, hidden) =>
    expect(isHidden(category, page, `OTHER^RatesAndTransit^D|GENERAL SHIPPING^TECHNICAL SUPPORT^FromMe^${flag}`)).toBe(hidden),
  );

  // The first entry with the name decides, so the later "billing^Y" has no say. An empty flag
  // isn't "Y" and hides the numbers, whereas a category without an entry shows them.
  it.each([
    ['Billing^N|billing^Y', false],
    ['Billing^ y', true],
    ['Billing^', false],
    ['Other^N', true],
  ])('with the setting "%s" billing shows its numbers: %s', (setting, shown) => expect(showsPhones('BILLING', setting)).toBe(shown));

  it('waits for the contacts that the phone lacks, and calls only after a yes', async () => {
    const { enter, tap, confirm, media, count } = await aContactPage();
    await enter();
    // The first number is declined and the second confirmed, so only the second may turn up among
    // the opened addresses; the mail needs no answer.
    confirm.mockResolvedValueOnce(false).mockResolvedValueOnce(true);
    await tap('button', '000 100');
    await tap('button', '000 200');
    await tap('button', 'app@trevik.example');
    expect(media.systemBrowser.opened).toEqual(['tel:+32 000 000 200', 'mailto:app@trevik.example']);
    expect(count('app-chat-button')).toBe(2);
  });

  it('offers another try after a failure; who books by phone sees no chat and no hidden category', async () => {
    const { enter, tap, carrier, globals, count } = await aContactPage({ page: 'FromMe', hideChat: true });
    globals.setGeneralSettings({ contactusDisplay: 'TECHNICAL SUPPORT^FromMe^D' });
    faults(carrier.state).set('common/contacts', 'outage');
    await enter();
    await vi.waitUntil(() => count('app-pending button'));
    // The outage has to end before the tap, or the new try would fail like the first.
    faults(carrier.state).clear();
    await tap('app-pending button');
    await vi.waitFor(() => expect(count('app-contact-card')).toBe(1));
    expect(count('app-chat-button')).toBe(0);
  });
});
