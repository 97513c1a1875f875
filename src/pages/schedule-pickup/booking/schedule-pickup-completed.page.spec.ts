import { TestBed } from '@angular/core/testing';
import { ConsentData } from '@app/core/records/consent-data';
import { PickupOrder } from '@app/core/records/pickup-order';
import { CreatedShipmentsDao } from '@app/storage/dao/shipments/created-shipments.dao';
import { aPickup } from '@app/testing/shipment';
import { aStep } from '@app/testing/step';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { Fault, faults } from '../../../../carrier/faults';
import { PickupBooker } from './pickup-booker';
import { SchedulePickupCompletedPage } from './schedule-pickup-completed.page';

const CONSENT = { privacyConsent: 'Y' } as ConsentData;

const anOrder = (puInstructions: string, shipmentId = ''): PickupOrder => ({
  schedulePickup: aPickup({ accNumber: '950000001', readyTime: '14:00', closeTime: '17:00', puInstructions, shipmentId }),
  hasAccount: !shipmentId,
  shipmentData: shipmentId ? { shipmentId } : undefined,
});

/** The page after the first attempt, which may meet a fault. */
async function afterBooking(order: PickupOrder, { fault, isGuest = false }: { fault?: Fault; isGuest?: boolean } = {}) {
  const step = await aStep('schedule-pickup-completed', SchedulePickupCompletedPage);
  const confirm = vi.fn().mockResolvedValue(false);
  Object.assign(TestBed.inject(AlertUtil), { confirm });
  const stored = vi.spyOn(TestBed.inject(CreatedShipmentsDao), 'updateShipmentCreationMain');
  step.globals.isGuest.set(isGuest);
  step.globals.tempData.pendingConsentAgreementData.set(CONSENT);
  if (fault) faults(step.carrier.state).set('shipments/schedulePickup', fault);
  const outcome = (await TestBed.inject(PickupBooker).book(order))!;
  faults(step.carrier.state).clear();
  await step.enter({ order, outcome });
  return {
    ...step,
    confirm,
    stored,
    heading: () => step.screen.querySelector('app-empty-state h2')?.textContent,
    bookingsSent: () => step.carrier.sent.filter(({ name }) => name.startsWith('shipments/schedulePickup')).map(({ body }) => body?.data),
    resend: async () => {
      await step.tap('app-button-bar button');
      await vi.waitUntil(() => !step.screen.querySelector('[aria-busy]'));
    },
  };
}

describe('booking a pickup', () => {
  it('marks the stored shipment, and stays on the booking when back is pressed', async () => {
    const page = await afterBooking(anOrder('', '1000000001'));

    await page.pressBack();

    expect(page.heading()).toBe('schedule_schedulePickup');
    expect(page.stored).toHaveBeenCalledWith(expect.objectContaining({ shipmentId: '1000000001', readyTime: '14:00:00' }));
    expect(page.went).toEqual([]);
  });

  it('sends the same times and the same consent again after a refusal', async () => {
    const page = await afterBooking(anOrder(''), { fault: 'error' });
    expect(page.heading()).toBe('schedule_notBooked');

    await page.resend();

    const sent = { readyTime: '14:00:00', userConsentAgreement: CONSENT };
    expect(page.heading()).toBe('schedule_schedulePickup');
    expect(page.bookingsSent()).toMatchObject([sent, sent]);
    expect(page.globals.tempData.pendingConsentAgreementData()).toBeNull();
  });

  it('takes an answer without a number for a failure, and sends it three more times at most', async () => {
    const page = await afterBooking(anOrder('+full', '1000000001'));

    for (let tap = 0; tap < 4; tap++) await page.resend();

    expect(page.bookingsSent()).toHaveLength(4);
    expect(page.screen.textContent).not.toContain('schedule_resubmitNew');
    expect(page.stored).not.toHaveBeenCalled();
  });

  it.each([
    ['an account', '', false, 'schedule_schedulePickup'],
    ['a waybill', '1000000001', false, 'schedule_schedulePickup'],
    ['a guest’s waybill', '1000000001', true, 'schedule_takenTitle'],
    ['a guest’s account, unless the guest insists', '', true, 'schedule_unknownTitle'],
  ])('sends no second courier after a lost answer for %s', async (_, shipmentId, isGuest, heading) => {
    const page = await afterBooking(anOrder('+lost', shipmentId), { isGuest });
    expect(page.heading()).toBe('schedule_unknownTitle');

    await page.resend();

    expect(page.heading()).toBe(heading);
    expect(page.bookingsSent()).toHaveLength(1);
  });

  it('sends a booking without an answer again only once the history shows that it was not made', async () => {
    const page = await afterBooking(anOrder(''), { fault: 'drop' });
    faults(page.carrier.state).set('shipments/userScheduledPickups', 'outage');
    await page.resend();
    expect(page.bookingsSent()).toHaveLength(1);

    faults(page.carrier.state).clear();
    await page.resend();

    expect(page.heading()).toBe('schedule_schedulePickup');
    expect(page.bookingsSent()).toHaveLength(2);
  });
});
