/*
 * Exercises the review page as a whole: what it shows, how it goes on to the cost summary, and how
 * the shipment can be changed from it. The tests go through `open`, which builds a shipment, lays
 * the case's differences over it, enters the page and returns helpers for reading and tapping.
 * Navigation is recorded, not carried out, so a test taps and then takes the next recorded step.
 * Translations read as their keys, which is why the expectations are full of them.
 */
import { TestBed } from '@angular/core/testing';
import { Failure } from '@app/core/failure';
import { GeneralSettings } from '@app/core/globals/general-settings';
import { FinalOffer, ReviewData } from '@app/core/records/final-data';
import { RateOption, RatesData } from '@app/core/records/rates';
import { RatesService } from '@app/services/shipping/rates.service';
import { PickupCutOff } from '@app/shared/pickup/pickup-cut-off';
import { ShipmentDocuments } from '@app/shared/shipment/shipment-documents';
import { FeatureDao } from '@app/storage/dao/feature.dao';
import { setClock } from '@app/testing/clock';
import { aCardParcel, aCounterDocument, aFinalData, anAccountParcel, anInvoice, aPickup } from '@app/testing/shipment';
import { aStep } from '@app/testing/step';
import { TryAgain } from '@app/ui/alert/try-again';
import { Overlays } from '@app/ui/navigation/overlays';
import { ShipmentCreationPrintPopoverPage } from './print-popover.page';
import { ShipmentCreationReviewShipmentPage } from './review-shipment.page';

/**
 * What a test changes about the standard shipment. Fields of `ReviewData` replace whole values,
 * while the ones named here are merged into their nested records, so a case can name a single
 * field.
 */
interface Given extends Partial<ReviewData> {
  rates?: Partial<RatesData>;
  product?: Partial<RateOption>;
  settings?: Partial<GeneralSettings>;
}

const PAPERLESS = anInvoice({ usingDigitalInvoice: true });
/**
 * Meets each condition for a QR code at once, so that a case can break just one of them and show
 * that this one matters.
 */
const LABEL_FREE = {
  settings: { shipmentCreationSupportLabelfree: 'Y', scLabelFreeConfig: 'BOTH' },
  validateLabelfreeOfferFlag: true,
  shipmentCreationData: PAPERLESS,
  product: { isLabelless: true },
} satisfies Given;
/**
 * The flag is enough, because `open` supplies a pickup record for each shipment.
 */
const WITH_PICKUP = { rates: { isSchedulepickup: true } } satisfies Given;

async function open(details = anAccountParcel(), { rates, product, settings, ...given }: Given = {}) {
  const step = await aStep('shipment-creation-reviewshipment', ShipmentCreationReviewShipmentPage);
  // Without further setup the mock answers `undefined`, which stands for a popover closed without
  // a choice.
  const popover = vi.fn<() => Promise<boolean | undefined>>();
  // Replaces the method on the shared instance before the page is entered, so the page never opens
  // a real popover.
  Object.assign(TestBed.inject(Overlays), { popover });
  // Turns on the drop-off feature and leaves any other feature off.
  vi.spyOn(TestBed.inject(FeatureDao), 'findCountryBaseFeatureStatus').mockImplementation(async (code) => code === 'ShipmentDropOff');
  step.globals.setGeneralSettings(settings ?? {});
  const shipment = await aFinalData(details);
  // Order matters: `given` comes last, so a case can replace the standard invoice and pickup.
  // Rates and product have been taken out of it beforehand, or they would end up as stray fields.
  const reviewed = {
    ...shipment,
    ratesDTOData: { ...shipment.ratesDTOData, ...rates },
    deliveryOptionsData: [{ ...shipment.deliveryOptionsData[0], ...product }],
    shipmentCreationData: anInvoice(),
    schedulePickup: aPickup(),
    ...given,
  };
  // A summary gets its whole shipment with the navigation. A shipment still being created is read
  // from the draft, so that must be filled before entering, and only the label-free flag travels
  // along.
  const isSummary = given.fromDropOff || given.fromFromMe;
  if (!isSummary) step.draft.resume(reviewed);
  await step.enter(isSummary ? reviewed : { validateLabelfreeOfferFlag: given.validateLabelfreeOfferFlag });
  // Searches the page anew at each call, so the helpers see what has changed since the page
  // opened.
  const all = (selector: string) => [...step.screen.querySelectorAll<HTMLElement>(selector)];
  // Template line breaks and indents become single spaces, so expected texts can be written on one
  // line.
  const textOf = (element: Element | null) => element?.textContent.replace(/\s+/g, ' ').trim();
  // Takes the oldest recorded navigation and removes it, so a second call waits for a new one. It
  // fails after five seconds without any.
  const next = async () => {
    const { to, data } = await vi.waitUntil(() => step.went.shift(), 5000);
    return { to, data: data as FinalOffer };
  };
  return {
    ...step,
    popover,
    next,
    getRates: vi.spyOn(TestBed.inject(RatesService), 'getRates'),
    texts: (selector: string) => all(selector).map(textOf),
    // Pairs each term with the element after it. The unit is part of the term, as in
    // 'rates_decValue (EUR)', and when a term occurs twice the later value wins.
    facts: () => Object.fromEntries(all('dt').map((term) => [textOf(term), textOf(term.nextElementSibling)])) as object,
    // In page order. The tests below use index 1 for the invoice.
    edits: () => all('[aria-label^=ui_edit]'),
    // Resolves with the navigation that follows the tap, so it suits only cases where the page
    // does go on.
    goOn: () => step.tap('button', 'common_buttoncontinue').then(next),
  };
}

