import { TestBed } from '@angular/core/testing';
import { Country } from '@app/core/records/country';
import { PickupOrder } from '@app/core/records/pickup-order';
import { ShipmentCreation } from '@app/core/records/shipment-creation';
import { GenericService } from '@app/services/country/generic.service';
import { setClock } from '@app/testing/clock';
import { fieldsOn } from '@app/testing/places';
import { aStep } from '@app/testing/step';
import { TryAgain } from '@app/ui/alert/try-again';
import { Overlays } from '@app/ui/navigation/overlays';
import { CarrierOptions } from '../../../../carrier/carrier';
import { faults } from '../../../../carrier/faults';
import { SchedulePickupDtmPage } from './schedule-pickup-dtm.page';

const CUT_OFF = 'shipments/postalLocationCutoffV2';

const shipmentData: Partial<ShipmentCreation> = {
  shipmentId: '1000000001',
  shipmentAccntNo: '950000001',
  totalPackagePieces: '2',
  totalShipmentWeight: '4.5',
  sender: 'Ann Peeters',
  senderAddress1: 'Rue Neuve 12',
  senderZip: '1000',
  senderCtyNm: 'Brussels',
  senderCtryCd: 'BE',
  senderMobilePhoneNo: '+32470111111',
};

async function opened(options?: CarrierOptions, units: Partial<Country> = { WgtUom: 'KG', DimUom: 'CM' }) {
  const step = await aStep('schedule-pickup-dtm', SchedulePickupDtmPage, options);
  vi.spyOn(TestBed.inject(GenericService), 'getUserLoggedInCountryDetails').mockResolvedValue(units);
  const drawer = vi.fn();
  Object.assign(TestBed.inject(Overlays), { drawer });
  await step.enter({ pageType: 'FromMe', wayBillNo: '1000000001', shipmentData });
  const fields = fieldsOn(step.screen);
  const answer = async (button: string, text: string, result: unknown) => {
    drawer.mockResolvedValueOnce(result);
    await step.tap(button, text);
  };
  return {
    ...fields,
    ...step,
    answer,
    drawer,
    shows: (text: string) => vi.waitFor(() => expect(step.screen.textContent).toContain(text)),
    chooseDay: (day: string) => answer('[appChooser]', '2026', day),
    daysAsked: () => step.carrier.sent.filter(({ name }) => name === CUT_OFF).map(({ body }) => body?.data['publishDate']),
    fillIn: async () => {
      for (const size of ['package_length', 'package_width', 'package_height']) await fields.type(size, '12.50');
      await answer('app-pickup-instructions [appChooser]', '', 'schedule_back');
    },
  };
}

describe('the details of a pickup', () => {
  it('start from the shipment, keep what was typed when the day changes, and go to the summary', async () => {
    const page = await opened();
    await page.shows('10:15 - 18:00');
    await page.type('schedule_totalWeight', '7');
    await page.fillIn();
    await page.chooseDay('2026-12-19');
    await page.shows('schedulepickup_puNextBusinessDay');

    await page.tap('app-button-bar button');

    expect(((await vi.waitUntil(() => page.went.at(0))).data as PickupOrder).schedulePickup).toMatchObject({
      shipmentId: '1000000001',
      accNumber: '950000001',
      addLn1: 'Rue Neuve 12',
      timezoneOffset: '+01:00',
      puDate: '2026-12-21',
      puType: 'A',
      readyTime: '09:00',
      puCutOffTime: '17:30',
      noPieces: '2',
      packageWeight: '7.00',
      totalShipmentWeight: '4.50',
      dimensionWeight: 'KG',
      packageLength: '12.5',
      puRemarks: 'Back door',
    });
  });

  it('offer another time when the one that was offered has passed by the time Next is pressed', async () => {
    const page = await opened();
    await page.shows('10:15 - 18:00');
    await page.fillIn();
    setClock('2026-12-15T19:30+01:00');

    await page.tap('app-button-bar button');

    await page.shows('09:00 - 18:00');
    expect([page.told, page.went]).toEqual([[['schedule_timePassed']], []]);
  });

  it('keep the hours that were chosen when they have to move to the next day', async () => {
    const page = await opened();
    await page.shows('10:15 - 18:00');
    await page.fillIn();
    await page.answer('app-pickup-time [appChooser]', '', { readyTime: '2026-12-15T13:00', closingTime: '2026-12-15T14:30' });
    setClock('2026-12-16T08:00+01:00');

    await page.tap('app-button-bar button');
    await vi.waitFor(() => expect(page.told).toEqual([['schedule_timePassed']]));
    await page.tap('app-button-bar button');

    const { schedulePickup } = (await vi.waitUntil(() => page.went.at(0))).data as PickupOrder;
    expect(schedulePickup).toMatchObject({ puDate: '2026-12-16', readyTime: '13:00', closeTime: '14:30' });
  });

  it('ask for the times of today after a night, also for another address', async () => {
    const page = await opened();
    await page.shows('10:15 - 18:00');
    setClock('2026-12-16T08:00+01:00');

    await page.answer('app-fact-row button', 'ui_edit', undefined);

    expect(page.drawer.mock.lastCall?.[1]).toMatchObject({ dtmData: { dateSelected: '2026-12-16' } });
  });

  it('ask for each day once, to the end of the calendar, while none has time left', async () => {
    const windowCutOffTimes = [{ bkgCutoffTm: '08:00', puCutoffTm: '17:00', minPuBkgTimeDiff: '01:00' }];
    const late = ({ data }: { data: { publishDate: string } }) => ({
      publishDt: data.publishDate,
      serviceStrtTm: '09:00',
      serviceEndTm: '18:00',
      windowCutOffTimes,
    });
    const page = await opened({ operations: { [CUT_OFF]: late } });

    await page.shows('rates_error_410201');
    expect(page.daysAsked()).toEqual([15, 16, 17, 18, 19, 20, 21].map((day) => `2026-12-${day}`));
  });

  it('keep the address on a day without a courier, and offer no old times when a day gets no answer', async () => {
    const page = await opened();
    await page.shows('10:15 - 18:00');
    await page.chooseDay('2026-12-25');
    await page.shows('rates_error_410201');
    await page.shows('Rue Neuve 12');

    faults(page.carrier.state).set(CUT_OFF, 'error');
    await page.chooseDay('2026-12-17');
    await page.shows('schedule_noTimes');
    faults(page.carrier.state).clear();
    await page.tap('button', 'common_retry');

    await page.shows('09:00 - 18:00');
  });

  it('refuse a load above the maximum without calling it missing', async () => {
    const page = await opened();
    await page.shows('10:15 - 18:00');
    await page.fillIn();
    await page.type('schedule_totalWeight', '1000.01');

    await page.tap('app-button-bar button');

    await page.shows('A courier can take 1,000 package_kg at most.');
    expect([page.went, page.told]).toEqual([[], []]);
  });

  it.each([
    ['the units are', {}, {}],
    ["the courier's limits are", { faults: { 'shipments/shipmentSettings': 'outage' } }, undefined],
  ] as const)('go nowhere while %s unknown', async (_, options, units) => {
    const page = await opened(options, units);
    const offer = vi.spyOn(TestBed.inject(TryAgain), 'offer').mockResolvedValue(false);
    await page.shows('10:15 - 18:00');

    await page.tap('app-button-bar button');

    await vi.waitFor(() => expect(offer).toHaveBeenCalledWith('schedule_pickup'));
    expect(page.went).toEqual([]);
  });
});
