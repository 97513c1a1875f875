import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular';
import { EVENT_RATESBACKTOSTEP1 } from '@app/core/constants/channels';
import { Events } from '@app/core/events';
import { QuotesDetailsNavData } from '@app/core/records/quotes-details-nav-data';
import { RatesRequest } from '@app/core/records/rates';
import { ConsentUtils } from '@app/shared/consent/consent-utils';
import { FeatureDao } from '@app/storage/dao/feature.dao';
import { provideTestMedia, TestMedia } from '@app/testing/device-media';
import { aPackage, aRatesRequest } from '@app/testing/rates';
import { annsPhone } from '@app/testing/signed-in';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { Navigator } from '@app/ui/navigation/navigator';
import { BackHandlers } from '@app/ui/navigation/on-back';
import { Overlays } from '@app/ui/navigation/overlays';
import { CarrierOptions } from '../../../../carrier/carrier';
import { faults } from '../../../../carrier/faults';
import { OperationRequest } from '../../../../carrier/operations/operation';
import { refuseToken } from '../../../../carrier/state/sessions';
import { QuotesDetailsPage } from './quotes-details.page';

const RATES = 'rates/getRatesForLoginUserV3';

/** The page for a box from Brussels to Berlin, which can be paid online, at a service point or booked by phone. Labels show as keys. */
async function open(request: Partial<RatesRequest> = {}, differences: Partial<QuotesDetailsNavData> = {}, options?: CarrierOptions) {
  const quote: QuotesDetailsNavData = {
    ratesDTO: aRatesRequest({ shipmentCategory: 'ALL', ...request }),
    ...({ qvxClickFlowStatus: 'Y', qvxWalkFlowStatus: 'Y', qvxCFBStatus: 'Y', isNotPaymentBlockRestrictedCountry: 'Y' } as const),
    ...({ originIsState: 'N', destinationIsState: 'N' } as const),
    ...differences,
  };
  const forward = vi.fn();
  const drawer = vi.fn();
  const consent = vi.fn(async () => true);
  const alerts = {
    while: (work: () => Promise<void>) => work(),
    showAlert: vi.fn(),
    showAlertWithCustomButtons: vi.fn(),
    confirm: async () => true,
  };
  const media = new TestMedia();
  TestBed.configureTestingModule({
    providers: [
      provideIonicAngular(),
      provideTestMedia(media),
      { provide: Navigator, useValue: { forward, back: vi.fn(), takeHandOver: () => quote, leaveOpen: async () => true } },
      { provide: Overlays, useValue: { drawer } },
      { provide: AlertUtil, useValue: alerts },
      { provide: ConsentUtils, useValue: { validateAndTriggerUserConsent: consent } },
      { provide: FeatureDao, useValue: { findCountryBaseFeatureStatus: async (code: string) => code !== 'ShipmentInApp' } },
    ],
  });
  const { carrier, device, globals } = await annsPhone(options);
  globals.setGeneralSettings({ promoCodeEnabled: 'Y', shipmentCreationMaxPieces: '10' });
  const page = TestBed.createComponent(QuotesDetailsPage);
  page.componentInstance.ionViewWillEnter();

  const element: HTMLElement = page.nativeElement;
  const all = (selector: string) => [...element.querySelectorAll<HTMLElement>(selector)];
  const texts = (selector: string) => all(selector).map(({ textContent }) => textContent.replace(/\s+/g, ' ').trim());
  const tap = async (text: string) => {
    const find = () => all('button, label').find(({ textContent }) => textContent.includes(text)) ?? expect.fail(`No "${text}"`);
    (await vi.waitFor(find)).click();
    await page.whenStable();
  };
  const applyCode = async (promoCode: string) => {
    drawer.mockResolvedValueOnce({ isPromocodeValid: 'Y', promoCode });
    await tap('promo_havePromoCode');
  };
  await vi.waitFor(() => expect(all('app-segment, app-notice')).not.toEqual([]));
  const segments = () => texts('app-segment label').map((text) => text.split(' ')[0]);
  return { alerts, applyCode, carrier, consent, device, forward, globals, media, segments, tap, texts, prices: () => texts('.price') };
}

