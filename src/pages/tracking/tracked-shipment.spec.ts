import { ElementRef } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular';
import { provideTranslateService } from '@ngx-translate/core';
import { CarrierOptions } from '../../../carrier/carrier';
import { DataSyncService } from '@app/services/sync/data-sync.service';
import { Database } from '@app/storage/database';
import { provideTestMedia, TestMedia } from '@app/testing/device-media';
import { annsPhone } from '@app/testing/signed-in';
import { LookUps } from '@app/ui/forms/look-ups';
import { TrackedShipment } from './tracked-shipment';

async function ann(options?: CarrierOptions) {
  const media = new TestMedia();
  const page = { provide: ElementRef, useValue: new ElementRef(document.createElement('div')) };
  TestBed.configureTestingModule({ providers: [provideIonicAngular(), provideTranslateService(), provideTestMedia(media), page, LookUps] });
  await annsPhone(options);
  return { media, tracked: TestBed.runInInjectionContext(() => new TrackedShipment()) };
}

/** One that Ann created in the app and that is on its way. */
async function createdShipment() {
  await TestBed.inject(DataSyncService).adhocSync('FROMMESHIPMENTS');
  const [created] = await TestBed.inject(Database).all<{ _id: string; airWayBill: string; receiverName: string }>(
    `SELECT _id, shipmentId AS airWayBill, receiverName FROM TABLE_SHIPMENTCREATION WHERE hasStatus = 'Y'`,
  );
  return { ...created, isShipmentToMe: 'N' } as const;
}

describe('a tracked shipment', () => {
  it("shows what is stored of it as soon as it is on the user's list, with the courier's picture", async () => {
    const { media, tracked } = await ann();
    media.files.download = async () => new Blob();

    const found = await tracked.load({ airWayBill: '1000000011', addShipment: true });
    tracked.setTrackingDetails(found ?? []);
    expect(tracked.shipment()).toMatchObject({ status: 'DELIVERED', _id: '' });

    await vi.waitFor(() => expect(tracked.imgSrc.value()).toMatch(/^kept:1000000011_\d+_popv2\.jpeg$/));
    expect(tracked.shipment()).toMatchObject({ status: 'DELIVERED', receiver: expect.any(String), isShipmentToMe: 'Y' });
  });

  it("gets the courier's picture once, although the stored shipments are refreshed meanwhile", async () => {
    const { media, tracked } = await ann();
    const sync = TestBed.inject(DataSyncService);
    await tracked.load({ airWayBill: '1000000011', addShipment: true });
    await sync.adhocSync('TOMESHIPMENTS');
    const download = vi.fn(async () => {
      await sync.adhocSync('TOMESHIPMENTS');
      return new Blob();
    });
    media.files.download = download;

    tracked.setTrackingDetails((await tracked.load({ airWayBill: '1000000011' })) ?? []);

    await vi.waitFor(() => expect(tracked.imgSrc.value()).toBeDefined());
    expect(download).toHaveBeenCalledOnce();
  });

  it('can be seen as it was created', async () => {
    const { tracked } = await ann();
    const created = await createdShipment();

    void tracked.load(created);

    await vi.waitFor(() => expect(tracked.creation()?.ratesDTOData).toMatchObject({ toLocObj: { name: created.receiverName } }));
  });

  it('is tracked although the phone cannot read what it has stored', async () => {
    const { tracked } = await ann();
    await TestBed.inject(Database).run('DROP TABLE tbl_shipments');

    expect(await tracked.load({ airWayBill: '1000000003', isShipmentToMe: 'N' })).toHaveLength(3);
  });

  it('gives way to the one that was opened after it', async () => {
    const { tracked } = await ann();

    const first = tracked.load({ airWayBill: '1000000003' });
    const second = tracked.load({ airWayBill: '1000000011' });

    expect(await first).toBeUndefined();
    expect(await second).toHaveLength(7);
  });
});
