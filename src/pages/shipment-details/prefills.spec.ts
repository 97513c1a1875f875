import { TestBed } from '@angular/core/testing';
import { newDeclarationData } from '@app/core/records/declaration';
import { AddressSetting } from '@app/core/records/address-setting';
import { ShipmentEditData } from '@app/core/records/final-data';
import { QuotesPageData } from '@app/core/records/quotes-page-data';
import { RatesData } from '@app/core/records/rates';
import { ShipmentDraft } from '@app/shared/shipment/shipment-draft';
import { AddressSettingsDao } from '@app/storage/dao/address-settings.dao';
import { aFirstStep, somebodyIn } from '@app/testing/first-step';
import { aPackage } from '@app/testing/rates';
import { aFinalData, anAccountParcel, anInvoice, aPickup } from '@app/testing/shipment';
import { NO_PAYERS } from './form/payers';

const GIFT = { label: 'Gift' };
const RECEIVER_PAYS = { dutiesAcc: 'Receiver', isReceiverPaySrv: true, optionSelected: 'DAP-Delivered at Place', termsOfTradeCd: 'DAP' };

function aQuote(differences: Partial<QuotesPageData> = {}): QuotesPageData {
  return {
    getQuotesFlow: true,
    ...{ originCtryCd: 'BE', originCtryNm: 'Belgium', originZip: '1000', originCity: 'Brussels' },
    ...{ originDivNm: '', originDivCd: '', originSbNm: '', originIsState: 'N' },
    ...{ destinationCtryCd: 'US', destinationCtryNm: 'United States', destinationZip: '10001', destinationCity: 'New York' },
    ...{ destinationDivNm: 'New York', destinationDivCd: 'NY', destinationSbNm: '', destinationIsState: 'Y' },
    ...{ shippingDate: '17/12/2026', isPackage: true, selectedPackage: [aPackage({ packageTyCd: 'OWN' })] },
    ...{ dutiable: true, declaredValue: '80', currencyCode: 'USD', isShipmentOnline: true, isWLPaymentProvider: true },
    ...{ customerAccNo: '', pyAccountType: '', pyAccntCtryCd: '', isPromocodeValid: 'Y', promocode: 'WELCOME10' },
    ...differences,
  };
}

describe('from a quote', () => {
  it('asks for both people at its places, and keeps everything else; its account still needs a payer of the duties', async () => {
    const step = await aFirstStep({ who: 'Ann' });
    await step.enter(aQuote({ customerAccNo: '950000002' }), somebodyIn('Brussels'), somebodyIn('New York'));
    expect(step.opened.map(({ inputs }) => inputs)).toMatchObject([
      { dtmData: { editAddress: false, schedulePickup: { ctyNm: 'Brussels' }, destinationZip: '10001' } },
      { dtmData: { editAddress: true, schedulePickup: { ctryDivCd: 'NY', showState: 'Y' } } },
    ]);

    await step.tap('walkflow_purpose', GIFT);
    expect(await step.goOn()).toBeUndefined();
    await step.tap('clickflow_transportationpaidby', { ...NO_PAYERS, transportAcc: '950000002', ...RECEIVER_PAYS });
    expect(step.opened.at(-1)?.inputs).toMatchObject({ chosen: { transportAcc: '950000002', dutiesAcc: '' } });
    expect(await step.goOn()).toMatchObject({
      promocode: 'WELCOME10',
      ratesDTO: { shippingDate: '17/12/2026', currencyCode: 'USD', declaredValue: '80.00', packages: [{ weight: '2' }] },
    });
  });

  it('does not go on with a place alone, never ships in the past, and leads back to the prices', async () => {
    const step = await aFirstStep();
    await step.enter(aQuote({ isShipmentOnline: false, shippingDate: '05/03/2025' }), somebodyIn('Brussels'), undefined);
    await step.tap('walkflow_purpose', GIFT);
    expect(await step.goOn()).toBeUndefined();
    await step.tap('shipping_to', somebodyIn('New York'));
    expect(await step.goOn()).toMatchObject({ shipmentDropOff: true, promocode: '', ratesDTO: { shippingDate: '15/12/2026' } });

    await step.tap('ui_back');
    await vi.waitFor(() => expect(step.left).toEqual(['back']));
  });

  it('needs no choice of a payer where there is one way to pay without an account', async () => {
    const cards = [{ code: '1', description: 'Credit card', paymentCategory: 'Card' }];
    const step = await aFirstStep({ operations: { 'shipments/shipmentPaymentTypeSettings': () => [...cards, ...cards] } });
    await step.enter(aQuote(), somebodyIn('Brussels'), somebodyIn('New York'));
    await step.tap('walkflow_purpose', GIFT);
    expect(await step.goOn()).toMatchObject({ isReceiverPaySrv: true, ratesDTO: { otherPaymentAccountType: 'Card' } });
  });

  it("doesn't call its documents unavailable where a new shipment could only be a package", async () => {
    const step = await aFirstStep({ settings: { clickflow_shippingType: 'PACKAGE' } });
    await step.enter(aQuote({ isPackage: false }), somebodyIn('Brussels'), somebodyIn('New York'));
    expect(await step.control('common_document')).toMatchObject({ checked: true, disabled: false });
    expect(step.screen.textContent).not.toContain('document_unavailable');
  });

  it("takes away a box that isn't offered online without an account", async () => {
    const step = await aFirstStep();
    const selectedPackage = [aPackage({ packageTyCd: 'BXS', customizable: 'N', box_title_locale: 'Small box' })];
    await step.enter(aQuote({ selectedPackage }), somebodyIn('Brussels'), somebodyIn('New York'));
    await step.shown('package_length');
    expect(step.screen.textContent).toContain('package_notAllowed_error');
  });
});

