import { EnvironmentProviders, makeEnvironmentProviders, provideAppInitializer } from '@angular/core';
import { RouteReuseStrategy } from '@angular/router';
import { AngularDelegate, ConfigToken, IonicRouteStrategy } from '@ionic/angular/common';
import { initialize, IonicConfig, mdTransitionAnimation } from '@ionic/core/components';

/** What `provideIonicAngular` does, without its modals and popovers: 80 kB that the first page doesn't need. */
export function provideIonic(): EnvironmentProviders {
  const config: IonicConfig & { useSetInputAPI: boolean } = {
    useSetInputAPI: true,
    scrollAssist: false,
    swipeBackEnabled: false,
    hardwareBackButton: false, // `AppLife` listens to it
    mode: 'ios',
    navAnimation: mdTransitionAnimation, // moves whole pages; the one of iOS leaves their headers and button bars where they are
    innerHTMLTemplatesEnabled: true, // alerts hold simple markup; AlertUtil and Ionic sanitise it
    animated: !matchMedia('(prefers-reduced-motion: reduce)').matches,
  };
  return makeEnvironmentProviders([
    AngularDelegate,
    { provide: ConfigToken, useValue: config },
    { provide: RouteReuseStrategy, useClass: IonicRouteStrategy },
    provideAppInitializer(() => {
      document.documentElement.classList.add('ion-ce'); // or Ionic's styles would hide its controls
      initialize(config);
    }),
  ]);
}
