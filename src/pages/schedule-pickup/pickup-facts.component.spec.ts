import { TestBed } from '@angular/core/testing';
import { setClock } from '@app/testing/clock';
import { aPickup } from '@app/testing/shipment';
import { annsPhone } from '@app/testing/signed-in';
import { PickupFactsComponent } from './pickup-facts.component';

it.each([
  ['Front door', 'schedule_front'],
  ['Second floor', 'Second floor'],
])('a pickup that was sent with the place "%s" shows it as %s', async (puRemarks, shown) => {
  await annsPhone();
  const facts = TestBed.createComponent(PickupFactsComponent);
  facts.componentRef.setInput('pickup', aPickup({ puRemarks }));
  await facts.whenStable();

  expect(facts.nativeElement.querySelector('[icon=building]').textContent).toContain(shown);
});

it("a pickup that was tomorrow's is today's after a night on the screen", async () => {
  const { device } = await annsPhone();
  const facts = TestBed.createComponent(PickupFactsComponent);
  facts.componentRef.setInput('pickup', aPickup({ puDate: '2026-12-16' }));
  await facts.whenStable();
  const day = () => facts.nativeElement.querySelector('[icon=calendar]').textContent;
  expect(day()).toContain('common_tomorrow');

  setClock('2026-12-16T08:00+01:00');
  device.app.resume();
  await facts.whenStable();

  expect(day()).toContain('common_today');
});