const weighing = (weight: string) => ({ packages: [aPackage({ weight })] });
const priced = (productPrice: string | null, more: object = {}) => ({ productName: 'Express', currency: 'EUR', productPrice, ...more });

describe('the prices of a quote', () => {
  it('are asked for once a mode, each with its own account type and category', async () => {
    const { carrier, segments } = await open();

    expect(segments()).toEqual(['clickflow_online', 'clickflow_service_point', 'common_callForLowerCase']);
    // They are sent at once, and arrive in any order.
    const asked = carrier.sent.filter(({ name }) => name === RATES).map(({ body }) => body?.data ?? {});
    expect(asked.sort((a, b) => String(a['shipmentAccountType']).localeCompare(String(b['shipmentAccountType'])))).toMatchObject([
      { shipmentAccountType: '', shipmentCategory: 'clickFlow' },
      { shipmentAccountType: 'CREDIT ACCOUNT', shipmentCategory: 'clickFlow', type: 'Quote' },
      { shipmentAccountType: 'DROP OFF', shipmentCategory: 'walkFlow' },
    ]);
  });

  it('keep their own currency and masks in each mode, and a failed mode goes alone', async () => {
    const answers: Record<string, object> = {
      'SHIP ONLINE': { error: '410301' },
      'DROP OFF': { deliveryOptionDetails: [priced('20.000', { hideTariff: 'Y' })] },
      '': { deliveryOptionDetails: [priced('1,234.50', { currency: 'USD' }), priced('200', { currency: 'USD' })] },
    };
    const operations = { [RATES]: ({ data }: { data: { shipmentAccountType: string } }) => answers[data.shipmentAccountType] };
    const { texts } = await open({ customerAccNo: '950000001' }, {}, { operations });

    expect(texts('app-segment small')).toEqual(['common_price_from EUR *****', 'common_price_from USD 200.00']);
  });

  it.each<[string, Partial<RatesRequest>, string[]]>([
    ['a good account books online, not by phone', { customerAccNo: '950000001' }, ['clickflow_online']],
    ['a blocked destination is not paid online', { toLocObj: { ...aRatesRequest().toLocObj, ctryCd: 'SY' } }, ['common_callForLowerCase']],
  ])('%s', async (_, request, expected) => {
    const { segments } = await open(request, { qvxWalkFlowStatus: 'N' });
    expect(segments()).toEqual(expected);
  });

  it('offer the phone to an account that has no products online', async () => {
    const operations = {
      [RATES]: ({ data }: { data: { shipmentAccountType: string } }) => ({
        deliveryOptionDetails: data.shipmentAccountType ? [] : [priced(null)],
      }),
    };
    const { segments, prices } = await open({ customerAccNo: '950000001' }, { qvxWalkFlowStatus: 'N' }, { operations });

    expect([segments(), prices()]).toEqual([['common_callForLowerCase'], ['EUR --.--']]);
  });

  it('come where the country says that it has no settings for payments', async () => {
    const names = ['BlockedCountry', 'Method', 'Type'].map((what) => `shipments/shipmentPayment${what}Settings`);
    const operations = Object.fromEntries(names.map((name) => [name, () => ({})]));
    const { segments } = await open({}, {}, { operations });
    expect(segments()).toContain('clickflow_online');
  });

  it.each(['66.01', '66.05', '66.06'])('are missing when the backend has none (%s kg)', async (weight) => {
    const { texts } = await open(weighing(weight));
    expect([texts('app-notice'), texts('app-button-bar')]).toEqual([['rates_error_410518'], []]);
  });

  it('can be asked for again after an outage', async () => {
    const { carrier, prices, tap } = await open({}, {}, { faults: { [RATES]: 'error' } });
    faults(carrier.state).delete(RATES);

    await tap('common_tryAgain');

    await expect.poll(prices).toHaveLength(3);
  });

  it('come with the next try for whoever was signed out meanwhile, or could only be served by phone', async () => {
    const failures = [() => refuseToken('token_expired'), ({ suffer }: OperationRequest) => suffer('outage')];
    for (const fail of failures) {
      TestBed.resetTestingModule();
      let isDown = true;
      const operations = {
        [RATES]: async (request: OperationRequest<{ shipmentAccountType: string }>) => {
          if (isDown && request.data.shipmentAccountType) await fail(request);
          return { deliveryOptionDetails: [priced('10')] };
        },
      };
      const { segments, tap, texts } = await open({ customerAccNo: '950000001' }, { qvxWalkFlowStatus: 'N' }, { operations });
      expect(segments()).toEqual(['common_callForLowerCase']);

      isDown = false;
      await tap('common_tryAgain');

      await expect.poll(segments).toEqual(['clickflow_online']);
      expect(texts('app-product-list')[0]).toContain('Express');
    }
  });

  it('are explained by the charges that cost something, without their tax', async () => {
    const { tap, texts } = await open({ shippingDate: '15/12/2026' });
    await tap('shipping_details: Trevik Express');

    expect(texts('app-sum-line')).toEqual(['transport_costEUR 28.80', 'Fuel surchargeEUR 5.18', 'deliveryservice_vattaxEUR 7.14']);
  });
});

