import { TestBed } from '@angular/core/testing';
import { TranslateService } from '@ngx-translate/core';
import { annsPhone } from '@app/testing/signed-in';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { Overlays } from '@app/ui/navigation/overlays';
import { TsaNoticeComponent } from './tsa-notice.component';

describe('the aviation security notice', () => {
  it.each([
    ['opens its whole text', 'All cargo may be searched.', ['drawer']],
    ['says that there is no such text, instead of opening an empty drawer', '', ['alert']],
  ])('%s', async (_, labelValue, expected) => {
    await annsPhone({ operations: { 'shipments/shipmentLabels': () => [{ labelValue }] } });
    const shown: string[] = [];
    vi.spyOn(TestBed.inject(AlertUtil), 'while').mockImplementation((work) => work());
    vi.spyOn(TestBed.inject(AlertUtil), 'showAlert').mockImplementation(async () => void shown.push('alert'));
    vi.spyOn(TestBed.inject(Overlays), 'drawer').mockImplementation(async () => void shown.push('drawer'));
    const translate = TestBed.inject(TranslateService);
    translate.setTranslation('en', { schedulepickup_tsa_info: '<a class="tnc-shipmentcreation-viewmore" href="#">Read more</a>' });
    translate.use('en');
    const fixture = TestBed.createComponent(TsaNoticeComponent);
    fixture.componentRef.setInput('countryCd', 'US');
    await fixture.whenStable();

    (fixture.nativeElement as HTMLElement).querySelector('a')?.click();

    await vi.waitFor(() => expect(shown).toEqual(expected));
  });
});
