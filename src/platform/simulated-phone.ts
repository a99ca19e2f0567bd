import { HttpClient, HttpRequest } from '@angular/common/http';
import { inject } from '@angular/core';
import { BehaviorSubject, Subject, defer, filter, firstValueFrom, merge } from 'rxjs';
import { BiometricsError } from './biometrics-error';
import { BrowserPhone, downloadFile } from './browser-phone';
import { sendFromPhone } from './lost-connection';
import type { Phone } from './phone';
import type { PhoneFile, PushNotice, SecureStore } from './phone-parts';
import { Coordinates, PositionError } from './position';
import { SimulatedCacheFolders } from './simulated-cache-folders';
import { SimulatedChat } from './simulated-chat';
import { SimulatedContainers } from './simulated-containers';
import { SimulatedPayControl } from './simulated-pay-control';
import { SimulatedToken } from './simulated-token';

/** What somebody at the keyboard, or a test, does with the simulated phone: `window.phone.pause()`. */
export interface PhoneControls {
  pause(): void;
  resume(): void;
  back(): void;
  push(notice: PushNotice): void;
  /** What its owner answers when the app asks to show notices. */
  permitsNotices: boolean;
  /** Without a screen lock a phone keeps no secrets. */
  screenLock: boolean;
  /** What the phone can check. */
  biometrics: 'finger' | 'face' | null;
  /** Waits until the phone asks for the finger or face, then lets it pass or not. */
  answerBiometrics(isAccepted: boolean): Promise<void>;
  /** Waits until the scanner is open, then holds a code before it. */
  scan(text: string): Promise<void>;
  /** Plugs the USB token in, or pulls it out. */
  plugToken(isPlugged: boolean): void;
  /** What the user saved, opened or shared; `uri` gives the content to `fetch`. */
  readonly files: (PhoneFile & { action: 'saved' | 'opened' | 'shared' })[];
  /** The names of the files that the app keeps for itself. */
  cache: string[];
  clipboard: string;
  /** Where the phone is; null when its owner doesn't let the app know. */
  position: Coordinates | null;
  /** The text that was last handed to the share sheet. */
  sharedText: string;
  /** Makes it a new phone, on which the app was never opened. */
  erase(): void;
}

/** Milliseconds between two questions for notices. */
const noticeInterval = 500;

/** A phone in the browser, for development and tests. What it keeps survives a reload, which is a cold start. */
export class SimulatedPhone extends BrowserPhone {
  /** The phone that the address asked for ("?phone=android") since the tab was opened. */
  static find(): (() => Phone) | undefined {
    const system = new URLSearchParams(location.search).get('phone') ?? sessionStorage.getItem('phone');
    sessionStorage.setItem('phone', system ?? '');
    return system === 'android' || system === 'ios' ? () => new SimulatedPhone(system) : undefined;
  }

  override readonly device = {
    id: kept('id', Math.random().toString(36).slice(2)),
    name: 'Simulated phone',
    rooted: false,
  };
  override readonly http;
  override readonly secureStorage = {
    open: async (name: string) => {
      if (!this.controls.screenLock) {
        throw new Error('Device is not secure');
      }
      return new KeptStore(`${name}.`);
    },
  };

  override readonly position = {
    current: async () => this.controls.position ?? Promise.reject(new PositionError('denied')),
  };

  override readonly biometrics = {
    available: async () => {
      if (!this.controls.biometrics) {
        throw new BiometricsError('BIOMETRIC_NOT_ENROLLED');
      }
      return this.controls.biometrics;
    },
    confirm: async () => {
      if (!(await this.finger.ask())) {
        throw new BiometricsError('BIOMETRIC_DISMISSED');
      }
    },
  };

  private readonly notices = new Subject<PushNotice>();
  /** Notices kept until the app listens, like the one that was tapped to open the app. */
  private readonly unheard: PushNotice[] = [];
  private noticePoll?: ReturnType<typeof setInterval>;
  private readonly pushToken = `push-token-of-${this.device.id}`;
  override readonly push = {
    isPermitted: async () => this.controls.permitsNotices,
    askPermission: async () => this.controls.permitsNotices,
    token: async () => {
      keep('hasPushToken', true);
      this.followNotices();
      return this.pushToken;
    },
    notices: defer(() => merge(this.unheard.splice(0), this.notices)),
  };

  override readonly chat = new SimulatedChat();

  override readonly payControl = new SimulatedPayControl(this.device.id);

  override readonly tokens = [new SimulatedToken(), new SimulatedContainers()];

  readonly cacheFolders = new SimulatedCacheFolders();

  private readonly storedFiles = new Map<string, PhoneFile>();
  override readonly files = {
    download: (url: string, name: string) => downloadFile(this.client, url, name),
    store: async (name: string, content: Blob) => {
      this.controls.cache = [...this.controls.cache, name];
      const file = { name, path: name, uri: URL.createObjectURL(content) };
      this.storedFiles.set(name, file);
      return file;
    },
    find: async (name: string) =>
      this.controls.cache.includes(name) ? this.storedFiles.get(name) : undefined,
    save: async (file: PhoneFile, folder: string) => {
      const copy = { ...file, path: `Documents/${folder}/${file.name}` };
      this.controls.files.push({ ...copy, action: 'saved' });
      return copy;
    },
    open: async (file: PhoneFile) => void this.controls.files.push({ ...file, action: 'opened' }),
    clear: async () => void (this.controls.cache = []),
  };

