import { Injectable, inject } from '@angular/core';
import { Observable, defer, firstValueFrom, of, switchMap } from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { ErrorModel, UnauthorizedError } from '@/core/http';
import { ifItComes } from '@/core/utilities';
import { Phone } from '@/platform';
import { FileSource } from '../files/file-source';
import { cacheFileName } from './cache-file-name';
import { ImageCache } from './image-cache';
import { ImageLoaderConfig } from './image-loader-config';

/** Pictures that lie behind the user's login. A phone keeps them until the logout; a browser fetches them each time. */
@Injectable({ providedIn: 'root' })
export class ImageLoader {
  private readonly config = inject(ImageLoaderConfig);
  private readonly source = inject(FileSource);
  private readonly folders = inject(Phone).cacheFolders;

  /** Opened with the first picture; nothing in a browser. */
  private cache?: Promise<ImageCache | undefined>;
  /** By the picture's address. */
  private readonly underWay = new Map<string, Promise<string | undefined>>();
  /** The fetches that wait for their turn, in the order in which they came. */
  private readonly queue: (() => void)[] = [];
  private processing = 0;
  private readonly objectUrls: string[] = [];
  private logouts = 0;

  constructor() {
    inject(GlobalEventService)
      .onUnauthorize()
      .subscribe(() => {
        this.logouts++;
        this.underWay.clear();
        this.objectUrls.splice(0).forEach((url) => URL.revokeObjectURL(url));
        void this.clearCache();
      });
  }

  /** The address to show the picture from. When it can't be had, a phone fails and a browser gives nothing. */
  getImagePath(url: string): Promise<string | undefined> {
    if (typeof url !== 'string' || !url) {
      return Promise.reject(new Error('Предоставленный URL изображения был пустой или недопустимый.'));
    }
    const path: Promise<string | undefined> =
      this.underWay.get(url) ??
      this.load(url).finally(() => this.underWay.get(url) === path && this.underWay.delete(url));
    this.underWay.set(url, path);
    return path;
  }

  /** Brings the picture into the cache before it is needed. */
  preload(url: string): Promise<string | undefined> {
    return this.getImagePath(url);
  }

  /** An address of the picture that is valid as long as the stream is listened to; nothing when it can't be had. */
  getImageUrl(url: string): Observable<string | undefined> {
    const lend = (content: Blob) =>
      new Observable<string>((listener) => {
        const objectUrl = toObjectUrl(content);
        listener.next(objectUrl);
        return () => URL.revokeObjectURL(objectUrl);
      });
    return ifItComes(defer(() => this.source.fetch(url))).pipe(
      switchMap((content) => (content ? lend(content) : of(undefined))),
    );
  }

  /** Pictures that are asked for meanwhile wait until it is done. */
  async clearCache(): Promise<void> {
    this.cache = this.openCache().then(async (cache) => {
      await cache?.clear().catch((failure) => this.report(failure));
      return cache;
    });
    await this.cache;
  }

  private async load(url: string): Promise<string | undefined> {
    const { logouts } = this;
    const checkUser = () => {
      if (logouts !== this.logouts) {
        throw new UnauthorizedError();
      }
    };
    const fetchPicture = () =>
      this.inTurn(async () => {
        checkUser();
        const content = await firstValueFrom(this.source.fetch(url));
        checkUser();
        return content;
      });

    const cache = await this.openCache();
    try {
      if (!cache) {
        const objectUrl = toObjectUrl(await fetchPicture());
        this.objectUrls.push(objectUrl);
        return objectUrl;
      }
      const name = cacheFileName(url, this.config);
      const path = (await cache.find(name)) ?? (await cache.write(name, await fetchPicture()));
      if (logouts !== this.logouts) {
        // It was written while the logout emptied the folder.
        await this.clearCache();
      }
      checkUser();
      return path;
    } catch (failure) {
      this.report(failure);
      if (cache) {
        throw ErrorModel.safeCast(failure);
      }
      return undefined;
    }
  }

  private openCache(): Promise<ImageCache | undefined> {
    const open = async () => {
      const cache =
        this.folders && new ImageCache(this.folders, this.config, (failure) => this.report(failure));
      if (!cache && this.config.debugMode) {
        console.warn('ImageLoader Warning: ', 'a browser keeps no pictures');
      }
      await cache?.open().catch((failure) => this.report(failure));
      return cache;
    };
    return (this.cache ??= open());
  }

  /** Runs the work once fewer fetches are under way than the settings allow. */
  private async inTurn<T>(work: () => Promise<T>): Promise<T> {
    await new Promise<void>((begin) => {
      this.queue.push(begin);
      this.processQueue();
    });
    try {
      return await work();
    } finally {
      this.processing--;
      this.processQueue();
    }
  }

  private processQueue(): void {
    while (this.queue.length && this.processing < this.config.concurrency) {
      this.processing++;
      this.queue.shift()?.();
    }
  }

  private report(failure: unknown): void {
    if (this.config.debugMode) {
      console.error('ImageLoader Error: ', failure);
    }
  }
}

/** Whatever the server calls the content, the address never opens as a page of the app. */
function toObjectUrl(content: Blob): string {
  return URL.createObjectURL(new Blob([content], { type: 'image/jpeg' }));
}
