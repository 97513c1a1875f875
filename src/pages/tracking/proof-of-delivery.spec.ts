import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { CarrierOptions } from '../../../carrier/carrier';
import { CTX_DOWNLOAD_DELIVERY_PROOF_STATUS } from '@app/core/constants/analytics-constants';
import { Failure } from '@app/core/failure';
import { Shipment } from '@app/core/records/shipment';
import { provideTestMedia, TestMedia } from '@app/testing/device-media';
import { annsPhone } from '@app/testing/signed-in';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { Analytics } from '@app/telemetry/analytics';
import { formatTime, ProofOfDelivery } from './proof-of-delivery';

const SHIPMENT: Shipment = {
  _id: '1',
  airWayBill: '1000000011',
  isShipmentToMe: 'Y',
  earliestCheckPointDate: '2024-03-07',
  earliestCheckPointTime: '9:15 PM',
};
const DOCUMENT = { statusCode: 200, data: btoa('%PDF') };

async function askForDocument(reply: unknown, media = new TestMedia()) {
  const showAlert = vi.fn();
  const trackAction = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      provideTranslateService(),
      provideTestMedia(media),
      { provide: AlertUtil, useValue: { showAlert, while: (work: () => Promise<unknown>) => work() } },
      { provide: Analytics, useValue: { trackAction } },
    ],
  });
  const operations: CarrierOptions['operations'] = { 'shipments/getShipmentEpodForUser': () => reply };
  const { carrier } = await annsPhone(reply ? { operations } : { faults: { 'shipments/getShipmentEpodForUser': 'drop' } });
  await TestBed.inject(ProofOfDelivery).generatePDF(SHIPMENT);
  return {
    asked: carrier.sent.at(-1)?.body?.data,
    opened: media.files.opened.map(({ name }) => name),
    told: showAlert.mock.calls[0]?.[1],
    recorded: trackAction.mock.calls.map(([, details]) => details[CTX_DOWNLOAD_DELIVERY_PROOF_STATUS]),
  };
}

describe('the proof of a delivery', () => {
  it('opens for the first checkpoint of the shipment', async () => {
    const { asked, ...outcome } = await askForDocument(DOCUMENT);

    expect(asked).toMatchObject({ shipmentId: '1000000011', pickUpDate: '2024-03-07', pickUpTime: '21:15:00' });
    expect(outcome).toEqual({ opened: ['statement.pdf'], told: undefined, recorded: ['SUCCESS'] });
  });

  it.each([
    ['nobody has signed', { statusCode: 404 }, ['tracking_noSignature', { airWayBill: '1000000011' }], ['FAIL']],
    ['the request is refused', { statusCode: '400' }, 'shipmentdetail_invalidRequest', []],
    ['the connection breaks off', undefined, 'common_serverError', ['FAIL']],
  ])('tells when %s', async (_, reply, told, recorded) => {
    expect(await askForDocument(reply)).toMatchObject({ opened: [], told, recorded });
  });

  it('is no success when the phone cannot open it', async () => {
    const media = new TestMedia();
    media.files.open = async () => Promise.reject(new Failure('no viewer'));

    expect(await askForDocument(DOCUMENT, media)).toMatchObject({ told: 'common_serverError', recorded: ['FAIL'] });
  });

  it.each([
    ['2:05 pm', '14:05:00'],
    ['12:30 am', '00:30:00'],
    ['12:30 PM', '12:30:00'],
    ['08:40', '08:40:00'],
  ])('takes %s for %s', (text, time) => {
    expect(formatTime(text)).toBe(time);
  });
});
