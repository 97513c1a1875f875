/*
 * Drives the upload card through its own buttons, with the device, the popover and the alerts
 * replaced by doubles, and checks which files it keeps and which reason it shows. `aCard` builds a
 * card for one kind of upload and returns handles on it; `add` loads the doubles with a file and
 * taps, and `tap` waits until the intake has finished. No translations are loaded, so the expected
 * texts are translation keys. The first group covers kinds that collect documents, the second
 * those that hold a single picture.
 */
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { Failure } from '@app/core/failure';
import { GeneralSettings } from '@app/core/globals/general-settings';
import { Globals } from '@app/core/globals/globals';
import { provideTestDevice } from '@app/testing/device';
import { aPicture, provideTestMedia, TestMedia } from '@app/testing/device-media';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { Overlays } from '@app/ui/navigation/overlays';
import { FileIntake } from './file-intake';
import { UploadCardComponent } from './upload-card.component';
import { UploadKind } from './upload-rules';

/**
 * The bytes are all zero, so `bytes` sets the size alone: 4 give a valid small file, 0 an empty
 * one.
 */
const aPdf = (name = 'invoice.pdf', bytes = 4) => new File([new Uint8Array(bytes)], name, { type: 'application/pdf' });

/**
 * Settings must be in place before the card is created, and the spy on `take` before the first
 * tap. `settings` is spread last, so a test can override the invoice maximum of 3. That default
 * gives `INV` room for files, while `CUS` reads another setting and has room for none until a test
 * sets it.
 */
async function aCard(kind: UploadKind, settings: Partial<GeneralSettings> = {}) {
  const media = new TestMedia();
  const popover = vi.fn();
  // `while` runs the work at once and hands back its result, so the flow under test goes on as if
  // no alert were there.
  const alerts = { while: (work: () => unknown) => work(), showAlertWithCustomButtons: vi.fn() };
  TestBed.configureTestingModule({
    providers: [
      provideTestDevice(),
      provideTestMedia(media),
      provideTranslateService(),
      { provide: Overlays, useValue: { popover } },
      { provide: AlertUtil, useValue: alerts },
    ],
  });
  TestBed.inject(Globals).setGeneralSettings({ shipmentCreationInvoiceUploadMax: '3', ...settings });
  const take = vi.spyOn(TestBed.inject(FileIntake), 'take');
  const fixture = TestBed.createComponent(UploadCardComponent);
  fixture.componentRef.setInput('kind', kind);
  fixture.componentRef.setInput('heading', 'Files');
  await fixture.whenStable();
  const screen = fixture.nativeElement as HTMLElement;

  async function tap(selector: string): Promise<void> {
    screen.querySelector<HTMLElement>(selector)!.click();
    // A click returns before the intake is done, so this waits for the promise that the latest
    // `take` returned. Without it, the checks could run before the file is attached or refused.
    // Before any `take` there is no result, and the wait ends at once.
    await take.mock.results.at(-1)?.value;
    await fixture.whenStable();
  }

  const files = () => fixture.componentInstance.value().map(({ fileDetails }) => fileDetails);
  return {
    media,
    popover,
    alerts,
    screen,
    tap,
    files,
    names: () => files().map(({ fileName }) => fileName),
    error: () => screen.querySelector('app-error-line')!.textContent,
    // Chooser and camera get the same outcome, so `type` decides the route and not the result. A
    // `Failure` stands for a source that breaks, `undefined` for a user who backs out. The
    // selector fits both looks of the card: the row that adds a document and the edit button of a
    // picture.
    add: (file: File | Failure | undefined, type = 'library') => {
      media.chooser.file = media.camera.picture = file;
      popover.mockResolvedValue({ type });
      return tap('button[appRow], button[icon=edit]');
    },
  };
}

