import type { CryptoProviderConnector } from '../token-connector';
import { simulateChat } from './chat-plugin';
import { SimulatedContainers } from './containers';
import { filePlugins } from './file-plugins';
import { Foreground } from './foreground';
import { httpPlugin, serveOwnServer } from './http-plugin';
import { NativeSide } from './native-side';
import { simulatePayControl } from './pay-control-plugin';
import { PhoneControls } from './phone-controls';
import { PhoneFiles } from './phone-files';
import { pushPlugin } from './push-plugin';
import { secretPlugins } from './secret-plugins';
import { systemPlugins } from './system-plugins';
import { SimulatedToken } from './token';

/**
 * Makes a phone of the browser, for development and tests, if the address has asked for one ("?phone=android") since
 * the tab was opened. It lies below Capacitor: the app itself runs as on a phone, and its plug-ins' native halves answer
 * from here. What the phone keeps survives a reload, which is a cold start. Gives the connectors of its USB tokens.
 */
export async function simulatePhone(): Promise<CryptoProviderConnector[]> {
  const system = new URLSearchParams(location.search).get('phone') ?? sessionStorage.getItem('phone') ?? '';
  sessionStorage.setItem('phone', system);
  if (system !== 'android' && system !== 'ios') {
    return [];
  }

  const id = (localStorage['phone.id'] ??= Math.random().toString(36).slice(2)) as string;
  const native = new NativeSide(system);
  const foreground = new Foreground(native);
  const files = await PhoneFiles.open();
  const token = new SimulatedToken();
  const phone = new PhoneControls(native, foreground, files, token);
  serveOwnServer(system);
  await native.start({
    CapacitorHttp: httpPlugin(system),
    ...systemPlugins(id, foreground, phone),
    ...secretPlugins(system, foreground, phone),
    ...filePlugins(native, foreground, phone, files),
    ...pushPlugin(id, native, foreground, phone),
  });
  simulatePayControl(id);
  simulateChat(files);
  Object.assign(window, { phone });
  return [token, new SimulatedContainers()];
}
