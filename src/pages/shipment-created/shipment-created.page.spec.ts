import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular';
import { TranslateService } from '@ngx-translate/core';
import { faults } from '../../../carrier/faults';
import { orders } from '../../../carrier/state/orders';
import { ShipmentSummaryParams } from '@app/core/records/final-data';
import { PickupDropOffShipment } from '@app/core/records/shipment-creation';
import { ShipmentInvoice } from '@app/core/records/shipment-invoice';
import { ShipmentLabelsService } from '@app/services/country/shipment-labels.service';
import { DataSyncService } from '@app/services/sync/data-sync.service';
import { ShipmentListsService } from '@app/services/tracking/shipment-lists.service';
import { ServicePointLocatorUtil } from '@app/shared/places/service-point-locator-util';
import { Database } from '@app/storage/database';
import { provideTestMedia, TestMedia } from '@app/testing/device-media';
import { becomeUnprovenGuest, GUESTS_NUMBER, NEEDS_PROOF } from '@app/testing/guest';
import { aCounterDocument, aFinalData, anAccountParcel, anInvoice } from '@app/testing/shipment';
import { aStep } from '@app/testing/step';
import labels from '../../labels/en/shipment-created.json';
import { informationIn, nextStepIn, Situation } from './guidance';
import { ShipmentCreationDropoffPage } from './shipment-created.page';

const NOT_FETCHED = ['clickflow_serviceError', 'clickflow_serviceErrorDesc'];
const DOCUMENT_CALL = 'shipments/shipmentDocumentForUser';
const BOOKED = { toBePickedUp: 'Y', bookingNo: 'TVK1', puDate: '2026-12-16', readyTime: '10:30:00', closeTime: '18:00:00' } as const;

async function open() {
  const media = new TestMedia();
  TestBed.configureTestingModule({ providers: [provideIonicAngular(), provideTestMedia(media)] });
  const step = await aStep('shipment-creation-dropoff', ShipmentCreationDropoffPage);
  TestBed.inject(TranslateService).setTranslation('en', labels);
  TestBed.inject(TranslateService).use('en');

  /** Opens one of the shipments that Ann created earlier. */
  const enterListed = async (wanted: Partial<PickupDropOffShipment>, before?: () => Promise<unknown>) => {
    await TestBed.inject(DataSyncService).adhocSync('FROMMESHIPMENTS');
    const { shipmentcreationGroup } = await TestBed.inject(ShipmentListsService).getMyShipmentCreationDataDisplay(0);
    const rows = shipmentcreationGroup.flatMap(({ shipments }) => shipments);
    const [row] = rows.filter((each) => Object.entries(wanted).every(([key, value]) => each[key as keyof typeof each] === value));
    const shipmentOnline = row.type === 'ClickFlow';
    await before?.();
    await step.enter({
      ...{ fromFromMe: true, fromZorbin: false, isPendingPickup: row.pendingPickupBooking === 'Y' },
      ratesDTOData: { shipmentOnline, shipmentDropOff: !shipmentOnline, isSchedulepickup: row.isSchedulePickup === 'Y' },
      userSelectedShipmentData: row,
    });
    return row;
  };
  const shows = (text: string) => vi.waitFor(() => expect(step.screen.textContent).toContain(text));
  return { ...step, media, enterListed, shows };
}

async function justCreated(details = anAccountParcel(), outcome: Partial<ShipmentInvoice> = {}): Promise<ShipmentSummaryParams> {
  const shipment = await aFinalData(details);
  return {
    ...shipment,
    shipmentCreationData: anInvoice({ shipmentId: '7104482031', ...outcome }),
    getQR: false,
  };
}

const attached = (...fileNames: string[]) =>
  fileNames.map((fileName, index) => ({ fileName, documentId: `document ${index}`, mimeType: '', attachment: '' }));

