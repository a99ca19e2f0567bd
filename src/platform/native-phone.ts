import { HttpClient, HttpRequest } from '@angular/common/http';
import { inject } from '@angular/core';
import { Clipboard } from '@capacitor/clipboard';
import { Capacitor, SystemBarType, SystemBars, SystemBarsStyle } from '@capacitor/core';
import { Device } from '@capacitor/device';
import { DefaultWebViewOptions, InAppBrowser } from '@capacitor/inappbrowser';
import { Share } from '@capacitor/share';
import { SplashScreen } from '@capacitor/splash-screen';
import { StatusBar, Style } from '@capacitor/status-bar';
import { nameFilesForPhone } from './file-names';
import { sendFromPhone } from './lost-connection';
import { nativeApplication } from './native-application';
import { nativeBiometrics } from './native-biometrics';
import { nativeCacheFolders } from './native-cache-folders';
import { NativeChat } from './native-chat';
import { nativeFiles } from './native-files';
import { nativePayControl } from './native-pay-control';
import { nativePosition } from './native-position';
import { nativePush } from './native-push';
import { nativePreferences, nativeSecureStorage } from './native-storage';
import type { Phone } from './phone';
import type { SharedContent } from './phone-parts';
import type { CryptoProviderConnector } from './token-connector';
import { Vornet } from './vornet-plugin';

/** The phone through its plug-ins. Only a phone loads this file. */
export class NativePhone implements Phone {
  static async connect(tokens: readonly CryptoProviderConnector[]): Promise<() => Phone> {
    const [{ identifier }, { model }, rooted] = await Promise.all([
      Device.getId(),
      Device.getInfo(),
      Vornet.isRooted().then(
        ({ value }) => value,
        () => false,
      ),
    ]);
    return () => new NativePhone({ id: identifier, name: model, rooted }, tokens);
  }

  readonly system = Capacitor.getPlatform() as 'android' | 'ios';

  /** Capacitor takes the requests of the page over, so that no rule about origins holds them back. */
  readonly http = {
    send: (request: HttpRequest<unknown>) =>
      sendFromPhone(this.client, request.clone({ body: nameFilesForPhone(request.body, this.system) })),
  };

  readonly secureStorage = nativeSecureStorage;
  readonly preferences = nativePreferences;
  readonly biometrics = nativeBiometrics;
  readonly push = nativePush;
  readonly chat = new NativeChat();
  readonly payControl = nativePayControl;
  readonly files = nativeFiles;
  readonly cacheFolders = nativeCacheFolders;
  readonly position = nativePosition;
  readonly application = nativeApplication;

  readonly sharing = {
    share: async ({ text, title, files }: SharedContent) => {
      try {
        await Share.share({ text, title, files: files?.map(({ uri }) => uri), dialogTitle: 'Поделиться' });
        return true;
      } catch (error) {
        if ((error as Error).message !== 'Share canceled') {
          throw error;
        }
        return false;
      }
    },
  };

  readonly clipboard = { write: (text: string) => Clipboard.write({ string: text }) };

  readonly scanner = {
    // Loaded on first use: it brings a large scanner for browsers along.
    scan: async () => {
      const { CapacitorBarcodeScanner, CapacitorBarcodeScannerTypeHint } =
        await import('@capacitor/barcode-scanner');
      const hint = CapacitorBarcodeScannerTypeHint.QR_CODE;
      return (await CapacitorBarcodeScanner.scanBarcode({ hint })).ScanResult;
    },
  };

  readonly browser = {
    open: (url: string, target?: string) =>
      target === '_system'
        ? void InAppBrowser.openInExternalBrowser({ url })
        : void InAppBrowser.openInWebView({
            url,
            options: { ...DefaultWebViewOptions, closeButtonText: 'Закрыть' },
          }),
  };

  readonly statusBar = {
    setColor: (color: string) => {
      void StatusBar.setStyle({ style: Style.Dark });
      if (this.system === 'android') {
        // When the phone turns, Capacitor sets the style that it knows itself.
        void SystemBars.setStyle({ style: SystemBarsStyle.Dark, bar: SystemBarType.StatusBar });
      }
      // From Android 15 on these two do nothing: the page reaches under the bar and paints its ground itself.
      void StatusBar.setOverlaysWebView({ overlay: false });
      void StatusBar.setBackgroundColor({ color });
    },
  };

  readonly splashScreen = {
    show: () => void (this.splash = SplashScreen.show({ autoHide: false, fadeInDuration: 0 })),
    // An iPhone ignores this until the splash screen is up, and would then keep it for good.
    hide: () => void this.splash.finally(() => SplashScreen.hide()),
  };

  readonly webCache = { clear: () => Vornet.clearCache() };

  private readonly client = inject(HttpClient);
  /** Ends once the splash screen is up. */
  private splash = Promise.resolve();

  private constructor(
    readonly device: { id: string; name: string; rooted: boolean },
    readonly tokens: readonly CryptoProviderConnector[],
  ) {}
}
