import { TestBed } from '@angular/core/testing';
import { DeclarationData, MRNItem, newDeclarationData } from '@app/core/records/declaration';
import { OutsideLinks } from '@app/shared/links/outside-links';
import { ShipmentSteps } from '@app/shared/shipment/shipment-steps';
import { aDrawer } from '@app/testing/drawer';
import { aFinalData, anAccountParcel } from '@app/testing/shipment';
import { aStep } from '@app/testing/step';
import { Overlays } from '@app/ui/navigation/overlays';
import { mrnAddress } from './mrn-description';
import { ShipmentCreationMRNItemDrawerPage } from './shipment-creation-mrn-item-drawer.page';
import { ShipmentCreationPrintAdditionalMRNPage } from './shipment-creation-print-additional-mrn.page';

const CONTINUE = 'app-button-bar button';
const MISSING = 'field_errormessage_extension';
const EXPORT = { customProcessType: 'Export', customProcessCode: '10' };
const REPAIR = { customProcessType: 'Repair', customProcessCode: '21' };
const NUMBER: MRNItem = { MRNItemNo: 1, MRNNo: '26BE1234567890ABC1', ...EXPORT };

async function openStep(given: Partial<DeclarationData>) {
  const step = await aStep('shipment-creation-print-additional-mrn', ShipmentCreationPrintAdditionalMRNPage);
  const drawer = vi.fn();
  Object.assign(TestBed.inject(Overlays), { drawer });
  const printAdditionalMRNData = { ...newDeclarationData(), EUR1Title: 'EUR.1', CertOriginTitle: 'Certificate', ...given };
  await aFinalData(anAccountParcel());
  step.draft.keepDeclarations(printAdditionalMRNData);
  await step.enter();
  return { ...step, drawer, kept: step.draft.finalShipmentMRNPrintAdditional };
}

describe('the step of export numbers and declarations', () => {
  it('goes on only once a mandatory number is there', async () => {
    const step = await openStep({ isMRN: true, isMandatoryMRN: true });
    await step.tap(CONTINUE);
    expect(step.screen.querySelector('app-field')?.textContent).toContain(MISSING);
    expect(step.went).toEqual([]);

    step.drawer.mockResolvedValue({ MRNItems: [NUMBER] });
    await step.tap('[appChooser]');
    await expect.poll(() => step.screen.textContent).toContain(NUMBER.MRNNo);
    await step.tap(CONTINUE);
    await expect.poll(() => step.went.map(({ to }) => to)).toEqual(['/shipment-creation-pickupdropoff']);
    expect(step.draft.shipment()).toMatchObject({ isPrintAddMRN: true, printAdditionalMRNData: { MRNData: [NUMBER] } });
  });

  it('drops the ticks and numbers that no longer apply', async () => {
    const step = await openStep({ isCertOrigin: true, checkCertOrigin: true, checkEUR1: true, isMandatoryMRN: true, MRNData: [NUMBER] });
    expect(step.screen.querySelectorAll('input:checked')).toHaveLength(1);
    await step.tap(CONTINUE);
    await expect.poll(step.kept).toMatchObject({ checkCertOrigin: true, checkEUR1: false, MRNData: [] });
  });

  it('stays while a guest has not proved the mobile number', async () => {
    const step = await openStep({ isEUR1: true });
    vi.spyOn(TestBed.inject(ShipmentSteps), 'mayGoOn').mockResolvedValue(false);
    await step.tap(CONTINUE);
    expect(step.went).toEqual([]);
  });

  it('keeps a tick without a number on the way back, also after a visit to the next step', async () => {
    const step = await openStep({ isMRN: true, isEUR1: true });
    await step.tap('label', 'EUR.1');
    await step.enter();
    await step.pressBack();
    expect(step.kept()).toMatchObject({ checkEUR1: true });
    expect(step.went).toEqual([{ to: 'back' }]);
  });

  it('keeps the numbers when their drawer is left, and forgets them when the last is removed', async () => {
    const step = await openStep({ isMRN: true, MRNData: [NUMBER] });
    await step.tap('app-fact-row button');
    await step.pressBack();
    expect(step.kept()?.MRNData).toEqual([NUMBER]);

    step.drawer.mockResolvedValue({ MRNItems: [] });
    await step.tap('app-fact-row button');
    await step.pressBack();
    expect(step.kept()).toBeUndefined();
  });

  it('fills in the description, without scripts, and leads every link to the one address', async () => {
    const step = await openStep({
      isMRN: true,
      MRNDesc:
        'From {mrnPriceValue}{mrnPriceCurrency}: {urlPlaceholder}, <a href="https://other.example">more</a><img src="" onerror="x()">',
      MRNDescURL: '<a href=\\"https://customs.example/mrn\\" onclick="x()">the <b>rules</b></a>',
      MRNCurrencyValue: '1000',
      MRNCurrencyCode: 'EUR',
    });
    const open = vi.spyOn(TestBed.inject(OutsideLinks), 'openDocument').mockResolvedValue();
    const description = step.screen.querySelector('.prose');
    expect(description?.textContent).toBe('From 1,000 EUR: the rules, more');
    expect(description?.innerHTML).not.toContain('x()');

    for (const target of ['.text-mrn-link', 'a:not(.text-mrn-link)', '.prose']) await step.tap(target);
    expect(open.mock.calls.map(([address]) => address)).toEqual(Array(2).fill('https://customs.example/mrn'));
  });

  it.each([
    ['<a href="/content/mrn.pdf">', 'https://trevik.example/content/mrn.pdf'],
    ['<a href="http://customs.example/content/mrn">', 'http://customs.example/content/mrn'],
    ['Read more', ''],
  ])('takes the address of %s', (anchor, address) => {
    expect(mrnAddress(anchor, 'https://trevik.example/guarantee')).toBe(address);
  });
});

