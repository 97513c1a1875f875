import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular';
import { TranslateService } from '@ngx-translate/core';
import { EVENT_RECHECK_EXPRESSACCOUNT } from '@app/core/constants/channels';
import { Events } from '@app/core/events';
import { ExpressAccountService } from '@app/services/account/express-account.service';
import { annsPhone } from '@app/testing/signed-in';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { Overlays } from '@app/ui/navigation/overlays';
import { ExpressAccDrawerPage } from './express-acc-drawer.page';

/** The drawer with Ann's three accounts. Labels show as their keys. */
async function openDrawer() {
  TestBed.configureTestingModule({ providers: [provideIonicAngular()] });
  await annsPhone();
  TestBed.inject(TranslateService).setTranslation('en', { express_error_10004: 'inactive' });
  TestBed.inject(TranslateService).use('en');
  const service = TestBed.inject(ExpressAccountService);
  await service.getTrevikExpressAccountOnline();
  const close = vi.spyOn(TestBed.inject(Overlays), 'close');
  const alerts = TestBed.inject(AlertUtil);
  vi.spyOn(alerts, 'while').mockImplementation((work) => work());
  const showAlert = vi.spyOn(alerts, 'showAlert').mockResolvedValue();
  const recheck = vi.fn();
  TestBed.inject(Events).subscribe(EVENT_RECHECK_EXPRESSACCOUNT, recheck);

  const fixture = TestBed.createComponent(ExpressAccDrawerPage);
  const screen = fixture.nativeElement as HTMLElement;
  const tap = async (text: string) => {
    await fixture.whenStable();
    [...screen.querySelectorAll('button')].find((button) => button.textContent.includes(text))!.click();
    await fixture.whenStable();
  };
  const add = async (number: string) => {
    await tap('expressAccount_addAcc');
    Object.assign(screen.querySelector('input')!, { value: number }).dispatchEvent(new Event('input'));
    await tap('common_add');
  };
  const backend = vi.spyOn(service, 'validateAndAddCustomerAccNoForClickFlow');
  return { add, backend, close, recheck, showAlert, tap, text: () => screen.textContent };
}

describe('express account drawer', () => {
  it('closes with an account only when the backend accepts it', async () => {
    const { backend, close, showAlert, tap } = await openDrawer();
    backend.mockResolvedValueOnce({ error: '10003' });

    await tap('950000001');
    await vi.waitFor(() => expect(showAlert).toHaveBeenCalledWith('common_invalidAcc'));
    await tap('950000002');

    await vi.waitFor(() => expect(close.mock.calls).toEqual([['express-acc-drawer', '950000002']]));
  });

  it('lists an added account and tells the quote form', async () => {
    const { add, recheck, text } = await openDrawer();

    await add('951234567');

    await expect.poll(text).toMatch(/951234567.*expressAccount_added/);
    expect(recheck).toHaveBeenCalledOnce();
  });

  it.each<[number: string, answer: object | undefined, problem: string]>([
    ['95123456', undefined, 'common_invalidAcc'],
    ['950000001', undefined, 'expressAccount_alreadyRegistered'],
    ['950010004', undefined, 'inactive'],
    ['951234567', { active: 'N' }, 'common_invalidAcc'],
    ['951234567', new Error('Timeout has occurred'), 'common_serverError'],
  ])("says why %s isn't added (backend: %o)", async (number, answer, problem) => {
    const { add, backend, recheck, text } = await openDrawer();
    if (answer) backend.mockImplementation(() => (answer instanceof Error ? Promise.reject(answer) : Promise.resolve(answer)));

    await add(number);

    await expect.poll(text).toContain(problem);
    expect(text()).not.toContain('expressAccount_added');
    expect(recheck).not.toHaveBeenCalled();
  });
});
