import { Injectable, inject } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import { NavController } from '@ionic/angular/common';
import { Subject, Subscription, filter, fromEvent, interval, merge } from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { ErrorModel } from '@/core/http';
import { Calendar, SessionLock } from '@/core/session';
import { Stopwatch } from '@/core/utilities';
import { Phone } from '@/platform';
import { ModalService } from '@/ui/dialogs';
import { DataLoadingScheduler } from '../cache/data-loading-scheduler';
import { CacheType, DataService } from '../cache/data-service';
import { UserService } from '../company/user-service';

/** After so many ms without a sign of the user, what shows may be out of date. */
const longestRest = 5 * 60_000;

/** What only a person before the screen causes. */
const signsOfUser = ['visibilitychange', 'pointermove', 'pointerdown', 'keydown', 'wheel'];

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
  private readonly navigation = inject(NavController);
  private readonly events = inject(GlobalEventService);
  private readonly sessionLock = inject(SessionLock);
  private readonly calendar = inject(Calendar);
  private readonly modalService = inject(ModalService);
  private readonly userService = inject(UserService);
  private readonly dataService = inject(DataService);
  private readonly scheduler = inject(DataLoadingScheduler);
  /** All windows of a browser act for the same company: each says which one was chosen. */
  private readonly windows = new BroadcastChannel('company');
  private readonly unsaved = new Set<() => boolean>();
  private sinceSign = new Stopwatch();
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
    merge(
      ...signsOfUser.map((name) => fromEvent(document, name, { capture: true, passive: true })),
    ).subscribe(() => {
      const wasAway = this.sinceSign.elapsed >= longestRest;
      this.sinceSign = new Stopwatch();
      this.look(wasAway);
    });
    this.events.onSetCompany().subscribe(() => this.windows.postMessage(this.dataService.getPersonalKey()));
    fromEvent<MessageEvent>(this.windows, 'message').subscribe(({ data }) => {
      if (this.isInside && data !== this.dataService.getPersonalKey()) {
        this.run();
      }
    });
    this.router.events
      .pipe(filter((event) => event instanceof NavigationEnd))
      .subscribe(() => this.look(this.isOwed));
    interval(60_000).subscribe(() => this.look(this.isOwed || this.calendar.isOver));
  }

  /** The user is back, or acts for another company by now. With `isTold` the caller says so. */
  run({ isTold = false } = {}): void {
    this.sinceSign = new Stopwatch();
    this.isOwed = true;
    this.asking.unsubscribe();
    const mustStay = () => !isTold && [...this.unsaved].some((isUnsaved) => isUnsaved());
    this.asking = this.userService.followActiveCompany(mustStay).subscribe({
      next: (isOther) => {
        if (isOther) {
          this.leaveFormerCompany();
          if (!isTold) {
            this.tellCompany();
          }
        }
        this.readAnew();
      },
      error: ({ StatusCode }: ErrorModel) => {
        // The page says itself that the login is refused. Without a connection the next minute tries again.
        if (StatusCode === 401) {
          this.readAnew();
        }
      },
    });
  }

  /**
   * As long as `isUnsaved`, the user isn't taken away when another company is chosen elsewhere: what they typed would be
   * lost. Call the returned function when the page is gone.
   */
  keep(isUnsaved: () => boolean): () => void {
    this.unsaved.add(isUnsaved);
    return () => this.unsaved.delete(isUnsaved);
  }

  private get isInside(): boolean {
    return this.sessionLock.isUnlocked() && this.router.url.startsWith('/cabinet');
  }

  private look(isDue: boolean): void {
    const isHere = this.isInFront && document.visibilityState === 'visible';
    if (isDue && isHere && this.isInside && this.asking.closed) {
      this.run();
    }
  }

  /** Once it is known whose data the bank sends. */
  private readAnew(): void {
    this.isOwed = false;
    if (this.calendar.isOver) {
      this.dataService.removeType(CacheType.Public);
      this.calendar.turnPage();
    }
    this.scheduler.start().subscribe();
    this.onStart.next();
  }

  /** The open page and its dialogs belong to a company for which the user no longer acts. */
  private leaveFormerCompany(): void {
    this.modalService.closePage();
    void this.navigation.navigateRoot('/cabinet');
  }

  private tellCompany(): void {
    const name = this.userService.ActingCompany?.Name;
    this.modalService.showAttention(`Вы перешли к компании ${name} в другом окне или на другом устройстве.`);
  }
}
