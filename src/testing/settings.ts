import { Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FeatureDao } from '@app/storage/dao/feature.dao';
import { Analytics } from '@app/telemetry/analytics';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { Navigator } from '@app/ui/navigation/navigator';
import { Overlays } from '@app/ui/navigation/overlays';
import { CarrierOptions } from '../../carrier/carrier';
import { featuresOf } from '../../carrier/data/features';
import { findUser } from '../../carrier/state/users';
import { provideTestMedia, TestMedia } from './device-media';
import { annsPhone } from './signed-in';

/** Ann's phone, for a page of her settings by itself. Where the page leads, and what it asks and tells her, is noted instead of done. */
export async function annsSettings(options?: CarrierOptions) {
  const callback = vi.fn();
  const handOver = () => ({ callback });
  const navigator = { forward: vi.fn(), root: vi.fn(), backOr: vi.fn(), handOver, takeHandOver: handOver };
  const overlays = { drawer: vi.fn(), page: vi.fn(), popover: vi.fn() };
  const alert = vi.fn();
  const confirm = vi.fn();
  const alerts = {
    while: (work: () => Promise<unknown>) => work(),
    showAlert: alert,
    showAlertWithLog: alert,
    showSystemError: alert,
    confirm,
  };
  const media = new TestMedia();
  TestBed.configureTestingModule({ providers: provideTestMedia(media) });
  TestBed.overrideProvider(Navigator, { useValue: navigator });
  TestBed.overrideProvider(Overlays, { useValue: overlays });
  TestBed.overrideProvider(AlertUtil, { useValue: alerts });

  const phone = await annsPhone(options);
  const ann = findUser(phone.carrier.state, 'ann@trevik.example')!;
  phone.globals.setUser({
    userEmail: ann.email,
    userMobileNo: ann.mobilePhoneNo,
    userFirstName: ann.firstNm,
    userLastName: ann.lastNm,
    userInternationalDailInNo: '+32',
  });
  await TestBed.inject(FeatureDao).saveOrUpdate(featuresOf('BE'));
  const actions = vi.spyOn(TestBed.inject(Analytics), 'trackAction');
  const sent = (method: string) => phone.carrier.sent.filter(({ name }) => name.endsWith(`/${method}`)).map(({ body }) => body?.data);

  return { ...phone, actions, alert, ann, callback, confirm, media, navigator, open, overlays, sent };
}

async function open(page: Type<unknown>) {
  const fixture = TestBed.createComponent(page);
  const screen = fixture.nativeElement as HTMLElement;
  await fixture.whenStable();
  const names = (element: Element, text: string) => `${element.textContent} ${element.ariaLabel}`.includes(text);
  const find = <T extends HTMLElement>(selector: string, text = '') =>
    [...screen.querySelectorAll<T>(selector)].find((each) => names(each, text));
  const input = (label: string) => find('app-field, app-switch-row', label)?.querySelector('input');
  const tap = async (selector: string, text?: string) => {
    (await vi.waitUntil(() => find(selector, text))).click();
    await fixture.whenStable();
  };

  return {
    screen,
    input,
    tap,
    type: async (label: string, text: string) => {
      const field = await vi.waitUntil(() => input(label));
      field.value = text;
      field.dispatchEvent(new Event('input'));
      await fixture.whenStable();
    },
    /** Taps the main button, and waits until what it began has ended. */
    send: async () => {
      await tap('app-button-bar button');
      await vi.waitUntil(() => !screen.querySelector('app-button-bar [aria-busy]'));
    },
    shows: (text: string) => vi.waitFor(() => expect(screen.textContent).toContain(text)),
  };
}
