import { DOCUMENT, EnvironmentProviders, Provider, inject, provideAppInitializer } from '@angular/core';
import { RouteReuseStrategy } from '@angular/router';
import { ConfigToken, IonicRouteStrategy } from '@ionic/angular/common';
import { IonicConfig, initialize } from '@ionic/core/components';
import { prefersLessMotion } from '@/core/utilities';

/**
 * Starts Ionic as its own `provideIonicAngular` does, but without its modals and popovers: the app has dialogs of its
 * own, and those two would be a tenth of the first load.
 */
export function provideIonic(): (Provider | EnvironmentProviders)[] {
  const config: IonicConfig = {
    mode: 'md',
    hideCaretOnScroll: true,
    animated: !prefersLessMotion(),
    // Back would also leave the page under the dialog that it closes.
    hardwareBackButton: false,
  };
  return [
    { provide: ConfigToken, useValue: config },
    { provide: RouteReuseStrategy, useClass: IonicRouteStrategy },
    provideAppInitializer(() => {
      // Without this class Ionic keeps its elements hidden.
      inject(DOCUMENT).documentElement.classList.add('ion-ce');
      initialize(config);
    }),
  ];
}
