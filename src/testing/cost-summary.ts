import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular';
import { TranslateService } from '@ngx-translate/core';
import { readFile } from 'node:fs/promises';
import { orders } from '../../carrier/state/orders';
import { GeneralSettings } from '@app/core/globals/general-settings';
import { FinalOffer, ShipmentSummaryParams } from '@app/core/records/final-data';
import { RatesData, ShipmentCharge } from '@app/core/records/rates';
import { SchedulePickup } from '@app/core/records/schedule-pickup';
import { ShipmentDetailsData } from '@app/core/records/shipment-details-data';
import { ShipmentCreationCostsummaryPage } from '@app/pages/payment/cost-summary/cost-summary.page';
import { ShipmentDraft } from '@app/shared/shipment/shipment-draft';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { Navigator } from '@app/ui/navigation/navigator';
import { Overlays } from '@app/ui/navigation/overlays';
import { setClock } from './clock';
import { provideTestMedia, TestMedia } from './device-media';
import { aParcelToPay } from './shipment';
import { annsPhone } from './signed-in';

export const RETURN_ADDRESS = 'http://localhost/pages/payment/done';
const FORM = { 'content-type': 'application/x-www-form-urlencoded' };

export type OpenCostSummary = Awaited<ReturnType<typeof aCostSummary>>;

/**
 * What a spec may change. The named fields go to the draft, the settings or the charges; whatever
 * else is given overrides the offer handed to the page.
 */
interface Given extends Partial<FinalOffer> {
  rates?: Partial<RatesData>;
  settings?: Partial<GeneralSettings>;
  pickup?: SchedulePickup;
  moreCharges?: ShipmentCharge[];
}

