import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular';
import { EVENT_DELETE_ACCOUNT } from '@app/core/constants/channels';
import { Events } from '@app/core/events';
import { FingerPrintService } from '@app/shared/sign-in/finger-print.service';
import { annsPhone } from '@app/testing/signed-in';
import { Navigator } from '@app/ui/navigation/navigator';
import { SignInWatch } from './sign-in-watch';

it("a deleted account leaves neither its address nor its biometric entry, and other people's entries stay", async () => {
  const root = vi.fn();
  TestBed.configureTestingModule({ providers: [provideIonicAngular(), { provide: Navigator, useValue: { root } }] });
  const { device, globals } = await annsPhone();
  for (const name of ['bob', 'ann']) {
    globals.setUser({ userId: name, userEmail: `${name}@trevik.example` });
    await TestBed.inject(FingerPrintService).setUserFingerPrint(true);
  }
  TestBed.inject(SignInWatch);

  TestBed.inject(Events).publish(EVENT_DELETE_ACCOUNT);

  await vi.waitFor(() => expect(root).toHaveBeenCalled());
  expect(await device.store.get('FINGER_PRINT_DATA')).toMatchObject([{ key: 'bob@trevik.example' }]);
  await vi.waitFor(async () => expect(await device.store.get('APP_USER')).not.toHaveProperty('userEmail'));
});
