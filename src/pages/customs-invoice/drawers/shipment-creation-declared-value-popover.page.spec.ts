import { TestBed } from '@angular/core/testing';
import { GeneralSettings } from '@app/core/globals/general-settings';
import { annsPhone } from '@app/testing/signed-in';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { Overlays } from '@app/ui/navigation/overlays';
import { CarrierOptions } from '../../../../carrier/carrier';
import { ShipmentCreationDeclaredValuePopoverPage } from './shipment-creation-declared-value-popover.page';

const LIMITED = { shipmentCreationImportMaxInsuredValue: '1000^USD' };
const CONVERTED = { ...LIMITED, currencyConverterValidationStatus: 'Y' };

/** Taps Update at once, for an invoice of 1500 euros. */
async function update(differences: object, settings: Partial<GeneralSettings>, options?: CarrierOptions) {
  const [close, showAlert] = [vi.fn(), vi.fn()];
  TestBed.overrideProvider(Overlays, { useValue: { close } });
  TestBed.overrideProvider(AlertUtil, { useValue: { showAlert } });
  (await annsPhone(options)).globals.setGeneralSettings(settings);
  const fixture = TestBed.createComponent(ShipmentCreationDeclaredValuePopoverPage);
  const inputs = { declaredValue: '1500', currencyCode: 'EUR', isInsured: true, ...differences };
  for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
  fixture.detectChanges();
  const screen = fixture.nativeElement as HTMLElement;
  screen.querySelector<HTMLElement>('app-button-bar button')!.click();
  fixture.detectChanges();
  await vi.waitUntil(() => !screen.querySelector('[aria-busy]'));
  return { result: close.mock.lastCall?.[1], error: screen.querySelector('app-error-line')?.textContent, showAlert };
}

describe('bringing the insured value in line with the invoice', () => {
  it.each<[string, object, Partial<GeneralSettings>, number]>([
    ['no insurance', { isInsured: false, insuredValue: 2000 }, LIMITED, 0],
    ['the whole declared value', { insuredValue: 1500 }, {}, 1500],
    ['an import at a Mexican counter', { insuredValue: 1200, isMXWalkflow: true, isShipmentImport: 'Y' }, LIMITED, 1200],
  ])('accepts %s', async (_, inputs, settings, insuredValue) => {
    expect((await update(inputs, settings)).result).toEqual({ insuredValue });
  });

  it.each<[string, number, Partial<GeneralSettings>, RegExp]>([
    ['more than the declared value', 1500.01, LIMITED, /EUR 1,500\.00$/],
    ['more than the import maximum', 1000.01, LIMITED, /USD 1,000\.00$/],
    ['more than the converted maximum, which it waits for', 999, CONVERTED, /EUR [89]\d\d\.\d\d$/],
  ])('refuses %s', async (_, insuredValue, settings, error) => {
    expect(await update({ insuredValue }, settings)).toMatchObject({ result: undefined, error: expect.stringMatching(error) });
  });

  it('goes on after saying that there is no exchange rate', async () => {
    const { result, showAlert } = await update({ insuredValue: 1200 }, CONVERTED, {
      faults: { 'common/currencyConversionDetails': 'outage' },
    });

    expect([result, showAlert.mock.calls.length]).toEqual([{ insuredValue: 1200 }, 1]);
  });
});