  override readonly sharing = {
    share: async ({ files = [], text = '' }: { files?: PhoneFile[]; text?: string }) => {
      this.controls.files.push(...files.map((file) => ({ ...file, action: 'shared' as const })));
      this.controls.sharedText = text;
      return true;
    },
  };

  override readonly clipboard = {
    write: async (text: string) => {
      this.controls.clipboard = text;
    },
  };

  private readonly code = new Question<string>();
  override readonly scanner = { scan: () => this.code.ask() };

  private readonly paused = new Subject<void>();
  private readonly resumed = new Subject<void>();
  private readonly back = new Subject<void>();
  override readonly application = {
    paused: this.paused,
    resumed: this.resumed,
    back: this.back,
    exit: () => location.replace('about:blank'),
    openSecuritySettings: () => undefined,
  };

  private readonly finger = new Question<boolean>();
  private readonly controls: PhoneControls = {
    pause: () => this.paused.next(),
    resume: () => this.resumed.next(),
    back: () => this.back.next(),
    push: (notice) => this.bring(notice),
    get permitsNotices() {
      return kept('permitsNotices', true);
    },
    set permitsNotices(isPermitted) {
      keep('permitsNotices', isPermitted);
    },
    get screenLock() {
      return kept('screenLock', true);
    },
    set screenLock(isSet) {
      keep('screenLock', isSet);
    },
    get biometrics() {
      return kept<PhoneControls['biometrics']>('biometrics', 'finger');
    },
    set biometrics(kind) {
      keep('biometrics', kind);
    },
    answerBiometrics: (isAccepted) => this.finger.answer(isAccepted),
    scan: (text) => this.code.answer(text),
    plugToken: (isPlugged) => (this.tokens[0].isPlugged = isPlugged),
    files: [],
    position: { latitude: 44.9521, longitude: 34.1024 },
    get cache() {
      return kept<string[]>('cache', []);
    },
    set cache(names) {
      keep('cache', names);
    },
    clipboard: '',
    sharedText: '',
    erase: () => {
      localStorage.clear();
      location.reload();
    },
  };

  private constructor(override readonly system: 'android' | 'ios') {
    const client = inject(HttpClient);
    super(client);
    this.http = { send: (request: HttpRequest<unknown>) => sendFromPhone(client, request) };
    Object.assign(window, { phone: this.controls });
    if (kept('hasPushToken', false)) {
      this.followNotices();
    }
  }

  /** Brings the stand-in bank's notices for this phone, as a push service does once it has given a token. */
  private followNotices(): void {
    this.noticePoll ??= setInterval(() => void this.fetchNotices(), noticeInterval);
  }

  private async fetchNotices(): Promise<void> {
    const answer = await fetch(`/bank/notices?token=${this.pushToken}`).catch(() => undefined);
    const notices = answer?.ok ? ((await answer.json()) as PushNotice[]) : [];
    notices.forEach((notice) => this.bring(notice));
  }

  private bring(notice: PushNotice): void {
    if (this.notices.observed) {
      this.notices.next(notice);
    } else {
      this.unheard.push(notice);
    }
  }
}

/** Something that the phone asks its user; the two may come in either order. */
class Question<T> {
  private readonly asked = new BehaviorSubject<((answer: T) => void) | null>(null);

  async ask(): Promise<T> {
    const answer = await new Promise<T>((resolve) => this.asked.next(resolve));
    this.asked.next(null);
    return answer;
  }

  async answer(answer: T): Promise<void> {
    const reply = await firstValueFrom(this.asked.pipe(filter((reply) => !!reply)));
    reply(answer);
  }
}

class KeptStore implements SecureStore {
  constructor(private readonly prefix: string) {}

  async keys(): Promise<string[]> {
    return Object.keys(localStorage)
      .filter((key) => key.startsWith(this.prefix))
      .map((key) => key.slice(this.prefix.length));
  }

  async get(key: string): Promise<string | null> {
    return localStorage.getItem(this.prefix + key);
  }

  async set(key: string, value: string): Promise<void> {
    localStorage.setItem(this.prefix + key, value);
  }

  async remove(key: string): Promise<void> {
    localStorage.removeItem(this.prefix + key);
  }

  async clear(): Promise<void> {
    (await this.keys()).forEach((key) => localStorage.removeItem(this.prefix + key));
  }
}

function keep(name: string, value: unknown): void {
  localStorage.setItem(`phone.${name}`, JSON.stringify(value));
}

/** What was kept under this name; the first time, the given value is. */
function kept<T>(name: string, first: T): T {
  const text = localStorage.getItem(`phone.${name}`);
  if (text === null) {
    keep(name, first);
  }
  return text === null ? first : (JSON.parse(text) as T);
}