/** Ann on the cost summary. Alerts close at once and are noted in `told`; `answers` holds what drawers close with. */
export async function aCostSummary(details: ShipmentDetailsData, { rates, settings, pickup, moreCharges = [], ...given }: Given = {}) {
  const media = new TestMedia();
  const told: string[] = [];
  const answers: Record<string, unknown> = {};
  // Looks the answer up at the moment of the call, so a spec can fill `answers` after the page has
  // opened. A path without an entry closes with nothing.
  const show = vi.fn(async (...[path]: [path: string, inputs?: object]) => answers[path]);
  const navigator = { takeHandOver: vi.fn(), root: vi.fn(), backTo: vi.fn() };
  const alerts = {
    while: (work: () => Promise<unknown>) => work(),
    // `push` gives the new length, which is at least 1, so the result is the prepared answer.
    confirm: async (header: string) => told.push(header) && answers[header],
    closeAlert: async () => undefined,
    showAlert: async (header: string) => void told.push(header),
    showAlertToast: async (text: string) => void told.push(`toast: ${text}`),
    showAlertWithCustomButtons: async ({ header, subHeader, message = '' }: Record<string, string>) =>
      void told.push([header, subHeader, message].join('|')),
  };
  // Has to come before anything is injected, as the test module can't be configured after that.
  TestBed.configureTestingModule({
    providers: [
      provideIonicAngular(),
      provideTestMedia(media),
      { provide: AlertUtil, useValue: alerts },
      { provide: Navigator, useValue: navigator },
      { provide: Overlays, useValue: { drawer: show, page: show, popover: show, closeAll: vi.fn() } },
    ],
  });
  const { carrier, device, globals } = await annsPhone();
  const translate = TestBed.inject(TranslateService);
  // The real English labels, because specs find controls by the text on them.
  translate.setTranslation('en', JSON.parse(await readFile('src/assets/labels/en.json', 'utf8')));
  translate.use('en');
  globals.setGeneralSettings({
    shipmentCreationPaymentProvider: 'WL',
    shipmentCreationPayRedirectURL: RETURN_ADDRESS,
    shipmentCreationCarriageTermsURL: 'https://trevik.example/{ctryCd}/terms?l={langCd}&v=2',
    promoCodeEnabled: 'Y',
    ...settings,
  });
  const built = await aParcelToPay(details);
  const { getQR, isMXWalkFlow, deliveryOptionsData } = built;
  // Added before the offer and the draft are made from the same options, so both include the extra
  // charges.
  deliveryOptionsData[0].deliveryOptionDetailsNew.push(...moreCharges);
  const offer = { getQR, isMXWalkFlow, deliveryOptionsData, ...given };
  const draft = TestBed.inject(ShipmentDraft);
  draft.resume({ ...built, ratesDTOData: { ...built.ratesDTOData, ...rates }, schedulePickup: pickup ?? built.schedulePickup });
  // Kept so that `enter` can put it back when the draft has been emptied.
  const shipment = draft.shipment()!;

  const enter = async () => {
    const fixture = TestBed.createComponent(ShipmentCreationCostsummaryPage);
    // The draft ends with the shipment that was created.
    if (!draft.shipment()) draft.resume(shipment);
    // Good for one entry only, so it is set again each time, before the page asks for it.
    navigator.takeHandOver.mockReturnValueOnce(offer);
    // Called by hand, since no Ionic outlet is here to do it.
    fixture.componentInstance.ionViewWillEnter();
    await fixture.whenStable();
    return fixture;
  };
  let fixture = await enter();
  // Read anew on each call, because `comeAgain` replaces the fixture.
  const element = (): HTMLElement => fixture.nativeElement;
  const text = () => element().textContent.replace(/\s+/g, ' ');
  const control = (name: string) =>
    [...element().querySelectorAll<HTMLElement>('a, button, label')].find((each) => each.textContent.includes(name));
  const tap = async (name: string) => {
    // A control that is missing gives undefined, not null, so this waits for it to appear as well
    // as for it to stop being busy.
    await vi.waitFor(() => expect(control(name)?.getAttribute('aria-busy'), name).toBeNull());
    control(name)?.click();
    await fixture.whenStable();
  };
  const asked = () => carrier.sent.filter(({ name }) => name.includes('NonAccountLabels')).length;

  return {
    ...{ answers, asked, carrier, control, device, element, globals, media, navigator, show, tap, text, told },
    leave: () => fixture.destroy(),
    // A new page on the same draft, carrier and browser, as after leaving and returning.
    comeAgain: async () => {
      fixture.destroy();
      fixture = await enter();
    },
    orders: () => orders(carrier.state),
    /** What the page of the created shipment is opened with. */
    created: async (): Promise<ShipmentSummaryParams> => {
      await vi.waitFor(() => expect(navigator.root).toHaveBeenCalledWith('/shipment-creation-dropoff', expect.anything()), 4000);
      return navigator.root.mock.calls[0][1];
    },
    /** Chooses a method, confirms, and waits for the provider's page. */
    startPayment: async (method = 'Credit card') => {
      // Counted before the taps, so that a window from an earlier attempt isn't taken for the new
      // one.
      const opened = media.browser.opened.length;
      await tap(method);
      await tap('Accept and pay');
      await vi.waitFor(() => expect(media.browser.opened).toHaveLength(opened + 1));
      media.browser.last.load(media.browser.last.page);
    },
    /** Presses a button on that page, and follows where it leads. */
    press: async (outcome: string) => {
      // Goes straight to the carrier, so it doesn't show up in `sent`. The redirect isn't followed
      // here; its target is loaded in the window, where the app can notice it.
      const request = new Request(media.browser.last.page, { method: 'POST', body: `outcome=${outcome}`, headers: FORM });
      media.browser.last.load((await carrier.fetch(request)).headers.get('location') ?? '');
    },
    /** Lets the app look once more for what got no answer. The intervals have to be faked. */
    lookAgain: async () => {
      // Without a pending timer, advancing the time would set off nothing.
      await vi.waitFor(() => expect(vi.getTimerCount()).toBeGreaterThan(0));
      await vi.advanceTimersByTimeAsync(5000);
    },
    /** After these, the app takes what it doesn't find for missing. */
    passTwoMinutes: async () => {
      await vi.waitFor(() => expect(vi.getTimerCount()).toBeGreaterThan(0));
      // One second more than the two minutes. This moves only `Date`; the five seconds after it
      // let the next look run.
      setClock(new Date(Date.now() + 121_000));
      await vi.advanceTimersByTimeAsync(5000);
    },
    /** Lets the time pass until something has ended. */
    meanwhile: async (work: Promise<unknown>) => {
      let isOver = false;
      const over = work.finally(() => (isOver = true));
      while (!isOver) {
        await vi.advanceTimersByTimeAsync(5000);
        // Lets work outside the fake clock, such as the carrier's answers, get its turn.
        // `setTimeout` must be the real one, or this would never resolve.
        await new Promise((resolve) => setTimeout(resolve, 5));
      }
      // Passes on the error if the work has failed.
      await over;
    },
    /** Lets the time pass after the labels were asked for so many times. */
    wait: async (questions: number, milliseconds: number) => {
      // Compares both at once: the exact number of requests, and a timer that is already waiting.
      await vi.waitFor(() => expect([asked(), vi.getTimerCount() > 0]).toEqual([questions, true]));
      await vi.advanceTimersByTimeAsync(milliseconds);
    },
  };
}
