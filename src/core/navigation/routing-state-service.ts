import { Injectable, inject } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import { NavController } from '@ionic/angular/common';
import { debounceTime, filter } from 'rxjs';

/** The pages that the user came through, and the way back along them. */
@Injectable({ providedIn: 'root' })
export class RoutingStateService {
  /** Steps within a page: while this is on, no address is recorded. */
  StopRoutingState = false;
  /** While this is on, each address replaces the last one. */
  OverwriteLastState = false;
  /** Where the next back goes instead of the previous page. */
  RoutingUrlBack?: string;

  /** On these pages back does nothing. */
  UrlsOffBack: readonly string[] = [];
  /** From these pages back goes to `MainUrl`. */
  UrlsToMain: readonly string[] = [];
  MainUrl = '';
  /** The parts of the last address between its slashes, recorded or not: "/cabinet/main" has 3. */
  UrlLevel?: number;

  private readonly router = inject(Router);
  private readonly navigation = inject(NavController);
  private readonly history: string[] = [];
  private isGoingBack = false;

  /** Starts recording. */
  loadRouting(): void {
    this.router.events
      .pipe(
        filter((event) => event instanceof NavigationEnd),
        debounceTime(10),
      )
      .subscribe(({ urlAfterRedirects }) => this.record(urlAfterRedirects));
  }

  /** Goes back one step. A second call while the first is under way counts as the same. */
  async toBack(): Promise<void> {
    const current = this.getNowUrl();
    if (this.isGoingBack || this.UrlsOffBack.includes(current)) {
      return;
    }
    const previous = this.getPreviousUrl();
    this.RoutingUrlBack = undefined;
    this.StopRoutingState = false;

    this.isGoingBack = true;
    try {
      await this.navigation.navigateBack(this.UrlsToMain.includes(current) ? this.MainUrl : previous);
    } finally {
      this.isGoingBack = false;
    }
  }

  /**
   * Leaves a page that has done its work: back to `url` if the user came through it, otherwise `url` takes its place.
   * Back never leads to that page again.
   */
  async returnTo(url: string): Promise<void> {
    const place = this.history.lastIndexOf(url);
    if (place < 0) {
      await this.replaceWith(url);
    } else if (await this.navigation.navigateBack(url, { replaceUrl: true })) {
      this.history.length = place + 1;
    }
  }

  /**
   * Opens a page in the place of the last ones. They are forgotten once it has come: until then their user can go back
   * as ever, and it may not come at all.
   */
  async replaceWith(url: string, options?: { info?: unknown; animated?: boolean }, count = 1): Promise<void> {
    if (await this.navigation.navigateForward(url, { ...options, replaceUrl: true })) {
      this.clearLastHistory(count);
    }
  }

  /** The addresses so far, the oldest first. */
  getHistory(): readonly string[] {
    return this.history;
  }

  getNowUrl(): string {
    return this.history.at(-1) ?? '/index';
  }

  /** The page before the current one, or "". */
  getBackUrl(): string {
    return this.history.at(-2) ?? '';
  }

  /** Where back leads. It takes that page and the current one off the history: the arrival is recorded again. */
  getPreviousUrl(): string {
    if (this.RoutingUrlBack) {
      return this.RoutingUrlBack;
    }
    const [previous, current] = this.history.splice(-2);
    // In a browser a page can be opened by its address: then none comes before it.
    return current ? previous : '/';
  }

  /** Forgets the current page, so that back skips it later. */
  clearNowUrl(): void {
    this.clearLastHistory(1);
  }

  clearLastHistory(count: number): void {
    this.history.splice(-count, count);
  }

  private record(url: string): void {
    this.UrlLevel = url.split('/').length;
    const place = this.history.lastIndexOf(url);
    if (place >= 0 && this.router.lastSuccessfulNavigation()?.trigger === 'popstate') {
      // The browser's own back button: the pages after this one are left, however they were recorded.
      this.history.length = place + 1;
      return;
    }
    if (this.StopRoutingState) {
      return;
    }
    if (this.OverwriteLastState) {
      this.history.pop();
    } else if (url === this.history.at(-1)) {
      return;
    } else if (url === this.history.at(-2)) {
      this.history.splice(-2, 1);
    }
    this.history.push(url);
  }
}
