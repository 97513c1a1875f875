/*
 * Runs DeclarationOffers against a simulated carrier and checks what a shipment is offered. Each
 * case names only what differs from a default shipment from Belgium to the United States; offerFor
 * signs a user in, applies the differences and returns the result of find. The cases cover the
 * choice of declarations, the limit above which an export number is mandatory, and the difference
 * between no offer and a failed lookup.
 */
import { TestBed } from '@angular/core/testing';
import { GeneralSettings } from '@app/core/globals/general-settings';
import { newDeclarationData } from '@app/core/records/declaration';
import { RatesData } from '@app/core/records/rates';
import { ShipmentInvoice } from '@app/core/records/shipment-invoice';
import { AddressSettingsDao } from '@app/storage/dao/address-settings.dao';
import { aFinalData, anAccountParcel, anInvoice } from '@app/testing/shipment';
import { annsPhone } from '@app/testing/signed-in';
import { CarrierOptions } from '../../../carrier/carrier';
import { ADDRESS_FIELDS } from '../../../carrier/data/address-fields';
import { CUSTOMS_PROCEDURES } from '../../../carrier/data/shipping';
import { DeclarationOffers } from './declaration-offers';

/**
 * All parts are optional, so an empty object means the default situation. The faults and
 * operations are passed on to the simulated carrier; the rest changes the shipment or the
 * settings.
 */
interface Situation extends Pick<CarrierOptions, 'faults' | 'operations'> {
  lane?: [from: string, to: string];
  data?: Partial<RatesData>;
  invoice?: Partial<ShipmentInvoice>;
  settings?: Partial<GeneralSettings>;
}

const PAPERWORK = 'shipments/mrnPaperworkSettings';
/**
 * Serves both as an earlier choice put in and as the line expected back, which shows that find
 * carries it over.
 */
const LINE = { MRNItemNo: 1, MRNNo: '26BE', customProcessType: '', customProcessCode: '' };

/**
 * What remains after the named parts, the faults and operations, goes to the phone in one piece.
 */
async function offerFor({ lane: [from, to] = ['BE', 'US'], data, invoice, settings, ...options }: Situation) {
  const { globals } = await annsPhone(options);
  // Both switches are on for either kind of shipment unless a case overrides them, which works
  // because its settings are spread last.
  globals.setGeneralSettings({ scEnableMRN: 'both', scEnablePrintAdditionalDoc: 'both', ...settings });
  const rules = ADDRESS_FIELDS.filter(({ countryCd }) => countryCd === from);
  // The stub answers with the rules of the sending country whatever it is asked, so the visibility
  // of the export number follows the lane of the case.
  vi.spyOn(TestBed.inject(AddressSettingsDao), 'getAddressSettings').mockResolvedValue(rules);
  const parcel = await aFinalData(anAccountParcel());
  const { fromLocObj, toLocObj } = parcel.ratesDTOData;
  // The delivery option is always paperless-capable here, so among the invoice settings
  // usingDigitalInvoice can decide whether the shipment counts as paperless. The data of a case is
  // spread last and wins over the lane.
  const shipment = {
    ...parcel,
    ratesDTOData: { ...parcel.ratesDTOData, fromLocObj: { ...fromLocObj, ctryCd: from }, toLocObj: { ...toLocObj, ctryCd: to }, ...data },
    deliveryOptionsData: [{ ...parcel.deliveryOptionsData[0], isPLT: true }],
    shipmentCreationData: anInvoice(invoice),
  };
  // The earlier choices differ from the defaults in two places, a ticked EUR.1 and one export
  // line, so a case can tell whether they were kept or dropped.
  return TestBed.inject(DeclarationOffers).find(shipment, { ...newDeclarationData(), checkEUR1: true, MRNData: [LINE] });
}

