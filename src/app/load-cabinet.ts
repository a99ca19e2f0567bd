import { EnvironmentInjector, inject, runInInjectionContext } from '@angular/core';
import { Routes } from '@angular/router';
import { PinLock } from '@/features/login/pin/pin-lock';

/** Loads the cabinet with its main page, and starts the services that nobody needs before. */
export async function loadCabinet(): Promise<Routes> {
  const injector = inject(EnvironmentInjector);
  const [{ cabinetRoutes, startCabinetServices }] = await Promise.all([
    import('./cabinet'),
    inject(PinLock).loadScreen(),
  ]);
  runInInjectionContext(injector, startCabinetServices);
  return cabinetRoutes;
}