describe('from a later step', () => {
  /** Ann's insured parcel as it was stored, with its invoice, its declarations and its pickup. */
  async function editing(differences: Partial<RatesData> = {}, more: Partial<ShipmentEditData> = {}, ...answers: unknown[]) {
    const step = await aFirstStep({ who: 'Ann' });
    const built = await aFinalData(anAccountParcel({ isShipmentIns: 'Y', insuredValue: '100' }));
    const packages = [
      { packageTyCd: 'BXS', pieces: '2', weight: '1.5' },
      { packageTyCd: 'OWN', pieces: '1', weight: '2', length: '11', width: '12', height: '13' },
    ];
    const shipment = {
      ...built,
      ratesDTOData: { ...built.ratesDTOData, packages, ...differences },
      shipmentCreationData: anInvoice({ referenceNumber: 'R1' }),
      printAdditionalMRNData: { ...newDeclarationData(), checkEUR1: true, checkNAFTA: true },
      isPrintAddMRN: true,
      schedulePickup: aPickup(),
    };
    const draft = TestBed.inject(ShipmentDraft);
    draft.resume(shipment);
    await step.enter({ isEdit: true, ...more }, ...answers);
    await step.shown('shipping_from');
    return { ...step, draft };
  }

  it('hands on what it was given, and brings the pickup in line with the packages and the sender', async () => {
    const step = await editing();
    await step.shown('walkflow_insure_value');
    await step.tap('shipping_from', somebodyIn('Antwerp'));
    expect(await step.goOn()).toMatchObject({
      ...{ isEdit: true, shipmentPurpose: 'Gift', dutiesTaxes: 'Receiver', termsOfTradeCd: 'DAP' },
      destinationAddress: { name: 'Maya Lin', email: 'maya@example.org', phoneNo: '+12125550147', ctryDivCd: 'NY' },
      ratesDTO: {
        ...{ customerAccNo: '950000001', declaredValue: '120.00', isShipmentIns: 'Y', insuredValue: '100.00' },
        packages: [
          { packageTyCd: 'BXS', pieces: '2', weight: '1.50', length: '30' },
          { packageTyCd: 'OWN', length: '11.00' },
        ],
      },
    });
    expect(step.draft.finalSchedulePickupData()).toMatchObject({
      ctyNm: 'Antwerp',
      packageWeight: '5.00',
      noPieces: 3,
      puRemarks: 'Front door',
    });
    expect(step.draft.finalShipmentMRNPrintAdditional()).toMatchObject({ checkEUR1: true, checkNAFTA: true });
  });

  it('asks whoever insures it only now to accept the key facts first', async () => {
    const byCard = { otherAccountPayment: true, otherPaymentAccountType: 'Card' };
    const step = await editing({ ...byCard, isShipmentIns: 'N', insuredValue: '' });
    await step.shown('common_keyFacts');
    await step.tap('walkflow_insure_shipment', true);
    expect(step.opened.at(-1)?.path).toBe('shipment-creation-insurance-key-facts-drawer');
  });

  it('asks before it is left, and says that the stored shipment stays as it was', async () => {
    const step = await editing();
    await step.tap('ui_back');
    expect(step.confirm.mock.lastCall?.slice(0, 2)).toEqual(['walkflow_sureLeave', 'shipping_leaveChangeDesc']);
  });

  it.each([
    ['shipping_from', 'Berlin', 'Berlin'],
    ['shipping_to', 'London', 'Brussels'],
  ] as const)('drops only what belonged to the old country when %s becomes %s', async (side, city, pickupCity) => {
    const step = await editing();
    await step.tap(side, somebodyIn(city));
    if (side === 'shipping_from') {
      await step.tap('walkflow_purpose', GIFT);
      await step.tap('clickflow_transportationpaidby', { ...NO_PAYERS, transportAcc: '950000001', ...RECEIVER_PAYS });
    }
    expect((await step.goOn())?.ratesDTO).toMatchObject({ declaredValue: '120.00', packages: [{ weight: '1.50' }, { length: '11.00' }] });

    expect(step.draft.finalShipmentCreate()).toMatchObject({ referenceNumber: 'R1', invoiceNo: '2026-114' });
    expect(step.draft.finalSchedulePickupData()?.ctyNm).toBe(pickupCity);
    expect(step.draft.finalShipmentMRNPrintAdditional()?.checkNAFTA).toBeFalsy();
  });

  it("knows a counter shipment that began as a quote in Mexico for an export, although it wasn't asked", async () => {
    const step = await aFirstStep({ country: 'MX' });
    const built = await aFinalData(anAccountParcel());
    const fromLocObj = { ...built.ratesDTOData.fromLocObj, ctryCd: 'MX', ctyNm: 'Mexico City', postCd: '06000' };
    const ratesDTOData = { ...built.ratesDTOData, fromLocObj, shipmentOnline: false, shipmentDropOff: true };
    TestBed.inject(ShipmentDraft).resume({ ...built, ratesDTOData });
    await step.enter({ isEdit: true });
    expect((await step.control('walkflow_mxExport')).checked).toBe(true);
  });

  it('takes over what a later step has changed, but only once: what is typed afterwards counts', async () => {
    const step = await editing();
    await step.goOn();
    step.draft.changeValues({ declaredValue: '200' });
    await step.enter(undefined);
    expect((await step.control('rates_decValue')).value).toMatch(/^200/);

    await step.fill({ rates_decValue: '300' });
    await step.enter(undefined);
    expect((await step.control('rates_decValue')).value).toMatch(/^300/);
  });

  it('opens the calendar for another pickup date', async () => {
    const step = await editing({}, { isEditPickup: true }, '2026-12-18');
    expect((await step.goOn())?.ratesDTO.shippingDate).toBe('18/12/2026');
  });

  it('asks for the packages again when one of their types is gone', async () => {
    const step = await editing({ packages: [{ packageTyCd: 'OLD', packageType: 'Crate', weight: '2' }] });
    expect(await step.goOn()).toBeUndefined();
    expect(step.screen.textContent).toContain('package_notAllowed_error');
  });

  it('shows a stored text that is too long for the country in the address form, and cuts none', async () => {
    const rule = { countryCd: 'US', name: 'name', visible: 'Y', type: 'receiver', minLength: '3', maxLength: '6' };
    const rules = vi.spyOn(AddressSettingsDao.prototype, 'getAddressSettings').mockResolvedValue([rule as AddressSetting]);
    onTestFinished(() => rules.mockRestore());
    const step = await editing({}, {}, somebodyIn('New York', { name: 'Alexander' }));
    await expect.poll(() => step.opened.at(-1)?.inputs).toMatchObject({ dtmData: { schedulePickup: { name: 'Maya Lin' } } });
    expect((await step.goOn())?.destinationAddress).toMatchObject({ name: 'Alexander' });
  });

  it('takes over the values of the invoice, and an insurance that was dropped and taken again', async () => {
    const step = await editing();
    await step.shown('walkflow_insure_value');
    await step.goOn();
    step.draft.changeValues({ declaredValue: 200, insuredValue: 150 });
    step.draft.protect(false);
    await step.enter(undefined);
    expect((await step.goOn())?.ratesDTO).toMatchObject({ declaredValue: '200.00', isShipmentIns: 'N' });
    step.draft.protect(true);
    await step.enter(undefined);
    expect((await step.goOn())?.ratesDTO).toMatchObject({ isShipmentIns: 'Y', insuredValue: '150.00' });
  });
});
