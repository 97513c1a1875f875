import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular';
import { EVENT_COUNTRY_CHANGE, EVENT_QUOTE_SHIPPED, EVENT_RATESBACKTOSTEP1 } from '@app/core/constants/channels';
import { Events } from '@app/core/events';
import { COUNTRIES, FEATURES, COUNTRYSETTING } from '@app/core/constants/sync-module-names';
import { QuotesDetailsNavData } from '@app/core/records/quotes-details-nav-data';
import { ExpressAccountService } from '@app/services/account/express-account.service';
import { CacheService } from '@app/services/country/cache.service';
import { GenericService } from '@app/services/country/generic.service';
import { DataSyncService } from '@app/services/sync/data-sync.service';
import { annsPhone } from '@app/testing/signed-in';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { Navigator } from '@app/ui/navigation/navigator';
import { Unsaved } from '@app/ui/navigation/unsaved';
import { Overlays } from '@app/ui/navigation/overlays';
import { failOnce, faults } from '../../../../carrier/faults';
import { change } from '../../../../carrier/state/changes';
import { GetaquotePage } from './getaquote.page';

const place = (fromCountryCd: string, fromCountry: string, frompostCode: string, fromCity: string) => ({
  ...{ fromCountryCd, fromCountry, frompostCode, fromCity },
  ...{ fromState: '', fromStateCd: '', fromProvince: '', fromProvinceCd: '', fromSuburb: '', isState: 'N' },
});
const BRUSSELS = place('BE', 'Belgium', '1000', 'Brussels');
const MADRID = place('ES', 'Spain', '28001', 'Madrid');
const LAS_PALMAS = place('ES', 'Spain', '35001', 'Las Palmas');
const NEW_YORK = place('US', 'United States', '10001', 'New York');

const MISSING = 'field_errormessage_extension';

/** The form of somebody in Belgium, with the given settings and features changed. Labels show as their keys. */
async function openForm(who: 'guest' | 'Ann', changes: Record<string, string> = {}, failing?: string) {
  TestBed.configureTestingModule({ providers: [provideIonicAngular()] });
  const { carrier, globals } = await annsPhone();
  for (const [name, value] of Object.entries(changes)) change(carrier.state, 'BE', name, value);
  for (const module of [COUNTRIES, FEATURES, COUNTRYSETTING] as const) await TestBed.inject(DataSyncService).adhocSync(module);
  await TestBed.inject(CacheService).initCountryList();
  await TestBed.inject(ExpressAccountService).getTrevikExpressAccountOnline();
  globals.isGuest.set(who === 'guest');

  /** What the next drawers close with. */
  const answers: unknown[] = [];
  vi.spyOn(TestBed.inject(Overlays), 'drawer').mockImplementation(async () => answers.shift() as never);
  const alerts = TestBed.inject(AlertUtil);
  vi.spyOn(alerts, 'while').mockImplementation((work) => work());
  const showAlert = vi.spyOn(alerts, 'showAlert').mockResolvedValue();
  const confirm = vi.spyOn(alerts, 'confirm');
  const forward = vi.spyOn(TestBed.inject(Navigator), 'forward').mockResolvedValue(true);

  const sentBefore = carrier.sent.length;
  if (failing) failOnce(carrier.state, failing);
  const fixture = TestBed.createComponent(GetaquotePage);
  const screen = fixture.nativeElement as HTMLElement;
  const named = (text: string) =>
    [...screen.querySelectorAll<HTMLElement>('button, label')].find((one) => (one.ariaLabel ?? one.textContent).includes(text));
  const shown = async (text: string) => {
    await fixture.whenStable();
    return vi.waitUntil(() => named(text));
  };
  const control = async (label: string) => ((await shown(label)) as HTMLLabelElement).control as HTMLInputElement;

  const tap = async (text: string, ...drawerAnswers: unknown[]) => {
    answers.push(...drawerAnswers);
    (await shown(text)).click();
    await vi.waitUntil(() => !answers.length);
    await fixture.whenStable();
  };
  const enter = async (values: Record<string, string>) => {
    for (const [label, value] of Object.entries(values)) {
      const input = Object.assign(await control(label), { value });
      for (const event of ['input', 'blur']) input.dispatchEvent(new Event(event));
    }
    await fixture.whenStable();
  };
  const measure = () => enter({ package_length: '30', package_width: '20', package_height: '10', common_weight: '2,5' });

  /** Taps the button; gives what the results page got, if it opened. */
  const askForPrices = async () => {
    forward.mockClear();
    await tap('common_getQuoteNow');
    await vi.waitUntil(() => !screen.querySelector('[aria-busy]'));
    return forward.mock.lastCall?.[1] as QuotesDetailsNavData | undefined;
  };
  const errors = () => [...screen.querySelectorAll('app-error-line:not([hidden])')].map((line) => line.textContent.trim());
  const ownPackaging = async () => {
    await fixture.whenStable();
    return (await TestBed.inject(GenericService).getPackages('BE', 'en', 'Y'))[0];
  };
  const asked = () => new Set(carrier.sent.slice(sentBefore).map(({ name }) => name));
  return { asked, askForPrices, carrier, confirm, control, enter, errors, forward, measure, named, ownPackaging, showAlert, tap };
}