describe('what the review shows', () => {
  it('has the addresses, the payers, the invoice and the pickup of an online parcel', async () => {
    const { facts, globals, tap, texts } = await open(anAccountParcel(), WITH_PICKUP);
    // Changed after the page has opened, so the commas expected below also prove that shown
    // numbers follow the setting.
    globals.setDecimalSeparatorType('comma');
    // Opens the first item; its weight would otherwise not be on the page.
    await tap('[appDisclosure]');

    expect(texts('app-contact-lines p')).toContainEqual(expect.stringMatching(/^New York, New York 10\d+, United States/i));
    expect(texts('app-fact-row').join()).toContain('14:00 – 17:00');
    expect(facts()).toMatchObject({
      walkflow_purpose: 'Gift',
      walkflow_shipmentRef: 'common_notAvailableNA',
      clickflow_howPayLbl: '950000001 (clickflow_shipperAcc)',
      clickflow_dutiesTaxes: 'clickflow_receiver',
      'rates_decValue (EUR)': '120,00',
      'common_weightPerItem (package_kg)': '0,45',
      walkflow_invoiceNum: '2026-114',
      schedule_package: 'schedule_front',
    });
  });

  // The rows sit on either side of the boundary: a pickup on the 15th is not later, one on the
  // 16th is.
  it.each([
    ['2026-12-15', false],
    ['2026-12-16', true],
  ])('says beside the shipping date whether a pickup on %s is later: %s', async (puDate, isLater) => {
    // The first fact row is the one with the shipping date, so the hint has to be there and not
    // merely somewhere on the page.
    const { texts } = await open(anAccountParcel(), { ...WITH_PICKUP, schedulePickup: aPickup({ puDate }) });
    expect(texts('app-fact-row')[0]?.includes('review_laterPickup')).toBe(isLater);
  });

  it("shows the extension of the sender's landline, and a value with the decimals of its own currency", async () => {
    const fromLocObj = { name: 'Ann', ctryCd: 'BE', ctyNm: 'Brussels', mobileNo: '+3221234567', phoneType: 'TEL', extNo: '42' };
    // The shipment's currency below is the yen, which has no decimals. Formatting by it would lose
    // the fifty cents, so '12.50' shows that the declared currency is used.
    const rates = { fromLocObj, declaredCurrency: 'USD', declaredValue: '12.50' } as Given['rates'];
    const { facts, texts } = await open(anAccountParcel(), { rates, currencyCode: 'JPY' });

    expect(texts('app-contact-lines p')).toContain('+3221234567 (addressbook_phoneExtension: 42)');
    expect(facts()).toMatchObject({ 'rates_decValue (USD)': '12.50' });
  });

  it('has neither payers, invoice nor pickup for a document at the counter', async () => {
    const { facts, texts } = await open(aCounterDocument());
    // One heading means one section. Comparing whole lists, here and below, also catches a line
    // too many or in another order.
    expect(texts('h2')).toEqual(['common_shipmentDetails']);
    expect(Object.keys(facts())).toEqual(['walkflow_itemDesc', 'walkflow_shipmentRef', 'rates_decValue (EUR)', 'walkflow_shipmentProtect']);
  });

  // Protection is asked for in both rows and only the code differs: 'II' counts for a parcel, 'IB'
  // doesn't.
  it.each([
    ['II', 'comm_pref_alert_yes'],
    ['IB', 'comm_pref_alert_no'],
  ])('answers whether a parcel with the add-on %s is protected: %s', async (code, answer) => {
    const { facts } = await open(anAccountParcel(), { rates: { isShipmentIns: 'Y' }, product: { addonServices: [{ code }] } });
    expect(facts()).toMatchObject({ walkflow_shipmentProtect: answer });
  });

  it("names the files of a shipped parcel's own invoice, and opens the carrier's copy", async () => {
    // The type 'INV' is what puts the file under the invoice's own line; another type would leave
    // it out.
    const fileDetails = { fileName: 'invoice.pdf', mimeType: '', attachment: '', documentType: 'INV' };
    const shipmentCreationData = anInvoice({ createInvoice: false, shipmentId: '1234567890', uploadedInvoices: [{ fileDetails }] });
    // The first flag makes this a summary and the other two provide a document, all of which the
    // download button needs.
    const summary = { fromDropOff: true, isDigitalCustomInvoices: true, digitalCustomInvoicesDocId: 'D1' };
    const { facts, tap } = await open(anAccountParcel(), { ...summary, shipmentCreationData });
    // Stubbed before the tap so that no real document is fetched.
    const loadPDF = vi.spyOn(TestBed.inject(ShipmentDocuments), 'loadPDF').mockResolvedValue();

    await tap('button', 'clickflow_viewdigitalcustominvoices');

    expect(facts()).toMatchObject({ walkflow_invDetail: 'invoice.pdf' });
    expect(loadPDF).toHaveBeenCalledWith('D1', '1234567890', 'invoice_additionalDoc');
  });

  it('masks every price of an account that hides them', async () => {
    const product = { hideTariff: 'Y', addonServices: [{ code: 'SF', label: 'signature', price: '4.00' }] } satisfies Given['product'];
    const { texts } = await open(anAccountParcel(), { product, fromDropOff: true });
    // Equal texts collapse in a set, so one unmasked price would show up as a second member. A
    // page without prices fails too, as its set would be empty.
    expect(new Set(texts('app-sum-line .num'))).toEqual(new Set(['EUR *****']));
  });
});

