import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular';
import { provideTranslateService, TranslateService } from '@ngx-translate/core';
import labels from '../../labels/en/shipment-created.json';
import { ShipmentCreationQrspDrawerPage } from './qrsp-drawer.page';

describe('the drawer about dropping off with a QR code', () => {
  it('names the distance in whole metres, and none when it is unknown', async () => {
    TestBed.configureTestingModule({ providers: [provideIonicAngular(), provideTranslateService({ lang: 'en' })] });
    TestBed.inject(TranslateService).setTranslation('en', labels);
    const drawer = TestBed.createComponent(ShipmentCreationQrspDrawerPage);
    const shown = async (maxDistance: string | number) => {
      drawer.componentRef.setInput('maxDistance', maxDistance);
      await drawer.whenStable();
      return /within (.*) metres/.exec(drawer.nativeElement.textContent)?.[1];
    };

    expect([await shown(2500), await shown('1,500'), await shown(12.9)]).toEqual(['2,500', '1,500', '12']);
    expect([await shown(0), await shown(''), await shown('far')]).toEqual([undefined, undefined, undefined]);
  });
});
