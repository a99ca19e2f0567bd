import { NativeError } from './native-side';
import { Shelf } from './shelf';

interface StoredFile {
  base64: string;
  modifiedAt: number;
}

/** The files of the simulated phone by their paths, as "/CACHE/files/выписка.pdf". A folder is there while it holds one. */
export class PhoneFiles {
  private readonly stored = new Shelf<StoredFile>('file');

  write(path: string, base64: string): void {
    this.stored.set(path, { base64, modifiedAt: Date.now() });
  }

  read(path: string): string {
    return this.find(path).base64;
  }

  remove(path: string): void {
    this.find(path);
    this.stored.remove(path);
  }

  describe(path: string) {
    const { base64, modifiedAt } = this.find(path);
    const name = path.split('/').at(-1)!;
    return { name, type: 'file' as const, size: atob(base64).length, mtime: modifiedAt, uri: toUri(path) };
  }

  /** The paths of what a folder holds. */
  list(folder: string): string[] {
    return this.stored.names.filter((path) => path.startsWith(`${folder}/`));
  }

  content(path: string): Blob {
    return new Blob([toBytes(this.read(path))]);
  }

  private find(path: string): StoredFile {
    const file = this.stored.get(path);
    if (!file) {
      throw new NativeError(`The file at '${path}' does not exist.`, 'OS-PLUG-FILE-0008');
    }
    return file;
  }
}

export function toUri(path: string): string {
  return `file://${encodeURI(path)}`;
}

export function fromUri(uri: string): string {
  return decodeURI(uri.replace('file://', ''));
}

export function toBytes(base64: string): Uint8Array<ArrayBuffer> {
  return Uint8Array.from(atob(base64), (character) => character.charCodeAt(0));
}
