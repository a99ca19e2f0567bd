import { TestBed } from '@angular/core/testing';
import { Subject, from, of, throwError } from 'rxjs';
import { ErrorModel } from '@/core/http';
import { CabinetEntry, UnlockKind, UserCredentials, UserCredentialsService } from '@/core/session';
import { SigningSettings } from '@/core/settings';
import { Phone } from '@/platform';
import { CryptoCertificate, CryptoLibService } from '@/signing/certificates';
import { CodeDialogService, CodeRequest } from '@/signing/confirmation';
import { PayControlCertificateInfo } from './pay-control-certificate-info';
import { PayControlKeyManagerService } from './pay-control-key-manager-service';
import { PayControlService } from './pay-control-service';

/** A phone, its user and the bank, as far as they have to do with the user's key. */
class World {
  /** The passwords in the phone's store by the user's id at PayControl. */
  keys: Record<string, string> = {};
  stored: UserCredentials = {};
  certificates = [new CryptoCertificate({ id: '12', cryptoTypeCode: 'PAYCONTROL' })];
  codeType = 'DEVICE_ID';
  /** What the user types when the bank has sent a code; nothing to give up. */
  typed?: string;
  /** The password by which the bank was asked for the key. */
  asked?: string;
  wasAskedForNotices = false;
  readonly entries = new Subject<UnlockKind>();

  readonly manager: PayControlKeyManagerService;

  constructor(given: Partial<World> = {}) {
    Object.assign(this, given);
    const phone = {
      system: 'android',
      device: { id: 'device' },
      push: {
        isPermitted: async () => false,
        askPermission: async () => (this.wasAskedForNotices = true),
        token: async () => 'token',
      },
      payControl: {
        run: async (action: string, _debug: boolean, ...args: string[]) => this.run(action, args),
      },
    };
    const credentials = {
      get: () => of(this.stored),
      // Object.assign also copies undefined values, which is how the manager's update with an
      // undefined password and user id clears the stored access.
      update: (changes: UserCredentials) => of(Object.assign(this.stored, changes)),
    };
    const bank = {
      getPayControlCertInfo: () => of(new PayControlCertificateInfo({ payControlUserId: 'anna' })),
      getPayControlUserInfo: () => of(undefined),
      getPayControlKeyInfoType: () => of(this.codeType),
      // Records the code and answers with 'anna' as the key itself. The manager passes that text
      // to keyReg as the first argument, so the new password lands in keys under the user's id.
      getPayControlKeyInfo: ({ code }: { code: string }) => of((this.asked = code) && 'anna'),
    };
    const dialog = {
      // Typed text goes through the manager's own check, which downloads the key with it. Without
      // any, false makes onKey stop before it registers a key.
      ask: ({ check, model }: CodeRequest) =>
        this.typed ? check(Object.assign(model, { Input: this.typed })) : of(false),
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: Phone, useValue: phone },
        { provide: UserCredentialsService, useValue: credentials },
        { provide: CabinetEntry, useValue: { onEnter: this.entries } },
        { provide: CryptoLibService, useValue: { getCryptoServicesList: () => this.list() } },
        { provide: PayControlService, useValue: bank },
        { provide: CodeDialogService, useValue: dialog },
      ],
    });
    this.manager = TestBed.inject(PayControlKeyManagerService);
    // A Subject replays nothing, so the manager has to subscribe before enter sends a kind.
    this.manager.start();
  }

  /**
   * The outer brackets make the whole array one emission; without them the certificates would come
   * one by one and the manager would search the first as if it were the list.
   */
  list = () => from([this.certificates]);

  /** Whether signing offers PayControl once the user is in the cabinet. */
  async enter(kind: UnlockKind): Promise<boolean> {
    // Starts from the opposite of what the manager has to prove: offered before a login, so that
    // false means it hid PayControl, and hidden before a PIN or a return, so that true means it
    // found the key.
    SigningSettings.setOptions({ base: { hidePaycontrolSerts: kind !== 'newPin' } });
    this.entries.next(kind);
    await new Promise((resolve) => setTimeout(resolve));
    // The manager doesn't hand out the promise of its check, so the test has to wait it out. The
    // code dialog is imported on demand: the first timeout gets as far as that import, and the
    // last lets the download and registration behind it finish.
    await vi.dynamicImportSettled();
    await new Promise((resolve) => setTimeout(resolve));
    return !SigningSettings.Instance.Base.HidePaycontrolSerts;
  }

  private run(action: string, [first, second]: string[]): unknown {
    switch (action) {
      case 'keyReg':
        this.keys[first] = JSON.parse(second).keyPassword;
        return undefined;
      case 'countKeysInStore':
        return Object.keys(this.keys).length;
      case 'checkUserKey':
        // The plug-in service passes the password first and the user id second, and compares the
        // answer as text.
        return `${this.keys[second] === first}`;
      case 'deleteUserKey':
        delete this.keys[first];
        return undefined;
      default:
        return undefined;
    }
  }
}