describe('the declarations of a shipment', () => {
  // As a bare number 1001 lies just above the limit of 1000, but below it once that limit is
  // converted to dollars. The outcome therefore reveals whether a conversion took place.
  const dollars = { currencyCode: 'USD', declaredValue: '1001' };
  const converting = { currencyConverterValidationStatus: 'Y' };

  // Each row holds a name, a situation and the part of the offer that matters; the name becomes
  // the title of the test.
  it.each<[string, Situation, object]>([
    [
      'from the EU, with the earlier choices',
      {},
      {
        ...{
          isEUR1: true,
          EUR1Title: 'EUR.1 (declaration of origin)',
          checkEUR1: true,
          isCITIES: true,
          isNAFTA: false,
          isCertOrigin: true,
        },
        ...{ isMRN: true, isMandatoryMRN: false, MRNData: [LINE], MRNCurrencyValue: '1000', MRNInfoMsg: expect.stringMatching(/can add/) },
        MRNCustomArray: CUSTOMS_PROCEDURES.map(({ code }) => ({ customProcessCode: code })),
      },
    ],
    ['within North America', { lane: ['CA', 'US'] }, { isNAFTA: true, isMRN: false, MRNData: [] }],
    ['with an own invoice', { invoice: { createInvoice: false } }, { isEUR1: false, checkEUR1: false, isMRN: true }],
    ['where only the counter asks for numbers', { settings: { scEnableMRN: 'walkflow' } }, { isEUR1: true, isMRN: false }],
    ['at the threshold', { data: { declaredValue: '1000.00' } }, { isMandatoryMRN: false }],
    ['above it', { data: { declaredValue: '1000.01' } }, { isMandatoryMRN: true, MRNInfoMsg: '' }],
    ['below it once converted', { data: dollars, settings: converting }, { isMandatoryMRN: false }],
    [
      'above it without an exchange rate',
      { data: dollars, settings: converting, operations: { 'common/currencyConversionDetails': () => [] } },
      { isMandatoryMRN: true },
    ],
    [
      'below a limit in thousands without an exchange rate',
      {
        data: dollars,
        settings: converting,
        operations: {
          'common/currencyConversionDetails': () => [],
          // The comma is the point of this case: read as 5000 the limit lies above 1001 and
          // nothing is demanded, while a plain parseFloat would stop at 5 and make the number
          // mandatory.
          [PAPERWORK]: () => [
            { type: 'mrnPriceValue', value: '5,000' },
            { type: 'mrnPriceCurrency', value: 'EUR' },
          ],
        },
      },
      { isMandatoryMRN: false },
    ],
    ['paperless from Germany', { lane: ['DE', 'US'], invoice: { usingDigitalInvoice: true } }, { isMandatoryMRN: true }],
    ['on paper from Germany', { lane: ['DE', 'US'] }, { isMandatoryMRN: false }],
    [
      'without texts',
      { faults: { 'shipments/shipmentLabels': 'outage' } },
      {
        ...{ isEUR1: true, CITIESTitle: 'invoice_cites', MRNDesc: '' },
        MRNCustomArray: CUSTOMS_PROCEDURES.map(({ label }) => ({ customProcessType: label })),
      },
    ],
  ])('%s', async (_, situation, offer) => {
    // Properties that a row leaves out aren't compared, but arrays must agree in length, so an
    // empty MRNData really means no lines.
    expect(await offerFor(situation)).toMatchObject(offer);
  });

  // A failed lookup has to reject, since an undefined result would pass for a country that offers
  // nothing. The dollar data is needed to make the currency conversion take place at all.
  it.each([PAPERWORK, 'shipments/shipmentEur1DeclarationCountrySettings', 'common/currencyConversionDetails'])(
    'are unknown, not none, after a failed %s',
    async (operation) => {
      await expect(offerFor({ data: dollars, settings: converting, faults: { [operation]: 'outage' } })).rejects.toThrow();
    },
  );

  it('are none where the country offers nothing for the lane', async () => {
    // Canada has no export number in these rules, and Belgium isn't among its NAFTA destinations,
    // so no flag is set and the whole offer is undefined.
    expect(await offerFor({ lane: ['CA', 'BE'] })).toBeUndefined();
  });
});
