/*
 * Renders a page with text fields, choices and error lines bound to one signal form, and works it
 * as a user would, with focus, input, click and Enter. `open` builds the page anew for each test
 * and hands out helpers for its elements. What is typed goes into the model, the schema's rules
 * turn it into errors, and the tests read those back as text from the page. The errors show only
 * after rendering, so `errors` waits for that first.
 */
import { Component, resource, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { form, readonly, validateAsync } from '@angular/forms/signals';
import { provideTranslateService, TranslateService } from '@ngx-translate/core';
import { Globals } from '@app/core/globals/globals';
import { OnScreenKeyboard } from '@app/platform/on-screen-keyboard';
import { CheckRowComponent } from '../parts/check-row.component';
import { ChooserComponent } from '../parts/chooser.component';
import { ErrorLineComponent } from '../parts/error-line.component';
import { PhoneInputComponent } from '../parts/phone-input.component';
import { RadioGroupComponent } from '../parts/radio-group.component';
import { RadioRowComponent } from '../parts/radio-row.component';
import { SegmentComponent } from '../parts/segment.component';
import { SwitchRowComponent } from '../parts/switch-row.component';
import { injectCheckForm } from './check-form';
import { FORM_PARTS } from './form-parts';
import { mandatory, MISSING, refusalOf, rule, toError } from './rules';

const EMPTY = { terms: false, insured: false, way: '', kind: '', currency: '', city: '', country: 'BE', weight: '', phone: '' };

@Component({
  imports: [
    FORM_PARTS,
    CheckRowComponent,
    ChooserComponent,
    ErrorLineComponent,
    PhoneInputComponent,
    RadioGroupComponent,
    RadioRowComponent,
    SegmentComponent,
    SwitchRowComponent,
  ],
  template: `
    <form appForm (send)="sent()">
      <app-field label="City" [error]="refusal()"><app-input [formField]="fields.city" /></app-field>
      <app-field label="Country"><app-input [formField]="fields.country" /></app-field>
      <app-field label="Weight" unit="kg"><app-input [formField]="fields.weight" /></app-field>
      <app-field label="Phone"><app-phone-input country="BE" dialInNo="+32" [limit]="10" [formField]="fields.phone" /></app-field>
      <app-field label="Currency"><button appChooser [text]="model().currency" [formField]="fields.currency"></button></app-field>
      <app-segment [options]="[{ value: 'box', label: 'Box' }]" [formField]="fields.kind" />
      <app-radio-group label="Way" [formField]="fields.way"><app-radio-row heading="Pickup" value="pickup" /></app-radio-group>
      <app-switch-row heading="Insured" [formField]="fields.insured" />
      <app-check-row heading="Terms" [formField]="fields.terms" />
      <app-error-line [of]="fields" />
    </form>
  `,
})
class Page {
  readonly sent = vi.fn();
  readonly check = injectCheckForm();
  readonly isKnown = vi.fn(() => Promise.resolve(true));
  readonly maxWeight = signal(70);
  readonly model = signal(EMPTY);
  readonly fields = form(this.model, (path) => {
    for (const text of [path.way, path.kind, path.currency, path.city]) mandatory(text);
    for (const tick of [path.terms, path.insured]) mandatory(tick);
    readonly(path.country);
    // An empty weight passes, as Number('') is 0. The limit is read inside the rule, so a new
    // limit gives a new verdict without an edit: 80 fails at 70, and again at 30 with the other
    // number in its text.
    rule(path.weight, (text) => Number(text) > this.maxWeight() && { label: 'tooHeavy', params: { max: this.maxWeight() } });
    // This rule hangs on the form as a whole, so its error belongs to neither weight nor phone.
    rule(path, ({ weight, phone }) => !weight && !phone && 'oneOfBoth');
    validateAsync(path.city, {
      params: ({ value }) => value(),
      factory: (params) => resource({ params, loader: () => this.isKnown() }),
      onSuccess: (isKnown) => toError(!isKnown && 'unknownCity'),
      onError: () => undefined,
    });
  });
  readonly refusal = refusalOf(this.fields.city);
}

async function open({ onPhone = false } = {}) {
  TestBed.configureTestingModule({
    providers: [
      provideTranslateService(),
      { provide: Globals, useValue: { generalSettings: () => ({}) } },
      { provide: OnScreenKeyboard, useValue: { isInUse: () => onPhone } },
    ],
  });
  // Only this key has a text. For others the translation gives back the key itself, which is why
  // the tests expect 'unknownCity' as it stands.
  TestBed.inject(TranslateService).setTranslation('en', { tooHeavy: 'At most {{max}}' });
  TestBed.inject(TranslateService).use('en');
  const fixture = TestBed.createComponent(Page);
  await fixture.whenStable();
  const element = fixture.nativeElement as HTMLElement;
  const input = (name: string) => element.querySelector(`[name=${name}]`) as HTMLInputElement;
  return {
    page: fixture.componentInstance,
    element,
    input,
    // Setting `value` from code fires no event, so the input event is sent by hand. The focus
    // comes first and is taken from the field typed in before, which counts as leaving that one.
    type: (name: string, text: string) => {
      input(name).focus();
      input(name).value = text;
      input(name).dispatchEvent(new Event('input', { bubbles: true }));
    },
    errors: async (selector = 'app-error-line p') => {
      await fixture.whenStable();
      return [...element.querySelectorAll(selector)].map((line) => line.textContent.trim());
    },
  };
}

const pressEnter = (init?: KeyboardEventInit) =>
  document.activeElement?.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter', bubbles: true, cancelable: true, ...init }));

describe('a form', () => {
  it('shows an error when the field is left, follows a changed limit, and hides the error when the field is entered', async () => {
    const { page, input, type, errors } = await open();
    type('weight', ' 80 ');
    expect(await errors('app-field app-error-line')).toEqual([]);

    input('weight').blur();
    expect(await errors('app-field [role=alert]')).toEqual(['At most 70']);
    expect(page.model().weight).toBe('80');
    page.maxWeight.set(30);
    expect(await errors('app-field [role=alert]')).toEqual(['At most 30']);

    input('weight').focus();
    expect(await errors('app-field app-error-line')).toEqual([]);
  });

  it('when refused shows every error, but focuses and announces only the first on the screen', async () => {
    const { page, input, type, errors } = await open();
    expect(await page.check(page.fields)).toBe(false);

    // Six mandatory fields are empty: city, currency, kind, way, insured and terms. Weight and
    // phone are both empty too, which adds the error of the form as a whole.
    expect(await errors()).toEqual([...Array<string>(6).fill(MISSING), 'oneOfBoth']);
    // The selector leaves out the form's own line. Of the fields' lines just one may be an alert,
    // or a screen reader would announce them all.
    expect(await errors('form > :not(app-error-line) [role=alert]')).toEqual([MISSING]);
    // The schema names `way` first, but the city stands higher in the template, and the place in
    // the document decides.
    expect(document.activeElement).toBe(input('city'));
    expect(['aria-required', 'aria-invalid'].map((name) => input('city').getAttribute(name))).toEqual(['true', 'true']);

    type('city', 'G');
    expect(await errors('app-field:first-child app-error-line')).toEqual([]);
  });

  it('takes the values of choices, and waits for a running look-up before it is sent', async () => {
    const { page, element, type, errors } = await open();
    for (const choice of element.querySelectorAll<HTMLElement>('[type=radio], [type=checkbox]')) choice.click();
    page.fields.currency().value.set('EUR');
    type('weight', '2');
    // Holds for a single call, so the later look-up of Gent gets the usual answer, true.
    page.isKnown.mockResolvedValueOnce(false);
    type('city', 'Gnet');
    expect(await page.check(page.fields)).toBe(false);
    expect(await errors()).toEqual(['unknownCity']);

    type('city', 'Gent');
    // A form with a pending look-up isn't valid yet, so this is true only if the check has waited
    // for the answer on Gent.
    expect(await page.check(page.fields)).toBe(true);
    expect(page.model()).toMatchObject({ terms: true, insured: true, way: 'pickup', kind: 'box' });
  });

  it("keeps the backend's refusal until the value changes", async () => {
    const { page, type, errors } = await open();
    page.refusal.set('Not served');
    type('phone', '4');
    // An edit in another field leaves the refusal standing; one of the city itself takes it away.
    expect(await errors()).toEqual(['Not served']);
    type('city', 'Gent');
    expect(await errors()).toEqual([]);
  });

  it.each([
    { keyboard: 'a hardware keyboard sends', onPhone: false, sends: 1 },
    { keyboard: "a phone's keyboard closes", onPhone: true, sends: 0 },
  ])('goes on with Enter, past what is read-only; in the last field $keyboard', async ({ onPhone, sends }) => {
    const { page, input } = await open({ onPhone });
    input('city').focus();
    pressEnter({ keyCode: 229 }); // the end of a Japanese word, in Safari
    expect(document.activeElement).toBe(input('city'));
    // Country is read-only and is passed over, so the focus goes from city to weight.
    pressEnter();
    expect(document.activeElement).toBe(input('weight'));
    // From weight to phone, then Enter in phone. The radios and checkboxes after it are no text
    // controls, so phone counts as the last field.
    pressEnter();
    pressEnter();
    expect(page.sent).toHaveBeenCalledTimes(sends);
    expect(document.activeElement === input('phone')).toBe(!onPhone);
  });

  // The dial-in number goes when + or 00 marks it, along with a (0) behind it. Without such a mark
  // 32 may belong to the number itself and stays, as does a leading 0.
  it.each([
    ['0470 12 34 56', '0470123456'],
    ['+32470123456', '470123456'],
    ['0032 (0)470/12.34.56', '470123456'],
    ['3247012', '3247012'],
  ])('tidies the pasted phone number %s', async (pasted, kept) => {
    const { page, type } = await open();
    type('phone', pasted);
    expect(page.model().phone).toBe(kept);
  });
});
