import { TestBed } from '@angular/core/testing';
import { ADDRESSSETTINGS, COUNTRIES, COUNTRYPOSTCODEFORMAT } from '@app/core/constants/sync-module-names';
import { CacheService } from '@app/services/country/cache.service';
import { DataSyncService } from '@app/services/sync/data-sync.service';

/** Gives the phone the countries, their address fields and their postcode formats, as the first start does. */
export async function syncPlaces(): Promise<void> {
  const sync = TestBed.inject(DataSyncService);
  for (const module of [COUNTRIES, ADDRESSSETTINGS, COUNTRYPOSTCODEFORMAT] as const) await sync.adhocSync(module);
  await TestBed.inject(CacheService).initCountryList();
}

/** Uses the fields of a screen by their labels, which in specs are label keys. */
export function fieldsOn(screen: HTMLElement) {
  const all = (selector: string, within: Element = screen) => [...within.querySelectorAll<HTMLElement>(selector)];
  const textsOf = (selector: string) => all(selector).map((element) => element.textContent.trim());
  const input = (label: string) => {
    const found = all('app-field').find((field) => field.querySelector('label')?.textContent.includes(label));
    if (!found) throw new Error(`No field "${label}"`);
    return all('input', found)[0] as HTMLInputElement;
  };

  return {
    input,
    labels: () => textsOf('label').map((text) => text.split(/\s/)[0]),
    errors: () => textsOf('app-error-line:not([hidden])'),
    suggestions: () => textsOf('[role=option]'),
    async type(label: string, text: string): Promise<void> {
      const control = await vi.waitFor(() => input(label));
      control.focus();
      control.value = text;
      control.dispatchEvent(new Event('input', { bubbles: true }));
    },
    leave: () => (document.activeElement as HTMLElement).blur(),
    async tap(suggestion: string): Promise<void> {
      const option = await vi.waitUntil(() => all('[role=option]').find((each) => each.textContent.trim() === suggestion), 3000);
      option.click();
    },
  };
}
