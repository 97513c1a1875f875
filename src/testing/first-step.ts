import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular';
import { NavController } from '@ionic/angular/nav-controller';
import { COUNTRYSETTING, FEATURES } from '@app/core/constants/sync-module-names';
import { ShipmentAddressResult } from '@app/core/records/address-page';
import { UserAddress } from '@app/core/records/user-address';
import { DataSyncService } from '@app/services/sync/data-sync.service';
import { ShipmentDraft } from '@app/shared/shipment/shipment-draft';
import { PayersPrompt } from '@app/shared/payers/payers-prompt';
import { ShipmentSteps } from '@app/shared/shipment/shipment-steps';
import { syncPlaces } from './places';
import { annsPhone } from './signed-in';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { Navigator } from '@app/ui/navigation/navigator';
import { Overlays } from '@app/ui/navigation/overlays';
import { Inputs } from '@app/ui/navigation/screens';
import { CarrierOptions } from '../../carrier/carrier';
import { change } from '../../carrier/state/changes';
import { ShipmentCreationPage } from '@app/pages/shipment-details/shipment-creation.page';

export const ONLINE = { shipmentOnline: true, shipmentDropOff: false };
export const AT_THE_COUNTER = { shipmentOnline: false, shipmentDropOff: true };

const PLACES = {
  Brussels: ['BE', 'Belgium', '1000'],
  Antwerp: ['BE', 'Belgium', '2000'],
  Berlin: ['DE', 'Germany', '10115'],
  Paris: ['FR', 'France', '75001'],
  London: ['GB', 'United Kingdom', 'SW1A 1AA'],
  Belfast: ['GB', 'United Kingdom', 'BT1 5GS'],
  'New York': ['US', 'United States', '10001'],
  'Mexico City': ['MX', 'Mexico', '06000'],
  Mumbai: ['IN', 'India', '400001'],
  Beijing: ['CN', 'China', '100000'],
};

/** What the address form closes with for somebody in that city. */
export function somebodyIn(ctyNm: keyof typeof PLACES, address: Partial<UserAddress> = {}, more: Partial<ShipmentAddressResult> = {}) {
  const [ctryCd, ctryNm, postCd] = PLACES[ctyNm];
  return {
    addressDetails: { name: 'Lotte Claes', addLn1: 'Main Street 1', phoneNo: '+32470222333', ctryCd, ctryNm, postCd, ctyNm, ...address },
    ...{ isAddAddress: true, ctryNm, isState: 'N', vatTaxIDChecked: '', isPaymentBlockCountry: false },
    ...{ isMandatoryDutiableVATTaxDocType: 'N', isMandatoryDutiableUSCI: 'N', isMandatoryDutiableCRN: 'N' },
    ...{ shipFromBlockCountriesList: [], brevantAlertDataFrom: [], brevantAlertDataTo: [] },
    ...more,
  } satisfies ShipmentAddressResult;
}

interface Situation extends CarrierOptions {
  who?: 'guest' | 'Ann';
  country?: Parameters<typeof change>[1];
  /** Settings of the country that differ. */
  settings?: Record<string, string>;
}

