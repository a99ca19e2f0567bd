import { Observable } from 'rxjs';

export type GlobalEventType =
  | 'Login'
  | 'Authorization'
  | 'Unauthorization'
  | 'EndSession'
  | 'InitCabinet'
  | 'SetCompany'
  | 'LoadProducts'
  | 'CheckExpirationPassword'
  | 'EndChangeHistory'
  | 'DepositClaims'
  | 'ClearDocumentCommentsCache'
  | 'ActivationTokenPassedInQuery'
  | 'ResetStorage'
  | 'TransactionComplete';

export interface GlobalEvent {
  type: GlobalEventType;
  /** What the listeners get. */
  data?: unknown;
  /** A listener of deferred events has taken it. */
  deferredReadDone?: boolean;
}

/** Sees every event before the listeners do. */
export interface GlobalEventHandler {
  /** False drops the event; true and a failure let it through. */
  onEvent(event: GlobalEvent): Observable<boolean>;
}
