import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { BrowserPhone } from './browser-phone';
import type { Chat } from './chat';
import type {
  Application,
  Biometrics,
  Browser,
  CacheFolders,
  Clipboard,
  Device,
  Files,
  Http,
  PayControl,
  PhoneSystem,
  Preferences,
  Push,
  Scanner,
  SecureStorage,
  Sharing,
  SplashScreen,
  StatusBar,
  WebCache,
} from './phone-parts';
import type { Position } from './position';
import type { CryptoProviderConnector } from './token-connector';

/**
 * What the app gets from the phone that it runs on; in a browser, the nearest thing that a browser offers.
 * `const phone = inject(Phone); phone.clipboard.write(text)`
 */
@Injectable({ providedIn: 'root', useFactory: (): Phone => new BrowserPhone(inject(HttpClient)) })
export abstract class Phone {
  /** "web" when the app runs in a browser. */
  abstract readonly system: PhoneSystem;
  abstract readonly device: Device;

  abstract readonly http: Http;
  abstract readonly secureStorage: SecureStorage;
  abstract readonly preferences: Preferences;
  abstract readonly biometrics: Biometrics;
  abstract readonly push: Push;
  abstract readonly chat: Chat;
  abstract readonly payControl: PayControl;
  /** One for each kind of USB token that the phone can drive. */
  abstract readonly tokens: readonly CryptoProviderConnector[];
  abstract readonly files: Files;
  /** A browser has none. */
  abstract readonly cacheFolders?: CacheFolders;
  abstract readonly sharing: Sharing;
  abstract readonly clipboard: Clipboard;
  abstract readonly scanner: Scanner;
  abstract readonly position: Position;
  abstract readonly browser: Browser;
  abstract readonly statusBar: StatusBar;
  abstract readonly splashScreen: SplashScreen;
  abstract readonly webCache: WebCache;
  abstract readonly application: Application;
}
