import type { PhoneSystem } from './phone-parts';

/**
 * A form whose files the bank gets with their true names. The phone's own client writes a name as it is, where a browser
 * escapes quotation marks; on Android it also keeps only one byte of each character. It names no type either, where a
 * browser doesn't know one.
 */
export function nameFilesForPhone(body: unknown, system: PhoneSystem): unknown {
  if (!(body instanceof FormData)) {
    return body;
  }
  const form = new FormData();
  for (const [field, value] of body) {
    if (value instanceof File) {
      const name = value.name.replace(/["\r\n]/g, encodeURIComponent);
      const file = value.type ? value : new Blob([value], { type: 'application/octet-stream' });
      form.append(field, file, system === 'android' ? toByteCharacters(name) : name);
    } else {
      form.append(field, value);
    }
  }
  return form;
}

/** A character for each byte that the text has in UTF-8. */
function toByteCharacters(text: string): string {
  return String.fromCharCode(...new TextEncoder().encode(text));
}
