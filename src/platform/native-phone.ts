import { HttpClient, HttpRequest } from '@angular/common/http';
import { inject } from '@angular/core';
import { KeychainAccess, SecureStorage } from '@aparajita/capacitor-secure-storage';
import { FileOpener } from '@capacitor-community/file-opener';
import type { FirebaseMessagingPlugin, Notification } from '@capacitor-firebase/messaging';
import { App, AppState } from '@capacitor/app';
import { Clipboard } from '@capacitor/clipboard';
import {
  Capacitor,
  PluginListenerHandle,
  SystemBarType,
  SystemBars,
  SystemBarsStyle,
  registerPlugin,
} from '@capacitor/core';
import { Device } from '@capacitor/device';
import { FileTransfer, ProgressStatus } from '@capacitor/file-transfer';
import { FileViewer } from '@capacitor/file-viewer';
import { Directory, Filesystem } from '@capacitor/filesystem';
import { DefaultWebViewOptions, InAppBrowser } from '@capacitor/inappbrowser';
import { Preferences } from '@capacitor/preferences';
import { Share } from '@capacitor/share';
import { SplashScreen } from '@capacitor/splash-screen';
import { StatusBar, Style } from '@capacitor/status-bar';
import { Observable, defer, filter, map, merge, pairwise, share, startWith, takeWhile } from 'rxjs';
import { nameFilesForPhone } from './file-names';
import { forgetFormerInstall } from './former-install';
import { sendFromPhone } from './lost-connection';
import type { Phone } from './phone';
import type { Application, Download, PhoneFile, PushNotice, SecureStore, SharedContent } from './phone-parts';
import { hasScreenLock, nativeBiometrics } from './native-biometrics';
import { nativeCacheFolders } from './native-cache-folders';
import { NativeChat } from './native-chat';
import { nativePayControl } from './native-pay-control';
import { nativePosition } from './native-position';
import { waitForToken } from './push-token';
import { toBase64 } from './to-base64';
import type { CryptoProviderConnector } from './token-connector';

/** Stored and downloaded files lie in a folder of their own: the web view keeps its files in the cache, too. */
const storedFiles = { path: 'files', directory: Directory.Cache, recursive: true };
const placeOf = (name: string) => ({ ...storedFiles, path: `${storedFiles.path}/${name}` });

/** Only the phone's side of this plug-in is used. Its own script would bring the push service for browsers along. */
const FirebaseMessaging = registerPlugin<FirebaseMessagingPlugin>('FirebaseMessaging');

/** Our own plug-in. Its native halves are in the folder `phones`. */
export interface VornetPlugin {
  isRooted(): Promise<{ value: boolean }>;
  clearCache(): Promise<void>;
  openSettings(): Promise<void>;
}
const Vornet = registerPlugin<VornetPlugin>('Vornet');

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

  readonly secureStorage = {
    open: async (name: string) => {
      if (!(await hasScreenLock())) {
        throw new Error('Device is not secure');
      }
      await SecureStorage.setDefaultKeychainAccess(KeychainAccess.afterFirstUnlockThisDeviceOnly);
      const store = new NativeStore(`${name}.`);
      await forgetFormerInstall(name, store, this.preferences);
      return store;
    },
  };

  readonly preferences = {
    get: async (key: string) => (await Preferences.get({ key })).value,
    set: (key: string, value: string) => Preferences.set({ key, value }),
    remove: (key: string) => Preferences.remove({ key }),
  };

  readonly biometrics = nativeBiometrics;

  readonly push = {
    isPermitted: async () => (await FirebaseMessaging.checkPermissions()).receive === 'granted',
    askPermission: async () => (await FirebaseMessaging.requestPermissions()).receive === 'granted',
    token: () => waitForToken(FirebaseMessaging.getToken()),
    notices: merge(
      listen<NotificationEvent>((heard) => FirebaseMessaging.addListener('notificationReceived', heard)).pipe(
        map(({ notification }) => toPushNotice(notification, false)),
      ),
      listen<NotificationEvent>((heard) =>
        FirebaseMessaging.addListener('notificationActionPerformed', heard),
      ).pipe(map(({ notification }) => toPushNotice(notification, true))),
    ).pipe(share()),
  };

  readonly chat = new NativeChat();

  readonly payControl = nativePayControl;

  readonly files = {
    download: (url: string, name: string) => downloadFile(url, name),
    store: async (name: string, content: Blob) => {
      const data = await toBase64(content);
      const { uri } = await Filesystem.writeFile({ ...placeOf(name), data });
      return { name, path: name, uri };
    },
    find: (name: string) =>
      Filesystem.stat(placeOf(name)).then(
        ({ uri }) => ({ name, path: name, uri }),
        () => undefined,
      ),
    save: async ({ name }: PhoneFile, folder: string) => {
      const path = `${folder}/${name}`;
      await Filesystem.mkdir({ path: folder, directory: Directory.Documents, recursive: true }).catch(
        () => undefined, // it is there already
      );
      // By its address alone, Android 11 and 12 might give a file only with a right that the app doesn't have.
      const { path: from, directory } = placeOf(name);
      const copy = await Filesystem.copy({ from, directory, to: path, toDirectory: Directory.Documents });
      return { name, path: `Documents/${path}`, uri: copy.uri };
    },
    open: ({ uri }: PhoneFile, contentType?: string) =>
      contentType
        ? FileOpener.open({ filePath: uri, contentType })
        : FileViewer.openDocumentFromLocalPath({ path: uri }),
    clear: () => Filesystem.rmdir(storedFiles).catch(() => undefined), // nothing was stored yet
  };

  readonly cacheFolders = nativeCacheFolders;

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

  readonly position = nativePosition;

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
    show: () => void SplashScreen.show({ autoHide: false }),
    hide: () => void SplashScreen.hide(),
  };

  readonly webCache = { clear: () => Vornet.clearCache() };

  readonly application = {
    ...followUser(this.system),
    back: listen<void>((heard) => App.addListener('backButton', () => heard())),
    exit: () => void (this.system === 'android' && App.exitApp()),
    openSecuritySettings: () => void Vornet.openSettings(),
  };

  private readonly client = inject(HttpClient);

  private constructor(
    readonly device: { id: string; name: string; rooted: boolean },
    readonly tokens: readonly CryptoProviderConnector[],
  ) {}
}

