import { ContentType } from './request-options';

/** The address with its query parameters. */
export function addUrlParams(url: string, params?: object): string {
  const pairs = encodePairs(params ?? {});
  return pairs ? `${url}${url.includes('?') ? '&' : '?'}${pairs}` : url;
}

/** The body as it is sent. Throws if it can't be written as text. */
export function serializeBody(data: unknown, kind = ContentType.JSON): unknown {
  if (!data || kind === ContentType.Raw) {
    return data;
  }
  switch (kind) {
    case ContentType.FormUrlEncoded:
      return encodePairs(data);
    case ContentType.MultipartFormData:
      return toForm(data);
    default:
      return JSON.stringify(data);
  }
}

function encodePairs(values: object): string {
  return Object.entries(values)
    .filter(([, value]) => value != null)
    .map(([name, value]) => `${encodeURIComponent(name)}=${encodeURIComponent(`${value}`)}`)
    .join('&')
    .replaceAll("'", '%27'); // browsers do it, phones don't, and the proof of a request names its address
}

/** Lists become one part an element; files keep their names. */
function toForm(values: object): FormData {
  const form = new FormData();
  for (const [name, value] of Object.entries(values)) {
    const parts = value instanceof FileList || Array.isArray(value) ? Array.from(value) : [value];
    for (const part of parts.filter((part) => part != null)) {
      if (part instanceof Blob) {
        form.append(name, part, (part as File).name);
      } else {
        form.append(name, `${part}`);
      }
    }
  }
  return form;
}
