import { CacheFolders, CachedFile } from '@/platform';
import { ImageLoaderConfig } from './image-loader-config';

/** The folder of pictures on the phone, kept within the configured age and size. */
export class ImageCache {
  private readonly folder: string;
  /** The oldest first; stays empty while there is no limit to keep. */
  private index: CachedFile[] = [];

  constructor(
    private readonly folders: CacheFolders,
    private readonly config: ImageLoaderConfig,
    private readonly report: (failure: unknown) => void,
  ) {
    this.folder = config.cacheDirectoryName;
  }

  /** Learns what earlier runs have left, and deletes what is too old. */
  async open(): Promise<void> {
    const { maxCacheAge, maxCacheSize } = this.config;
    if (maxCacheAge < 0 && maxCacheSize < 0) {
      return;
    }
    const isStale = (file: CachedFile) =>
      maxCacheAge >= 0 && Date.now() - file.modificationTime > maxCacheAge;
    const files = await this.folders.list(this.folder);
    this.index = files
      .filter((file) => !isStale(file))
      .sort((a, b) => a.modificationTime - b.modificationTime);
    await Promise.all(files.filter(isStale).map((file) => this.remove(file)));
  }

  /** The address from which the kept picture is shown, if it is there. */
  async find(name: string): Promise<string | undefined> {
    const file = await this.folders.find(this.folder, name);
    return file && this.addressOf(file);
  }

  /** Keeps the picture and gives the address from which it is shown. */
  async write(name: string, content: Blob): Promise<string> {
    const file = await this.folders.write(this.folder, name, content);
    if (this.config.maxCacheSize >= 0) {
      this.index = [...this.index.filter((other) => other.name !== name), file];
      this.keepSize();
    }
    return this.addressOf(file);
  }

  async clear(): Promise<void> {
    this.index = [];
    await this.folders.clear(this.folder);
  }

  /** The newest picture stays even if it alone is too large: somebody is about to show it. */
  private keepSize(): void {
    let total = this.index.reduce((sum, { size }) => sum + size, 0);
    while (total > this.config.maxCacheSize && this.index.length > 1) {
      const [oldest] = this.index.splice(0, 1);
      total -= oldest.size;
      void this.remove(oldest);
    }
  }

  private remove({ name }: CachedFile): Promise<void> {
    return this.folders.remove(this.folder, name).catch(this.report);
  }

  private async addressOf({ name, url }: CachedFile): Promise<string> {
    return this.config.imageReturnType === 'base64'
      ? `data:*/*;base64,${await this.folders.read(this.folder, name)}`
      : url;
  }
}