describe('a shipment that was just created', () => {
  it('tells until when the counter takes it, reminds of those days and looks for service points near the sender', async () => {
    const page = await open();
    const locator = vi.spyOn(TestBed.inject(ServicePointLocatorUtil), 'openForShipment').mockResolvedValue();
    page.globals.setGeneralSettings({ shipmentCreationRefNumValidity: '7' });
    await page.enter(await justCreated(aCounterDocument(), { referenceNumber: '73500200', shipmentCreationDate: '28/12/2026' }));

    await page.shows('Mon 04 Jan 2027');
    await page.shows('valid for 7 days');
    expect(page.screen.querySelector('app-success-card')).toBeNull();
    await page.tap('button', 'Add to calendar');
    expect(page.media.calendar.events).toMatchObject([{ start: new Date(2026, 11, 28), end: new Date(2027, 0, 4), reminders: [30, 10] }]);
    await page.tap('button', 'Find a service point');
    expect(locator.mock.lastCall?.[0]).toMatchObject({ countryCd: 'BE', zip: '1000', shipmentType: 'WalkFlow', labelfree: false });
  });

  it('warns a guest before the barcode is lost, whom no list and no e-mail gives it back', async () => {
    const page = await open();
    page.globals.isGuest.set(true);
    await page.enter(await justCreated(aCounterDocument(), { referenceNumber: '73500200', shipmentCreationDate: '28/12/2026' }));
    const [warning, barcode] = page.screen.querySelectorAll('app-notice, app-barcode');
    expect([warning.textContent, barcode.tagName]).toEqual([expect.stringContaining('Take a screenshot'), 'APP-BARCODE']);

    page.answers.push(false, true);
    await page.tap('button', 'common_home');
    expect(page.went).toEqual([]);
    await page.tap('button', 'common_home');
    expect(page.went).toMatchObject([{ to: '/side-menu' }]);
  });

  it('tells a guest who opens the app again after the last day that the counter takes it no more, and lets go of it', async () => {
    const page = await open();
    page.globals.isGuest.set(true);
    await page.enter(await justCreated(aCounterDocument(), { referenceNumber: '73500200', shipmentCreationDate: '07/12/2026' }));
    await page.shows('clickflow_dropOffWarning');
    for (const words of ['Ready to drop off', 'Find a service point', 'Take a screenshot'])
      expect(page.screen.textContent).not.toContain(words);
    await page.tap('button', 'common_home');
    expect(page.went).toMatchObject([{ to: '/side-menu' }]);
  });

  it('is confirmed for six seconds, shows its booking, and has no way back', async () => {
    const page = await open();
    const shipment = await justCreated(anAccountParcel(), BOOKED);
    vi.useFakeTimers({ toFake: ['setTimeout'], shouldAdvanceTime: true });
    await page.enter(shipment);

    await page.shows('Your shipment is created.');
    await page.shows('10:30 - 18:00');
    await page.tap('button', 'Add to calendar');
    expect(page.media.calendar.events).toMatchObject([{ start: new Date(2026, 11, 16, 10, 30), end: new Date(2026, 11, 16, 18) }]);
    expect(page.actions.mock.calls).toEqual([
      ['Click Add to Calendar', expect.objectContaining({ 'vomo.shipping.method': 'PICK UP', 'vomo.create.shipment.mode': 'CLICKFLOW' })],
    ]);
    await vi.advanceTimersByTimeAsync(6100);
    expect(page.screen.textContent).not.toContain('Your shipment is created.');
    await page.pressBack();
    expect(page.went).toEqual([]);
  });

  it('says once that no courier could be booked', async () => {
    const page = await open();
    await page.enter(await justCreated(anAccountParcel(), { toBePickedUp: 'Y', pendingPickupBooking: 'Y' }));
    await page.enter();

    expect(page.told).toEqual([['clickflow_serviceError', 'clickflow_pickup_scheduleerror']]);
    await page.shows('Open this shipment under From me');
    expect(page.screen.textContent).not.toContain('Booking number');
  });

  it('lists its documents in their order, and leaves the digital invoices to the summary', async () => {
    const page = await open();
    vi.spyOn(TestBed.inject(ShipmentLabelsService), 'textFor').mockResolvedValue('Factuur');
    const shipmentAttachments = attached('vatInvoiceLabel', 'pltLabels', 'QRCode_PNG', 'wayBillLabel', 'transportLabel');
    await page.enter(await justCreated(anAccountParcel(), { dropOff: 'Y', shipmentAttachments }));

    const rows = () => [...page.screen.querySelectorAll('app-document-list .heading')].map(({ textContent }) => textContent);
    await vi.waitFor(() => expect(rows()).toEqual(['Label (transport)', 'Label (waybill)', 'Factuur']));
    await page.shows('hand it in at the service point');
    await page.tap('button', 'walkflow_viewShipSummary');
    expect(page.went).toMatchObject([{ data: { fromDropOff: true, fromFromMe: false, digitalCustomInvoicesDocId: 'document 1' } }]);
  });

  it('is gone after a reload, which leads home', async () => {
    const page = await open();
    await page.enter();
    expect(page.went).toMatchObject([{ to: '/side-menu' }]);
  });
});

