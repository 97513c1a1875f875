import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { provideIonicAngular } from '@ionic/angular';
import { provideTranslateService, TranslateService } from '@ngx-translate/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { Failure } from '@app/core/failure';
import { provideTestDevice, TestDevice } from '@app/testing/device';
import { Navigator } from '../navigation/navigator';
import { AlertUtil, Question } from './alert.service';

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

  it('ask, and give the pressed button', async () => {
    const alerts = TestBed.inject(AlertUtil);
    const answer = alerts.showAlertWithCustomButtons({ header: 'Leave?', buttons: ['Stay', 'Leave'] });
    await vi.waitFor(() => expect(alerts.alertShown()).toBe(true));
    await pressed('Stay');
    expect(await answer).toBe('Stay');
    expect(alerts.alertShown()).toBe(false);
  });

  it.each([
    [new Failure('TVK90001', { statusDesc: 'No such street' }), 'No such street'],
    [new Failure('Server Error', null), 'common_serverError'],
  ])('tell of %o in the words of the backend, if it has any', async (error, text) => {
    const told = TestBed.inject(AlertUtil).showSystemError('Address', 'save()', error);
    await vi.waitFor(() => expect(document.querySelector('ion-alert:not(.overlay-hidden) .alert-message')?.textContent).toBe(text));
    await pressed('common_labelOk');
    await told;
  });

  const FAKE = '<b>Pay</b> <a href="https://pay.example">here</a> & now';

  it.each<[what: string, message: Question['message'], text: string, markup: string]>([
    ['a text from outside as it is written', FAKE, FAKE, ''],
    ['values as they are written, within the markup of a label', ['found', { number: FAKE }], `Number ${FAKE} is found.`, 'b'],
    ['asked-for markup without its scripts', { markup: '<i onclick="alert(1)">Closed</i><script>alert(1)</script>' }, 'Closed', 'i'],
  ])('show %s', async (_, message, text, markup) => {
    TestBed.inject(TranslateService).setTranslation('en', { found: 'Number <b>{{number}}</b> is found.' });
    TestBed.inject(TranslateService).use('en');
    const told = TestBed.inject(AlertUtil).showAlert('Trevik', message);
    const shown = await vi.waitFor(() => document.querySelector('ion-alert:not(.overlay-hidden) .alert-message') ?? expect.fail());
    await vi.waitFor(() => expect(shown.textContent).toBe(text));
    expect([...shown.querySelectorAll('*')].map(({ localName }) => localName).join()).toBe(markup);
    expect(shown.querySelector('[onclick]')).toBeNull();
    await pressed('common_labelOk');
    await told;
  });

  it('tell the same only once at a time', async () => {
    const alerts = TestBed.inject(AlertUtil);
    const told = ['Not available', 'Not available', 'Not available'].map((text) => alerts.showAlert('Bill', text));
    await pressed('common_labelOk');
    await Promise.all(told);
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

  it('hold up no work when the code of the loading indicator never comes', async () => {
    const alerts = TestBed.inject(AlertUtil);
    Object.defineProperty(alerts, 'loadings', { value: () => new Promise(() => undefined) });
    expect(await alerts.while(async () => 'done')).toBe('done');
  });

  it('say so when something takes long', async () => {
    vi.useFakeTimers({ toFake: ['setTimeout'] });
    onTestFinished(() => void vi.useRealTimers());
    let finish = () => undefined as void;
    const work = TestBed.inject(AlertUtil).while(() => new Promise<void>((resolve) => (finish = resolve)));
    const indicator = await vi.waitFor(() => document.querySelector('ion-loading') ?? expect.fail());
    expect(indicator.message).toBeUndefined();
    await vi.advanceTimersByTimeAsync(10_000);
    expect(indicator.message).toBe('splash_slow');
    finish();
    await work;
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