describe('attaching documents', () => {
  it('takes a file as it is, after saying which files will do', async () => {
    const card = await aCard('INV', { shipmentCreationInvoiceType: 'png^gif^pdf', shipmentCreationInvoiceMaxSize: '1234' });
    await card.add(aPdf('INVOICE.PDF'));

    // Four zero bytes are "AAAAAA==" in Base64, which shows that the content arrives unchanged, as
    // does the name in capitals.
    expect(card.files()).toEqual([{ fileName: 'INVOICE.PDF', attachment: 'AAAAAA==', mimeType: 'application/pdf', documentType: 'INV' }]);
    // The setting is in kilobytes: 1234 / 1000 is 1.234, told as "1.23". The types are put in
    // upper case and the last one is joined with the word for "or", here its bare key.
    expect(card.popover.mock.calls[0][1]).toMatchObject({ fileMaxSize: '1.23', fileSupportedType: 'PNG, GIF common_or PDF' });
  });

  // Each case starts with one good file, so a refusal that also dropped earlier files would show.
  // With no size setting the limit is 6.27 MB, and 6.27 × 1,048,576 is 6,574,571.52, so 6,574,572
  // bytes are the first size too large. "pdf-giftlist.docx" contains two allowed types, but not as
  // its extension. Leaving the chooser is no error, hence the empty reason.
  it.each([
    ['a type that only stands in its name', new File(['x'], 'pdf-giftlist.docx'), 'walkflow_type_img'],
    ['one byte too many', aPdf('large.pdf', 6_574_572), 'walkflow_maxSize_img'],
    ['nothing in it', aPdf('empty.pdf', 0), 'upload_empty'],
    ['text under the name of a picture', new File(['Dear Ann'], 'letter.jpg'), 'upload_noPicture'],
    ['a chooser that fails', new Failure('chooser'), 'common_serverError'],
    ['a user who leaves', undefined, ''],
  ])('keeps what is attached and gives the reason: %s', async (_, file, reason) => {
    const card = await aCard('INV');
    await card.add(aPdf());
    await card.add(file);

    expect([card.names(), card.error()]).toEqual([['invoice.pdf'], reason]);
  });

  it('takes a file exactly at the limit, and forgets the refusal before it', async () => {
    const card = await aCard('INV');
    await card.add(aPdf('empty.pdf', 0));
    // The largest whole number of bytes below 6,574,571.52, one less than the refused size above.
    await card.add(aPdf('large.pdf', 6_574_571));

    expect([card.names(), card.error()]).toEqual([['large.pdf'], '']);
  });

  // Removing the first photo doesn't free its name: "-2" stays and the next photo becomes "-3".
  // Slash and colon both turn into "_", and names are compared without regard to case, so "A_B"
  // collides with "a_b" and gets "-2". The fourth file reaches the maximum, and the row for adding
  // disappears.
  it('gives every file a name of its own, and offers no more than the maximum', async () => {
    const card = await aCard('CUS', { shipmentCreationAddInvoiceUploadMax: '4' });
    await card.add(aPicture(), 'photo');
    await card.add(aPicture(), 'photo');
    await card.tap('button[icon=trash]');
    await card.add(aPicture(), 'photo');
    await card.add(aPdf('a/b.pdf'));
    await card.add(aPdf('A:B.pdf'));

    expect(card.names()).toEqual(['Additional-paperwork-2.png', 'Additional-paperwork-3.png', 'a_b.pdf', 'A_B-2.pdf']);
    expect(card.screen.querySelector('button[appRow]')).toBeNull();
  });

  // A missing maximum counts as 0. The row must still be there to tap, or the user would never get
  // the reason.
  it('says so where the country allows no files', async () => {
    const card = await aCard('CUS');
    await card.add(aPdf());

    expect([card.names(), card.error()]).toEqual([[], 'upload_noRoom']);
  });

  // Going to the settings counts as dealt with and leaves no error; cancelling shows one. Neither
  // attaches anything, although the camera has a picture ready.
  it.each([
    ['common_openSettings', 1, ''],
    ['common_labelCancel', 0, 'common_serverError'],
  ])('offers the settings when the camera is refused: %s', async (answer, opened, error) => {
    const card = await aCard('INV');
    card.media.access.allowed.camera = false;
    card.alerts.showAlertWithCustomButtons.mockResolvedValue(answer);
    await card.add(aPicture(), 'photo');

    expect([card.names(), card.media.access.settingsOpened, card.error()]).toEqual([[], opened, error]);
  });
});

describe('attaching a logo or signature', () => {
  // The dimensions given here belong to the logo, so the signature falls back to 135 by 105. A
  // picture inside its box stays as it is. One that exceeds it in a single direction takes the
  // size of the whole box, without keeping its proportions: 200x50 becomes 135x105.
  it.each([
    ['signature', '100x80', '100x80'],
    ['signature', '200x50', '135x105'],
    ['logo', '200x50', '200x50'],
    ['logo', '1280x960', '300x100'],
  ] as const)('keeps a %s of %s as %s', async (kind, size, kept) => {
    const card = await aCard(kind, { shipmentCreationCompanyLogoDimensions: 'width^300|height^100' });
    await card.add(aPicture('mine.png', size));

    // The test pictures carry their size as their content, so the decoded attachment tells what
    // they were scaled to.
    expect(atob(card.files()[0].attachment)).toBe(kept);
  });

  // The default list for logos is JPG and PNG. "JPEG" passes as JPG, and the extension is
  // rewritten to the listed form.
  it('takes a photo that the phone has named ".jpeg" where only JPG is listed', async () => {
    const card = await aCard('logo');
    await card.add(aPicture('IMG_0042.JPEG'));

    expect(card.names()).toEqual(['IMG_0042.jpg']);
  });

  // A single picture has no maximum count: a good one takes the place of the last, while a refused
  // one leaves it and adds a reason. With nothing to collide with, the photo's name needs no
  // number.
  it('replaces the picture by a good one only', async () => {
    const card = await aCard('signature');
    await card.add(aPicture('first.png'));
    await card.add(aPdf());
    expect([card.names(), card.error()]).toEqual([['first.png'], 'walkflow_type_img']);

    await card.add(aPicture(), 'photo');
    expect(card.names()).toEqual(['Signature.png']);
    expect(card.screen.querySelector('img')?.src).toBe(`data:image/png;base64,${btoa('100x80')}`);
  });
});
