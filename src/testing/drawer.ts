import { Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { BackHandlers } from '@app/ui/navigation/on-back';
import { Overlays } from '@app/ui/navigation/overlays';
import { Inputs, ScreenPath } from '@app/ui/navigation/screens';
import { CarrierOptions } from '../../carrier/carrier';
import { fieldsOn } from './places';
import { annsPhone } from './signed-in';

/** One drawer by itself on Ann's phone, shown by `open`. What it closes with is noted; its questions are answered with no. */
export async function aDrawer<P extends ScreenPath>(path: P, page: Type<unknown>, options?: CarrierOptions) {
  TestBed.configureTestingModule({ providers: [provideIonicAngular()] });
  const phone = await annsPhone(options);
  const results: unknown[] = [];
  vi.spyOn(TestBed.inject(Overlays), 'close').mockImplementation(async (_, result) => void results.push(result));

  return {
    ...phone,
    results,
    drawer: vi.spyOn(TestBed.inject(Overlays), 'drawer').mockResolvedValue(undefined),
    confirm: vi.spyOn(TestBed.inject(AlertUtil), 'confirm').mockResolvedValue(false),
    confirmLeaving: vi.spyOn(TestBed.inject(AlertUtil), 'confirmLeaving').mockResolvedValue(false),
    pressBack: () => TestBed.inject(BackHandlers).of(path)?.(),
    open: async (inputs: Inputs<P> & object) => {
      const fixture = TestBed.createComponent(page);
      for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
      await fixture.whenStable();
      const screen = fixture.nativeElement as HTMLElement;
      const all = (selector: string) => [...screen.querySelectorAll<HTMLElement>(selector)];

      return {
        ...fieldsOn(screen),
        all,
        texts: (selector: string) => all(selector).map(({ textContent }) => textContent.trim()),
        press: async (selector: string, text = '') => {
          (await vi.waitUntil(() => all(selector).find(({ textContent }) => textContent.includes(text)))).click();
          await fixture.whenStable();
        },
      };
    },
  };
}
