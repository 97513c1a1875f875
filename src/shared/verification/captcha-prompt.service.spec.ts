/*
 * Ends the captcha popover in each of the ways that `solve` tells apart, and compares what the
 * caller gets with what happens to the user. The popover, the alerts and the navigator are faked,
 * and the last two write to one list, so a missing, extra or misplaced reaction fails the test.
 */
import { TestBed } from '@angular/core/testing';
import * as AppConstants from '@app/core/constants/app-constants';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { Navigator } from '@app/ui/navigation/navigator';
import { Overlays } from '@app/ui/navigation/overlays';
import { CaptchaPrompt } from './captcha-prompt.service';

const { CAPTCHA_TYPE_OTP, CAPTCHA_TYPE_TRACKING, SHOW_CAPTCHA_ALERT_ERROR } = AppConstants;

describe('who is asked for a captcha', () => {
  // A row without `code` or `tracking` expects nothing back. An empty list of checkpoints is an
  // answer all the same.
  it.each<[string, unknown, { code?: unknown; tracking?: unknown; told?: string[] }]>([
    ['solves it', true, { code: true, tracking: true }],
    ['tracks an unknown number', [], { code: [], tracking: [] }],
    ['closes it', { isClosed: true }, {}],
    ['sees it vanish', undefined, { told: ['back'] }],
    ['can have none', SHOW_CAPTCHA_ALERT_ERROR, { told: [CAPTCHA_TYPE_OTP, CAPTCHA_TYPE_TRACKING] }],
  ])('and %s', async (_, outcome, { code, tracking, told = [] }) => {
    const seen: string[] = [];
    TestBed.configureTestingModule({
      providers: [
        { provide: AlertUtil, useValue: { showAlertCaptcha: async (type: string) => seen.push(type) } },
        { provide: Navigator, useValue: { back: async () => seen.push('back') } },
        { provide: Overlays, useValue: { popover: async () => outcome } },
      ],
    });
    const captchas = TestBed.inject(CaptchaPrompt);

    expect(await captchas.solve({ pageType: CAPTCHA_TYPE_OTP, userInput: 'mara@trevik.example' })).toEqual(code);
    expect(await captchas.solve({ pageType: CAPTCHA_TYPE_TRACKING, airWayBill: '2000000412' })).toEqual(tracking);
    // Both requests share `seen`: a single 'back' means that the vanished popover leaves the page
    // for tracking only.
    expect(seen).toEqual(told);
  });
});
