import { TestBed } from '@angular/core/testing';
import { aFirstStep, ONLINE, somebodyIn } from '@app/testing/first-step';
import { failOnce } from '../../../carrier/faults';
import { NO_PAYERS } from './form/payers';

const BY_CARD = { ...NO_PAYERS, transportAcc: 'Card', otherAccountPayment: true, isTransportationSrv: true };
const RECEIVER_PAYS = { dutiesAcc: 'Receiver', isReceiverPaySrv: true, optionSelected: 'DAP', termsOfTradeCd: 'DAP' };

/** A guest's insured parcel from Brussels. The operation `failing` answers only from the second time on. */
async function ship(to: 'Berlin' | 'New York', failing?: string) {
  const step = await aFirstStep();
  const sentBefore = step.carrier.sent.length;
  if (failing) failOnce(step.carrier.state, failing);

  await step.enter(ONLINE, false);
  await step.tap('package_title', somebodyIn('Brussels'), somebodyIn(to));
  await step.measure();
  if (to === 'Berlin') await step.fill({ clickflow_summarize: 'Books' });
  else await step.tap('walkflow_purpose', { label: 'Gift', exportType: 'P', invoiceType: 'P' });
  await step.tap('clickflow_transportationpaidby', { ...BY_CARD, ...RECEIVER_PAYS });
  await step.fill({ rates_decValue: '120' });
  await step.tap('walkflow_insure_shipment', true);
  await step.fill({ walkflow_insure_value: '100' });
  const details = await step.goOn();
  return { details, told: step.told, asked: new Set(step.carrier.sent.slice(sentBefore).map(({ name }) => name)) };
}

describe('the first step of a shipment', () => {
  it('hands on the same, whichever operation fails once', async () => {
    const tried = new Set<string>();
    for (const to of ['New York', 'Berlin'] as const) {
      TestBed.resetTestingModule();
      const usual = await ship(to);
      expect(usual.details?.ratesDTO).toMatchObject({ dutiable: to === 'Berlin' ? 'N' : 'Y', isShipmentIns: 'Y' });
      for (const operation of usual.asked) {
        if (tried.has(operation)) continue;
        tried.add(operation);
        TestBed.resetTestingModule();
        const { details, told } = await ship(to, operation);
        expect.soft({ details, told }, `after a failed ${operation}`).toEqual({ details: usual.details, told: usual.told });
      }
    }
  }, 240_000);
});
