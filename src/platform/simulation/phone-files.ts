/*
 * Holds the phone's files in a map in memory and copies each change to an IndexedDB store. `open`
 * fills the map once, after which reading, describing and listing need no waiting. Changes reach
 * the map before the database, so a caller that doesn't await `write` still reads the new content
 * at once.
 */
import { NativeError } from './native-side';

interface StoredFile {
  base64: string;
  modifiedAt: number;
}

const table = 'files';

/** The files of the simulated phone by their paths, as "/CACHE/files/выписка.pdf". A folder is there while it holds one. */
export class PhoneFiles {
  /** Reads what the phone has kept. The page's own storage would take no file of a few megabytes. */
  static async open(): Promise<PhoneFiles> {
    const opening = indexedDB.open('phone');
    // Runs only when the database is new. The store has no key path, so `put` must be given the
    // path as well.
    opening.onupgradeneeded = () => opening.result.createObjectStore(table);
    const database = await finish(opening);
    const kept = database.transaction(table).objectStore(table);
    // Both lists come in key order from one transaction, so equal indexes belong together.
    // Awaiting one request before making the other could let the transaction end.
    const [paths, files] = await Promise.all([
      finish(kept.getAllKeys() as IDBRequest<string[]>),
      finish(kept.getAll() as IDBRequest<StoredFile[]>),
    ]);
    return new PhoneFiles(database, new Map(paths.map((path, index) => [path, files[index]])));
  }

  private constructor(
    private readonly database: IDBDatabase,
    private readonly stored: Map<string, StoredFile>,
  ) {}

  async write(path: string, base64: string): Promise<void> {
    const file = { base64, modifiedAt: Date.now() };
    this.stored.set(path, file);
    await this.keep((files) => files.put(file, path));
  }

  read(path: string): string {
    return this.find(path).base64;
  }

  async remove(path: string): Promise<void> {
    // Throws for an unknown path before anything is deleted.
    this.find(path);
    this.stored.delete(path);
    await this.keep((files) => files.delete(path));
  }

  async clear(): Promise<void> {
    this.stored.clear();
    await this.keep((files) => files.clear());
  }

  describe(path: string) {
    const { base64, modifiedAt } = this.find(path);
    const name = path.split('/').at(-1)!;
    // `atob` gives one character per byte, so this is the decoded size: "QUJD" counts 3.
    return { name, type: 'file' as const, size: atob(base64).length, mtime: modifiedAt, uri: toUri(path) };
  }

  /** The paths of what a folder holds. */
  list(folder: string): string[] {
    // The added slash keeps out neighbours such as "/CACHE/files2/a"; files in deeper folders are
    // included.
    return [...this.stored.keys()].filter((path) => path.startsWith(`${folder}/`));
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

  private keep(change: (files: IDBObjectStore) => IDBRequest): Promise<unknown> {
    return finish(change(this.database.transaction(table, 'readwrite').objectStore(table)));
  }
}

function finish<T>(request: IDBRequest<T>): Promise<T> {
  return new Promise((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error!);
  });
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
