import { Injectable, OnDestroy, inject } from '@angular/core';
import {
  EMPTY,
  Observable,
  Subject,
  Subscription,
  catchError,
  filter,
  finalize,
  fromEvent,
  interval,
  map,
  merge,
  of,
  take,
  takeUntil,
} from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { ErrorModel, readData, requestService } from '@/core/http';
import { SessionLock } from '@/core/session';
import { UserSettings } from '@/core/settings';
import { noteLoginTime } from '@/core/storage';
import { Stopwatch } from '@/core/utilities';
import { Phone } from '@/platform';
import { ModalService } from '@/ui/dialogs';
import { BaseUserService } from '../session/base-user-service';
import { endsSession } from '../session/ends-session';
import { UserServiceOptions } from '../session/user-service-options';
import { SessionTimeLife } from './session-time-life';
import { SessionWarningComponent } from './session-warning';

type SessionTimes = Pick<SessionTimeLife, 'TimeLife' | 'SessionMinTime'>;

/** What only a person at the phone causes: scrolling also happens by itself. */
const signsOfWork = ['pointerdown', 'click', 'keydown', 'input', 'wheel'];

/**
 * Ends a session in which nobody works, after a warning. While the user works, it keeps the bank's side of the session
 * alive with pings. Only the time running out and the bank's refusal log out, never a lost connection.
 */
@Injectable({ providedIn: 'root' })
export class SessionTimer implements OnDestroy {
  private readonly userService = inject(BaseUserService);
  private readonly requestService = inject(requestService);
  private readonly sessionLock = inject(SessionLock);
  private readonly events = inject(GlobalEventService);
  private readonly modalService = inject(ModalService);
  private readonly options = inject(UserServiceOptions);
  private readonly phone = inject(Phone);
  private readonly stopped = new Subject<void>();

  /** Absent while the timer doesn't run. */
  private times?: SessionTimes;
  private sinceWork = new Stopwatch();
  private sincePing = new Stopwatch();
  /** The user has worked since the last ping that the bank answered. */
  private isPingOwed = false;
  private ping?: Subscription;
  private warning?: Subscription;

  /** The user has proved who they are: starts the timer or, if it runs, counts that as work. */
  setupTimer(): void {
    const { OnSessionCheckTimeLife, SessionStepTime } = UserSettings.Instance.Session;
    if (this.times) {
      this.updateTimer(true);
    } else if (OnSessionCheckTimeLife) {
      this.times = configuredTimes();
      this.sinceWork = new Stopwatch();
      this.whileRunning(merge(interval(SessionStepTime), this.phone.application.resumed), () => this.check());
      this.whileRunning(this.work(), () => this.updateTimer());
      this.whileRunning(merge(this.events.onUnauthorize(), this.events.onEndSession()), () =>
        this.stopTimer(),
      );
      this.whileRunning(this.getSessionTimeLife(), (times) => (this.times = times));
      this.sendPing();
    }
  }

  /** Gives the session its whole time anew, unless that has run out. With `force` the bank is told at once. */
  updateTimer(force = false): void {
    if (!this.times) {
      return;
    }
    if (this.sinceWork.elapsed >= this.times.TimeLife) {
      this.end();
      return;
    }
    this.sinceWork = new Stopwatch();
    this.isPingOwed = true;
    this.warning?.unsubscribe();
    if (force) {
      this.sendPing();
    }
  }

  stopTimer(): void {
    this.times = undefined;
    this.stopped.next();
  }

  /** The bank's times; the configured ones where it gives none or isn't to be asked. */
  getSessionTimeLife(): Observable<SessionTimes> {
    const configured = configuredTimes();
    const { Session, EndPoints } = UserSettings.Instance;
    if (Session.OffGetSessionTimeLife) {
      return of(configured);
    }
    return readData(
      this.requestService.getLocked<object>(EndPoints.GetSessionTimeLife, { isQuiet: true }),
    ).pipe(
      map((properties) => new SessionTimeLife(properties)),
      map(({ TimeLife, SessionMinTime }) => ({
        TimeLife: TimeLife > 0 ? TimeLife : configured.TimeLife,
        SessionMinTime: SessionMinTime > 0 ? SessionMinTime : configured.SessionMinTime,
      })),
      catchError(() => of(configured)),
    );
  }

  /**
   * Delivers whether the user wants to go on; ends without a value when there is no warning to show, or the app took it
   * away. It lies over the open dialogs, which keep what was typed into them. To unsubscribe closes it.
   */
  showSessionWarning(secondsLeft: number): Observable<boolean> {
    const { sessionWarningComponent = SessionWarningComponent } = this.options;
    if (!sessionWarningComponent) {
      return EMPTY;
    }
    const container = this.modalService.show(
      sessionWarningComponent,
      {},
      { place: 'hint', isUnbidden: true },
    );
    const { instance } = container;
    instance.initialize(secondsLeft);
    return merge(
      merge(instance.submit, container.onClose).pipe(map(() => true)),
      instance.cancel.pipe(map(() => false)),
    ).pipe(
      take(1),
      takeUntil(container.onDestroy),
      finalize(() => container.isOpen && container.close()),
    );
  }

  ngOnDestroy(): void {
    this.stopTimer();
  }

  private check(): void {
    if (!this.times) {
      return;
    }
    const { TimeLife, SessionMinTime } = this.times;
    const left = TimeLife - this.sinceWork.elapsed;
    // A warning as long as the session itself would never leave the screen.
    const warningTime = Math.min(
      SessionMinTime + UserSettings.Instance.Session.SessionStepTime,
      TimeLife / 2,
    );
    if (left <= 0) {
      this.end();
    } else if (left <= warningTime) {
      this.warn(left);
    } else if (this.isPingOwed && this.sincePing.elapsed >= TimeLife / 2) {
      this.sendPing();
    }
  }

  private warn(left: number): void {
    if (isUnderWay(this.warning) || !this.sessionLock.isUnlocked()) {
      return;
    }
    this.warning = this.whileRunning(this.showSessionWarning(Math.ceil(left / 1000)), (goesOn) =>
      goesOn ? this.updateTimer(true) : this.end(),
    );
  }

  private sendPing(): void {
    if (isUnderWay(this.ping)) {
      return;
    }
    const { sinceWork } = this;
    this.isPingOwed = true;
    const answer = this.userService.checkAuth({ isQuiet: true }).pipe(
      catchError((error: ErrorModel) => {
        if (endsSession(error)) {
          this.end();
        }
        return EMPTY;
      }),
    );
    this.ping = this.whileRunning(answer, () => {
      this.sincePing = new Stopwatch();
      this.isPingOwed = sinceWork !== this.sinceWork;
      noteLoginTime();
    });
  }

  /** Taps on the PIN lock aren't known to be the user's, and the warning has its own answers. */
  private work(): Observable<unknown> {
    return merge(
      ...signsOfWork.map((name) => fromEvent(document, name, { capture: true, passive: true })),
    ).pipe(filter(() => this.sessionLock.isUnlocked() && !isUnderWay(this.warning)));
  }

  private end(): void {
    this.stopTimer();
    this.userService.logout();
  }

  private whileRunning<T>(stream: Observable<T>, next: (value: T) => void): Subscription {
    return stream.pipe(takeUntil(this.stopped)).subscribe(next);
  }
}

function configuredTimes(): SessionTimes {
  const { SessionTimeLife: TimeLife, SessionMinTime } = UserSettings.Instance.Session;
  return { TimeLife, SessionMinTime };
}

function isUnderWay(subscription?: Subscription): boolean {
  return subscription?.closed === false;
}