describe('a promo code', () => {
  it('lowers the prices and goes along into the shipment, until it is removed', async () => {
    const { applyCode, forward, prices, tap, texts } = await open();
    const before = prices();

    await applyCode('WELCOME10');
    await expect.poll(() => texts('app-promo-code-row')[0]).toContain('promo_appliedNoDiscount');
    expect(prices()).not.toEqual(before);
    await tap('Trevik Express');
    await tap('common_createShipment');
    await expect.poll(() => forward.mock.lastCall).toMatchObject(['/shipment-creation', { isPromocodeValid: 'Y', promocode: 'WELCOME10' }]);

    await tap('promo_remove');
    await expect.poll(prices).toEqual(before);
  });

  it('stays with its prices and the chosen product when a way of sending comes back', async () => {
    let isDown = true;
    const operations = {
      [RATES]: async ({ data, suffer }: OperationRequest<{ shipmentAccountType: string; promocode: string }>) => {
        if (isDown && data.shipmentAccountType === 'DROP OFF') await suffer('outage');
        const price = data.promocode ? '8' : '10';
        return { deliveryOptionDetails: [priced(price), priced(price, { productName: 'Economy', productCode: 'H' })] };
      },
    };
    const { applyCode, device, prices, segments, tap, texts } = await open({}, {}, { operations });
    await applyCode('WELCOME10');
    await expect.poll(() => texts('app-promo-code-row')[0]).toContain('promo_appliedNoDiscount');
    await tap('Economy');
    const before = prices();

    isDown = false;
    device.network.go('none');
    device.network.go('wifi');
    await expect.poll(segments).toContain('clickflow_service_point');
    expect([prices(), texts('app-product-list label:has(:checked)')[0]]).toEqual([before, expect.stringContaining('Economy')]);
    expect(texts('app-promo-code-row')[0]).toContain('promo_appliedNoDiscount');
  });

  it('is there again with the chosen product when the quote was changed', async () => {
    const { applyCode, prices, tap, texts } = await open();
    await applyCode('WELCOME10');
    await tap('Trevik Economy');
    await expect.poll(() => texts('app-promo-code-row')[0]).toContain('promo_appliedNoDiscount');
    const before = prices();
    await tap('clickflow_service_point');
    const left = vi.fn();
    TestBed.inject(Events).subscribe(EVENT_RATESBACKTOSTEP1, left);
    await TestBed.inject(BackHandlers).of('quotes-details')?.();

    TestBed.resetTestingModule();
    const changed = await open({}, left.mock.lastCall?.[0] as Partial<QuotesDetailsNavData>);
    await changed.tap('clickflow_online');
    await expect.poll(changed.prices).toEqual(before);
    expect(changed.texts('app-product-list label:has(:checked)')[0]).toContain('Trevik Economy');
  });

  it('is said to be lost when the quote was changed and the prices with it did not come', async () => {
    const operations = {
      [RATES]: async ({ data, suffer }: OperationRequest<{ shipmentAccountType: string }>) => {
        if (data.shipmentAccountType === 'CREDIT ACCOUNT') await suffer('outage');
        return { deliveryOptionDetails: [priced('10')] };
      },
    };
    const { alerts } = await open({}, { choice: { promoCode: 'WELCOME10' } }, { operations });
    await expect.poll(() => alerts.showAlertWithCustomButtons.mock.lastCall).toMatchObject([{ header: 'promo_notApplied' }]);
  });

  it.each([
    ['LASTONE', undefined],
    ['WELCOME10', 'error' as const],
  ])('%s (fault: %s) that gets no prices leaves the old ones, and says so', async (code, fault) => {
    const { alerts, applyCode, carrier, prices, texts } = await open();
    const before = prices();
    if (fault) faults(carrier.state).set(RATES, fault);

    await applyCode(code);

    await expect.poll(() => alerts.showAlertWithCustomButtons.mock.lastCall).toMatchObject([{ header: 'promo_notApplied' }]);
    expect([prices(), texts('app-promo-code-row')]).toEqual([before, ['promo_havePromoCode']]);
  });
});