/** The first step by itself. What it opens is noted and answered from `answers`; labels show as their keys. */
export async function aFirstStep({ who = 'guest', country = 'BE', settings = {}, ...options }: Situation = {}) {
  TestBed.configureTestingModule({ providers: [provideIonicAngular()] });
  const { carrier, globals } = await annsPhone(options);
  globals.setUser({ userCountryCd: country, userFirstName: 'Ann', userLastName: 'Peeters', userMobileNo: '+32470111111' });
  for (const [name, value] of Object.entries(settings)) change(carrier.state, country, name, value);
  await syncPlaces();
  for (const module of [FEATURES, COUNTRYSETTING] as const) await TestBed.inject(DataSyncService).adhocSync(module);
  globals.isGuest.set(who === 'guest');

  /** The page is drawn while something is open above it. */
  const afterDrawing = async <T>(result: T) => {
    await Promise.resolve();
    TestBed.tick();
    return result;
  };
  const answers: unknown[] = [];
  const opened: { path: string; inputs?: unknown }[] = [];
  for (const kind of ['drawer', 'page', 'popover'] as const)
    vi.spyOn(TestBed.inject(Overlays), kind).mockImplementation(async (path, ...[inputs]) => {
      opened.push({ path, inputs });
      return afterDrawing(answers.shift() as never);
    });
  vi.spyOn(TestBed.inject(PayersPrompt), 'ask').mockImplementation(async (offer, chosen) => {
    opened.push({ path: 'describe-payment', inputs: { offer, chosen } });
    return afterDrawing(answers.shift() as never);
  });
  const alerts = TestBed.inject(AlertUtil);
  const told: unknown[] = [];
  vi.spyOn(alerts, 'while').mockImplementation((work) => work());
  vi.spyOn(alerts, 'showAlert').mockImplementation((header) => afterDrawing(void told.push(header)));
  const confirm = vi.spyOn(alerts, 'confirm').mockResolvedValue(true);
  const mayGoOn = vi.spyOn(TestBed.inject(ShipmentSteps), 'mayGoOn').mockResolvedValue(true);
  const [navigator, pages] = [TestBed.inject(Navigator), TestBed.inject(NavController)];
  const forward = vi.spyOn(pages, 'navigateForward').mockResolvedValue(true);
  const left: unknown[] = [];
  vi.spyOn(pages, 'pop').mockImplementation(async () => !!left.push('back'));
  vi.spyOn(pages, 'navigateRoot').mockImplementation(async (address) => !!left.push(address));
  await navigator.forward('/shipment-creation');

  const fixture = TestBed.createComponent(ShipmentCreationPage);
  const screen = fixture.nativeElement as HTMLElement;
  const all = (selector: string) => [...screen.querySelectorAll<HTMLElement>(selector)];
  const find = (text: string) => all('button, label').find((one) => (one.ariaLabel ?? one.textContent).includes(text));
  const shown = async (text: string) => {
    await fixture.whenStable();
    return vi.waitFor(() => find(text) ?? expect.fail(`Nothing reads "${text}" in: ${screen.textContent}`), 3000);
  };
  const control = async (label: string) => ((await shown(label)) as HTMLLabelElement).control as HTMLInputElement;
  const answer = async (given: unknown[], action: () => void) => {
    answers.push(...given);
    action();
    await vi.waitFor(() => expect(answers).toEqual([]), 3000);
    await fixture.whenStable();
  };

  /** The screens that open from there on close with the answers, one after the other. */
  const enter = (handOver: Inputs<'shipment-creation'> | undefined, ...given: unknown[]) => {
    vi.spyOn(navigator, 'takeHandOver').mockReturnValueOnce(handOver);
    return answer(given, () => fixture.componentInstance.ionViewWillEnter());
  };
  const tap = async (text: string, ...given: unknown[]) => {
    const target = await shown(text);
    await answer(given, () => target.click());
  };
  const fill = async (values: Record<string, string>) => {
    for (const [label, value] of Object.entries(values)) {
      const input = Object.assign(await control(label), { value });
      for (const event of ['input', 'blur']) input.dispatchEvent(new Event(event, { bubbles: true }));
    }
    await fixture.whenStable();
  };

  return {
    ...{ carrier, globals, screen, opened, told, left, confirm, mayGoOn, find, shown, control, enter, tap, fill },
    /** The next question is answered with no. */
    refuse: () => confirm.mockImplementationOnce(() => afterDrawing(false)),
    errors: () => all('app-error-line:not([hidden])').map(({ textContent }) => textContent.trim()),
    measure: (weight = '2') => fill({ package_length: '30', package_width: '20', package_height: '10', common_weight: weight }),
    /** Taps Continue; gives what the second step got, if it opened. */
    goOn: async () => {
      forward.mockClear();
      await tap('common_buttoncontinue');
      await vi.waitFor(() => expect(find('common_buttoncontinue')?.ariaBusy).toBeFalsy(), 3000);
      await fixture.whenStable();
      return forward.mock.lastCall && TestBed.inject(ShipmentDraft).details();
    },
  };
}
