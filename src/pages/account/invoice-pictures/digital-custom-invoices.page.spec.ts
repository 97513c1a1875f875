/*
 * Drives the page for the signature and logo through its form, with Ann's settings at a simulated
 * backend. The tests look at what was sent, at what the backend holds afterwards and at whether
 * the page was left. Faults handed to withSignature make loading or saving fail.
 */
import { aPicture } from '@app/testing/device-media';
import { annsSettings } from '@app/testing/settings';
import { CarrierOptions } from '../../../../carrier/carrier';
import { DigitalCustomInvoicesPage } from './digital-custom-invoices.page';

const SIGNATURE = {
  signature: 'c2ln',
  signatureMimeType: 'image/png',
  signatureFileName: 'mine.png',
  signatureName: 'Ann',
  signatureTitle: 'Owner',
};

async function withSignature(faults?: CarrierOptions['faults']) {
  const settings = await annsSettings({ faults });
  // Has to come before the page is opened, because the page loads the settings as it is created.
  Object.assign(settings.ann.settings, SIGNATURE);
  return { ...settings, page: await settings.open(DigitalCustomInvoicesPage) };
}

describe('the signature and logo for invoices', () => {
  it('sends only what has changed, once it can be printed', async () => {
    const { ann, callback, page, sent } = await withSignature();
    // Nothing has been changed yet, so this must send nothing. The single request expected below
    // covers that too.
    await page.send();
    await page.type('clickflow_signerTitle', 'Boss €');
    await page.send();
    // The euro sign is refused while the é of Gérant passes, so the rule doesn't insist on plain
    // ASCII.
    await page.shows('field_refusedCharacters');
    await page.type('clickflow_signerTitle', 'Gérant');
    await page.send();
    expect(sent('updateUserSettings')).toMatchObject([{ userId: ann._id, signatureTitle: 'Gérant' }]);
    // Compares the names as well, because toMatchObject would let further settings through.
    expect(Object.keys(sent('updateUserSettings')[0] ?? {}).filter((name) => /^(signature|logo)/.test(name))).toEqual(['signatureTitle']);
    expect(callback).toHaveBeenCalledOnce();
  });

  it('removes the signer with the signature, and adds a logo', async () => {
    const { ann, media, overlays, page } = await withSignature();
    await page.tap('button', 'upload_remove');
    // Both answers must be ready before the tap: the popover picks the library, and the chooser
    // then hands over the file.
    overlays.popover.mockResolvedValue({ type: 'library' });
    media.chooser.file = aPicture('shop.png');
    await page.tap('button', 'profile_cust_addCompLogo');
    await page.shows('shop.png');
    await page.send();
    expect(ann.settings).toMatchObject({ signature: '', signatureName: '', signatureTitle: '', logoFileName: 'shop.png' });
  });

  it('keeps what was entered when it was not saved', async () => {
    const { alert, callback, page } = await withSignature({ 'registration/updateUserSettings': 'outage' });
    await page.type('clickflow_signerName', 'Bob');
    await page.send();
    expect(alert).toHaveBeenCalledOnce();
    expect(callback).not.toHaveBeenCalled();
    expect(page.input('clickflow_signerName')?.value).toBe('Bob');
  });

  it("doesn't look empty when it couldn't be loaded", async () => {
    const { page } = await withSignature({ 'registration/userSettings': 'error' });
    await page.shows('common_tryAgain');
    // An upload card without a picture would tell the user that none is saved.
    expect(page.screen.querySelector('app-upload-card')).toBeNull();
  });
});
