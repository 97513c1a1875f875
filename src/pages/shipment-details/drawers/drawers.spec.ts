import { Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular';
import { EVENT_SETADOBEISCREATESHIPMENT } from '@app/core/constants/channels';
import { STEP_1_START_TIME } from '@app/core/constants/stored-keys';
import { Events } from '@app/core/events';
import { KeyValues } from '@app/core/globals/key-values';
import { ShipmentSettingsService } from '@app/services/shipping/shipment-settings.service';
import { Analytics } from '@app/telemetry/analytics';
import { annsPhone } from '@app/testing/signed-in';
import { Overlays } from '@app/ui/navigation/overlays';
import { CarrierOptions } from '../../../../carrier/carrier';
import { ClickFlowPopoverPage } from './click-flow-popover.page';
import { ItemDescriptionDrawerPage } from './item-description-drawer.page';
import { ShipmentCreationInsuranceKeyFactsDrawerPage } from './shipment-creation-insurance-key-facts-drawer.page';
import { ShipmentProhibitedDrawerPage } from './shipment-prohibited-drawer.page';
import { ShipmentPurposePage } from './shipment-purpose.page';
import { WalkClickFlowPopoverPage } from './walk-click-flow-popover.page';

function aPhone(options?: CarrierOptions) {
  TestBed.configureTestingModule({ providers: [provideIonicAngular()] });
  return annsPhone(options);
}

async function open(page: Type<unknown>, inputs: object = {}) {
  const close = vi.spyOn(TestBed.inject(Overlays), 'close');
  const fixture = TestBed.createComponent(page);
  for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
  await fixture.whenStable();
  const screen = fixture.nativeElement as HTMLElement;
  const all = (selector: string) => [...screen.querySelectorAll<HTMLElement>(selector)];
  return {
    screen,
    results: () => close.mock.calls.map(([, result]) => result),
    texts: (selector: string) => all(selector).map(({ textContent }) => textContent.trim()),
    tap: async (text: string) => {
      all('button, label')
        .find(({ textContent }) => textContent.includes(text))!
        .click();
      await fixture.whenStable();
    },
    search: async (value: string) => {
      Object.assign(screen.querySelector('input')!, { value }).dispatchEvent(new Event('input'));
      await fixture.whenStable();
    },
  };
}

describe('the ways of shipping', () => {
  it.each([
    ['clickflow_ship', 'ShipmentOnline', 'Start Click Flow', 'CLICKFLOW'],
    ['clickflow_prepare_shipment', 'ShipmentDropOff', 'Start Walk Flow', 'WALKFLOW'],
  ])('%s chooses %s, announces it and notes the time', async (button, result, action, mode) => {
    await aPhone();
    const trackAction = vi.spyOn(TestBed.inject(Analytics), 'trackAction');
    const heard = vi.fn();
    TestBed.inject(Events).subscribe(EVENT_SETADOBEISCREATESHIPMENT, heard);
    const { results, tap } = await open(WalkClickFlowPopoverPage);

    await tap(button);

    expect(results()).toEqual([result]);
    expect(trackAction.mock.calls.map(([name]) => name)).toEqual([action]);
    expect(heard.mock.calls).toEqual([[mode]]);
    expect(await TestBed.inject(KeyValues).get(STEP_1_START_TIME)).toBeGreaterThan(Date.now() - 60_000);
  });

  it("answers that the introduction isn't wanted again", async () => {
    await aPhone();
    const { results, tap, texts } = await open(ClickFlowPopoverPage, { isPickupMandatory: true });

    await tap('walkflow_dontShow');
    await tap('walkflow_startNow');

    expect(texts('p')).toContain('clickflow_preparePickupMandatory');
    expect(results()).toEqual([true]);
  });
});

describe('item description drawer', () => {
  const itemDescList = ['Passports', 'contracts', 'Annual reports'].map((text) => ({ commodityCode: '', commodityDescriptions: text }));
  const data = { item: 'Passports', itemDescList, shipFromCountryCd: 'BE', shipToCountryCd: 'US' };

  it.each([
    ['', ['Annual reports', 'contracts', 'Passports']],
    [' PORT ', ['Annual reports', 'Passports']],
    ['port😀', ['Annual reports', 'contracts', 'Passports']],
    ['visa', []],
  ])('finds for "%s": %j', async (text, found) => {
    await aPhone();
    const { search, texts } = await open(ItemDescriptionDrawerPage, { data });
    await search(text);
    expect(texts('[appRow]')).toEqual(found);
  });

  it('fetches the descriptions when it is given none, and closes with the tapped one', async () => {
    await aPhone();
    const { results, tap, texts } = await open(ItemDescriptionDrawerPage, { data: { ...data, itemDescList: [] } });
    const [first] = texts('[appRow]');
    await tap(first);
    expect(results()).toEqual([first]);
  });
});

it('the purpose drawer offers the active purposes, and closes with the details of the tapped one', async () => {
  await aPhone();
  vi.spyOn(TestBed.inject(ShipmentSettingsService), 'getShipmentPurposes').mockResolvedValue([
    { type: 'A', active: 'Y', label: 'Sale', labelKey: 'translated sale', exportType: 'P', exportTypeLabel: 'Permanent' },
    { type: 'A', active: 'N', label: 'Repair' },
    { type: 'B', active: 'Y', label: 'Gift' },
  ]);
  const { results, tap, texts } = await open(ShipmentPurposePage, { purpose: 'GIFT', countryCode: 'BE', purposeList: [] });

  await tap('translated sale');

  expect([texts('[appRow]'), texts('[aria-current]')]).toEqual([['Gift', 'translated sale'], ['Gift']]);
  expect(results()).toMatchObject([{ exportType: 'P', reaForTrDsc: 'Permanent', purposeForPrint: 'Sale', invoiceType: '' }]);
});

describe('prohibited items', () => {
  const data = { originCountryCd: 'BE', destinationCountryCd: 'US', destinationCountryName: 'USA', otherAccountPayment: true };

  it('keeps the formatting of a name and drops its scripts', async () => {
    await aPhone();
    const prohibitedItemsList = [{ code: '1', name: '<b onclick="steal()">Cash</b>' }];
    const { screen } = await open(ShipmentProhibitedDrawerPage, { data: { ...data, prohibitedItemsList } });
    expect(screen.querySelector('li')?.innerHTML).toBe('<b>Cash</b>');
  });

  it("doesn't let a failed look-up pass for an empty list", async () => {
    await aPhone();
    const ask = vi.spyOn(TestBed.inject(ShipmentSettingsService), 'getProhibitedItemsList').mockRejectedValueOnce(new Error('offline'));
    const { tap, texts } = await open(ShipmentProhibitedDrawerPage, { data });

    await tap('common_tryAgain');

    expect(ask).toHaveBeenLastCalledWith('BE', 'US', 'Y');
    expect(texts('li')).not.toEqual([]);
  });
});

describe('key facts of the insurance', () => {
  let scrollToEnd: (() => void) | undefined;

  beforeEach(() => {
    scrollToEnd = undefined;
    vi.stubGlobal(
      'IntersectionObserver',
      class {
        observe = vi.fn();
        disconnect = vi.fn();
        constructor(tell: (entries: object[]) => void) {
          scrollToEnd = () => tell([{ isIntersecting: true }]);
        }
      },
    );
  });

  it('can be accepted only after their end was seen', async () => {
    await aPhone();
    const { results, screen, tap } = await open(ShipmentCreationInsuranceKeyFactsDrawerPage);
    await tap('common_accept');
    expect(screen.textContent).toContain('Covers loss');
    expect(results()).toEqual([]);

    scrollToEnd?.();
    TestBed.tick();
    await tap('common_accept');
    expect(results()).toEqual([true]);
  });

  it("can only be declined when they couldn't be fetched", async () => {
    await aPhone({ faults: { 'shipments/shipmentLabels': 'outage' } });
    const { results, tap } = await open(ShipmentCreationInsuranceKeyFactsDrawerPage);

    scrollToEnd?.();
    TestBed.tick();
    await tap('common_accept');
    await tap('common_decline');

    expect(results()).toEqual([false]);
  });
});
