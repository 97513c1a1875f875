/*
 * Opens the settings page on a simulated phone and checks which rows appear and what the
 * fingerprint switch stores. Features and general settings are put in place before the page opens,
 * because the page reads them once while it loads. The sensor can be changed at any time, which
 * lets a test take it away from a page that is already open.
 */
import { TestBed } from '@angular/core/testing';
import { FingerPrintService } from '@app/shared/sign-in/finger-print.service';
import { FeatureDao } from '@app/storage/dao/feature.dao';
import { annsSettings } from '@app/testing/settings';
import { featuresOf } from '../../../../carrier/data/features';
import { NewSettingsPage } from './new-settings.page';

const ROWS = ['expressAccount_express', 'account_deliveryPreference', 'walkflow_digitalCusInv', 'notification_pref_title'];

describe('the settings', () => {
  // The third case keeps the invoices row although ShipmentDropOff is off, since ShipmentOnline is
  // enough for it; the fourth turns both off.
  it.each([
    [[], 'N', ROWS],
    [[], 'Y', ['expressAccount_express', 'walkflow_digitalCusInv']],
    [['ShipmentDropOff', 'ExpressAccount'], 'N', ROWS.slice(1)],
    [['ShipmentDropOff', 'ShipmentOnline', 'CommPreference'], 'N', ROWS.slice(0, 2)],
  ])('without the features %j and with bare metal "%s" offer %j', async (off: string[], bareMetalSettings, rows) => {
    const { globals, open } = await annsSettings();
    globals.setGeneralSettings({ bareMetalSettings });
    await TestBed.inject(FeatureDao).saveOrUpdate(featuresOf('BE').filter(({ code }) => !off.includes(code)));
    const { screen } = await open(NewSettingsPage);
    // Filtering ROWS keeps its order, so the order on the screen isn't checked.
    expect(ROWS.filter((row) => screen.textContent.includes(row))).toEqual(rows);
  });

  it('switch on the sign-in by fingerprint where the phone has a sensor', async () => {
    const { device, open } = await annsSettings();
    device.biometrics.kind = 'other';
    const page = await open(NewSettingsPage);
    // The switch is disabled until the sensor has answered, so the tap has to wait for that.
    await vi.waitUntil(() => page.input('registration_biometric')?.disabled === false);
    await page.tap('label', 'registration_biometric');
    await vi.waitFor(async () => expect((await TestBed.inject(FingerPrintService).getUsersFingerPrint()).available).toBe(true));
  });

  it('say so, and leave that sign-in off, when the finger was removed from the phone meanwhile', async () => {
    const { device, open } = await annsSettings();
    const fingerPrints = TestBed.inject(FingerPrintService);
    const told = vi.spyOn(fingerPrints, 'alertBiometryError');
    device.biometrics.kind = 'other';
    const page = await open(NewSettingsPage);
    await vi.waitUntil(() => page.input('registration_biometric')?.disabled === false);
    // Removed after the page's first check has passed, so that only the check made on the tap can
    // notice it.
    device.biometrics.kind = undefined;
    await page.tap('label', 'registration_biometric');
    await vi.waitFor(() => expect(told).toHaveBeenCalled());
    expect((await fingerPrints.getUsersFingerPrint()).available).toBe(false);
  });
});
