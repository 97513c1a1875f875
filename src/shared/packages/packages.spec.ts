/*
 * Checks which package types are offered and in what order, how a box starts as a line, and which
 * limits the package form objects to. The first half runs `PackageTypes` on a test phone and
 * compares type codes or starting weights. The second half takes an own packaging from the same
 * helper, turns it into lines and reads the errors of a signal form that `PackageLimits` has set
 * up.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { form } from '@angular/forms/signals';
import { TranslateService } from '@ngx-translate/core';
import { PackageOffer } from '@app/core/records/package';
import { annsPhone } from '@app/testing/signed-in';
import labels from '../../labels/en/packages.json';
import { PackageLimits, PackageTerms } from './package-limits';
import { newLine, PackageLine } from './package-line';
import { PackageTypes } from './package-types';

const OFFER: PackageOffer = { originCd: 'BE', weight_KG: true, typeOfShipment: 'package' };

/**
 * The refresh is deliberately not awaited: `offered` waits for the promise that `refresh` stores,
 * so `refresh` has to be called first.
 */
function offered(changes: Partial<PackageOffer>, isAccountUser: boolean) {
  const types = TestBed.inject(PackageTypes);
  types.refresh({ ...OFFER, ...changes });
  return types.offered({ ...OFFER, ...changes }, isAccountUser);
}

describe('package types', () => {
  // The codes are compared as one text, so a wrong order fails as much as a wrong type. The last
  // case takes its types from `getAvailablePackages`, and not from what was refreshed.
  it.each<[string, Partial<PackageOffer>, isAccountUser: boolean, string]>([
    ['only own packaging without an account', {}, false, 'OWN'],
    ['own packaging, then the boxes by title, with an account', {}, true, 'OWN BXL BXM BAG BXS TUB'],
    ['what holds documents at a service point', { typeOfShipment: 'document', shipmentCategory: 'walkFlow' }, false, 'OWN ENV BAG TUB'],
    ["each of Mexico's types once", { originCd: 'MX', typeOfShipment: 'document' }, true, 'OWN ENV BAG TUB'],
    ["those of Mexico's counter", { originCd: 'MX', typeOfShipment: 'document', shipmentCategory: 'walkFlow' }, false, 'OWN ENV BAG TUB'],
    ["the origin's for an import", { originCd: 'US', typeOfShipment: 'document', isMXWalkFlow: true }, false, 'OWN ENV BAG TUB'],
  ])('offers %s, as soon as they are fetched', async (_, changes, isAccountUser, codes) => {
    await annsPhone();
    const types = await offered(changes, isAccountUser);
    expect(types.map(({ packageTyCd }) => packageTyCd).join(' ')).toBe(codes);
  });

  it("starts a box with its usual weight in the origin's unit, but not for a quote or a counter in Mexico", async () => {
    await annsPhone();
    // Own packaging sorts first and starts without a weight, so the second type is taken, the
    // first box by title.
    const [, largeBox] = await offered({}, true);
    // `newLine` falls back on the origin only when the flag is undefined. An explicit false
    // therefore keeps the usual weight, although the origin is MX.
    const mexico = [undefined, true, false].map((isMXWalkFlow) => ({ originCd: 'MX', isMXWalkFlow }));
    const weights = [{}, { weight_KG: false }, ...mexico].map((changes) => newLine(largeBox, { ...OFFER, ...changes }, 2).weight);
    expect(weights).toEqual(['10.00', '22.05', '', '', '10.00']);
  });
});

describe('package limits', () => {
  const GOOD = { length: '30', width: '20', height: '10', weight: '2' };

  // Each case names only what differs from a good line, so `{}` is a line without problems. The
  // sums matter in the later cases: 6 + 5 pieces are 11, above 10, and 3 pieces of 2 kg are 6 kg,
  // above 5. Expected texts stand in sorted order, capitals before small letters.
  it.each<[string, Partial<PackageLine>[], Partial<PackageTerms>, string[]]>([
    ['nothing at the limits themselves', [{ length: '120', height: '0.1', weight: '70', pieces: '10' }], {}, []],
    ['no package', [], {}, ['field_errormessage_extension']],
    ['an empty or tiny measure', [{ width: '', weight: '0.09' }], {}, ['Minimum weight: 0,10 kg', 'field_errormessage_extension']],
    ['a side that is too long', [{}, { length: '120.01' }], {}, ['Maximum length: 120,00 cm']],
    ['too many pounds', [{ weight: '155' }], { weight_KG: false }, ['Maximum weight: 154,32 lb']],
    ['no pieces', [{ pieces: '0' }], {}, ['clickflow_Min_Quantity']],
    ['too many pieces in all', [{ pieces: '6' }, { pieces: '5' }], {}, ['Maximum number of pieces in one shipment: 10']],
    ['too much without an account', [{ pieces: '3' }], { maxTotalPackageWeight: '5' }, ['Maximum weight without an account (kg): 5,00']],
    ['only the total of a heavy import', [{ weight: '90' }], { isImport: true }, ['Maximum weight of one shipment: 80,00 kg']],
  ])('object to %s', async (_, changes, terms, problems) => {
    const { globals } = await annsPhone();
    // Affects only the messages, as in "0,10 kg"; the texts in a line keep their point.
    globals.setDecimalSeparatorType('comma');
    globals.setGeneralSettings({ shipmentCreationMaxShipmentTotalWeightKG: '80' });
    TestBed.inject(TranslateService).setTranslation('en', labels);
    TestBed.inject(TranslateService).use('en');
    const [own] = await offered({}, false);
    // Later spreads win: the case's change over the good measures, and those over the empty ones
    // of own packaging.
    const lines = changes.map((change) => ({ ...newLine(own, OFFER, 2), ...GOOD, ...change }));
    const limits = TestBed.inject(PackageLimits);

    // `form` injects what it needs, so it has to be made inside an injection context.
    const fields = TestBed.runInInjectionContext(() =>
      form(signal(lines), (path) => limits.applyTo(path, () => ({ weight_KG: true, allowsSeveral: true, ...terms }))),
    );

    const errors = fields().errorSummary();
    // `\s` also matches no-break spaces, so the expected texts can be written with plain ones.
    expect(errors.map(({ kind }) => kind.replace(/\s/g, ' ')).sort()).toEqual(problems);
  });
});