describe('going on from a quote', () => {
  it('needs a product, then the consent', async () => {
    const { alerts, consent, forward, tap } = await open({ customerAccNo: '950000001' });

    await tap('common_createShipment');
    expect(alerts.showAlert).toHaveBeenCalledWith('mandatory_shipping_option');
    await tap('Trevik Economy');
    consent.mockResolvedValueOnce(false);
    await tap('common_createShipment');
    await expect.poll(() => consent.mock.settledResults).toHaveLength(1);
    expect(forward).not.toHaveBeenCalled();
    await tap('common_createShipment');

    await expect
      .poll(() => forward.mock.lastCall?.[1] as unknown)
      .toMatchObject({
        ...{ originZip: '1000', destinationCity: 'Berlin', isShipmentOnline: true, productDetails: { name: 'Trevik Economy' } },
        ...{ customerAccNo: '950000001', pyAccountType: 'DTP', pyAccntCtryCd: 'BE', isPromocodeValid: 'N', getQuotesFlow: true },
      });
  });

  it('takes the delivery day that was tapped, where a product has two', async () => {
    const deliveryOptionDetails = [
      priced('30', { eddDate: '2026-12-16' }),
      priced('20', { eddDate: '2026-12-17', productName: 'A day later' }),
    ];
    const { forward, tap, texts } = await open({}, {}, { operations: { [RATES]: () => ({ deliveryOptionDetails }) } });

    await tap('A day later');
    expect(texts('app-product-list label:has(:checked)')).toEqual([expect.stringContaining('A day later')]);
    await tap('common_createShipment');

    await expect.poll(() => forward.mock.lastCall?.[1] as unknown).toMatchObject({ productDetails: { amount: '20' } });
  });

  it('asks for a courier where pickup has prices of its own', async () => {
    const splitRates = { samePickupDropoffRates: 'N', qvxPickupFlowStatus: 'Y', qvxDropOffFlowStatus: 'Y' } as const;
    const { forward, tap, texts } = await open({}, splitRates);
    expect(texts('app-button-bar button')).toEqual(['clickflow_service_point', 'clickflow_online']);

    await tap('shipping_onlinePickup');
    await tap('Trevik Express');
    await tap('clickflow_online');

    await expect.poll(() => forward.mock.lastCall?.[1] as unknown).toMatchObject({ isShipmentOnline: true, isCourierPickup: true });
  });

  it('says why several pieces cannot be prepared for a service point', async () => {
    const { alerts, tap } = await open({ packages: [aPackage(), aPackage()] }, { qvxClickFlowStatus: 'N' });
    await tap('clickflow_prepare_shipment');
    expect(alerts.showAlert).toHaveBeenCalledWith('prepare_shipment_notavailable');
  });

  it('by phone dials the direct number of the country, or else shows its contacts', async () => {
    const { forward, globals, media, tap } = await open({}, { qvxClickFlowStatus: 'N', qvxWalkFlowStatus: 'N' });
    const call = () => document.querySelector<HTMLElement>('app-button-bar button')?.click();
    await tap('Trevik Express');

    call();
    await expect.poll(() => forward.mock.lastCall).toMatchObject(['/contactus', { hideChat: true }]);
    globals.setGeneralSettings({ directCFBPhoneNo: '+34910000000' });
    await vi.waitFor(() => {
      call();
      expect(media.systemBrowser.opened).toContain('tel:+34910000000');
    });
  });
});