async function guestsForm(from: object, to: object, changes?: Record<string, string>) {
  const page = await openForm('guest', changes);
  await page.tap('package_title', from, to);
  await page.measure();
  return page;
}

async function annsForm(changes?: Record<string, string>, failing?: string) {
  const page = await openForm('Ann', changes, failing);
  await page.tap('package_title', BRUSSELS, MADRID);
  await page.tap('common_tapToSelect', await page.ownPackaging());
  await page.measure();
  return page;
}

describe('quote form', () => {
  it('hands a complete quote to the results page, once however often the button is tapped', async () => {
    const page = await guestsForm(BRUSSELS, MADRID, { split_account_vat: 'Y' });
    await page.tap('tariff_quote_checkbox');
    page.named('common_getQuoteNow')?.click();
    page.named('common_getQuoteNow')?.click();

    expect(await vi.waitFor(() => page.forward.mock.lastCall?.[1] ?? expect.fail())).toMatchObject({
      ratesDTO: {
        shippingDate: '15/12/2026',
        fromLocObj: { ctryCd: 'BE', ctryNm: 'Belgium', zip: '1000', ctyNm: 'Brussels' },
        toLocObj: { ctryCd: 'ES' },
        packages: [{ packageTyCd: 'OWN', pieces: '1', length: '30.00', width: '20.00', height: '10.00', weight: '2.50' }],
        ...{ dutiable: 'N', declaredValue: '', currencyCode: 'EUR', customerAccNo: '', isBusinessTariff: 'Y' },
        ...{ dimensionWeight: 'KG', weightDecimalPlace: 2, timezoneOffset: '+01:00', shipmentCategory: 'ALL', isPackage: true },
      },
      ...{ qvxClickFlowStatus: 'Y', qvxWalkFlowStatus: 'Y', qvxCFBStatus: 'N', qvxPickupFlowStatus: 'N', qvxDropOffFlowStatus: 'N' },
      ...{ samePickupDropoffRates: 'Y', isNotPaymentBlockRestrictedCountry: 'Y', isPickupMandatory: false },
    });
    expect(page.forward).toHaveBeenCalledOnce();
  });

  it.each<[string, Record<string, string>, object]>([
    ['pickup and drop-off apart', { same_pickupdropoff_rate: 'N' }, { qvxPickupFlowStatus: 'Y', qvxDropOffFlowStatus: 'Y' }],
    [
      'drop-off alone to a restricted country',
      { shipmentcreation_unsupported_countries: 'KP^ES' },
      { isNotPaymentBlockRestrictedCountry: 'N', ratesDTO: { shipmentCategory: 'WalkFlow' } },
    ],
  ])('asks for %s', async (_, changes, handOver) => {
    const page = await guestsForm(BRUSSELS, MADRID, changes);
    expect(await page.askForPrices()).toMatchObject(handOver);
  });

  it("asks only for booking by phone from another country, in that country's units and currency", async () => {
    const page = await guestsForm(NEW_YORK, MADRID, { RatesCFB: 'Y' });
    await page.enter({ rates_decValue: '80' });

    expect(await page.askForPrices()).toMatchObject({
      ratesDTO: { dimensionWeight: 'LB', currencyCode: 'USD', dutiable: 'Y', declaredValue: '80.00' },
      ...{ qvxCFBStatus: 'Y', qvxClickFlowStatus: 'N', qvxWalkFlowStatus: 'N' },
    });
  });

  it("says that there are no prices from another country where that can't be booked by phone", async () => {
    const page = await guestsForm(MADRID, BRUSSELS);

    expect(await page.askForPrices()).toBeUndefined();
    expect(page.showAlert).toHaveBeenCalledWith('rates_infoUnavailableTitle', 'rates_infoUnavailableDesc');
  });

  it('keeps what was entered below "From" and "To" when one of them is saved again or changed', async () => {
    const page = await annsForm();
    await page.enter({ rates_decValue: '80' });
    await page.tap('expressAccount_selectAcc', '950000002');
    const usual = await page.askForPrices();

    await page.tap('common_from', BRUSSELS);
    expect(await page.askForPrices()).toEqual(usual);
    await page.tap('common_to', NEW_YORK);
    expect((await page.askForPrices())?.ratesDTO).toMatchObject({
      ...{ toLocObj: { ctryCd: 'US' }, declaredValue: '80.00', customerAccNo: '950000002' },
      packages: [{ weight: '2.50', length: '30.00' }],
    });
  });

  it('begins anew in another country that the user moves to', async () => {
    const page = await guestsForm(BRUSSELS, MADRID);
    TestBed.inject(Events).publish(EVENT_COUNTRY_CHANGE, 'nl');
    await expect.poll(() => page.named('common_from')).toBeUndefined();
  });

  it('has entries that nobody may close unasked, unless they go on in a shipment', async () => {
    const page = await guestsForm(BRUSSELS, MADRID);
    const hasEntries = () => TestBed.inject(Unsaved).among(['getaquote'])[0].hasEntries();
    await page.askForPrices();
    expect(hasEntries()).toBe(true);
    TestBed.inject(Events).publish(EVENT_QUOTE_SHIPPED, true);
    expect(hasEntries()).toBe(false);
  });

  it('keeps the packages when the destination moves to an island, and then needs their value', async () => {
    const page = await guestsForm(BRUSSELS, MADRID);
    await page.tap('common_to', LAS_PALMAS);

    expect(await page.askForPrices()).toBeUndefined();
    expect(page.errors()).toEqual([MISSING]);

    await page.enter({ rates_decValue: '80' });
    expect((await page.askForPrices())?.ratesDTO).toMatchObject({ dutiable: 'Y', packages: [{ weight: '2.50' }] });
  });

  it('tells the highest value in the chosen currency before the button is tapped', async () => {
    const page = await guestsForm(BRUSSELS, NEW_YORK);
    await page.enter({ rates_decValue: '100' });
    await page.tap('rates_currency', { currency: 'USD', currencyDecimal: 2, currencyIndex: 2 });
    expect((await page.control('rates_decValue')).value).toBe('');

    await page.enter({ rates_decValue: '28000,01' });

    expect(page.errors()).toEqual(['clickflow_maxInsuredValue USD 28.000,00']);
    expect(await page.askForPrices()).toBeUndefined();
  });

  it("doesn't go on while the highest value can't be looked up, and asks again with the next tap", async () => {
    const page = await openForm('guest');
    faults(page.carrier.state).set('shipments/shipmentDeclareValueSettings', 'error');
    await page.tap('package_title', BRUSSELS, MADRID);
    await page.measure();

    page.confirm.mockResolvedValueOnce(false);
    expect(await page.askForPrices()).toBeUndefined();
    expect(page.confirm).toHaveBeenCalledWith('syncData_failed', 'rates_decValue', 'common_labelCancel', 'common_tryAgain');

    faults(page.carrier.state).clear();
    expect(await page.askForPrices()).toBeDefined();
  });

  it("goes on without what only tells how a shipment can be paid and handed over, when that can't be looked up", async () => {
    const page = await openForm('guest');
    for (const operation of ['shipmentPaymentBlockedCountrySettings', 'shipmentSettings'])
      faults(page.carrier.state).set(`shipments/${operation}`, 'error');
    await page.tap('package_title', BRUSSELS, MADRID);
    await page.measure();

    expect(await page.askForPrices()).toMatchObject({ isPickupMandatory: false, isNotPaymentBlockRestrictedCountry: 'Y' });
  });

  it('has other packages as documents and in pounds, and brings back what was entered before', async () => {
    const page = await guestsForm(BRUSSELS, NEW_YORK);
    const weight = async () => (await page.control('common_weight')).value;

    await page.tap('common_document');
    await expect.poll(weight).toBe('');
    await page.enter({ package_length: '30', package_width: '20', package_height: '1', common_weight: '0,5' });
    expect((await page.askForPrices())?.ratesDTO).toMatchObject({ isPackage: false, packages: [{ weight: '0.50' }] });
    await page.tap('package_title');
    await expect.poll(weight).toBe('2,50');

    await page.tap('common_from', NEW_YORK);
    await expect.poll(weight).toBe('');
    await page.tap('common_from', BRUSSELS);
    await expect.poll(weight).toBe('2,50');

    await page.tap('common_document');
    TestBed.inject(Events).publish(EVENT_RATESBACKTOSTEP1, { _clear: true });
    await page.tap('common_document', BRUSSELS, MADRID);
    await page.enter({ common_weight: '0,7' });
    await page.tap('package_title');
    await expect.poll(weight).toBe('');
    await page.tap('common_document');
    await expect.poll(weight).toBe('0,70');
  });

  it('adds and removes packages of the only type without a drawer, and empties the last one', async () => {
    const page = await guestsForm(BRUSSELS, MADRID);

    await page.tap('package_addPackages');
    await page.askForPrices();
    expect(page.errors()).toHaveLength(4);

    await page.tap('package_remove');
    expect(page.errors()).toHaveLength(4);
    await page.measure();
    await page.tap('package_remove');
    expect([(await page.control('common_weight')).value, page.errors()]).toEqual(['', []]);
  });

  it('makes a customer with several accounts choose one, and then offers no payment at a service point', async () => {
    const page = await annsForm();
    expect(await page.askForPrices()).toBeUndefined();
    expect(page.errors()).toEqual([MISSING]);

    await page.tap('expressAccount_selectAcc', '950000002');
    await page.tap('950000002', undefined);

    expect(await page.askForPrices()).toMatchObject({
      qvxWalkFlowStatus: 'N',
      ratesDTO: { customerAccNo: '950000002', shipmentCategory: 'ClickFlow' },
    });
  });

  it('hands on the same, whichever operation fails once', async () => {
    const ask = async (failing?: string) => {
      TestBed.resetTestingModule();
      const page = await annsForm({}, failing);
      await page.tap('expressAccount_selectAcc', '950000002');
      return { data: await page.askForPrices(), asked: page.asked() };
    };
    const usual = await ask();
    expect(usual.data?.ratesDTO).toMatchObject({ customerAccNo: '950000002', dutiable: 'N' });
    for (const operation of usual.asked) expect.soft((await ask(operation)).data, `after a failed ${operation}`).toEqual(usual.data);
  }, 120_000);

  it('needs no account where the form has no field for it', async () => {
    const page = await annsForm({ ExpressAccountForRates: 'N' });
    expect((await page.askForPrices())?.ratesDTO.customerAccNo).toBe('');
  });

  it('starts a new quote clean, and marks the side that it lacks', async () => {
    const page = await guestsForm(BRUSSELS, MADRID);
    await page.tap('rates_currency', { currency: 'USD', currencyDecimal: 2, currencyIndex: 2 });
    await page.askForPrices();

    TestBed.inject(Events).publish(EVENT_RATESBACKTOSTEP1, { _clear: true });
    await page.tap('package_title', BRUSSELS, undefined);

    expect(await page.askForPrices()).toBeUndefined();
    expect(page.named('rates_tapSetDestination')?.className).toContain('missing');
    expect(page.named('common_weight')).toBeUndefined();

    await page.tap('rates_tapSetDestination', MADRID);
    await page.measure();
    expect((await page.askForPrices())?.ratesDTO.currencyCode).toBe('EUR');
  });
});
