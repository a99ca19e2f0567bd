const prefix = 'myApp_storage__';

/** Keeps values as JSON in the browser's storage, apart from the keys that others write there. */
export class WebStorage {
  constructor(private readonly store: Storage = localStorage) {}

  /** The app's keys without their prefix, and foreign ones as they are. */
  get keys(): string[] {
    return this.storedKeys().map((key) => (key.startsWith(prefix) ? key.slice(prefix.length) : key));
  }

  /** Nothing when there is no such value or somebody else's text stands in its place. */
  getValue<T>(key: string): T | undefined {
    const text = this.store.getItem(storedKey(key));
    try {
      return JSON.parse(text ?? 'null') ?? undefined;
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

  /** Removes the app's values and leaves foreign keys alone. */
  resetAll(): void {
    for (const key of this.storedKeys().filter((name) => name.startsWith(prefix))) {
      this.store.removeItem(key);
    }
  }

  private storedKeys(): string[] {
    return Array.from({ length: this.store.length }, (_, index) => this.store.key(index) ?? '');
  }
}

function storedKey(key: string): string {
  if (!key) {
    throw new Error('Key param is required');
  }
  return prefix + key;
}
