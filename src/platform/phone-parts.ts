import { HttpRequest, HttpResponse } from '@angular/common/http';
import { Observable } from 'rxjs';

export type PhoneSystem = 'android' | 'ios' | 'web';

/** Which phone this is. All browsers have the same record. */
export interface Device {
  readonly id: string;
  readonly name: string;
  /** Rooted or jailbroken. */
  readonly rooted: boolean;
}

export interface Http {
  /**
   * Delivers the answer, or fails with Angular's `HttpErrorResponse`. A phone's own client gives a lost
   * connection one of the `lostConnectionStatuses`; a browser gives 0.
   */
  send(request: HttpRequest<unknown>): Observable<HttpResponse<unknown>>;
}

export interface SecureStorage {
  /** Opens the store of this name. Fails with the message "Device is not secure" without a screen lock. */
  open(name: string): Promise<SecureStore>;
}

export interface SecureStore {
  keys(): Promise<string[]>;
  get(key: string): Promise<string | null>;
  set(key: string, value: string): Promise<void>;
  remove(key: string): Promise<void>;
  clear(): Promise<void>;
}

/** Small values that outlive the app's run and are no secret. */
export interface Preferences {
  get(key: string): Promise<string | null>;
  set(key: string, value: string): Promise<void>;
  remove(key: string): Promise<void>;
}

export interface Biometrics {
  /** What the phone can check now; fails with a `BiometricsError` when it can't. */
  available(): Promise<'finger' | 'face' | 'biometric'>;
  /** Asks for the finger or the face; fails with a `BiometricsError` when it isn't accepted. */
  confirm(texts: BiometricTexts): Promise<void>;
}

/** What the phone's own dialog says. */
export interface BiometricTexts {
  title?: string;
  subtitle?: string;
  description?: string;
  localizedReason?: string;
  localizedFallbackTitle?: string;
  cancelButtonTitle?: string;
}

export interface Push {
  isPermitted(): Promise<boolean>;
  /** Shows the system's question and gives the answer. */
  askPermission(): Promise<boolean>;
  /** The phone's address for push notices; empty, and no failure, as long as the push service has given none. */
  token(): Promise<string>;
  /** Notices as they arrive, and those that the user opens, the one that started the app included. */
  readonly notices: Observable<PushNotice>;
}

export interface PushNotice {
  id?: string;
  title?: string;
  body?: string;
  type?: string;
  code?: string;
  sent_time?: string;
  /** The user opened it; otherwise it arrived while the app was running. */
  isTapped?: boolean;
}

/** The phone's store of PayControl keys: they never leave it, and confirm there what the bank asks. */
export interface PayControl {
  /** Runs one of the plug-in's actions and gives its answer. */
  run(action: string, ...args: unknown[]): Promise<unknown>;
}

export interface PhoneFile {
  readonly name: string;
  /** The place as the user knows it. */
  readonly path: string;
  /** The address for `open` and `share`. */
  readonly uri: string;
}

export interface Download {
  loaded: number;
  /** How many bytes there are; 0 as long as the server hasn't said. */
  total: number;
  /** Present when the download is complete. */
  file?: PhoneFile;
}

export interface Files {
  /** Fetches a large file to where `store` keeps its files, and tells on the way how much is there. */
  download(url: string, name: string): Observable<Download>;
  /** Keeps a file where `save`, `open` and `share` find it, until `clear` or until the phone needs the space. */
  store(name: string, content: Blob): Promise<PhoneFile>;
  /** What `store` has kept under this name, if it is still there. */
  find(name: string): Promise<PhoneFile | undefined>;
  /**
   * Copies it into a folder that the user can open and gives the copy. The phone may ask them first: after a no it fails
   * with a `FilesRefusedError`.
   */
  save(file: PhoneFile, folder: string): Promise<PhoneFile>;
  /**
   * Opens it with another app, chosen by the media type or else by the name; fails when there is none for it.
   * A browser saves what it can't show safely.
   */
  open(file: PhoneFile, type?: string): Promise<void>;
  /** Deletes all that was stored or downloaded. The copies that the user saved stay. */
  clear(): Promise<void>;
}

export interface CachedFile {
  readonly name: string;
  /** In bytes. */
  readonly size: number;
  /** When it was written, in ms since 1970. */
  readonly modificationTime: number;
  /** The address from which a page can show it. */
  readonly url: string;
}

/** Folders of files that the app can fetch again. They outlive its run, until the phone needs the space. */
export interface CacheFolders {
  /** The files of a folder; none for one that isn't there. */
  list(folder: string): Promise<CachedFile[]>;
  find(folder: string, name: string): Promise<CachedFile | undefined>;
  /** Makes the folder if need be. */
  write(folder: string, name: string, content: Blob): Promise<CachedFile>;
  /** The content in Base64. */
  read(folder: string, name: string): Promise<string>;
  remove(folder: string, name: string): Promise<void>;
  /** Deletes this folder, or all of them. */
  clear(folder?: string): Promise<void>;
}

export interface Sharing {
  /** Shows the system's share sheet and ends when it closes: with false if the user chose nothing. */
  share(content: SharedContent): Promise<boolean>;
}

export interface SharedContent {
  title?: string;
  text?: string;
  files?: PhoneFile[];
}

export interface Clipboard {
  write(text: string): Promise<void>;
}

export interface Scanner {
  /** The text of the code that the user holds before the camera; fails when the user goes back. */
  scan(): Promise<string>;
}

export interface Browser {
  /** Shows a page inside the app, with the target "_system" in the phone's browser; in a browser on a new tab. */
  open(url: string, target?: string): void;
}

export interface StatusBar {
  /** Gives the bar light icons on this dark colour ("#333E48"). */
  setColor(color: string): void;
}

export interface SplashScreen {
  show(): void;
  hide(): void;
}

export interface WebCache {
  clear(): Promise<void>;
}

/** The app as the phone sees it. */
export interface Application {
  /** The user went to another app or locked the phone. */
  readonly paused: Observable<void>;
  readonly resumed: Observable<void>;
  /** Android's own back button. */
  readonly back: Observable<void>;
  /** Closes the app; iOS lets no app do that. */
  exit(): void;
  /** Opens the phone's settings where fingers and faces are enrolled. */
  openSecuritySettings(): void;
}
