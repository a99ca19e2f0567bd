import { ImageLoaderConfig } from './image-loader-config';

/** The name under which the picture of this address is kept: a 32-bit hash, and the extension if that is wanted. */
export function cacheFileName(url: string, config: ImageLoaderConfig): string {
  const hash = url.split('').reduce((sum, unit) => (Math.imul(sum, 31) + unit.charCodeAt(0)) | 0, 0);
  const { pathname } = new URL(url, document.baseURI);
  const extension = /\.\w+$/.exec(pathname)?.[0] ?? config.fallbackFileNameCachedExtension;
  return config.fileNameCachedWithExtension ? `${hash}${extension}` : `${hash}`;
}
