import { AbstractType, FactoryProvider, Type, inject } from '@angular/core';

/** An abstract name, and the class that stands behind it. */
type LateService = [AbstractType<unknown>, Type<unknown>];

const services = new Map<AbstractType<unknown>, Type<unknown>>();

/** Lets every service ask for these by their abstract name; what stands behind them is loaded later. */
export function provideLater(...tokens: AbstractType<unknown>[]): FactoryProvider[] {
  return tokens.map((token) => ({ provide: token, useFactory: () => inject(services.get(token)!) }));
}

export function supply(loaded: readonly LateService[]): void {
  loaded.forEach(([token, service]) => services.set(token, service));
}

/** Loads signing and templates, which every page of the cabinet but the main one may need. */
export async function loadRestOfCabinet(): Promise<true> {
  supply((await import('./document-services')).documentServices);
  return true;
}
