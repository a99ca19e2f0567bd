import { WebStorage, storagePrefix, storedKey } from './web-storage';

/** A `WebStorage` that also keeps values up to date by itself, and knows all its keys. */
export class CachingWebStorage extends WebStorage {
  private readonly cachers = new Map<string, () => void>();

  /** Stores what the getter gives at every interval (ms), until the returned function is called. */
  registerCacher(key: string, getter: () => unknown, interval = 1000): () => void {
    const name = storedKey(key);
    if (typeof getter !== 'function') {
      throw new Error('Getter function is required');
    }
    this.cachers.get(name)?.();
    const timer = setInterval(() => this.setValue(key, getter()), interval);
    const stop = () => {
      clearInterval(timer);
      if (this.cachers.get(name) === stop) {
        this.cachers.delete(name);
      }
    };
    this.cachers.set(name, stop);
    return stop;
  }

  override reset(key: string): void {
    this.cachers.get(storedKey(key))?.();
    super.reset(key);
  }

  /** Stops every cacher and deletes the values of all web storages; what others wrote there stays. */
  resetAll(): void {
    this.cachers.forEach((stop) => stop());
    this.storedKeys()
      .filter((key) => key.startsWith('myApp_storage'))
      .forEach((key) => this.store.removeItem(key));
  }

  /** All keys of the storage: its own as callers name them, those of others as they are. */
  keys(): string[] {
    return this.storedKeys().map((key) =>
      key.startsWith(storagePrefix) ? key.slice(storagePrefix.length) : key,
    );
  }

  private storedKeys(): string[] {
    return Array.from({ length: this.store.length }, (_, index) => this.store.key(index) ?? '');
  }
}
