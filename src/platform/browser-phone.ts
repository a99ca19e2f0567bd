import { HttpClient, HttpEventType, HttpRequest, HttpResponse } from '@angular/common/http';
import { EMPTY, NEVER, Observable, concatMap, filter } from 'rxjs';
import { BiometricsError } from './biometrics-error';
import { Chat, noChat } from './chat';
import { MemoryStore } from './memory-store';
import type {
  Application,
  Biometrics,
  Device,
  Download,
  Files,
  Http,
  PayControl,
  PhoneSystem,
  PhoneFile,
  Push,
  Scanner,
  SecureStorage,
  Sharing,
} from './phone-parts';
import { Position, pagePosition } from './position';
import type { CryptoProviderConnector } from './token-connector';

/**
 * Files that a browser shows without running anything in them: what runs in a tab of ours could act as the app. A text
 * is saved: it would lose its name in a tab, and mostly another program waits for it.
 */
const harmlessTypes = /^(application\/pdf|image\/(png|jpeg|gif|webp|bmp))\b/;

/** The app in a browser: what only a phone has does nothing or says that it isn't there. */
export class BrowserPhone {
  private readonly secrets = new MemoryStore();
  /** The stored files with their media types, the latest first. */
  private readonly stored: (PhoneFile & { type: string })[] = [];

  readonly system: PhoneSystem = 'web';
  readonly device: Device = {
    id: '00000000-0000-4000-8000-000000000002',
    name: 'null-device2',
    rooted: false,
  };
  readonly http: Http;

  /** Secrets are never written to the browser's storage: each reload needs a new login. */
  readonly secureStorage: SecureStorage = { open: async () => this.secrets };

  readonly preferences = {
    get: async (key: string) => localStorage.getItem(key),
    set: async (key: string, value: string) => localStorage.setItem(key, value),
    remove: async (key: string) => localStorage.removeItem(key),
  };

  readonly biometrics: Biometrics = {
    available: () => Promise.reject(new BiometricsError('BIOMETRIC_UNAVAILABLE')),
    confirm: () => Promise.reject(new BiometricsError('BIOMETRIC_UNAVAILABLE')),
  };

  readonly push: Push = {
    isPermitted: async () => false,
    askPermission: async () => false,
    token: async () => '',
    notices: EMPTY,
  };

  readonly chat: Chat = noChat;

  readonly payControl: PayControl = {
    run: () => Promise.reject(new Error('A browser has no PayControl')),
  };

  readonly tokens: readonly CryptoProviderConnector[] = [];

  readonly files: Files = {
    download: (url, name) => downloadFile(this.client, url, name),
    store: async (name, content) => {
      const file = { name, path: name, uri: URL.createObjectURL(content) };
      this.stored.unshift({ ...file, type: content.type });
      return file;
    },
    find: async (name) => this.stored.find((file) => file.name === name),
    save: async (file) => {
      saveWithBrowser(file);
      return file;
    },
    open: async (file) => {
      const type = this.stored.find(({ uri }) => uri === file.uri)?.type ?? '';
      if (!harmlessTypes.test(type) || !window.open(file.uri)) {
        saveWithBrowser(file);
      }
    },
    clear: async () => this.stored.splice(0).forEach(({ uri }) => URL.revokeObjectURL(uri)),
  };

  readonly sharing: Sharing = {
    share: async ({ text, title }) =>
      navigator.share({ text, title }).then(
        () => true,
        (error: Error) => (error.name === 'AbortError' ? false : Promise.reject(error)),
      ),
  };
  readonly clipboard = { write: (text: string) => navigator.clipboard.writeText(text) };
  readonly scanner: Scanner = { scan: () => Promise.reject(new Error('A browser has no scanner')) };
  readonly position: Position = pagePosition;
  readonly browser = {
    open: (url: string, target = '_blank') => void window.open(url, target, 'noopener'),
  };
  readonly statusBar = { setColor: () => undefined };
  readonly splashScreen = { show: () => undefined, hide: () => undefined };
  readonly webCache = { clear: async () => undefined };
  readonly application: Application = {
    paused: NEVER,
    resumed: NEVER,
    back: NEVER,
    exit: () => undefined,
    openSecuritySettings: () => undefined,
  };

  constructor(protected readonly client: HttpClient) {
    this.http = { send: (request: HttpRequest<unknown>) => sendFromPage(client, request) };
  }
}

/** Sends a request the way every web page does. */
export function sendFromPage(
  client: HttpClient,
  request: HttpRequest<unknown>,
): Observable<HttpResponse<unknown>> {
  return client.request(request).pipe(filter((event) => event instanceof HttpResponse));
}

/** Fetches a file into the page's memory. */
export function downloadFile(client: HttpClient, url: string, name: string): Observable<Download> {
  return client.get(url, { responseType: 'blob', observe: 'events', reportProgress: true }).pipe(
    concatMap((event): Download[] => {
      if (event.type === HttpEventType.DownloadProgress) {
        return [{ loaded: event.loaded, total: event.total ?? 0 }];
      }
      if (event instanceof HttpResponse && event.body) {
        const { size } = event.body;
        return [
          { loaded: size, total: size, file: { name, path: name, uri: URL.createObjectURL(event.body) } },
        ];
      }
      return [];
    }),
  );
}

function saveWithBrowser(file: PhoneFile): void {
  const link = document.createElement('a');
  link.href = file.uri;
  link.download = file.name;
  link.click();
}
