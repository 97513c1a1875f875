import { ApplicationConfig, inject, provideAppInitializer, provideBrowserGlobalErrorListeners } from '@angular/core';
import { provideRouter, RouteReuseStrategy, withPreloading } from '@angular/router';
import { IonicRouteStrategy, provideIonicAngular } from '@ionic/angular';
import { KeyValues, SecretKeyValues } from '../core/globals/key-values';
import { DeviceInfo } from '../platform/device-info';
import { KeyValueStore } from '../platform/key-value-store';
import { SecureStore } from '../platform/secure-store';
import { provideLabels } from '../services/labels.service';
import { Database } from '../storage/database';
import { GentlePreloading } from './preloading';
import { routes } from './routes';

export const appConfig: ApplicationConfig = {
  providers: [
    provideBrowserGlobalErrorListeners(),
    provideAppInitializer(() => inject(DeviceInfo).load()),
    provideAppInitializer(
      () =>
        void inject(Database)
          .open()
          .catch(() => undefined),
    ), // opens beside all else; the start tells what's wrong
    { provide: KeyValues, useExisting: KeyValueStore },
    { provide: SecretKeyValues, useExisting: SecureStore },
    { provide: RouteReuseStrategy, useClass: IonicRouteStrategy },
    provideRouter(routes, withPreloading(GentlePreloading)),
    provideIonicAngular({
      useSetInputAPI: true,
      scrollAssist: false,
      swipeBackEnabled: false,
      mode: 'ios',
      innerHTMLTemplatesEnabled: true, // alerts hold simple markup; AlertUtil and Ionic sanitise it
      animated: !matchMedia('(prefers-reduced-motion: reduce)').matches,
    }),
    provideLabels(),
  ],
};
