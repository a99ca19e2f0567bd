import { NativeError, System, ownServer } from './native-side';
import { originalFetch } from './original-fetch';
import { toBytes } from './phone-files';

interface Request {
  url: string;
  method: string;
  headers: Record<string, string>;
  data?: unknown;
  dataType?: string;
}

type FormPart =
  | { type: 'string'; key: string; value: string }
  | { type: 'base64File'; key: string; value: string; fileName: string; contentType: string };

/** Requests that the page may not send itself: Capacitor hands it those with a body, the web view's server the others. */
export function httpPlugin(system: System) {
  return {
    request: async ({ url, method, headers, data, dataType }: Request) => {
      const type = new Headers(headers).get('Content-Type');
      const body = data == null || !type ? undefined : writeBody(system, data, dataType, type);
      const answer = await originalFetch(url, { method, headers, body }).catch((error: Error) => {
        throw new NativeError(error.message, system === 'android' ? 'IOException' : 'NSURLErrorDomain');
      });
      const text = readText[system](await answer.arrayBuffer());
      const isJson = /application\/json/i.test(answer.headers.get('Content-Type') ?? '');
      return {
        status: answer.status,
        url: answer.url,
        headers: Object.fromEntries(answer.headers),
        data: isJson ? readJson[system](text ?? '') : text,
      };
    },
  };
}

/** Answers what the page asks of the web view's own server, where Capacitor sends its requests without a body. */
export function serveOwnServer(system: System): void {
  window.fetch = (resource, options) => {
    const isProxied =
      typeof resource === 'string' && resource.startsWith(`${ownServer[system]}/_capacitor_http`);
    return originalFetch(isProxied ? new URL(resource).searchParams.get('u')! : resource, options);
  };
}

/** Without a word, iOS leaves out a body that isn't text, such as a file or a text in another encoding. */
const readText: Record<System, (body: ArrayBuffer) => string | undefined> = {
  android: (body) => new TextDecoder().decode(body),
  ios: (body) => {
    try {
      return new TextDecoder('utf-8', { fatal: true }).decode(body);
    } catch {
      return undefined;
    }
  },
};

/** Both read JSON for the page: Android in its own way, iOS as `tools/patch-plugins.ts` has mended it. */
const readJson: Record<System, (text: string) => unknown> = {
  android: (text) => {
    const trimmed = text.trim();
    if (/^".*"$/.test(trimmed)) {
      return trimmed.slice(1, -1); // with its escapes
    }
    if (/^-?\d+$/.test(trimmed) && Math.abs(Number(trimmed)) >= 2 ** 31) {
      throw new NativeError(`For input string: "${trimmed}"`, 'NumberFormatException');
    }
    return parseJson(text);
  },
  ios: parseJson,
};

function parseJson(text: string): unknown {
  try {
    return JSON.parse(text) as unknown;
  } catch {
    return text;
  }
}

function writeBody(system: System, data: unknown, dataType: string | undefined, type: string): BodyInit {
  if (dataType === 'formData') {
    return writeForm(system, data as FormPart[], /boundary=([^;]+)/.exec(type)![1]);
  }
  return typeof data === 'string' ? data : JSON.stringify(data);
}

function writeForm(system: System, parts: FormPart[], boundary: string): Blob {
  const head = (text: string) => (system === 'android' ? toLowBytes(text) : text);
  const lines = parts.flatMap((part) => {
    const opening = `--${boundary}\r\nContent-Disposition: form-data; name="${part.key}"`;
    return part.type === 'string'
      ? [head(`${opening}\r\n\r\n`), part.value, '\r\n']
      : [
          head(`${opening}; filename="${part.fileName}"\r\nContent-Type: ${part.contentType}\r\n`),
          'Content-Transfer-Encoding: binary\r\n\r\n',
          toBytes(part.value),
          '\r\n',
        ];
  });
  return new Blob([...lines, `--${boundary}--\r\n`]);
}

/** Java's `writeBytes` keeps only the lower half of each character. */
function toLowBytes(text: string): Uint8Array<ArrayBuffer> {
  return Uint8Array.from(text, (character) => character.charCodeAt(0));
}
