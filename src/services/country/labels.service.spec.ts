import { TestBed } from '@angular/core/testing';
import { TranslateService } from '@ngx-translate/core';
import { Globals } from '@app/core/globals/globals';
import { InitDao } from '@app/storage/dao/init.dao';
import { LanguageJsonDao } from '@app/storage/dao/language-json.dao';
import { provideTestDatabase } from '@app/testing/database';
import { provideTestDevice } from '@app/testing/device';
import { LabelsService, provideLabels } from './labels.service';

const APP = 'assets/labels/en.json';

/** The app in Belgium with these label files, by language on the server or by path in the app, where the others are empty. A promise is a slow connection. */
async function open(files: Record<string, unknown>, kept: Record<string, object> = {}) {
  const before = globalThis.fetch;
  onTestFinished(() => void (globalThis.fetch = before));
  globalThis.fetch = async (input) => {
    const name = /languages\/(.+)\.json/.exec(input as string)?.[1] ?? (input as string);
    return name in files || name === input ? Response.json((await files[name]) ?? {}) : new Response('', { status: 404 });
  };
  TestBed.configureTestingModule({ providers: [provideTestDevice(), provideTestDatabase(), provideLabels()] });
  const sets = TestBed.inject(LanguageJsonDao);
  await TestBed.inject(InitDao).createTables();
  for (const [langCd, labels] of Object.entries(kept)) await sets.saveOrUpdateLanguageJson({ langCd, langLbls: JSON.stringify(labels) });
  const labels = TestBed.inject(LabelsService);
  await labels.loadEnglish();

  const translate = TestBed.inject(TranslateService);
  const show = async (language: string) => {
    TestBed.inject(Globals).setUser({ userLanguageCode: language, userCountryCd: 'BE' });
    await labels.initLanguageJsonList(language, 'BE').catch(() => undefined);
    labels.setLabelLanguages(language);
    return ['a_yes', 'a_new'].map((key) => translate.instant(key));
  };
  return { labels, sets, show };
}

describe('labels', () => {
  it.each([
    ['the variety of the country', { 'fr-be': { a_yes: 'Oui, une fois' }, fr: { a_yes: 'Oui' } }, {}, ['Oui, une fois', 'New']],
    ['the language, where the country has no variety', { fr: { a_yes: 'Oui' } }, {}, ['Oui', 'New']],
    [
      'what the phone keeps, while the server takes its time',
      { 'fr-be': new Promise(() => undefined) },
      { fr: { a_yes: 'Oui' } },
      ['Oui', 'New'],
    ],
    [
      "the server's over the app's own",
      { fr: { a_yes: 'Bien sûr', a_new: null }, 'assets/labels/fr.json': { a_yes: 'Oui', a_new: 'Nouveau' } },
      {},
      ['Bien sûr', 'Nouveau'],
    ],
    ["the app's own file, when the server has none", { 'assets/labels/fr-be.json': { a_yes: 'Oui' } }, {}, ['Oui', 'New']],
    ['English, when there is nothing else', {}, {}, ['Yes', 'New']],
  ])('show %s, and in English what that lacks', async (_, server, kept, texts) => {
    const { show } = await open({ ...server, [APP]: { a_yes: 'Yes', a_new: 'New' } }, kept);
    expect(await show('fr')).toEqual(texts);
  });

  it('are looked for only in files that the app has', async () => {
    const { show } = await open({ 'assets/labels/nl.json': { a_yes: 'Ja' }, [APP]: { a_yes: 'Yes', a_new: 'New' } });
    const asked = vi.spyOn(globalThis, 'fetch');
    expect(await show('nl')).toEqual(['Ja', 'New']);
    expect(asked).not.toHaveBeenCalledWith('assets/labels/nl-be.json');
  });

  it('in English show at once, and newer ones of the server as they come; what only the app has stays', async () => {
    const slow = Promise.withResolvers<object>();
    const { show } = await open({ 'en-be': slow.promise, [APP]: { a_yes: 'Yes', a_new: 'New' } });
    expect(await show('en')).toEqual(['Yes', 'New']);

    slow.resolve({ a_yes: 'Yes!' });

    await vi.waitFor(() => expect(['a_yes', 'a_new'].map((key) => TestBed.inject(TranslateService).instant(key))).toEqual(['Yes!', 'New']));
  });

  it('of a newer app stay when the server has older English ones', async () => {
    const { show } = await open({ en: { a_yes: 'Yes!' }, [APP]: { a_yes: 'Yes', a_new: 'New' } });
    await vi.waitFor(async () => expect(await show('en')).toEqual(['Yes!', 'New']));
  });

  it('are read from right to left in Arabic, and only while they are Arabic', async () => {
    const { show } = await open({ ar: { a_yes: 'نعم' }, [APP]: { a_yes: 'Yes', a_new: 'New' } });
    const { dir } = document.documentElement;
    onTestFinished(() => void (document.documentElement.dir = dir));
    const directions = [];
    for (const language of ['ar', 'iw', 'en']) {
      await show(language);
      directions.push([document.documentElement.dir, document.documentElement.lang]);
    }
    expect(directions).toEqual([
      ['rtl', 'ar'],
      ['ltr', 'en'],
      ['ltr', 'en'],
    ]);
  });
});
