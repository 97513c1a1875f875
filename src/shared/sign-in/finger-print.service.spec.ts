import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { Globals } from '@app/core/globals/globals';
import { provideTestDevice } from '@app/testing/device';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { FingerPrintService } from './finger-print.service';

it('a phone remembers for each of its users who wants to sign in by finger', async () => {
  TestBed.configureTestingModule({ providers: [provideTestDevice(), provideTranslateService(), { provide: AlertUtil, useValue: {} }] });
  const globals = TestBed.inject(Globals);
  const fingerPrints = TestBed.inject(FingerPrintService);

  globals.setUser({ userEmail: 'ann@trevik.example' });
  await fingerPrints.setUserFingerPrint(true);
  globals.setUser({ userEmail: undefined, userMobileNo: '+32470111111' });
  await fingerPrints.setUserFingerPrint(true);
  await fingerPrints.setUserFingerPrint(false);

  expect(await fingerPrints.getUsersFingerPrint()).toEqual({ available: false, userData: null });
  globals.setUser({ userEmail: 'ann@trevik.example', userMobileNo: undefined });
  expect(await fingerPrints.getUsersFingerPrint()).toMatchObject({ available: true, userData: { userEmail: 'ann@trevik.example' } });
});
