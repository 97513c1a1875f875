/*
 * Tests the shared parts through what a user or a screen reader notices: text, roles, the caret
 * and the calls that come out. Each test creates its component in the TestBed, sends it real DOM
 * events and waits for it to settle before it looks. Small `Page` components stand around a part
 * where it needs a form, a field or a binding. The navigator is one mock for the whole suite,
 * reset before each test.
 */
import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { setClock } from '@app/testing/clock';
import { provideTestDevice, TestDevice } from '@app/testing/device';
import { Navigator } from '../navigation/navigator';
import { ButtonComponent } from './button.component';
import { DateInputComponent } from './date-input.component';
import { FieldComponent } from './field.component';
import { InputComponent } from './input.component';
import { NoticeComponent } from './notice.component';
import { PageHeaderComponent } from './page-header.component';
import { SearchComponent } from './search.component';

/**
 * Setting `value` from code fires no event, so the helper sends `input` itself, as a browser does
 * after typing. Without `caret` the caret stands at the end.
 */
const type = (field: HTMLInputElement, text: string, caret = text.length) => {
  field.value = text;
  // Comes after the value, because setting a new value moves the caret.
  field.setSelectionRange(caret, caret);
  field.dispatchEvent(new Event('input'));
};

describe('parts', () => {
  const navigator = { back: vi.fn(), backTo: vi.fn() };

  beforeEach(() => {
    // Also forgets return values that were queued but not used, so no test inherits answers or
    // call counts from another.
    vi.resetAllMocks();
    TestBed.configureTestingModule({ providers: [provideTranslateService(), { provide: Navigator, useValue: navigator }] });
  });

  it('a date that has passed in the background becomes today, as it is sent', async () => {
    const device = new TestDevice();
    // Adds to the providers from `beforeEach` and doesn't replace them.
    TestBed.configureTestingModule({ providers: [provideTestDevice(device)] });
    const page = TestBed.createComponent(DateInputComponent);
    page.componentRef.setInput('days', 7);
    page.componentRef.setInput('value', '2026-12-15');
    await page.whenStable();

    // The clock moves on before the app resumes, so the 15th is already past when the component
    // hears of it.
    setClock('2026-12-16T08:00+01:00');
    device.app.resume();
    await page.whenStable();

    expect(page.nativeElement.textContent).toContain('16 Dec');
  });

  it('a busy button sends nothing a second time, neither by tap nor by the form', async () => {
    @Component({
      imports: [ButtonComponent],
      template: `<form (submit)="$event.preventDefault(); sent()">
        <button appButton type="submit" [busy]="busy()" (click)="tapped()">Send</button><button appButton>Plain</button>
      </form>`,
    })
    class Page {
      readonly busy = signal(false);
      /**
       * The click handler runs before the form's `submit`, so `busy` is already true when the
       * first submission arrives. That one must still get through.
       */
      readonly tapped = vi.fn(() => this.busy.set(true));
      readonly sent = vi.fn();
    }
    const page = TestBed.createComponent(Page);
    await page.whenStable();
    const [send, plain] = page.nativeElement.querySelectorAll('button');

    // A button in a form submits it unless its type says otherwise. As `sent` may be called only
    // once in all, this click must not submit.
    plain.click();
    send.click();
    // Lets the busy state reach the button before the second tap.
    await page.whenStable();
    send.click();

    expect(page.componentInstance.tapped).toHaveBeenCalledTimes(1);
    expect(page.componentInstance.sent).toHaveBeenCalledTimes(1);
    expect(send.getAttribute('aria-busy')).toBe('true');
  });

  it('an input keeps out what its field forbids and leaves the caret where it was', async () => {
    @Component({
      imports: [FieldComponent, InputComponent],
      template: `
        <app-field label="Pieces" [error]="pieces() ? null : 'How many?'"><app-input [clean]="digits" [(value)]="pieces" /></app-field>
      `,
    })
    class Page {
      readonly pieces = signal('');
      readonly digits = (text: string) => text.replace(/\D/g, '');
    }
    const page = TestBed.createComponent(Page);
    await page.whenStable();
    const [pieces] = page.nativeElement.querySelectorAll('input') as HTMLInputElement[];
    // The id may sit on an element around the alert, so the search goes upwards from it. This is
    // the element that the input has to name as its description.
    const error = page.nativeElement.querySelector('[role=alert]').closest('[id]');
    // The field is empty at the start, so the error shows from the first render. `ariaInvalid` is
    // read first and the attribute where the DOM doesn't reflect it.
    expect([pieces.getAttribute('aria-describedby'), pieces.ariaInvalid ?? pieces.getAttribute('aria-invalid')]).toEqual([
      error.id,
      'true',
    ]);

    // The caret stands right after the "x". With the "x" gone, two characters remain before it, so
    // it belongs at 2 and not at the end, 4.
    type(pieces, '12x34', 3);
    expect([page.componentInstance.pieces(), pieces.value, pieces.selectionStart]).toEqual(['1234', '1234', 2]);
  });

  it('what is wrong with a field moves nothing while the mouse is down on the button below', async () => {
    const field = TestBed.createComponent(FieldComponent);
    field.componentRef.setInput('label', 'Pieces');
    const says = async () => {
      await field.whenStable();
      // Undefined means that there is no alert at all; an empty one would give an empty string.
      return field.nativeElement.querySelector('[role=alert]')?.textContent;
    };
    expect(await says()).toBeUndefined();

    // Sent to the window, where `pressed.ts` listens.
    dispatchEvent(new Event('pointerdown'));
    field.componentRef.setInput('error', 'How many?');
    // The error is set but held back: a line that appeared now could push the button away from
    // under the pointer before the click is complete.
    expect(await says()).toBeUndefined();
    dispatchEvent(new Event('pointerup'));
    expect(await says()).toBe('How many?');
  });

  it('a notice interrupts a screen reader when something is wrong, else it waits where the page says so', async () => {
    @Component({
      imports: [NoticeComponent],
      template: `<app-notice tone="wrong" /><app-notice tone="care" role="status" /><app-notice />`,
    })
    class Page {}
    const page = TestBed.createComponent(Page);
    await page.whenStable();
    const notices = [...(page.nativeElement as HTMLElement).querySelectorAll('app-notice')];
    // In the order of the template: "wrong" gives an alert by itself, the given role is kept, and
    // the default tone has none.
    expect(notices.map((notice) => notice.getAttribute('role'))).toEqual(['alert', 'status', null]);
  });

  it('a search asks once the typing pauses, and at once when it is confirmed or cleared', async () => {
    // Comes before the component is created, so that its timers run on the fake clock.
    vi.useFakeTimers();
    const search = TestBed.createComponent(SearchComponent);
    search.componentRef.setInput('placeholder', 'City');
    search.detectChanges();
    const asked: string[] = [];
    search.componentInstance.settled.subscribe((text) => asked.push(text));
    const field: HTMLInputElement = search.nativeElement.querySelector('input');

    type(field, 'Br');
    // 200 ms must be too short to ask for "Br", while the 300 ms after "Bru" must be enough. The
    // pause therefore has to be longer than 200 and at most 300 ms.
    vi.advanceTimersByTime(200);
    type(field, 'Bru');
    vi.advanceTimersByTime(300);
    type(field, 'Brug');
    // No time passes after "Brug", so only the Enter key can have sent it.
    field.dispatchEvent(new KeyboardEvent('keyup', { key: 'Enter' }));
    search.detectChanges();
    search.nativeElement.querySelector('button').click();
    // Still waiting for its pause when the component is destroyed. Running all timers afterwards
    // would bring it out if the wait had survived.
    type(field, 'gone with the page');
    search.destroy();
    vi.runAllTimers();
    // The next test waits on a real `setTimeout`.
    vi.useRealTimers();

    expect(asked).toEqual(['Bru', 'Brug', '']);
  });

  it('the way back leads to the page below, or home after a reload, unless the page decides itself', async () => {
    // Each call creates a new header, with a listener for `leave` only if one is given, and taps
    // its back button.
    const tap = async (listener?: () => void) => {
      const header = TestBed.createComponent(PageHeaderComponent);
      header.componentRef.setInput('back', true);
      if (listener) header.componentInstance.leave.subscribe(listener);
      await header.whenStable();
      header.nativeElement.querySelector('button').click();
      await header.whenStable();
      // `goBack` awaits several promises in a row, and nobody waits for the one it returns. A
      // timer fires only after those have run.
      await new Promise((resolve) => setTimeout(resolve));
    };

    navigator.back.mockResolvedValueOnce(true);
    await tap();
    expect(navigator.backTo).not.toHaveBeenCalled();

    navigator.back.mockResolvedValueOnce(false);
    await tap();
    expect(navigator.backTo).toHaveBeenCalledWith('/dashboard');

    const own = vi.fn();
    await tap(own);
    expect(own).toHaveBeenCalledTimes(1);
    // Still the two calls from the taps before: with a listener the navigator isn't asked.
    expect(navigator.back).toHaveBeenCalledTimes(2);
  });
});