describe('a shipment from the list', () => {
  it('opens its label as a PDF, and says when that cannot be fetched or shown', async () => {
    const page = await open();
    await page.enterListed({ type: 'ClickFlow', dropOff: 'Y' });

    await page.tap('button', 'Label (transport)');
    const { name, content } = await vi.waitUntil(() => page.media.files.opened.at(0), 4000); // the first PDF loads its fonts
    expect([name, (await content.text()).slice(0, 5)]).toEqual(['Transport label.pdf', '%PDF-']);

    page.media.files.open = () => Promise.reject(new Error('no viewer'));
    await page.tap('button', 'Label (transport)');
    await vi.waitFor(() => expect(page.told).toEqual([['created_documentNotOpened', 'created_documentNotOpenedDesc']]));

    faults(page.carrier.state).set(DOCUMENT_CALL, 'drop');
    await page.tap('button', 'Label (transport)');
    await vi.waitFor(() => expect(page.told.slice(1)).toEqual([NOT_FETCHED]));
  });

  it('opens the label for a guest whose proof has ended once there is a new one', async () => {
    const page = await open();
    await becomeUnprovenGuest(page.carrier);
    const shipmentAttachments = attached('transportLabel');
    const created = { type: 'ClickFlow', referenceNo: '', dropOff: 'Y', toBePickedUp: 'N', pendingPickupBooking: 'N' } as const;
    const shipment = { ...created, shipmentId: '7104482031', shipmentAttachments: [{ ...shipmentAttachments[0], attachment: 'JVBERi0=' }] };
    orders(page.carrier.state).push({ holder: { guest: { mobilePhoneNo: GUESTS_NUMBER } }, shipment });
    await page.enter(await justCreated(anAccountParcel(), { shipmentAttachments }));

    await page.tap('button', 'Label');
    await vi.waitFor(() => expect(page.told).toEqual([NEEDS_PROOF]));
    await page.tap('button', 'Label');
    await vi.waitFor(() => expect(page.media.files.opened).toHaveLength(1));
  });

  it('shows its barcode without asking the backend, and its summary with the unit as a code', async () => {
    const page = await open();
    let sentBefore = 0;
    const row = await page.enterListed({ type: 'WalkFlow' }, async () => (sentBefore = page.carrier.sent.length));

    await page.shows(String(row.referenceNo));
    expect(page.screen.querySelectorAll('app-barcode rect').length).toBeGreaterThan(20);
    expect(page.carrier.sent).toHaveLength(sentBefore);

    await page.tap('button', 'walkflow_viewShipSummary');
    const { data } = await vi.waitUntil(() => page.went.at(0));
    expect(data).toMatchObject({
      ...{ fromDropOff: true, fromFromMe: true, UOMValue: 'package_kg' },
      ratesDTOData: { dimensionWeight: 'KG', isAddIDOrigin: '' },
    });
  });

  it('says the same as its card when it is too late for the counter, or no courier is booked', async () => {
    const late = await open();
    await late.enterListed({ type: 'WalkFlow', dropOffDatePassed: 'Y' });
    await late.shows('clickflow_dropOffWarning');
    for (const words of ['Ready to drop off', 'Find a service point', 'valid for']) expect(late.screen.textContent).not.toContain(words);
    await late.enterListed({ pendingPickupBooking: 'Y' });
    await late.shows('No courier is booked yet');
    expect(late.screen.textContent).not.toContain('Ready for pickup');
  });

  it('fetches its QR code again after a failure', async () => {
    const page = await open();
    const database = TestBed.inject(Database);
    await page.enterListed({ type: 'ClickFlow', dropOff: 'Y' }, async () => {
      const tables = await database.all<{ name: string }>(
        `SELECT name FROM sqlite_master WHERE type = 'table' AND sql LIKE '%documentId%'`,
      );
      await database.batch([
        [`UPDATE TABLE_SHIPMENTCREATION SET labelLess = 'Y'`],
        [`UPDATE ${tables[0].name} SET fileName = 'QRCode_PNG' WHERE fileName = 'transportLabel'`],
      ]);
      faults(page.carrier.state).set(DOCUMENT_CALL, 'drop');
    });
    await page.shows("The QR code can't be shown");
    expect(page.told).toEqual([NOT_FETCHED]);

    faults(page.carrier.state).clear();
    await page.tap('button', 'common_tryAgain');
    await vi.waitFor(() => expect(page.screen.querySelector('img')?.src).toMatch(/^data:image\/png;base64,.{100}/));
  });

  it('offers to book the missing courier, and shows the booking afterwards', async () => {
    const page = await open();
    const { shipmentId } = await page.enterListed({ pendingPickupBooking: 'Y' });

    await page.tap('button', 'Schedule a pickup');
    expect(page.told).toEqual([]);
    expect(page.went).toMatchObject([{ to: '/schedule-pickup-dtm', data: { wayBillNo: shipmentId, shipmentData: { shipmentId } } }]);

    await TestBed.inject(Database).batch([[`UPDATE TABLE_SHIPMENTCREATION SET pendingPickupBooking = 'N', bookingNo = 'TVK2'`]]);
    await page.enter();
    await page.shows('TVK2');
  });

  it('waits for the courier who was booked for it after it was to be dropped off', async () => {
    const page = await open();
    await page.enterListed({ type: 'ClickFlow', dropOff: 'Y' }, () =>
      TestBed.inject(Database).batch([[`UPDATE TABLE_SHIPMENTCREATION SET dropOff = 'N', toBePickedUp = 'Y', bookingNo = 'TVK3'`]]),
    );

    await page.shows('TVK3');
    await page.shows('Ready for pickup');
    expect(page.screen.textContent).not.toMatch(/service point/i);
  });

  it('says so when it has left the list meanwhile', async () => {
    const page = await open();
    await page.enterListed({ type: 'WalkFlow' }, () => TestBed.inject(Database).batch([['DELETE FROM TABLE_SHIPMENTCREATION']]));

    await page.shows('This shipment is no longer waiting to be handed over');
    await page.pressBack();
    expect(page.went).toMatchObject([{ to: 'back' }]);
  });
});

