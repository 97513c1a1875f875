import { Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular';
import { EVENT_GETVALIDUSERPROFILEACCNO } from '@app/core/constants/channels';
import { Events } from '@app/core/events';
import { Payer, PaymentOffer, PaymentSelections } from '@app/core/records/payment-selections';
import { ExpressAccountService } from '@app/services/account/express-account.service';
import { FeatureDao } from '@app/storage/dao/feature.dao';
import { PayersPrompt } from '@app/shared/payers/payers-prompt';
import { NO_PAYERS, selectionsOf, whoPaysOf, withDutiesPayer } from '@app/shared/payers/who-pays';
import { annsPhone } from '@app/testing/signed-in';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { BackHandlers } from '@app/ui/navigation/on-back';
import { Overlays } from '@app/ui/navigation/overlays';
import { PayerQuestion } from '@app/ui/navigation/screens/who-pays.screens';
import { AccountSelectionDrawerPage } from './account-selection-drawer.page';
import { DescribePaymentPage } from './describe-payment.page';

const OFFER: PaymentOffer = {
  isPackage: true,
  packageForShipperAccOnly: false,
  customTermsList: [
    { code: 'DAP', value: 'At place' },
    { code: 'DDP', value: 'Duty paid' },
  ],
  customTermsListDefault: 'DAP-At place',
  customTermsListDefaultCode: 'DAP',
  paymentOthersCategoryList: [{ paymentCategory: 'Card' }, { paymentCategory: 'Wallet' }],
  otherAccountPayment: false,
  isPaymentBlockCountry: false,
  isDomestic: false,
};
const OWN: Payer = { kind: 'account', name: '950000001', accountType: 'DTP', countryCd: 'BE' };
const OTHER: Payer = { kind: 'thirdParty' };
const CARD: Payer = { kind: 'category', name: 'Card' };
const keys = (key: string) => key;

const aChoice = (transport: Payer, duties: Payer | null, thirdPartyAccNo = '') =>
  selectionsOf({ ...NO_PAYERS, transport, duties, thirdPartyAccNo, terms: { code: 'EXW', text: 'EXW-Ex works' } }, '', keys);

/** Ann's phone with her three accounts, of which one can't pay. */
async function aPhone() {
  TestBed.configureTestingModule({ providers: [provideIonicAngular()] });
  const { globals } = await annsPhone();
  const service = TestBed.inject(ExpressAccountService);
  await service.getTrevikExpressAccountOnline();
  const alerts = TestBed.inject(AlertUtil);
  vi.spyOn(alerts, 'while').mockImplementation((work) => work());
  vi.spyOn(alerts, 'confirm').mockResolvedValue(true);
  return {
    globals,
    showAlert: vi.spyOn(alerts, 'showAlert').mockResolvedValue(),
    backend: vi.spyOn(service, 'validateAndAddCustomerAccNoForClickFlow'),
    hasFeature: vi.spyOn(TestBed.inject(FeatureDao), 'findCountryBaseFeatureStatus').mockResolvedValue(true),
  };
}

async function open(page: Type<unknown>, inputs: object) {
  const overlays = TestBed.inject(Overlays);
  const [close, drawer] = [vi.spyOn(overlays, 'close'), vi.spyOn(overlays, 'drawer')];
  const fixture = TestBed.createComponent(page);
  for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
  await fixture.whenStable();
  const all = (selector: string) => [...(fixture.nativeElement as HTMLElement).querySelectorAll<HTMLElement>(selector)];
  const tap = async (text: string) => {
    (await vi.waitUntil(() => all('button').find(({ textContent }) => textContent.includes(text)))).click();
    await fixture.whenStable();
  };
  return {
    drawer,
    tap,
    results: () => close.mock.calls.map(([, result]) => result),
    texts: (selector: string) => all(selector).flatMap(({ textContent }) => textContent.trim() || []),
    type: (index: number, value: string) => Object.assign(all('input')[index], { value }).dispatchEvent(new Event('input')),
    /** Taps the first or second payer, and has its drawer answer. */
    pick: async (index: number, payer?: Payer, accountAdded = false) => {
      drawer.mockResolvedValueOnce({ payer, accountAdded });
      all('[appChooser]')[index].click();
      await Promise.resolve();
      await fixture.whenStable();
    },
  };
}

describe('who pays', () => {
  const openWith = (offer: Partial<PaymentOffer> = {}, chosen?: PaymentSelections) =>
    open(DescribePaymentPage, { offer: { ...OFFER, ...offer }, chosen });

  it.each<[Payer, terms: PaymentOffer['customTermsList'], code: string | undefined]>([
    [{ kind: 'receiver' }, OFFER.customTermsList, 'DAP'],
    [OWN, OFFER.customTermsList, 'DDP'],
    [OTHER, [{ code: 'ddp', value: '' }], 'ddp'],
    [OWN, [{ code: 'DAP', value: '' }], undefined],
    [OWN, [], 'EXW'],
  ])('the terms follow the duties payer %j, given %j: %s', (payer, customTermsList, code) => {
    const who = { ...NO_PAYERS, terms: { code: 'EXW', text: '' } };
    expect(withDutiesPayer(who, payer, { ...OFFER, customTermsList }).terms?.code).toBe(code);
  });

  it('drops an earlier duties payer when the lane has no customs any more', () => {
    const who = whoPaysOf(aChoice(OWN, OTHER, '951234567'), { ...OFFER, packageForShipperAccOnly: true }, keys);
    expect(who).toMatchObject({ transport: OWN, duties: null, thirdPartyAccNo: '' });
  });

  it('keeps an earlier choice, terms included, when the payers are only looked at', async () => {
    await aPhone();
    const chosen = aChoice(OWN, { ...OWN, name: '950000002', countryCd: 'NL' });
    const { pick, results, tap } = await openWith({}, chosen);

    await pick(0);
    await pick(1);
    await tap('common_buttoncontinue');

    await expect.poll(results).toEqual([chosen]);
  });

  it('asks for the duties payer that an earlier choice lacks', async () => {
    await aPhone();
    const { results, tap, texts } = await openWith({}, aChoice(OWN, null));

    await tap('common_buttoncontinue');

    await expect.poll(() => texts('app-error-line')).toEqual(['field_errormessage_extension']);
    expect(texts('[appChooser]')).toEqual(['950000001', 'clickflow_select', 'DAP-At place']);
    expect(results()).toEqual([]);
  });

  it('leaves the duties to the receiver for who pays without an account', async () => {
    await aPhone();
    const { pick, results, texts } = await openWith({ otherAccountPayment: true });

    await pick(1, OTHER);
    await pick(0, CARD);

    expect(texts('[appChooser]:disabled')).toEqual(['clickflow_receiver', 'clickflow_dap']);
    await expect
      .poll(results)
      .toMatchObject([
        { transportAcc: 'Card', otherAccountPayment: true, isReceiverPaySrv: true, isThirdPartySrv: false, termsOfTradeCd: 'DAP' },
      ]);
  });

  it("doesn't go on without an account to a blocked destination", async () => {
    await aPhone();
    const { results, tap, texts } = await openWith({ isPaymentBlockCountry: true }, aChoice(CARD, null));

    await tap('common_buttoncontinue');

    expect(texts('app-error-line')).toEqual(['clickflow_paymentnotsupport_destination']);
    expect(results()).toEqual([]);
  });

  it("verifies both of somebody else's accounts, and closes once both are good", async () => {
    const { backend } = await aPhone();
    const { pick, results, tap, texts, type } = await openWith();
    await pick(0, OTHER);
    await pick(1, OTHER);
    type(0, '123456789');
    type(1, '950010002');

    await tap('common_buttoncontinue');
    await expect.poll(() => texts('app-error-line')).toEqual(['common_invalidAcc', 'common_serverError']);

    type(0, '951111111');
    type(1, '952222222');
    backend.mockResolvedValue({ active: 'Y', accountType: 'DTP', spAccntCtryCd: 'BE', pyAccntCtryCd: 'US' });
    await tap('common_buttoncontinue');
    await expect.poll(results).toMatchObject([
      {
        thirdPartyTransportAccNo: '951111111',
        pyAccntCtryCd: 'BE',
        thirdPartyAccNo: '952222222',
        dtAccntCtryCd: 'US',
        termsOfTradeCd: 'DDP',
      },
    ]);
  });

  it.each<[number: string, answer: object, problem: string]>([
    ['95123456', { active: 'Y' }, 'common_invalidAcc'],
    ['951234567', { error: '10003' }, 'common_invalidAcc'],
    ['951234567', new Error('Timeout has occurred'), 'common_serverError'],
  ])("says why %s can't pay the duties (backend: %o)", async (number, answer, problem) => {
    const { backend } = await aPhone();
    backend.mockImplementation(() => (answer instanceof Error ? Promise.reject(answer) : Promise.resolve(answer)));
    const { results, tap, texts } = await openWith({}, aChoice(OWN, OTHER, number));

    await tap('common_buttoncontinue');

    await expect.poll(() => texts('app-error-line')).toEqual([problem]);
    expect(results()).toEqual([]);
  });

  it("takes somebody else's account that isn't refused, and its type and country only when it is active", async () => {
    const { backend } = await aPhone();
    const chosen = aChoice(OTHER, OTHER, '951234567');
    backend.mockResolvedValue({ accountType: 'IMP', spAccntCtryCd: 'US', pyAccntCtryCd: 'US' });
    const { results, tap, type } = await openWith({}, chosen);
    type(0, '951111111');

    await tap('common_buttoncontinue');

    await expect.poll(results).toEqual([{ ...chosen, thirdPartyTransportAccNo: '951111111' }]);
  });

  it('voids the earlier choice once an account was added, and tells its opener', async () => {
    await aPhone();
    const { drawer, pick, results, texts } = await openWith({ otherAccountPayment: true }, aChoice(CARD, null));

    await pick(0, undefined, true);
    expect(texts('[appChooser]').slice(0, 2)).toEqual(['clickflow_select', 'clickflow_select']);
    await pick(0, OWN);
    await TestBed.inject(BackHandlers).of('describe-payment')?.();

    expect(drawer.mock.lastCall?.[1]).toMatchObject({ data: { otherAccountPayment: false } });
    expect(results()).toEqual([{ isReset: true }]);
  });
});

describe('asking who pays', () => {
  const LIST = 'account-selection-drawer';
  const SHEET = 'describe-payment';
  const NO_DUTIES = { packageForShipperAccOnly: true };

  it.each<[string, Partial<PaymentOffer>, PaymentSelections | undefined, picked: Payer, screens: string[]]>([
    ['a way to pay is all there is to ask', {}, undefined, CARD, [LIST]],
    ['an account pays, and there are no duties', NO_DUTIES, undefined, OWN, [LIST]],
    ['another account is chosen', NO_DUTIES, aChoice(OWN, null), OWN, [LIST]],
    ['the duties are left', {}, undefined, OWN, [LIST, SHEET]],
    ["somebody else's account needs its number", NO_DUTIES, undefined, OTHER, [LIST, SHEET]],
    ['the destination is blocked for it', { isPaymentBlockCountry: true }, undefined, CARD, [LIST, SHEET]],
    ['an earlier choice has duties', {}, aChoice(OWN, OTHER), OWN, [SHEET]],
  ])('opens only what is needed when %s', async (_, offer, chosen, picked, screens) => {
    await aPhone();
    const drawer = vi.spyOn(TestBed.inject(Overlays), 'drawer');
    drawer.mockImplementation((path) => Promise.resolve(path === LIST ? { payer: picked, accountAdded: false } : aChoice(picked, OWN)));

    const answer = await TestBed.inject(PayersPrompt).ask({ ...OFFER, ...offer }, chosen);

    expect(drawer.mock.calls.map(([path]) => path)).toEqual(screens);
    expect(answer).toMatchObject({ isTransportationSrv: true, transportAcc: picked.name ?? 'clickflow_thirdParty' });
  });
});

describe('the choice of one payer', () => {
  const DUTIES = { type: 'dutiesAndTaxesAcc' } as const;
  const ONLINE = { otherAccountPayment: true };
  const ask = (question: Partial<PayerQuestion>) =>
    open(AccountSelectionDrawerPage, { data: { ...OFFER, type: 'transportationChargesAcc', payer: null, ...question } });

  it.each<[string, Partial<PayerQuestion>, string[]]>([
    ['an account holder', {}, ['950000001', '950000002', 'clickflow_thirdParty']],
    ['an account holder', DUTIES, ['clickflow_receiver', 'clickflow_thirdParty', '950000001', '950000002']],
    ['who pays online', ONLINE, ['Card', 'Wallet', 'expressAccount_addAcc']],
    ['who pays online', { ...ONLINE, isDomestic: true }, ['Card', 'Wallet', 'shipping_domSvcNotAvailable_nonAcc']],
    ['who pays online', { ...ONLINE, ...DUTIES }, ['clickflow_receiver', 'clickflow_thirdParty']],
    ['a guest', ONLINE, ['Card', 'Wallet']],
    ['a country without accounts', {}, ['Card', 'Wallet']],
    ['a country without accounts', DUTIES, ['clickflow_receiver', 'clickflow_thirdParty']],
  ])('offers %s, asked %j: %j', async (who, question, offered) => {
    const { globals, hasFeature } = await aPhone();
    globals.isGuest.set(who === 'a guest');
    hasFeature.mockResolvedValue(who !== 'a country without accounts');
    expect((await ask(question)).texts('[appRow], [appButton], app-notice')).toEqual(offered);
  });

  it('closes with an account only when the backend accepts it', async () => {
    const { backend, showAlert } = await aPhone();
    backend.mockRejectedValueOnce(new Error('offline'));
    backend.mockResolvedValueOnce({ active: 'Y', accountType: 'DTP', spAccntCtryCd: 'BE', pyAccntCtryCd: 'US' });
    const { results, tap, texts } = await ask({ ...DUTIES, payer: OWN });
    expect(texts('[aria-current]')).toEqual(['950000001']);

    await tap('950000001');
    await vi.waitFor(() => expect(showAlert).toHaveBeenCalledWith('common_serverError'));
    await tap('950000002');

    await expect.poll(results).toEqual([{ payer: { ...OWN, name: '950000002', countryCd: 'US' }, accountAdded: false }]);
    expect(backend).toHaveBeenLastCalledWith({ accountNo: '950000002' }, 'S', true);
  });

  it('lists an added account in place of the ways to pay, and reports it also when left by the back button', async () => {
    await aPhone();
    const heard = vi.fn();
    TestBed.inject(Events).subscribe(EVENT_GETVALIDUSERPROFILEACCNO, heard);
    const { results, tap, texts, type } = await ask(ONLINE);

    await tap('expressAccount_addAcc');
    type(0, '951234567');
    await tap('common_add');
    await expect.poll(() => texts('[appRow]')).toEqual(['950000001', '950000002', '951234567', 'clickflow_thirdParty']);
    await TestBed.inject(BackHandlers).of('account-selection-drawer')?.();

    expect(heard).toHaveBeenCalledOnce();
    expect(results()).toEqual([{ accountAdded: true }]);
  });
});
