import { Provider } from '@angular/core';
import { Phone } from './phone';
import type { CryptoProviderConnector } from './token-connector';

/** Finds out what the app runs on, before it starts. A browser needs no provider, and loads no plug-ins. */
export async function findPhone(): Promise<Provider[]> {
  /** A release that supports USB tokens names their connectors here. */
  let tokens: CryptoProviderConnector[] = [];
  if (DEVELOPER_TOOLS) {
    const { simulatePhone } = await import('./simulation/simulate-phone');
    tokens = await simulatePhone();
  }
  const { Capacitor } = window as { Capacitor?: { isNativePlatform?(): boolean } };
  if (!Capacitor?.isNativePlatform?.()) {
    return [];
  }
  const { NativePhone } = await import('./native-phone');
  return [{ provide: Phone, useFactory: await NativePhone.connect(tokens) }];
}
