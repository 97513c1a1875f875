import { LocationStrategy } from '@angular/common';
import { ApplicationConfig, inject, Injector, provideAppInitializer, provideBrowserGlobalErrorListeners } from '@angular/core';
import { provideRouter, withPreloading } from '@angular/router';
import { KeyValues, SecretKeyValues } from '@app/core/globals/key-values';
import { BrowserHistory } from '@app/platform/browser-history';
import { DeviceInfo } from '@app/platform/device-info';
import { KeyValueStore } from '@app/platform/stores/key-value-store';
import { SecureStore } from '@app/platform/stores/secure-store';
import { CacheService } from '@app/services/country/cache.service';
import { provideLabels } from '@app/services/country/labels.service';
import { Database } from '@app/storage/database';
import { SURVEY_COUNTRY_NAME } from '@app/telemetry/medallia';
import { provideIonic } from './ionic';
import { GentlePreloading } from './preloading';
import { routes } from './routes';
import { timed } from './start-up/timed';

/** Takes a while, so it goes on beside all else. The start tells what is wrong with it. */
function openDatabase(): void {
  const database = inject(Database);
  timed('database', () => database.open()).catch(() => undefined);
}

/** Surveys tell countries apart by the backend's own names. */
function backendCountryName(): (countryCd: string) => string | undefined {
  const injector = inject(Injector);
  return (countryCd) => injector.get(CacheService).getCountryNameByCodeMedallia(countryCd);
}

export const appConfig: ApplicationConfig = {
  providers: [
    provideBrowserGlobalErrorListeners(),
    { provide: LocationStrategy, useExisting: BrowserHistory },
    provideAppInitializer(() => inject(DeviceInfo).load()),
    provideAppInitializer(openDatabase),
    { provide: KeyValues, useExisting: KeyValueStore },
    { provide: SecretKeyValues, useExisting: SecureStore },
    provideRouter(routes, withPreloading(GentlePreloading)),
    provideIonic(),
    provideLabels(),
    { provide: SURVEY_COUNTRY_NAME, useFactory: backendCountryName },
  ],
};
