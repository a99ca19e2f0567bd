import { Injectable } from '@angular/core';
import { NEVER, Observable, Subject, filter, map, throttleTime } from 'rxjs';
import { ObservableValue } from '@/core/storage';

type GlobalEventType =
  'Authorization' | 'Unauthorization' | 'EndSession' | 'SetCompany' | 'EndChangeHistory' | 'DepositClaims';

/** Announces across the app what parts that don't know each other must react to. */
@Injectable({ providedIn: 'root' })
export class GlobalEventService {
  private readonly events = new Subject<GlobalEventType>();
  private readonly company = new ObservableValue<string | undefined>(undefined);

  // The user comes and goes

  /** The user has logged in, or set a new PIN. */
  authorizationEvent(): void {
    this.raiseLater('Authorization');
  }

  onAuthorize(): Observable<void> {
    return this.listenOnce('Authorization');
  }

  /** Nobody is logged in any more: whoever holds the user's data forgets it. */
  unauthorizationEvent(): void {
    this.raiseLater('Unauthorization');
  }

  onUnauthorize(): Observable<void> {
    return this.listenOnce('Unauthorization');
  }

  /** The user leaves, but stays known on this phone. */
  endSessionEvent(): void {
    this.raiseLater('EndSession');
  }

  onEndSession(): Observable<void> {
    return this.listenOnce('EndSession');
  }

  // The company for which the user acts

  /** The bank has accepted the change of the company. */
  setCompany(id: string): void {
    this.company.update(id);
    this.events.next('SetCompany');
  }

  onSetCompany(): Observable<void> {
    return this.listen('SetCompany');
  }

  /** The active company's id. */
  getCompany(): ObservableValue<string | undefined> {
    return this.company;
  }

  // Documents

  endChangeHistory(): void {
    this.events.next('EndChangeHistory');
  }

  onEndChangeHistory(): Observable<void> {
    return this.listen('EndChangeHistory');
  }

  /** Documents of this kind have changed. Requests to open a deposit have a history of their own. */
  endChangeHistoryByDocType(kind: string): void {
    this.events.next(kind === 'request_open_contr' ? 'DepositClaims' : 'EndChangeHistory');
  }

  /** Tells of changed requests to open a deposit, and never of another kind. */
  onEndChangeHistoryByDocType(kind: string): Observable<void> {
    return kind === 'request_open_contr' ? this.listen('DepositClaims') : NEVER;
  }

  /** Lets the caller finish its step first, a last request included. */
  private raiseLater(type: GlobalEventType): void {
    setTimeout(() => this.events.next(type), 10);
  }

  private listen(type: GlobalEventType): Observable<void> {
    return this.events.pipe(
      filter((event) => event === type),
      map(() => undefined),
    );
  }

  /** Several parts may notice the same end of a session: each listener hears of it once. */
  private listenOnce(type: GlobalEventType): Observable<void> {
    return this.listen(type).pipe(throttleTime(500));
  }
}
