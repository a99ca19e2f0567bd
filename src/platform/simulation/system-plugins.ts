/*
 * Builds the native answers of the device plug-ins as one table keyed by plug-in name, which
 * `simulatePhone` spreads into what it hands to `native.start`. The halves keep no state of their
 * own: clipboard, position, scanned code and splash screen live in the shared `PhoneControls` and
 * are read or written at the moment of each call. The scanner and the refusal of a position also
 * go through `foreground`, so their answers wait for it. Calls that have nothing to imitate end in
 * `done`.
 */
import type { AppPlugin } from '@capacitor/app';
import type { CapacitorBarcodeScannerPlugin } from '@capacitor/barcode-scanner';
import type { ClipboardPlugin } from '@capacitor/clipboard';
import type { DevicePlugin } from '@capacitor/device';
import type { GeolocationPlugin } from '@capacitor/geolocation';
import type { InAppBrowserPlugin } from '@capacitor/inappbrowser';
import type { KeyboardPlugin } from '@capacitor/keyboard';
import type { SplashScreenPlugin } from '@capacitor/splash-screen';
import type { StatusBarPlugin } from '@capacitor/status-bar';
import type { VornetPlugin } from '../vornet-plugin';
import type { Foreground } from './foreground';
import { NativeError, NativeHalf } from './native-side';
import type { PhoneControls } from './phone-controls';

/**
 * Answers calls that have no result, and is also what the refused position passes to
 * `foreground.ask`.
 */
const done = () => undefined;

/** What the simulated phone is, shows and knows. */
export function systemPlugins(id: string, foreground: Foreground, phone: PhoneControls) {
  // `void` drops what `window.open` returns, so the plug-in call answers with undefined.
  const openPage = ({ url }: { url: string }) => void window.open(url, '_blank', 'noopener');

  // `replace` puts the blank page in the place of the app's history entry, so Back doesn't return
  // to the app.
  const App: NativeHalf<AppPlugin> = { exitApp: () => location.replace('about:blank') };
  const Device: NativeHalf<Pick<DevicePlugin, 'getId'>> & { getInfo(): object } = {
    getId: () => ({ identifier: id }),
    getInfo: () => ({ model: 'Simulated phone' }),
  };
  const Clipboard: NativeHalf<ClipboardPlugin> = {
    // A write without a `string`, such as one of an image, leaves the empty text on the clipboard.
    write: ({ string = '' }) => void (phone.clipboard = string),
  };
  const Geolocation: NativeHalf<GeolocationPlugin> = {
    getCurrentPosition: async () => {
      // No position set counts as a refusal: the call first waits for `foreground.ask` and then
      // fails with the plug-in's code.
      if (!phone.position) {
        await foreground.ask(done);
        throw new NativeError('Location permission request was denied.', 'OS-PLUG-GLOC-0003');
      }
      // Defaults for what `phone.position` leaves out. It is spread after them, so a position with
      // an accuracy of 5 replaces the 20, while the other fields stay null.
      const unknown = { accuracy: 20, altitude: null, altitudeAccuracy: null, speed: null, heading: null };
      return { timestamp: Date.now(), coords: { ...unknown, ...phone.position } as never };
    },
  };
  const CapacitorBarcodeScanner: NativeHalf<CapacitorBarcodeScannerPlugin> = {
    scanBarcode: async () => ({ ScanResult: await foreground.show(() => phone.code.ask()), format: 0 }),
  };
  const InAppBrowser: NativeHalf<InAppBrowserPlugin> = {
    openInWebView: openPage,
    openInExternalBrowser: openPage,
  };
  const StatusBar: NativeHalf<StatusBarPlugin> = {
    setStyle: done,
    setOverlaysWebView: done,
    setBackgroundColor: done,
  };
  const SplashScreen: NativeHalf<SplashScreenPlugin> = {
    show: async () => {
      // The state passes through 'coming' to 'up', and `show` resolves only at 'up'. A `hide`
      // within the 200 ms changes nothing, so the screen still comes up and stays until a later
      // `hide`.
      phone.splashScreen = 'coming';
      await new Promise((resolve) => setTimeout(resolve, 200));
      phone.splashScreen = 'up';
    },
    // An iPhone doesn't hear this while it is still coming.
    hide: () => void (phone.splashScreen = phone.splashScreen === 'up' ? 'gone' : phone.splashScreen),
  };
  // An empty half still puts the plug-in's name into the table.
  const Keyboard: NativeHalf<KeyboardPlugin> = {};
  const SystemBars = { setStyle: done };
  const Vornet: NativeHalf<VornetPlugin> = {
    isRooted: () => ({ value: false }),
    clearCache: done,
    openSettings: done,
  };

  // The constants' names become the keys of the table, so renaming one changes the plug-in it
  // answers for.
  return {
    App,
    Device,
    Clipboard,
    Geolocation,
    CapacitorBarcodeScanner,
    InAppBrowser,
    StatusBar,
    SplashScreen,
    Keyboard,
    SystemBars,
    Vornet,
  };
}
