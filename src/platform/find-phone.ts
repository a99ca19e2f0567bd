import { Provider } from '@angular/core';
import { Phone } from './phone';

/** Finds out what the app runs on, before it starts. A browser needs no provider, and loads no plug-ins. */
export async function findPhone(): Promise<Provider[]> {
  const { Capacitor } = window as { Capacitor?: { isNativePlatform?(): boolean } };
  if (Capacitor?.isNativePlatform?.()) {
    const { NativePhone } = await import('./native-phone');
    return [{ provide: Phone, useFactory: await NativePhone.connect() }];
  }
  if (DEVELOPER_TOOLS) {
    const { SimulatedPhone } = await import('./simulated-phone');
    const useFactory = SimulatedPhone.find();
    return useFactory ? [{ provide: Phone, useFactory }] : [];
  }
  return [];
}
