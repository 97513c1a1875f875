/*
 * Runs the country drawer against a real CacheService filled from a stubbed CountryDao, with the
 * services that move the app or close the drawer replaced by recorders. Each test calls open()
 * with the inputs of the page it pretends to come from, then types through search() or clicks
 * rows. The outcome is read from the row texts and from two arrays: the codes the app moved to,
 * and the countries the drawer closed with.
 */
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { Globals } from '@app/core/globals/globals';
import { Country } from '@app/core/records/country';
import { CacheService } from '@app/services/country/cache.service';
import { CommonService } from '@app/services/country/common.service';
import { CountryChangeService } from '@app/services/country/country-change.service';
import { DataSyncService } from '@app/services/sync/data-sync.service';
import { UserLanguageService } from '@app/services/country/user-language.service';
import { CountryDao } from '@app/storage/dao/country.dao';
import { provideTestDevice } from '@app/testing/device';
import { Overlays } from '@app/ui/navigation/overlays';
import { CountryDrawerPage } from './country-drawer.page';

const BELGIUM: Country = { CtryCd: 'BE', CtryNm: 'BELGIUM', cmsName: 'België', IntlDlInTelNo: '32' };
const GERMANY: Country = { CtryCd: 'DE', CtryNm: 'GERMANY', cmsName: 'Duitsland', IntlDlInTelNo: '49' };
const FRANCE: Country = { CtryCd: 'FR', CtryNm: 'FRANCE', cmsName: 'Frankrijk', IntlDlInTelNo: '33' };
/**
 * Has no cmsName, so its row shows the title-cased CtryNm, "Sudan". It is in the full list but not
 * among the supported countries, which tells the two lists apart.
 */
const SUDAN: Country = { CtryCd: 'SD', CtryNm: 'SUDAN', IntlDlInTelNo: '249' };

describe('country drawer', () => {
  /** Opened by a user in Belgium; the app isn't offered in Sudan. */
  async function open(inputs: Record<string, string>) {
    // Filled by the changeCountry stub; it stays empty when the drawer only picks.
    const moves: string[] = [];
    const closed: (Country | undefined)[] = [];
    TestBed.configureTestingModule({
      providers: [
        provideTestDevice(),
        provideTranslateService(),
        { provide: CommonService, useValue: {} },
        { provide: CountryChangeService, useValue: { changeCountry: async (code: string) => moves.push(code) } },
        { provide: CountryDao, useValue: { getCountryList: async () => [SUDAN, FRANCE, GERMANY, BELGIUM] } },
        { provide: DataSyncService, useValue: {} },
        { provide: Overlays, useValue: { close: async (_: string, country?: Country) => closed.push(country) } },
        { provide: UserLanguageService, useValue: { getLanguages: async () => [] } },
      ],
    });
    TestBed.inject(Globals).setUser({ userCountryCd: 'BE' });
    const cache = TestBed.inject(CacheService);
    // Both lists must be in the cache before the component is created, as the drawer computes its
    // rows from them.
    cache.setSupportedCountries([FRANCE, GERMANY, BELGIUM]);
    await cache.initCountryList();

    const fixture = TestBed.createComponent(CountryDrawerPage);
    for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
    await fixture.whenStable();
    // Row 0 is the current country and the list starts at row 1, so a country that is current
    // appears twice when it also matches the search.
    const rows = () => [...(fixture.nativeElement as HTMLElement).querySelectorAll('button.line-body')] as HTMLButtonElement[];
    /** What stands below the current country. */
    const search = async (text: string) => {
      fixture.componentInstance.searchCountryPhone.set(text);
      await fixture.whenStable();
      return rows()
        .slice(1)
        .map((row) => row.textContent.replace(/\s+/g, ''))
        .join(', ');
    };
    return { closed, moves, rows, search };
  }

  it('finds countries by name, code and dialling code, and lists them as they are called', async () => {
    const { search } = await open({});

    expect(await search('')).toBe('België+32, Duitsland+49, Frankrijk+33');
    // In turn: part of CtryNm, part of cmsName in capitals, the country code, the bare dialling
    // code, and the dialling code with a plus and spaces around it.
    for (const text of ['germ', 'DUITS', 'de', '49', ' +49 ']) expect(await search(text), text).toBe('Duitsland+49');
    // A lone plus is stripped to an empty search, which gives the whole list rather than nothing.
    expect(await search(' + ')).toContain('België');
  });

  it('knows no dialling codes on the first page', async () => {
    const { search } = await open({ fromPage: 'TermsAndCondition' });

    expect(await search('fr')).toBe('Frankrijk');
    expect(await search('+49')).toBe('');
  });

  it('moves the app to the country that is tapped, unless it is there already', async () => {
    const { closed, moves, rows } = await open({});

    // Row 1 is België, the first in the list and already the user's country: the drawer closes
    // with it but nothing moves. Row 2 is Duitsland.
    rows()[1].click();
    expect(moves).toEqual([]);
    rows()[2].click();
    expect(moves).toEqual(['DE']);
    expect(closed).toEqual([BELGIUM, GERMANY]);
  });

  it('only picks a dialling code for a phone field, of any country', async () => {
    const { closed, moves, rows, search } = await open({ fromPage: 'ShipmentCreationPage', ctryCd: 'fr' });

    expect(rows()[0].textContent).toContain('Frankrijk');
    // The search matches anywhere in the dialling code, so 49 also finds 249. Sudan turns up
    // because a phone field takes countries where the app isn't offered.
    expect(await search('49')).toBe('Duitsland+49, Sudan+249');
    rows()[2].click();
    expect([closed, moves]).toEqual([[SUDAN], []]);
  });
});