/** Entries of the phone's keychain whose names begin alike. */
class NativeStore implements SecureStore {
  constructor(private readonly prefix: string) {}

  async keys(): Promise<string[]> {
    const keys = await tellFailure(SecureStorage.keys());
    return keys.filter((key) => key.startsWith(this.prefix)).map((key) => key.slice(this.prefix.length));
  }

  get(key: string): Promise<string | null> {
    return tellFailure(SecureStorage.getItem(this.prefix + key));
  }

  set(key: string, value: string): Promise<void> {
    return tellFailure(SecureStorage.setItem(this.prefix + key, value));
  }

  remove(key: string): Promise<void> {
    return tellFailure(SecureStorage.removeItem(this.prefix + key));
  }

  async clear(): Promise<void> {
    await Promise.all((await this.keys()).map((key) => this.remove(key)));
  }
}

/** The user reads why the keychain failed: its own words are English, and name a class or a number. */
function tellFailure<T>(access: Promise<T>): Promise<T> {
  return access.catch((cause: unknown) => {
    throw new Error(
      'Защищённое хранилище телефона не отвечает. Перезапустите телефон и попробуйте ещё раз.',
      {
        cause,
      },
    );
  });
}

interface NotificationEvent {
  notification: Notification;
}

function toPushNotice({ id, title, body, data }: Notification, isTapped: boolean): PushNotice {
  return { id, title, body, ...(data as object), isTapped };
}

/**
 * When the user leaves the app and returns. Android also pauses it while the system asks something, and tells only by a
 * change of state that another app covers it. iOS changes its state for less, such as Face ID.
 */
function followUser(system: 'android' | 'ios'): Pick<Application, 'paused' | 'resumed'> {
  const paused = listen<void>((heard) => App.addListener('pause', heard));
  const resumed = listen<void>((heard) => App.addListener('resume', heard));
  if (system === 'ios') {
    return { paused, resumed };
  }
  const changes = merge(
    paused.pipe(map(() => 'paused')),
    listen<AppState>((heard) => App.addListener('appStateChange', heard)).pipe(
      filter(({ isActive }) => !isActive),
      map(() => 'left'),
    ),
    resumed.pipe(map(() => 'present')),
  ).pipe(startWith('present'), pairwise(), share());
  const when = (isMeant: (before: string, now: string) => boolean) =>
    changes.pipe(
      filter(([before, now]) => isMeant(before, now)),
      map(() => undefined),
    );
  return {
    paused: when((_, now) => now === 'left'),
    resumed: when((before, now) => now === 'present' && before !== 'paused'),
  };
}

function downloadFile(url: string, name: string): Observable<Download> {
  const progress = listen<ProgressStatus>((heard) => FileTransfer.addListener('progress', heard)).pipe(
    filter((status) => status.url === url),
    map(({ bytes, contentLength, lengthComputable }) => ({
      loaded: bytes,
      total: lengthComputable ? contentLength : 0,
    })),
  );
  const file = defer(async (): Promise<Download> => {
    await Filesystem.mkdir(storedFiles).catch(() => undefined); // it is there already
    const { uri } = await Filesystem.getUri(placeOf(name));
    await FileTransfer.downloadFile({ url, path: uri, progress: true });
    const { size } = await Filesystem.stat(placeOf(name));
    return { loaded: size, total: size, file: { name, path: name, uri } };
  });
  return merge(progress, file).pipe(takeWhile((download: Download) => !download.file, true));
}

function listen<T>(add: (heard: (event: T) => void) => Promise<PluginListenerHandle>): Observable<T> {
  return new Observable((subscriber) => {
    const listener = add((event) => subscriber.next(event));
    return () => void listener.then((handle) => handle.remove());
  });
}