describe('going on to the cost summary', () => {
  it("hands on the user's choice of a paperless invoice, and keeps the product's offer for the invoice step", async () => {
    // The product offers paperless, while the standard invoice doesn't use it, so offer and choice
    // differ.
    const { draft, edits, goOn, next } = await open(anAccountParcel(), { product: { isPLT: true } });

    const { to, data } = await goOn();
    expect(to).toBe('/shipment-creation-costsummary');
    expect(data).toMatchObject({ getQR: false, deliveryOptionsData: [{ isPLT: false }] });
    expect(data.invalidShippingError).toBeFalsy();

    // Going back by the edit link shows that the draft still has the offer, although the data sent
    // on said `false`.
    edits()[1].click();
    expect((await next()).to).toBe('/shipment-creation-invoice');
    expect(draft.shipment()).toMatchObject({ isEdit: true, deliveryOptionsData: [{ isPLT: true }] });
  });

  it('marks a paperless invoice also within a country, where the goods go through customs all the same', async () => {
    // Both places are in the same country, so a rule that looked only at the country codes would
    // miss the invoice.
    const [fromLocObj, toLocObj] = ['London', 'Belfast'].map((ctyNm) => ({ ctyNm, ctryCd: 'GB' }) as RatesData['toLocObj']);
    const { goOn } = await open(anAccountParcel(), { rates: { fromLocObj, toLocObj }, shipmentCreationData: PAPERLESS });
    expect((await goOn()).data.deliveryOptionsData).toMatchObject([{ isPLT: true }]);
  });

  // Each row changes one thing against `LABEL_FREE`, and the last column tells whether the QR code
  // is still on offer.
  it.each<[string, Given, boolean]>([
    ['everything allows it', {}, true],
    ['the invoice is printed', { shipmentCreationData: anInvoice() }, false],
    ["the product doesn't allow it", { product: { isLabelless: false } }, false],
    ["the product doesn't, but it is a document", { product: { isLabelless: false }, rates: { selectedPackageType: 'document' } }, true],
    ['the backend offers none', { validateLabelfreeOfferFlag: false }, false],
    ['it is for those without an account', { settings: { ...LABEL_FREE.settings, scLabelFreeConfig: 'NON_ACCOUNT_HOLDERS' } }, false],
  ])('offers a QR code or says that a printer is needed, when %s', async (_, given, isOffered) => {
    // This spread replaces whole top-level fields. That is why the row about accounts spreads the
    // label-free settings again before changing one of them.
    const { goOn, popover, screen } = await open(anAccountParcel(), { ...LABEL_FREE, ...given });
    // The user would always say yes, so `getQR` can be false only because the question was never
    // put.
    popover.mockResolvedValue(true);

    expect(screen.textContent.includes('clickflow_notsupportlabelfreedesc')).toBe(!isOffered);
    expect((await goOn()).data.getQR).toBe(isOffered);
  });

  it('tells analytics of Continue and of the choice between a QR code and labels, with the page that led there', async () => {
    const { actions, goOn } = await open();
    await goOn();
    // The popover component is about to run on its own, so closing it must do nothing real.
    Object.assign(TestBed.inject(Overlays), { close: vi.fn() });
    // Created directly, because `open` has replaced the method that would normally show it.
    const popover = TestBed.createComponent(ShipmentCreationPrintPopoverPage);
    // Both required inputs have to be set before the first rendering.
    popover.componentRef.setInput('isPickup', true);
    popover.componentRef.setInput('ratesDTO', (await aFinalData(anAccountParcel())).ratesDTOData);
    await popover.whenStable();
    // The first button in the bar is the one for the QR code. If it were missing, nothing would be
    // clicked and the list below would come up one short.
    (popover.nativeElement as HTMLElement).querySelector<HTMLElement>('app-button-bar button')?.click();

    const from = expect.objectContaining({ 'vomo.navigate.from': 'HOMEPAGE' }) as object;
    // The full list of calls is compared, so an action reported twice would fail as well.
    expect(actions.mock.calls).toEqual([
      ['Click Continue From Review Shipment', from],
      ['Click Get QR Code', from],
    ]);
  });

  it('stays when the offer of a QR code is closed without a choice', async () => {
    const { getRates, popover, tap } = await open(anAccountParcel(), LABEL_FREE);
    await tap('button', 'common_buttoncontinue');
    // Waits until the popover has answered. Checked any earlier, the absence of a rate request
    // would prove nothing.
    await vi.waitFor(() => expect(popover).toHaveResolved());
    expect(getRates).not.toHaveBeenCalled();
  });

  it('prices the shipment without a refused promo code, and says which it was', async () => {
    const { draft, getRates, goOn } = await open(aCardParcel(), { rates: { promocode: 'OLD', isPromocodeValid: 'Y' } });
    // Only the first request is refused. The next one reaches the real service again, which is the
    // round without the code.
    getRates.mockRejectedValueOnce(new Failure('pmc_200001'));

    const { data } = await goOn();

    // The summary names the refused code even though the priced shipment no longer has it.
    expect(data).toMatchObject({ isPromocodeError: true, promocodeErrorCd: 'pmc_200001', promocodeErrorPromoCd: 'OLD' });
    expect(data.isPromocodeApplied).toBe(false);
    expect(draft.shipment()?.ratesDTOData).toMatchObject({ promocode: '', isPromocodeValid: 'N' });
    expect(data.otherPaymentInfoText).toBeTruthy();
    // An empty text, not `undefined`, so the refused code won't come back from the shipment on the
    // next pricing.
    expect(draft.promocode()).toBe('');
  });

  it('keeps a promo code that was entered on the cost summary', async () => {
    const { draft, goOn } = await open(aCardParcel());
    // Set after the page has opened, as if the user had been on the cost summary and returned.
    draft.promocode.set('WELCOME10');
    expect((await goOn()).data.isPromocodeApplied).toBe(true);
    expect(draft.shipment()?.ratesDTOData.promocode).toBe('WELCOME10');
  });

  it.each<[string, Failure | [], string]>([
    ['the product is gone', [], 'rates_infoUnavailableDesc'],
    ['the carrier refuses it', new Failure('410201'), 'rates_infoUnavailableDesc'],
    ['the backend refuses a promo code again and again', new Failure('pmc_200001'), 'rates_infoUnavailableDesc'],
  ])("says that the shipment can't be sent when %s", async (_, answer, invalidShippingErrorText) => {
    const { getRates, goOn } = await open(aCardParcel(), { rates: { promocode: 'OLD', isPromocodeValid: 'Y' } });
    // Answers each request alike, unlike the single refusals elsewhere. In the promo row the
    // second round is therefore refused too, which must end in an ordinary error with the promo
    // mark cleared. An empty list stands for a product that is gone.
    getRates.mockImplementation(() => (Array.isArray(answer) ? Promise.resolve(answer) : Promise.reject(answer)));
    const { data } = await goOn();
    expect(data).toMatchObject({ invalidShippingError: true, invalidShippingErrorText });
    expect(data.isPromocodeError).toBeFalsy();
  });

  it('asks for the price again when no answer came, which says nothing about the shipment', async () => {
    const { getRates, goOn } = await open(aCardParcel());
    const lost = new Failure('Timeout has occurred');
    // Both lost answers are used up before a real one can come, yet the user is asked only once.
    getRates.mockRejectedValueOnce(lost).mockRejectedValueOnce(lost);
    // Answers yes to trying again, after which the shipment must be priced normally.
    const offer = vi.spyOn(TestBed.inject(TryAgain), 'offer').mockResolvedValue(true);

    expect((await goOn()).data.invalidShippingError).toBeFalsy();
    expect(offer).toHaveBeenCalledExactlyOnceWith('walkflow_shipCostSummary');
  });

  it('moves a pickup that has missed its cut-off to the next day, with the product, and shows both when the user comes back', async () => {
    const { draft, enter, goOn } = await open(anAccountParcel(), WITH_PICKUP);
    // The clock moves only after the page has opened, so the pickup was still possible on entry
    // and misses its cut-off at Continue.
    setClock('2026-12-15T16:05+01:00');
    expect((await goOn()).data).toMatchObject({ isMoved: true, deliveryOptionsData: [{ eddDate: '2026-12-21' }] });
    // The day moves on by one and the hours stay as they are.
    expect(draft.shipment()?.schedulePickup).toMatchObject({ puDate: '2026-12-16', readyTime: '14:00:00', closeTime: '17:00:00' });

    // Entering again without data makes the page read the draft, which shows that the moved
    // product was stored there.
    await enter();
    await vi.waitFor(() => expect(draft.shipment()?.deliveryOptionsData).toMatchObject([{ eddDate: '2026-12-21' }]));
  });

  it('says when no courier can come any more', async () => {
    const { goOn } = await open(anAccountParcel(), WITH_PICKUP);
    // A day without service hours or cut-off times: there is no window left to move the pickup to.
    const nobody = { publishDt: '2026-12-16', serviceStrtTm: '', serviceEndTm: '', windowCutOffTimes: [] };
    vi.spyOn(TestBed.inject(PickupCutOff), 'find').mockResolvedValue({ ...nobody, orgFcCd: '', orgFcId: '', orgSrvACd: '' });
    setClock('2026-12-15T22:00+01:00');
    expect((await goOn()).data.invalidShippingErrorText).toBe('shipping_pickupcutoffpassed');
  });
});

