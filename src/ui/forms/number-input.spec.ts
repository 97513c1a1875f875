/*
 * Checks how typed numbers are cleaned, shown and held, and how finished ones are written, with
 * either decimal separator. Each test first picks the separator, which also sets up the test
 * module that the later steps draw on. The field is judged after it has been left, since that is
 * when its text gets its final form.
 */
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { Globals } from '@app/core/globals/globals';
import { provideTestDevice } from '@app/testing/device';
import { injectNumberFormat } from './number-format';
import { NumberInputComponent } from './number-input.component';

function useSeparator(separator: string): Globals {
  TestBed.configureTestingModule({ providers: [provideTestDevice(), provideTranslateService()] });
  const globals = TestBed.inject(Globals);
  globals.setDecimalSeparatorType(separator);
  return globals;
}

/**
 * Needs the module that `useSeparator` sets up. With 4 digits allowed, an entry as short as 12345
 * already goes beyond the limit.
 */
async function numberField(decimals: number) {
  const fixture = TestBed.createComponent(NumberInputComponent);
  fixture.componentRef.setInput('digits', 4);
  fixture.componentRef.setInput('decimals', decimals);
  await fixture.whenStable();
  const input = (fixture.nativeElement as HTMLElement).querySelector('input')!;
  // A string goes in character by character, like typing; an array goes in piece by piece, like
  // pasting. The wait lets the field put back its cleaned text before the next piece is added to
  // it.
  const enter = async (pieces: Iterable<string>) => {
    for (const piece of pieces) {
      input.value += piece;
      input.dispatchEvent(new Event('input'));
      await fixture.whenStable();
    }
    input.dispatchEvent(new Event('blur'));
    await fixture.whenStable();
  };
  return { fixture, input, enter };
}

describe('number input', () => {
  // Typed singly, the 5 and 6 of 123456.789 are refused, because 1234 already stands there. Pasted
  // into an empty field, 12345.6 is cut to 1234.6 instead.
  it.each<[separator: string, decimals: number, entered: string | string[], shown: string, value: string]>([
    ['comma', 2, '12,5', '12,50', '12.50'],
    ['comma', 2, ',5', '0,50', '0.50'],
    ['comma', 2, '2.5', '2,50', '2.50'],
    ['comma', 2, '1.250', '1250,00', '1250.00'],
    ['comma', 3, ['1,250'], '1,250', '1.250'],
    ['comma', 3, ['1.250'], '1250,000', '1250.000'],
    ['dot', 3, ['1,250'], '1250.000', '1250.000'],
    ['dot', 2, '12,5', '12.50', '12.50'],
    ['comma', 2, ',', '', ''],
    ['comma', 2, '1a,2x', '1,20', '1.20'],
    ['dot', 2, '123456.789', '1234.78', '1234.78'],
    ['dot', 2, ['12345.6'], '1234.60', '1234.60'],
    ['dot', 2, ['7', '12 kg'], '7.00', '7.00'],
    ['dot', 0, ['3.7'], '3', '3'],
    ['dot', 0, '05', '5', '5'],
  ])('with a %s and %i decimals, shows %j as "%s" and holds "%s"', async (separator, decimals, entered, shown, value) => {
    useSeparator(separator);
    const { fixture, input, enter } = await numberField(decimals);

    await enter(entered);

    expect([input.value, fixture.componentInstance.value()]).toEqual([shown, value]);
  });

  it("has the country's usual separator as long as its setting is unknown", () => {
    const globals = useSeparator('');
    // The comma operator sets the user before it reads, so each answer belongs to the country just
    // set.
    const separators = ['DE', 'GB'].map((userCountryCd) => (globals.setUser({ userCountryCd }), globals.decimalSeparator()));
    expect(separators).toEqual(['comma', 'dot']);
  });

  // Nothing is typed after the change: the shown text is derived anew from the held "2.50" when
  // the separator changes.
  it("follows the country's separator when that arrives late", async () => {
    const globals = useSeparator('dot');
    const { fixture, input, enter } = await numberField(2);
    await enter('2.5');

    globals.setDecimalSeparatorType('comma');
    await fixture.whenStable();

    expect(input.value).toBe('2,50');
  });
});

describe('number format', () => {
  it.each([
    ['dot', '1234.5', 2, '1,234.50'],
    ['comma', '1234.5', 2, '1.234,50'],
    ['comma', '', 2, '0,00'],
    ['comma', '25000', 0, '25.000'],
    ['dot', '0', 0, '0'],
  ])('with a %s writes "%s" with %i decimals as %s', (separator, value, decimals, text) => {
    useSeparator(separator);
    // Only making the function needs the injection context. It writes an empty text as zero,
    // whereas the input field leaves it empty.
    expect(TestBed.runInInjectionContext(injectNumberFormat)(value, decimals)).toBe(text);
  });
});
