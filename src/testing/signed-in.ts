import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { CarrierOptions } from '../../carrier/carrier';
import { openSession } from '../../carrier/state/sessions';
import { findUser } from '../../carrier/state/users';
import { Globals } from '@app/core/globals/globals';
import { SecurityService } from '@app/services/session/security.service';
import { InitDao } from '@app/storage/dao/init.dao';
import { UsedCarrier, useCarrier } from './carrier';
import { provideTestDatabase } from './database';
import { provideTestDevice, TestDevice } from './device';

/** A phone with empty tables on which Ann has signed in; she lives in Belgium, uses the app in English and writes 1,234.50. */
export async function annsPhone(options: CarrierOptions = {}): Promise<{ carrier: UsedCarrier; device: TestDevice; globals: Globals }> {
  const carrier = useCarrier(options);
  const device = new TestDevice();
  TestBed.configureTestingModule({ providers: [provideTestDevice(device), provideTestDatabase(), provideTranslateService()] });
  const ann = findUser(carrier.state, 'ann@trevik.example');
  const security = TestBed.inject(SecurityService);
  security.keepTokens(await openSession(carrier.state, { user: ann }));
  await security.loginUser();
  await TestBed.inject(InitDao).createTables();

  const globals = TestBed.inject(Globals);
  globals.isGuest.set(false);
  const { _id: userId, email: userEmail } = ann ?? {};
  globals.setUser({ userId, userEmail, userCountryCd: 'BE', userLanguageCode: 'en', notifyInfo: 'Y', notifyPromotion: 'Y' });
  globals.setDecimalSeparatorType('dot');
  return { carrier, device, globals };
}
