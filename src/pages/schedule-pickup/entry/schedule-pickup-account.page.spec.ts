import { TestBed } from '@angular/core/testing';
import { SCHEDULE_PICKUP_OPTION_ACCNO, SCHEDULE_PICKUP_OPTION_WAYBILLACCNO } from '@app/core/constants/pickup';
import { ExpressAccount } from '@app/core/records/express-account';
import { ExpressAccountService } from '@app/services/account/express-account.service';
import { FeatureDao } from '@app/storage/dao/feature.dao';
import { fieldsOn } from '@app/testing/places';
import { annsPhone } from '@app/testing/signed-in';
import { aStep } from '@app/testing/step';
import { PickupNumbers } from './pickup-numbers';
import { SchedulePickupAccountPage } from './schedule-pickup-account.page';

const ANNS_ACCOUNTS = ['950000001', '950000002'];

async function opened({ option = SCHEDULE_PICKUP_OPTION_WAYBILLACCNO, isGuest = false, hasFeature = true } = {}) {
  const step = await aStep('schedule-pickup-account', SchedulePickupAccountPage);
  step.globals.isGuest.set(isGuest);
  step.globals.setGeneralSettings({ schedulepickupOption: option });
  vi.spyOn(TestBed.inject(FeatureDao), 'findCountryBaseFeatureStatus').mockResolvedValue(hasFeature);
  await step.enter();
  const fields = fieldsOn(step.screen);
  return {
    ...fields,
    ...step,
    /** The label of what is wrong, or where the page has led. */
    answerTo: async (label: string, number: string) => {
      await fields.type(label, number);
      await step.tap('app-button-bar button');
      return vi.waitUntil(() => fields.errors().at(0) ?? step.went.at(0)?.data);
    },
  };
}

describe('the first page of a pickup', () => {
  it.each([
    [{}, 'schedulepickup_waybillOrAccount'],
    [{ hasFeature: false }, 'schedulepickup_waybillNoOnly'],
    [{ option: 'only trevik account number' }, 'schedulepickup_accNoOnly'],
    [{ option: 'only trevik account number', hasFeature: false }, 'schedule_notOffered'],
    [{ option: 'Anything' }, 'schedulepickup_waybillNoOnly'],
  ])('with %j asks "%s"', async (country, question) => {
    const { screen } = await opened(country);

    expect(screen.querySelector('h2')?.textContent.trim()).toBe(question);
  });

  it.each([
    ['100000000', 'schedulepickup_invalidWaybillNo'],
    ['1000000002', 'schedulepickup_waybillNotAllowedForPickup'],
    ['10 0000 0001', expect.objectContaining({ wayBillNo: '1000000001', shipmentData: expect.objectContaining({ senderCtryCd: 'BE' }) })],
  ])('answers the waybill number %s', async (number, expected) => {
    const page = await opened({ option: '' });

    expect(await page.answerTo('schedulepickup_waybillNo', number)).toEqual(expected);
  });

  it.each([
    ['95000000', 'common_invalidAcc'],
    ['123456789', 'common_invalidAcc'],
    ['950010002', 'common_serverError'],
    ['950000007', { pageType: 'ScheduleAccount', hasAccount: true, accNo: '950000007' }],
  ])('answers a guest’s account number %s', async (number, expected) => {
    const page = await opened({ option: SCHEDULE_PICKUP_OPTION_ACCNO, isGuest: true });

    expect(await page.answerTo('express_expressAccNo', number)).toEqual(expected);
  });

  it('lists the accounts that can pay for a pickup, and goes on with the tapped one', async () => {
    const page = await opened({ option: SCHEDULE_PICKUP_OPTION_ACCNO });
    expect([...page.screen.querySelectorAll('[appRow] .heading')].map((row) => row.textContent)).toEqual(ANNS_ACCOUNTS);

    await page.tap('[appRow]', '950000002');

    await vi.waitFor(() => expect(page.went).toMatchObject([{ to: '/schedule-pickup-dtm', data: { accNo: '950000002' } }]));
  });

  it('does not wait for the backend to list the accounts that the phone knows', async () => {
    const accounts = ExpressAccountService.prototype;
    onTestFinished(() => void vi.restoreAllMocks());
    vi.spyOn(accounts, 'getTrevikExpressAccountListDb').mockResolvedValue([{ accountNo: '950000002', localImp: 'Y' }] as ExpressAccount[]);
    vi.spyOn(accounts, 'getTrevikExpressAccountOnline').mockReturnValue(new Promise(() => undefined));

    const { screen } = await opened({ option: SCHEDULE_PICKUP_OPTION_ACCNO });

    await vi.waitFor(() => expect(screen.querySelector('[appRow]')?.textContent).toContain('950000002'));
  });
});

describe('adding an account for a pickup', () => {
  it.each([
    ['950000001', 'expressAccount_alreadyRegistered'],
    ['123456789', 'common_invalidAcc'],
    ['950000007', ''],
  ])('answers %s with "%s", and stores only a new one', async (accountNo, problem) => {
    await annsPhone();
    const accounts = TestBed.inject(ExpressAccountService);
    const known = await accounts.getTrevikExpressAccountOnline();

    expect(await TestBed.inject(PickupNumbers).addAccountNo(accountNo, known)).toBe(problem);
    expect(await accounts.getTrevikExpressAccountListDb()).toHaveLength(known.length + (problem ? 0 : 1));
  });
});
