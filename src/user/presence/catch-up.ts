import { Injectable, inject } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import { Subject, Subscription, filter, interval } from 'rxjs';
import { ErrorModel } from '@/core/http';
import { Calendar, SessionLock } from '@/core/session';
import { Stopwatch, signsOfUser } from '@/core/utilities';
import { Phone } from '@/platform';
import { DataLoadingScheduler } from '../cache/data-loading-scheduler';
import { CacheType, DataService } from '../cache/data-service';
import { CompanyFollower } from '../company/company-follower';

/** After so many ms without a sign of the user, what shows may be out of date. */
const longestRest = 5 * 60_000;
/** After so many ms balances and documents are too old to open a page with. */
const longestAge = 2 * 60_000;

/**
 * Reads everything anew when the user comes back to the cabinet, for the bank and colleagues have worked meanwhile. A
 * phone's lock tells of the return. A browser has none: there somebody returns who stirs after a long rest, whether the
 * page was hidden, the computer slept or nobody was there. On a new day it happens by itself.
 */
@Injectable({ providedIn: 'root' })
export class CatchUp {
  /** The company is known, and its data is being read anew. */
  readonly onStart = new Subject<void>();

  private readonly application = inject(Phone).application;
  private readonly router = inject(Router);
  private readonly sessionLock = inject(SessionLock);
  private readonly calendar = inject(Calendar);
  private readonly companyFollower = inject(CompanyFollower);
  private readonly dataService = inject(DataService);
  private readonly scheduler = inject(DataLoadingScheduler);
  private sinceSign = new Stopwatch();
  private sinceReading = new Stopwatch();
  private asking = Subscription.EMPTY;
  /** The bank couldn't be asked yet, or the user had to stay with the former company. */
  private isOwed = false;
  /** A phone that wakes the app up runs its timers before it tells of the return, and before the lock. */
  private isInFront = true;

  /** Begins to watch for the user; called once, when the cabinet opens for the first time. */
  watch(): void {
    this.sessionLock.onUnlock.pipe(filter((kind) => kind === 'return')).subscribe(() => this.run());
    this.application.paused.subscribe(() => (this.isInFront = false));
    this.application.resumed.subscribe(() => (this.isInFront = true));
    signsOfUser()
      .pipe(filter(() => this.isHere))
      .subscribe(() => {
        const wasAway = this.sinceSign.elapsed >= longestRest;
        this.sinceSign = new Stopwatch();
        this.look(wasAway);
      });
    this.companyFollower.onChosenElsewhere.pipe(filter(() => this.isInside)).subscribe(() => this.run());
    this.router.events.pipe(filter((event) => event instanceof NavigationEnd)).subscribe(() => {
      this.look(this.isOwed);
      this.renewOld();
    });
    interval(60_000).subscribe(() => this.look(this.isOwed || this.calendar.isOver));
  }

  /** The user is back, or acts for another company by now. With `isTold` the caller says so. */
  run({ isTold = false } = {}): void {
    this.sinceSign = new Stopwatch();
    this.isOwed = true;
    this.asking.unsubscribe();
    this.asking = this.companyFollower.follow({ isTold }).subscribe({
      next: () => this.readAnew(),
      error: ({ StatusCode }: ErrorModel) => {
        // The page says itself that the login is refused. Without a connection the next minute tries again.
        if (StatusCode === 401) {
          this.readAnew();
        }
      },
    });
  }

  /**
   * For somebody who keeps working, when a page opens or a tab within it: balances and documents are read anew, and stay
   * until then. What fails stays until the next time.
   */
  renewOld(): void {
    if (this.canAsk && this.sinceReading.elapsed >= longestAge) {
      this.asking = this.companyFollower.follow().subscribe({
        next: () => {
          this.sinceReading = new Stopwatch();
          this.dataService.renewOld();
        },
        error: () => undefined,
      });
    }
  }

  private get isHere(): boolean {
    return this.isInFront && document.visibilityState === 'visible';
  }

  private get isInside(): boolean {
    return this.sessionLock.isUnlocked() && this.router.url.startsWith('/cabinet');
  }

  private get canAsk(): boolean {
    return this.isHere && this.isInside && this.asking.closed;
  }

  private look(isDue: boolean): void {
    if (isDue && this.canAsk) {
      this.run();
    }
  }

  /** Once it is known whose data the bank sends. */
  private readAnew(): void {
    this.isOwed = false;
    this.sinceReading = new Stopwatch();
    if (this.calendar.isOver) {
      this.dataService.removeType(CacheType.Public);
      this.calendar.turnPage();
    }
    this.scheduler.start().subscribe();
    this.onStart.next();
  }
}
