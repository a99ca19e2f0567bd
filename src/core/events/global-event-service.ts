import { Injectable } from '@angular/core';
import {
  NEVER,
  Observable,
  ReplaySubject,
  Subject,
  catchError,
  defer,
  filter,
  map,
  merge,
  of,
  take,
  tap,
  throttleTime,
} from 'rxjs';
import { ObservableValue } from '@/core/storage';
import { GlobalEvent, GlobalEventHandler, GlobalEventType } from './global-event';

/** How many deferred events may wait for a listener; older ones are lost. */
const deferredBufferSize = 100;

/** Announces across the app what parts that don't know each other must react to. */
@Injectable({ providedIn: 'root' })
export class GlobalEventService {
  private readonly events = new Subject<GlobalEvent>();
  private readonly deferredEvents = new ReplaySubject<GlobalEvent>(deferredBufferSize);
  private readonly company = new ObservableValue<string | undefined>(undefined);
  private handler?: GlobalEventHandler;

  // The user comes and goes

  /** The user has logged in, or set a new PIN. */
  authorizationEvent(): void {
    this.triggerLater({ type: 'Authorization' });
  }

  onAuthorize(): Observable<void> {
    return this.listenThrottled('Authorization');
  }

  /** Nobody is logged in any more: whoever holds the user's data forgets it. */
  unauthorizationEvent(data?: unknown): void {
    this.triggerLater({ type: 'Unauthorization', data });
  }

  onUnauthorize<T = void>(): Observable<T> {
    return this.listenThrottled('Unauthorization');
  }

  /** The user leaves, but stays known on this phone. */
  endSessionEvent(data?: unknown): void {
    this.triggerLater({ type: 'EndSession', data });
  }

  onEndSession<T = void>(): Observable<T> {
    return this.listenThrottled('EndSession');
  }

  // The company for which the user acts

  /** The bank has accepted the change of the company. */
  setCompany(id: string): void {
    this.company.update(id);
    this.triggerEvent({ type: 'SetCompany' });
  }

  onSetCompany(): Observable<void> {
    return this.listenEvent('SetCompany');
  }

  /** Nobody is there any more to see what belongs to the user and the company: both may be others now. */
  onLeave(): Observable<void> {
    return merge(this.onUnauthorize(), this.onEndSession(), this.onSetCompany());
  }

  /** The active company's id. */
  getCompany(): ObservableValue<string | undefined> {
    return this.company;
  }

  // Documents

  endChangeHistory(): void {
    this.triggerEvent({ type: 'EndChangeHistory' });
  }

  onEndChangeHistory(): Observable<void> {
    return this.listenEvent('EndChangeHistory');
  }

  /** Documents of this kind have changed. Requests to open a deposit have a history of their own. */
  endChangeHistoryByDocType(kind: string): void {
    this.triggerEvent({ type: kind === 'request_open_contr' ? 'DepositClaims' : 'EndChangeHistory' });
  }

  /** Tells of changed requests to open a deposit, and never of another kind. */
  onEndChangeHistoryByDocType(kind: string): Observable<void> {
    return kind === 'request_open_contr' ? this.listenEvent('DepositClaims') : NEVER;
  }

  // Events of any kind

  /** Takes the place of the handler before it. */
  registerHandler(handler: GlobalEventHandler): void {
    this.handler = handler;
  }

  /** A deferred event waits until a listener of deferred events takes it. */
  triggerEvent(event: GlobalEvent, deferred = false): void {
    defer(() => this.handler?.onEvent(event) ?? of(true))
      .pipe(
        take(1),
        catchError(() => of(true)),
        filter(Boolean),
      )
      .subscribe(() => (deferred ? this.deferredEvents : this.events).next(event));
  }

  /** Lets the caller finish its step first, a last request included. */
  triggerLater(event: GlobalEvent, deferred = false): void {
    setTimeout(() => this.triggerEvent(event, deferred), 10);
  }

  /** The data of the events from now on. Deferred ones include those that wait, and each goes to one listener. */
  listenEvent<T = void>(type: GlobalEventType, deferred = false): Observable<T> {
    return (deferred ? this.deferredEvents : this.events).pipe(
      filter((event) => event.type === type && !(deferred && event.deferredReadDone)),
      tap((event) => (event.deferredReadDone ||= deferred)),
      map(({ data }) => data as T),
    );
  }

  /** Several parts may notice the same end of a session: each listener hears of it once. */
  listenThrottled<T = void>(type: GlobalEventType): Observable<T> {
    return this.listenEvent<T>(type).pipe(throttleTime(500));
  }
}