const access = (payControlKeyPassword: string, payControlUserId = 'anna') => ({
  payControlKeyPassword,
  payControlUserId,
});

describe('after a login with the password', () => {
  // With boris stored, the bank's certificate names anna, so the manager stores 'device' for anna,
  // finds no such key and fetches one; the key of boris stays. With only anna's key there and
  // nothing stored, the same guess of 'device' fits at once, and the bank is never asked for a
  // key.
  it.each<[string, Partial<World>, { asked?: string; keys: object; isOffered: boolean }]>([
    [
      'fetches the key with the id of the phone',
      {},
      { asked: 'device', keys: { anna: 'device' }, isOffered: true },
    ],
    [
      'fetches the key with the code that the user types',
      { codeType: 'NOTIFY', typed: '123456' },
      { asked: '123456', keys: { anna: '123456' }, isOffered: true },
    ],
    [
      'does without the key when the user types no code',
      { codeType: 'NOTIFY' },
      { keys: {}, isOffered: false },
    ],
    [
      'uses the key that is there',
      { keys: { anna: 'device' } },
      { keys: { anna: 'device' }, isOffered: true },
    ],
    [
      'fetches a key of its own for another user',
      { keys: { boris: '1' }, stored: access('1', 'boris') },
      { asked: 'device', keys: { boris: '1', anna: 'device' }, isOffered: true },
    ],
    ['has none without a certificate', { certificates: [] }, { keys: {}, isOffered: false }],
  ])('%s', async (_, given, { asked, keys, isOffered }) => {
    const world = new World(given);
    expect(await world.enter('newPin')).toBe(isOffered);
    expect(world.keys).toEqual(keys);
    expect(world.asked).toBe(asked);
    // Permission for notices is asked for only once a key has been downloaded, just before its
    // registration.
    expect(world.wasAskedForNotices).toBe(!!asked);
  });

  it('forgets what opened the key when the certificate is gone', async () => {
    const world = new World({ certificates: [], stored: access('device') });
    await world.enter('newPin');
    expect(await world.manager.getPayControlReqv()).toBeUndefined();
  });
});

describe('after the PIN', () => {
  // Two rows share these objects, and World keeps them by reference. That works because the check
  // after a PIN writes to neither.
  const key = { keys: { anna: '123456' }, stored: access('123456') };
  const silence = () => throwError(() => new ErrorModel());

  it.each<[string, Partial<World>, boolean]>([
    ['the key is there', key, true],
    ['the key is there and the bank silent', { ...key, list: silence }, true],
    ['the key is gone', { stored: access('123456') }, false],
    ['there never was one', {}, false],
  ])('asks the phone alone: %s', async (_, given, isOffered) => {
    const world = new World(given);
    expect(await world.enter('pin')).toBe(isOffered);
    expect(world.asked).toBeUndefined();
  });
});

it('asks the bank nothing when the user only comes back from another app', async () => {
  const world = new World({ keys: { anna: '123456' }, stored: access('123456') });
  const list = vi.spyOn(world, 'list');
  expect(await world.enter('return')).toBe(true);
  expect(list).not.toHaveBeenCalled();
});

it('keeps the code that opens a key when the key page compares it with the bank', async () => {
  const world = new World({ keys: { anna: '123456' }, stored: access('123456') });
  const certificate = new PayControlCertificateInfo({ payControlUserId: 'anna' });
  expect(await world.manager.isAvailableKeyInStoreFromDbo(certificate)).toBe(true);
  // The stored user id equals the certificate's, so the password stays; otherwise 'device' would
  // have replaced it and the key would no longer open.
  expect(world.stored.payControlKeyPassword).toBe('123456');
});

it('removes the key with what opened it', async () => {
  const world = new World({ keys: { anna: 'device', boris: '1' }, stored: access('device') });
  await world.manager.removeUserKey();
  expect(world.keys).toEqual({ boris: '1' });
  // The second removal fails before it reaches the phone, since the first has cleared the stored
  // access.
  await expect(world.manager.removeUserKey()).rejects.toMatchObject({ ErrorText: 'Ключ не привязан в ДБО' });
});
