export const storagePrefix = 'myApp_storage__';

export enum StorageType {
  /** Outlives the app's run. */
  Local,
  Session,
  /** Known to one instance only. */
  Memory,
}

type Store = Pick<Storage, 'getItem' | 'setItem' | 'removeItem' | 'key' | 'length'>;

/** Keeps values as JSON in the browser's storage, apart from the keys that others write there. */
export class WebStorage {
  protected readonly store: Store;

  constructor(type = StorageType.Local) {
    this.store = findStore(type);
  }

  /** Nothing when there is no such value or somebody else's text stands in its place. */
  getValue<T>(key: string): T | undefined {
    const text = this.store.getItem(storedKey(key));
    try {
      return (JSON.parse(text ?? 'null') as T | null) ?? undefined;
    } catch {
      return undefined;
    }
  }

  /** False when the value can't be written; then the old one stays. */
  setValue(key: string, value: unknown): boolean {
    const stored = storedKey(key);
    try {
      this.store.setItem(stored, JSON.stringify(value ?? null));
      return true;
    } catch {
      return false;
    }
  }

  reset(key: string): void {
    this.store.removeItem(storedKey(key));
  }
}

/** A browser may be told to keep nothing, and then refuses its storage: values last as long as the page. */
function findStore(type: StorageType): Store {
  try {
    return type === StorageType.Memory
      ? memoryStore()
      : type === StorageType.Session
        ? sessionStorage
        : localStorage;
  } catch {
    return memoryStore();
  }
}

function memoryStore(): Store {
  const values = new Map<string, string>();
  return {
    getItem: (key) => values.get(key) ?? null,
    setItem: (key, value) => void values.set(key, value),
    removeItem: (key) => void values.delete(key),
    key: (index) => [...values.keys()][index] ?? null,
    get length() {
      return values.size;
    },
  };
}

/** Works with values that have no place in a `WebStorage`. A browser may refuse its storage; then nothing is remembered. */
export function withStorage<T>(
  name: 'localStorage' | 'sessionStorage',
  use: (storage: Storage) => T,
): T | undefined {
  try {
    return use(window[name]);
  } catch {
    return undefined;
  }
}

export function storedKey(key: string): string {
  if (!key) {
    throw new Error('Key param is required');
  }
  return storagePrefix + key;
}
