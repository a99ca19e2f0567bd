import { Injectable } from '@angular/core';

/** How pictures are fetched, kept and drawn. Set it before the first picture is asked for. */
@Injectable({ providedIn: 'root' })
export class ImageLoaderConfig {
  /** Failures are written to the console. */
  debugMode = false;
  /** Fetches at the same time. */
  concurrency = 5;
  /** In bytes; -1 for no limit. */
  maxCacheSize = -1;
  /** In ms; -1 for no limit. */
  maxCacheAge = -1;
  /** The file's address, or its content as a data URL. */
  imageReturnType: 'uri' | 'base64' = 'uri';
  fileNameCachedWithExtension = false;
  fallbackFileNameCachedExtension = '.jpg';
  cacheDirectoryName = 'image-loader-cache';

  // For an element that draws such a picture

  spinnerEnabled = true;
  spinnerName?: string;
  spinnerColor?: string;
  fallbackUrl?: string;
  /** The fallback picture shows while the real one loads. */
  fallbackAsPlaceholder = false;
  /** An image tag instead of a background. */
  useImg = false;
  backgroundSize = 'contain';
  backgroundRepeat = 'no-repeat';
  display = 'block';
  width = '100%';
  height = '100%';
  httpHeaders?: Record<string, string>;

  enableDebugMode(): void {
    this.debugMode = true;
  }

  /** Keeps only letters, digits and underscores, so that the name can't lead to another folder. */
  setCacheDirectoryName(name: string): void {
    this.cacheDirectoryName = name.replace(/\W/g, '');
  }

  setConcurrency(value: number): void {
    this.concurrency = value;
  }

  setMaximumCacheSize(value: number): void {
    this.maxCacheSize = value;
  }

  setMaximumCacheAge(value: number): void {
    this.maxCacheAge = value;
  }

  setImageReturnType(value: 'uri' | 'base64'): void {
    this.imageReturnType = value;
  }

  setFileNameCachedWithExtension(value: boolean): void {
    this.fileNameCachedWithExtension = value;
  }

  setFallbackFileNameCachedExtension(value: string): void {
    this.fallbackFileNameCachedExtension = value;
  }

  enableSpinner(value: boolean): void {
    this.spinnerEnabled = value;
  }

  enableFallbackAsPlaceholder(value: boolean): void {
    this.fallbackAsPlaceholder = value;
  }

  setHeight(value: string): void {
    this.height = value;
  }

  setWidth(value: string): void {
    this.width = value;
  }

  setDisplay(value: string): void {
    this.display = value;
  }

  useImageTag(value: boolean): void {
    this.useImg = value;
  }

  setBackgroundSize(value: string): void {
    this.backgroundSize = value;
  }

  setBackgroundRepeat(value: string): void {
    this.backgroundRepeat = value;
  }

  setFallbackUrl(value: string): void {
    this.fallbackUrl = value;
  }

  setSpinnerName(value: string): void {
    this.spinnerName = value;
  }

  setSpinnerColor(value: string): void {
    this.spinnerColor = value;
  }

  setHttpHeaders(value: Record<string, string>): void {
    this.httpHeaders = value;
  }
}
