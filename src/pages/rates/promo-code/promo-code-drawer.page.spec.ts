import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular';
import { TranslateService } from '@ngx-translate/core';
import { annsPhone } from '@app/testing/signed-in';
import { Overlays } from '@app/ui/navigation/overlays';
import { PromoCodeDrawerPage } from './promo-code-drawer.page';

async function apply(text: string) {
  const close = vi.fn();
  TestBed.configureTestingModule({ providers: [provideIonicAngular(), { provide: Overlays, useValue: { close } }] });
  await annsPhone();
  const translate = TestBed.inject(TranslateService);
  translate.setTranslation('en', { promo_error_pmc_200001: 'Not valid' });
  translate.use('en');
  const drawer = TestBed.createComponent(PromoCodeDrawerPage);
  const inputs = { bkgDtm: '2026-12-15T10:00:00', originCountryCode: 'BE', destinationCountryCode: 'DE', timezoneOffset: '+01:00' };
  for (const [name, value] of Object.entries(inputs)) drawer.componentRef.setInput(name, value);
  await drawer.whenStable();

  const element: HTMLElement = drawer.nativeElement;
  const field = element.querySelector('input') ?? expect.fail('No field');
  field.value = text;
  field.dispatchEvent(new Event('input', { bubbles: true }));
  element.querySelector<HTMLElement>('app-button-bar button')?.click();
  return { close, element };
}

describe('the promo code drawer', () => {
  it('closes with an accepted code, in capitals and without blanks', async () => {
    const { close } = await apply(' welcome10 ');
    await expect.poll(() => close.mock.lastCall).toEqual(['promo-code-drawer', { isPromocodeValid: 'Y', promoCode: 'WELCOME10' }]);
  });

  it.each([
    ['  ', 'field_errormessage_extension'],
    ['скидка', 'field_refusedCharacters'],
    ['AB', 'Not valid'],
    ['EXPIRED', 'clickflow_serviceErrorDesc'],
  ])('stays open after "%s" and says: %s', async (text, problem) => {
    const { close, element } = await apply(text);
    await expect.poll(() => element.textContent).toContain(problem);
    expect(close).not.toHaveBeenCalled();
  });
});
