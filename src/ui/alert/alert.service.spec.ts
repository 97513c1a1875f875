import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { provideIonicAngular } from '@ionic/angular';
import { provideTranslateService } from '@ngx-translate/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { provideTestDevice, TestDevice } from '@app/testing/device';
import { Navigator } from '../navigation/navigator';
import { AlertUtil } from './alert.service';

describe('alerts', () => {
  const back = vi.fn();
  const pressed = async (text: string) => {
    const button = await vi.waitFor(() => {
      const found = [...document.querySelectorAll<HTMLElement>('ion-alert:not(.overlay-hidden) button')].find(
        (each) => each.textContent === text,
      );
      expect(found).toBeDefined();
      return found;
    });
    button?.click();
  };

  beforeEach(() => {
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular({ animated: false, innerHTMLTemplatesEnabled: true }),
        provideRouter([]),
        provideTranslateService(),
        provideTestDevice(new TestDevice()),
        { provide: Navigator, useValue: { back } },
      ],
    });
  });

  it('ask with markup but without scripts, and give the pressed button', async () => {
    const alerts = TestBed.inject(AlertUtil);
    const answer = alerts.showAlertWithCustomButtons({
      header: 'Leave?',
      message: 'It is <b>lost</b>.<img src="x" onerror="alert(1)">',
      buttons: ['Stay', 'Leave'],
    });
    await vi.waitFor(() => expect(document.querySelector('ion-alert .alert-message b')?.textContent).toBe('lost'));
    expect(document.querySelector('ion-alert [onerror]')).toBeNull();
    await vi.waitFor(() => expect(alerts.alertShown()).toBe(true));
    await pressed('Stay');
    expect(await answer).toBe('Stay');
    expect(alerts.alertShown()).toBe(false);
  });

  it('lead back from a captcha that fails only where it kept the user from tracking', async () => {
    for (const type of [AppConstants.CAPTCHA_TYPE_OTP, AppConstants.CAPTCHA_TYPE_TRACKING]) {
      const told = TestBed.inject(AlertUtil).showAlertCaptcha(type);
      await pressed('common_labelOk');
      await told;
      expect(back).toHaveBeenCalledTimes(type === AppConstants.CAPTCHA_TYPE_TRACKING ? 1 : 0);
    }
  });

  it('free the screen when the last work has ended, also badly', async () => {
    const alerts = TestBed.inject(AlertUtil);
    let finish = () => undefined as void;
    const first = alerts.while(() => new Promise<void>((resolve) => (finish = resolve)));
    await expect(alerts.while(() => Promise.reject(new Error('no connection')))).rejects.toThrow('no connection');
    expect(alerts.loadingShown()).toBe(true);
    finish();
    await first;
    expect(alerts.loadingShown()).toBe(false);
    await vi.waitFor(() => expect(document.querySelector('ion-loading')).toBeNull());
  });

  it('say that the phone is offline for as long as it is, whatever else is told meanwhile', async () => {
    const alerts = TestBed.inject(AlertUtil);
    const shown = () => [...document.querySelectorAll('ion-toast')].map(({ message }) => message);
    await alerts.setNotice('Offline');
    await alerts.showAlertToast('Not sent', 1);
    expect(shown()).toEqual(['Offline', 'Not sent']);
    await vi.waitFor(() => expect(shown()).toEqual(['Offline']));
    await alerts.setNotice();
    await vi.waitFor(() => expect(shown()).toEqual([]));
  });
});
