import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular';
import { faults } from '../../../../carrier/faults';
import { CarrierOptions } from '../../../../carrier/carrier';
import { SERVICEPOINTLIST } from '@app/core/constants/sync-module-names';
import { DataSyncService } from '@app/services/sync/data-sync.service';
import { MissingSets } from '@app/storage/missing-sets';
import { annsPhone } from '@app/testing/signed-in';
import { Overlays } from '@app/ui/navigation/overlays';
import { SelectServicePointDrawerPage } from './select-service-point-drawer.page';
import { ServicePointFilterPage } from './service-point-filter.page';

const LIST = 'shipments/shipmentServicepointDetails';

const rowsOf = (element: HTMLElement) => [...element.querySelectorAll<HTMLElement>('button.line-body')];
const headingOf = (row: HTMLElement) => row.querySelector('.heading')!.textContent;

/** Opened in Mexico, before the list has come. */
async function open(options?: CarrierOptions) {
  TestBed.configureTestingModule({ providers: [provideIonicAngular()] });
  const { carrier, globals } = await annsPhone(options);
  globals.setUser({ userCountryCd: 'MX' });
  TestBed.inject(DataSyncService);
  await TestBed.inject(MissingSets).add([SERVICEPOINTLIST]);
  const overlays = TestBed.inject(Overlays);
  const close = vi.spyOn(overlays, 'close');
  const fixture = TestBed.createComponent(SelectServicePointDrawerPage);
  const element = fixture.nativeElement as HTMLElement;
  await vi.waitFor(() => expect(element.querySelector('h3, app-empty-state')).toBeTruthy());

  const search = (text: string) => {
    const field = Object.assign(element.querySelector('input')!, { value: text });
    field.dispatchEvent(new Event('input'));
    field.dispatchEvent(new KeyboardEvent('keyup', { key: 'Enter' }));
  };
  /** Taps a row of the real filter drawer, and gives all its rows. */
  const filter = async (name: string) => {
    let offered: string[] = [];
    vi.spyOn(overlays, 'drawer').mockImplementation(async (_, inputs) => {
      const drawer = TestBed.createComponent(ServicePointFilterPage);
      drawer.componentRef.setInput('servicePointFilter', (inputs as { servicePointFilter: unknown }).servicePointFilter);
      drawer.detectChanges();
      offered = rowsOf(drawer.nativeElement).map((row) => `${headingOf(row)} (${row.querySelector('.value')!.textContent})`);
      rowsOf(drawer.nativeElement)[offered.findIndex((row) => row.startsWith(name))].click();
      return close.mock.lastCall![1];
    });
    element.querySelector<HTMLElement>('[aria-label=addrflow_filter]')!.click();
    return offered;
  };
  const expectShown = (heading: string, points: string[]) =>
    vi.waitFor(() =>
      expect([element.querySelector('h3')!.textContent, ...rowsOf(element).map(headingOf)]).toEqual([
        heading,
        ...points.map((name) => `Trevik Point ${name}`),
      ]),
    );
  return { carrier, close, element, expectShown, filter, search };
}

describe('choosing a service point', () => {
  it('searches and filters together, and keeps the state when the search is emptied', async () => {
    const { close, element, expectShown, filter, search } = await open();
    expect(rowsOf(element)).toHaveLength(14);

    search('  060 ');
    await expectShown('selectSvp_searchResults', ['Centro']);
    expect(await filter('Ciudad')).toEqual(['common_all (1)', 'Ciudad de Mexico (1)']);
    await expectShown('Ciudad de Mexico', ['Centro']);

    search('Jalisco');
    await expectShown('Ciudad de Mexico', []);
    search('');
    await vi.waitFor(() => expect(rowsOf(element)).toHaveLength(3));

    rowsOf(element)[0].click();
    expect(close).toHaveBeenLastCalledWith('select-service-point-drawer', expect.objectContaining({ state: 'Ciudad de Mexico' }));
    await filter('common_all');
    await vi.waitFor(() => expect(rowsOf(element)).toHaveLength(14));
  });

  it("doesn't search for an emoji", async () => {
    const { element, search } = await open();

    search('Leon 🦁');

    await vi.waitFor(() => expect(element.textContent).toContain('field_errormessage_unsupportedChar'));
    expect(rowsOf(element)).toHaveLength(14);
  });

  it("offers to try again when the list can't be fetched", async () => {
    const { carrier, element } = await open({ faults: { [LIST]: 'error' } });
    faults(carrier.state).clear();

    element.querySelector<HTMLElement>('app-empty-state button')!.click();

    await vi.waitFor(() => expect(rowsOf(element)).toHaveLength(14));
  });
});
