import { TestBed } from '@angular/core/testing';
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
