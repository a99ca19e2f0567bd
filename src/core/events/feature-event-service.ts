/*
 * Gives names and data types to events that all travel over `GlobalEventService`, and keeps no
 * state itself. Most pairs deliver at once, and only to those already listening. A registered
 * handler of the bus can hold back any of them.
 */
import { Injectable, inject } from '@angular/core';
import { Observable } from 'rxjs';
import { GlobalEventService } from './global-event-service';

/** Further events of the global bus, which features may raise and listen to. The start needs none of them. */
@Injectable({ providedIn: 'root' })
export class FeatureEventService {
  private readonly bus = inject(GlobalEventService);

  loginEvent(data?: unknown): void {
    this.bus.triggerEvent({ type: 'Login', data });
  }

  onLogin(): Observable<unknown> {
    return this.bus.listenEvent('Login');
  }

  /**
   * Goes out 10 ms later, so a listener that subscribes right after this call still hears it.
   */
  initCabinetEvent(): void {
    this.bus.triggerLater({ type: 'InitCabinet' });
  }

  /**
   * After one event, further ones within 500 ms are dropped, counted separately for each
   * subscriber.
   */
  onInitCabinet(): Observable<void> {
    return this.bus.listenThrottled('InitCabinet');
  }

  /** The address that opened the app carried a token. It waits for the one listener who takes it. */
  activationTokenPassedEvent(data: unknown): void {
    this.bus.triggerLater({ type: 'ActivationTokenPassedInQuery', data }, true);
  }

  /**
   * The `true` must match the one used for raising: deferred events run through a subject of their
   * own, and a plain listener would never see them.
   */
  OnActivationTokenPassed(): Observable<unknown> {
    return this.bus.listenEvent('ActivationTokenPassedInQuery', true);
  }

  checkExpirationPasswordEvent(): void {
    this.bus.triggerEvent({ type: 'CheckExpirationPassword' });
  }

  onCheckExpirationPassword(): Observable<void> {
    return this.bus.listenEvent('CheckExpirationPassword');
  }

  clearDocumentCommentsCacheEvent(documentId: string): void {
    this.bus.triggerEvent({ type: 'ClearDocumentCommentsCache', data: { documentId } });
  }

  OnClearDocumentCommentsCacheEvent(): Observable<{ documentId: string }> {
    return this.bus.listenEvent('ClearDocumentCommentsCache');
  }

  /**
   * `endChangeHistoryByDocType('request_open_contr')` raises the same type, so listeners here hear
   * of both.
   */
  changeDepositClaimsHistory(): void {
    this.bus.triggerEvent({ type: 'DepositClaims' });
  }

  onChangeDepositClaimsHistory(): Observable<void> {
    return this.bus.listenEvent('DepositClaims');
  }

  loadProducts(flag = false): void {
    this.bus.triggerEvent({ type: 'LoadProducts', data: flag });
  }

  onLoadProducts(): Observable<boolean> {
    return this.bus.listenEvent('LoadProducts');
  }

  /**
   * Nothing in this class raises this event or `ResetStorage`; that takes `triggerEvent` of the
   * bus with the type.
   */
  onTransactionComplete(): Observable<unknown> {
    return this.bus.listenEvent('TransactionComplete');
  }

  onResetStorage(): Observable<unknown> {
    return this.bus.listenEvent('ResetStorage');
  }
}
