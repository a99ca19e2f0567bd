import type { PhoneFile, PushNotice } from '../phone-parts';
import type { Coordinates } from '../position';
import { deliverNotice } from './deliver-notice';
import type { Foreground } from './foreground';
import type { NativeSide } from './native-side';
import type { PhoneFiles } from './phone-files';
import { Question } from './question';
import { Shelf } from './shelf';
import type { SimulatedToken } from './token';

/** An entry of the keychain. */
export interface Secret {
  data: string;
  access: number;
}

/** What somebody at the keyboard, or a test, does with the simulated phone: `window.phone.pause()`. */
export class PhoneControls {
  private readonly settings = new Shelf<unknown>('setting');
  readonly finger = new Question<boolean | 'weak face'>();
  readonly code = new Question<string>();

  /** What the user saved, opened or shared; `uri` gives the content to `fetch`. */
  readonly files: (PhoneFile & { action: 'saved' | 'opened' | 'shared' })[] = [];
  clipboard = '';
  /** The phone itself shows it first. */
  splashScreen: 'coming' | 'up' | 'gone' = 'up';
  /** Where the phone is; null when its owner doesn't let the app know. */
  position: Coordinates | null = { latitude: 44.9521, longitude: 34.1024 };
  /** False when its owner lets the app write nothing into their folders: up to Android 10 it asks for that. */
  permitsFiles = true;
  /** Documents that the app saved before it was installed anew: from Android 11 on it neither sees nor replaces them. */
  formerDocuments: string[] = [];
  /** The text that was last handed to the share sheet. */
  sharedText = '';

  constructor(
    private readonly native: NativeSide,
    private readonly foreground: Foreground,
    private readonly stored: PhoneFiles,
    private readonly token: SimulatedToken,
  ) {}

  pause(): void {
    this.foreground.leave();
  }

  resume(): void {
    this.foreground.comeBack();
  }

  /** The phone's own back button; iOS has none. */
  back(): void {
    if (this.native.system === 'android' && this.native.isHeard('App', 'backButton')) {
      this.native.notify('App', 'backButton', { canGoBack: true }, true);
      this.native.triggerEvent('backbutton');
    }
  }

  push(notice: PushNotice): void {
    deliverNotice(this.native, notice);
  }

  /** What its owner answers when the app asks to show notices. */
  get permitsNotices(): boolean {
    return this.recall('permitsNotices', true);
  }
  set permitsNotices(isPermitted: boolean) {
    this.settings.set('permitsNotices', isPermitted);
  }

  /** Without a screen lock a phone keeps no secrets. */
  get screenLock(): boolean {
    return this.recall('screenLock', true);
  }
  set screenLock(isSet: boolean) {
    this.settings.set('screenLock', isSet);
  }

  /** False when its key store fails, as that of some phones does at times. */
  get keepsSecrets(): boolean {
    return this.recall('keepsSecrets', true);
  }
  set keepsSecrets(isKeeping: boolean) {
    this.settings.set('keepsSecrets', isKeeping);
  }

  /** What the phone can check. Android trusts only some phones with a face, and calls the check of others weak. */
  get biometrics(): 'finger' | 'face' | 'weak face' | null {
    return this.recall<'finger' | 'face' | 'weak face' | null>('biometrics', 'finger');
  }
  set biometrics(kind: 'finger' | 'face' | 'weak face' | null) {
    this.settings.set('biometrics', kind);
  }

  /** Waits until the phone asks for the finger or face, then lets it pass or not. */
  answerBiometrics(isAccepted: boolean | 'weak face'): Promise<void> {
    return this.finger.answer(isAccepted);
  }

  /** Waits until the scanner is open, then holds a code before it. */
  scan(text: string): Promise<void> {
    return this.code.answer(text);
  }

  /** Plugs the USB token in, or pulls it out. */
  plugToken(isPlugged: boolean): void {
    this.token.isPlugged = isPlugged;
  }

  /** Lets the USB token take so many ms before it says whether it wants its PIN. */
  slowToken(delay: number): void {
    this.token.delay = delay;
  }

  /** The USB token was asked, and hasn't answered yet. */
  get isTokenWaking(): boolean {
    return this.token.isWaking;
  }

  /** The names of the files that the app keeps for itself. */
  get cache(): string[] {
    return this.stored.list(cacheFolder).map((path) => path.slice(cacheFolder.length + 1));
  }
  set cache(names: string[]) {
    this.stored.list(cacheFolder).forEach((path) => void this.stored.remove(path));
    names.forEach((name) => void this.stored.write(`${cacheFolder}/${name}`, ''));
  }

  /** What its keychain holds. A backup takes an entry along unless it is for this device only. */
  get secrets(): { name: string; isInBackup: boolean }[] {
    const secrets = new Shelf<Secret>('secret');
    return secrets.names.map((name) => ({
      name,
      isInBackup: this.native.system === 'ios' && !thisDeviceOnly.includes(secrets.get(name)!.access),
    }));
  }

  /** Makes it a new phone, on which the app was never opened. */
  async erase(): Promise<void> {
    await this.stored.clear();
    localStorage.clear();
    location.reload();
  }

  private recall<T>(name: string, first: T): T {
    const value = this.settings.get(name) as T | undefined;
    return value === undefined ? first : value;
  }
}

const cacheFolder = '/CACHE/files';
/** As the plug-in numbers an entry's access. */
const thisDeviceOnly = [1, 3, 4];