describe('changing the shipment', () => {
  // The last row has a courier pickup as well, so it shows that being a summary decides the way
  // back before the pickup does.
  it.each<[string, Given, string]>([
    ['a courier pickup', WITH_PICKUP, '/shipment-creation-pickupdropoff'],
    ['a drop-off', { schedulePickup: aPickup({ isPickUp: false, isDropOff: true }) }, 'back'],
    ['a summary', { ...WITH_PICKUP, fromFromMe: true }, 'back'],
  ])('leads back from %s', async (_, given, to) => {
    const { next, pressBack } = await open(anAccountParcel(), given);
    await pressBack();
    expect((await next()).to).toBe(to);
  });

  // The number is the count of edit links. Only the first shipment can still be changed; each
  // other row gives a different reason why not.
  it.each<[string, Given, number]>([
    ['waits for the counter', { fromDropOff: true, fromFromMe: true }, 1],
    ["is known only from the carrier's records", { fromFromMe: true, fromZorbin: true }, 0],
    ['was shipped online', { fromDropOff: true, rates: { shipmentOnline: true } }, 0],
    ["is of a kind that the counter doesn't take any more", { fromDropOff: true, settings: { walkFlowShippingType: 'Package' } }, 0],
  ])('offers an edit only where it can be made, and never Continue: a shipment that %s', async (_, given, links) => {
    const { edits, texts } = await open(aCounterDocument(), given);
    // An empty list of button bars is what proves that Continue is missing.
    expect([edits().length, texts('app-button-bar')]).toEqual([links, []]);
  });

  it('changes an existing shipment under its reference number', async () => {
    // The reference number identifies the existing shipment, and has to survive the way to the
    // invoice step.
    const shipmentCreationData = anInvoice({ referenceNumber: 'R123' });
    const { draft, edits, next } = await open(anAccountParcel(), {
      rates: { shipmentOnline: false },
      fromDropOff: true,
      shipmentCreationData,
    });

    edits()[1].click();

    expect((await next()).to).toBe('/shipment-creation-invoice');
    // Read from the draft, since that is where the next step finds which shipment it is changing.
    expect(draft.finalShipmentCreate()?.referenceNumber).toBe('R123');
  });
});
