import { Injectable, inject } from '@angular/core';
import { Observable, catchError, defer, map, of, repeat, takeUntil, takeWhile, throwError } from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { AnonymousRequestService, ErrorModel, ResponseEnvelope, readData } from '@/core/http';
import { ApiPaths, PayControlSettings } from '@/core/settings';
import { TransactionWatcher, TransactionWatcherContainer } from './transaction-watcher';
import {
  CreateTransactionRequest,
  PayControlTransactionModel,
  PayControlTransactionState,
  PayControlUser,
} from './transactions';

/** Speaks to the PayControl server itself, at the address of the setting `paycontrolEndpoint`. */
@Injectable({ providedIn: 'root' })
export class PayControlServerService {
  private readonly requests = inject(AnonymousRequestService);
  private readonly events = inject(GlobalEventService);
  private readonly watchers = new TransactionWatcherContainer();

  private get paths() {
    return PayControlSettings.Instance.EndPoints;
  }

  /** Null when the server doesn't know the user, or fails. */
  getUser(id: string): Observable<object | null> {
    return ask(() => this.requests.getLocked(`${this.paths.GetUser}/${encodeURIComponent(id)}`)).pipe(
      catchError(() => of(null)),
    );
  }

  registerUser({ Id, Email, PayControlId }: PayControlUser): Observable<object> {
    return ask(() =>
      this.requests.postLocked(this.paths.Register, { id: Id, email: Email, payControlId: PayControlId }),
    );
  }

  /** An earlier transaction of the same request isn't watched any more. */
  createTransaction(request: CreateTransactionRequest): Observable<PayControlTransactionModel> {
    this.watchers.removeWatcher(request.RequestId);
    return ask(() => this.requests.postLocked(this.paths.CreateTransaction, request.toDto())).pipe(
      map((answer) => new PayControlTransactionModel(request, answer)),
    );
  }

  getTransactionState(
    transactionId: string,
    payControlUserId: string,
  ): Observable<PayControlTransactionState> {
    const params = { transactionId, payControlUserId };
    return ask(() => this.requests.getLocked(this.paths.GetTransactionInfo, { params })).pipe(map(toState));
  }

  confirmTransaction(
    transaction: PayControlTransactionModel,
    code: string,
  ): Observable<PayControlTransactionState> {
    const body = {
      transactionId: transaction.TransactionId,
      userId: transaction.CreateTransactionModel.UserId,
      code,
    };
    return ask(() => this.requests.postLocked(this.paths.ConfirmTransaction, body)).pipe(map(toState));
  }

  /** Asks for the state until the user has decided or logs out. A key that is watched keeps its watcher. */
  startWatchTransactionState(
    transactionId: string,
    userId: string,
    key: string,
    interval = 2000,
  ): TransactionWatcher {
    const states = defer(() => this.getTransactionState(transactionId, userId)).pipe(
      repeat({ delay: interval }),
      takeWhile(({ IsDecided }) => !IsDecided, true),
      takeUntil(this.events.onUnauthorize()),
    );
    return this.watchers.getWatcher(key) ?? this.watchers.addWatcher(key, states);
  }
}

/** Without the server's address the request would go to the app's own. */
function ask(send: () => Observable<ResponseEnvelope<object>>): Observable<object> {
  return ApiPaths.PaycontrolEndpoint
    ? readData(send())
    : throwError(() => ErrorModel.create('Не задан адрес сервера PayControl'));
}

function toState(answer: object): PayControlTransactionState {
  return new PayControlTransactionState(answer);
}
