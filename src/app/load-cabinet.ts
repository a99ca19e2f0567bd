import {
  AbstractType,
  EnvironmentInjector,
  FactoryProvider,
  Type,
  inject,
  runInInjectionContext,
} from '@angular/core';
import { Routes } from '@angular/router';

let services: ReadonlyMap<AbstractType<unknown>, Type<unknown>>;

/** Loads the cabinet's pages, and the services that nobody needs before. */
export async function loadCabinet(): Promise<Routes> {
  const injector = inject(EnvironmentInjector);
  const { cabinetRoutes, cabinetServices, startCabinetServices } = await import('./cabinet');
  services = cabinetServices;
  runInInjectionContext(injector, startCabinetServices);
  return cabinetRoutes;
}

/** Lets every service ask for these by their abstract name; what stands behind them comes with the cabinet. */
export function provideFromCabinet(...tokens: AbstractType<unknown>[]): FactoryProvider[] {
  return tokens.map((token) => ({ provide: token, useFactory: () => inject(services.get(token)!) }));
}
