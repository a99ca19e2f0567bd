import { base64ToUtf8 } from '@/core/utilities';
import { Device } from '@/platform';
import { Credentials } from './credentials-store';
import { loadHashes } from './load-hashes';

/**
 * The word at the head of a proof. "Digest" proves the password itself, the others its hash. "SPINDigest" proves the
 * PIN and names the phone; as long as there is no PIN, "SPDigest" stands in for it.
 */
export type DigestType = 'Digest' | 'HDigest' | 'SPDigest' | 'SPINDigest';

/** What the server asks a request to be proven with. */
export type Challenge = Partial<
  Record<'realm' | 'nonce' | 'qop' | 'hashalg' | 'salt' | 'deviceIsNotRegistered', string>
>;

/** Reads `WWW-Authenticate`. A parameter with any character that the bank doesn't use counts as absent. */
export function readChallenge(header: string | null | undefined): Challenge {
  const parameters = (header ?? '').matchAll(/(\w+)="([ \w+/=]*)"/g);
  return Object.fromEntries([...parameters].map(([, name, value]) => [name, value]));
}

/** Proves one request: it names the user, gets a challenge, and answers it without sending the secret. */
export class Digest {
  private readonly type: DigestType;
  private readonly usesPin: boolean;

  constructor(
    private readonly credentials: Credentials,
    private readonly device: Device,
    private readonly options: {
      type: DigestType;
      /** The number of this proof in the app's run. */
      count: number;
      /** 32 random hexadecimal digits. */
      cnonce: string;
      sessionId: string;
      encodeLogin: boolean;
      encodeToWin1251?: boolean;
    },
  ) {
    this.type = options.type === 'SPINDigest' && !credentials.pin ? 'SPDigest' : options.type;
    this.usesPin = this.type === 'SPINDigest';
  }

  /** Names the user and, with a PIN, the phone. */
  getFirstHeader(): string {
    return write(this.identity());
  }

  /** Answers the challenge for the request of this method and address. */
  async getSecondHeader(method: string, url: string, challenge: Challenge): Promise<string> {
    const { realm, nonce, qop, hashalg, salt } = challenge;
    const { saltedHash, saltedHashWin1251 } = await loadHashes();
    const hash = (...parts: (string | undefined)[]) => saltedHash(parts.join(':'), 'md5');
    const hashSecret = this.options.encodeToWin1251 ? saltedHashWin1251 : saltedHash;

    const { pathname, search } = new URL(url, document.baseURI);
    const uri = pathname + search;
    const nc = this.options.count.toString(16).padStart(8, '0');
    const { cnonce } = this.options;

    const user = (this.usesPin && this.credentials.systemName) || this.credentials.login;
    const secret = (this.usesPin ? this.credentials.pin : this.credentials.password) ?? '';
    const key = this.type === 'Digest' ? secret : hashSecret(secret, hashalg, salt && base64ToUtf8(salt));
    const response = hash(hash(user, realm, key), nonce, nc, cnonce, qop, hash(method, uri));

    return write({
      ...this.identity(),
      realm,
      nonce,
      uri,
      response,
      qop,
      cnonce,
      nc,
      sessionid: this.options.sessionId,
      ...(this.usesPin && {
        device_name: toHeaderText(this.device.name),
        jailbreak: `${this.device.rooted}`,
      }),
    });
  }

  private identity(): Record<string, string | undefined> {
    const { login = '', systemName } = this.credentials;
    const username = this.options.encodeLogin ? encodeURIComponent(login) : login;
    if (!this.usesPin) {
      return { [`${this.type} username`]: username };
    }
    return {
      ...(systemName ? { 'SPINDigest sysuser': systemName } : { 'SPINDigest username': username }),
      deviceid: this.device.id,
    };
  }
}

function write(entries: Record<string, string | undefined>): string {
  return Object.entries(entries)
    .filter(([, value]) => value)
    .map(([name, value]) => `${name}="${value}"`)
    .join(', ');
}

/** Without the characters that a header can't carry, or that would end the entry. */
function toHeaderText(text: string): string {
  return text.replace(/[^ -~]|"/g, '').trim();
}