describe('the drawer of export numbers', () => {
  async function openNumbers(MRNItemArr: MRNItem[], shipmentCreationMRNNoRegex = '') {
    const phone = await aDrawer('shipment-creation-mrn-item-drawer', ShipmentCreationMRNItemDrawerPage);
    phone.globals.setGeneralSettings({ shipmentCreationMRNNoRegex, shipmentCreationMRNItemMax: '2' });
    const customProcessArray = [REPAIR, { ...EXPORT, customProcessSelected: true }];
    return { ...phone, ...(await phone.open({ MRNItemArr, MRNNoErrorMsg: 'Not an MRN', customProcessArray })) };
  }

  it('gives a new number the usual procedure, takes another, and stops at the maximum', async () => {
    const numbers = await openNumbers([]);
    await numbers.type('clickflow_mrn_short', ` ${NUMBER.MRNNo} `);
    numbers.leave();
    await numbers.press('form > button');
    await numbers.type('clickflow_mrn_short', '26be1234567890abc2');
    numbers.drawer.mockResolvedValue(REPAIR);
    await numbers.press('[appChooser]');
    expect(numbers.all('form > button:disabled')).toHaveLength(1);

    await numbers.press(CONTINUE);
    await expect.poll(() => numbers.results).toEqual([{ MRNItems: [NUMBER, { MRNItemNo: 2, MRNNo: '26be1234567890abc2', ...REPAIR }] }]);
  });

  it.each<[Partial<MRNItem>, pattern: string, error: string]>([
    [{ MRNNo: '' }, '', MISSING],
    [{ MRNNo: `${NUMBER.MRNNo}9` }, '', 'Not an MRN'],
    [{ MRNNo: '26BE' }, '(broken', 'Not an MRN'],
    [{ MRNNo: '26DE1234567890ABC1' }, 'BE', 'Not an MRN'],
    [{ MRNNo: 'BE📦' }, 'BE', 'field_errormessage_unsupportedChar'],
    [{ customProcessType: '' }, '', MISSING],
  ])('refuses a closed entry with %j under the pattern "%s"', async (fault, pattern, error) => {
    const numbers = await openNumbers([NUMBER, { ...NUMBER, ...fault }], pattern);
    await numbers.press(CONTINUE);
    await expect.poll(numbers.errors).toEqual([error]);
    expect(numbers.results).toEqual([]);
  });

  it('stays when the user declines to leave, and closes with no numbers when the only one is removed', async () => {
    const numbers = await openNumbers([NUMBER]);
    await numbers.type('clickflow_mrn_short', 'changed');
    await numbers.pressBack();
    await numbers.press('button[icon=trash]');
    expect(numbers.results).toEqual([{ MRNItems: [] }]);
  });
});