describe('the advice for an online shipment', () => {
  const situations = (['dropOff', 'pickup', 'pendingPickup'] as const).flatMap((handOver) =>
    (['customer', 'guest', 'list'] as const).flatMap((reader) =>
      [true, false].flatMap((getQR) => [true, false].map((isPLT): Situation => ({ handOver, reader, getQR, isPLT }))),
    ),
  );
  const textOf = (key: string) => (labels as Record<string, string>)[key];

  it('fits each of the 36 situations', () => {
    expect(new Set(situations.map((situation) => informationIn(situation)[0])).size).toBe(36);
    for (const situation of situations) {
      const { handOver, reader, getQR, isPLT } = situation;
      const [information, ...more] = informationIn(situation);
      const says = (words: string) => textOf(information).includes(words);
      const nextStep = textOf(nextStepIn(situation));

      expect([says('QR code'), nextStep.includes('QR code')], information).toEqual([getQR, getQR]);
      expect([says('customs papers'), nextStepIn(situation).endsWith('_nonplt')], information).toEqual([!isPLT, !isPLT]);
      expect([says('From me'), says('guest')], information).toEqual([reader === 'customer', reader === 'guest']);
      expect([says('the pickup confirmation'), nextStep.includes('courier')], information).toEqual([
        handOver === 'pickup',
        handOver !== 'dropOff',
      ]);
      expect(more.length > 0, information).toBe(handOver === 'pickup' && reader === 'guest' && !getQR);
    }
  });
});
