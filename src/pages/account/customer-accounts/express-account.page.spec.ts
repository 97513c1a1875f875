/*
 * Drives the customer accounts page against the simulated carrier, signed in as a user whose list
 * starts with 950000001. Each test opens the page through annsAccounts, which can make chosen
 * operations fail, and then reads the screen for messages and listed numbers.
 */
import { annsSettings } from '@app/testing/settings';
import { CarrierOptions } from '../../../../carrier/carrier';
import { ExpressAccountPage } from './express-account.page';

const NUMBER = 'express_expressAccNo';

async function annsAccounts(faults?: CarrierOptions['faults']) {
  const settings = await annsSettings({ faults });
  const page = await settings.open(ExpressAccountPage);
  // Waits for the list, without which the check for a number that is already registered would have
  // nothing to compare with.
  await page.shows('950000001');
  return { ...settings, page };
}

describe('customer accounts', () => {
  // The first two are refused by the form's own rules, for length and for a duplicate; the last
  // turns a reply hollow for 950000123, the number that the next test adds with success.
  it.each<[string, string, CarrierOptions['faults']?]>([
    ['95000000', 'common_invalidAcc'],
    ['950000002', 'expressAccount_alreadyRegistered'],
    ['123456789', 'common_invalidAcc'],
    ['950010002', 'common_serverError'],
    ['950000123', 'common_invalidAcc', { 'registration/validateAndAddCustomerAccNo': 'hollow' }],
  ])('refuses %s with "%s", and keeps it in the field', async (number, message, faults) => {
    const { page } = await annsAccounts(faults);
    await page.type(NUMBER, number);
    await page.send();
    await page.shows(message);
    expect(page.input(NUMBER)?.value).toBe(number);
    expect(page.screen.textContent).not.toContain('expressAccount_added');
  });

  it('adds one and removes another', async () => {
    const { page } = await annsAccounts();
    await page.type(NUMBER, '950000123');
    await page.send();
    await page.shows('expressAccount_added');
    await page.tap('button', 'expressAccount_remove');
    const listed = () => [...page.screen.querySelectorAll('app-card .heading')].map(({ textContent }) => textContent);
    // The first button removed 950000001; the new number stands between the two that were left.
    await vi.waitFor(() => expect(listed()).toEqual(['950000002', '950000123', '960000003']));
  });

  it('keeps a number whose removal fails', async () => {
    const { alert, page } = await annsAccounts({ 'registration/deleteCustomerAccNo': 'outage' });
    await page.tap('button', 'expressAccount_remove');
    await vi.waitFor(() => expect(alert).toHaveBeenCalledOnce());
    await page.shows('950000001');
  });
});
