import { Injectable, inject } from '@angular/core';
import { MonoTypeOperatorFunction, Observable, catchError, map, tap, throwIfEmpty } from 'rxjs';
import { ErrorModel, OperationResult, readData, requestService } from '@/core/http';
import { ContragentSettings } from '@/core/settings';
import { unwrapFirstList } from '@/core/utilities';
import {
  BudgetPayeeDetails,
  Contragent,
  ContragentAccount,
  ContragentType,
  DocumentService,
} from '@/documents';
import { ModalService } from '@/ui/dialogs';
import { CacheType, DataService } from '@/user';

const listKey = { key: 'CONTRAGENT_LIST_KEY', type: CacheType.Personal };

/** What the user can do with a counterparty, whatever the bank offers besides. */
const offeredActions = ['delete', 'update', 'create_transfer'];

/** The company's directory of those whom it pays. Its entries are shared: forms work on copies. */
@Injectable({ providedIn: 'root' })
export class ContragentService {
  private readonly requestService = inject(requestService);
  private readonly documentService = inject(DocumentService);
  private readonly dataService = inject(DataService);
  private readonly modalService = inject(ModalService);

  /** Tells when the directory has changed; who shows it asks for it again. */
  onContragentListChange(): Observable<unknown> {
    return this.dataService.onDataChange(listKey.key);
  }

  setContragentListChange(): void {
    this.dataService.dataChange(listKey.key);
  }

  /** With `force` the bank is asked again, for a colleague may have corrected an account. */
  getCorrespondentList(force = false): Observable<Contragent[]> {
    if (force) {
      this.dataService.removeByKey(listKey.key);
    }
    return this.dataService.runCached(listKey, () =>
      readData(this.requestService.get<object>(ContragentSettings.Instance.EndPoints.GetContragent)).pipe(
        map((answer) => unwrapFirstList<object>(answer).map(readContragent)),
      ),
    );
  }

  getById(id: string): Observable<Contragent | undefined> {
    return this.getCorrespondentList().pipe(map((list) => list.find(({ Id }) => Id === id)));
  }

  getByInn(inn: string): Observable<Contragent | undefined> {
    return this.getCorrespondentList().pipe(map((list) => list.find(({ Inn }) => Inn === inn)));
  }

  /** Saves what `Contragent.toDto` gives; the result is the counterparty's id. */
  edit(contragent: object): Observable<OperationResult<string>> {
    const url = ContragentSettings.Instance.EndPoints.EditContragent;
    return this.requestService.postLocked<{ id?: string | number }>(url, contragent).pipe(
      map((answer) => OperationResult.handleResponseWithMap(answer, readId)),
      tap(({ IsSuccess }) => {
        if (IsSuccess) {
          this.setContragentListChange();
        }
      }),
      this.doubtUnanswered('Неизвестно, сохранён ли контрагент: это покажет список контрагентов.'),
    );
  }

  /** Saves the accounts alone. */
  editAccounts(id: string, accounts: readonly ContragentAccount[]): Observable<void> {
    return this.edit({ id, accList: accounts.map((account) => account.toDto()) }).pipe(
      map((result) => void getOrThrow(result)),
    );
  }

  deleteById(id: string): Observable<void> {
    return this.documentService.deleteDocumentById(id).pipe(
      tap(() => this.setContragentListChange()),
      this.doubtUnanswered('Неизвестно, удалён ли контрагент: это покажет список контрагентов.'),
    );
  }

  /** Takes the payee of a payment, or one found by its INN, into the directory. */
  createContragentFromData({
    contragent: payee,
    account,
  }: {
    contragent: BudgetPayeeDetails;
    account?: ContragentAccount;
  }): Observable<Contragent> {
    const contragent = new Contragent();
    contragent.fromRequisites(payee, account, this.getContragentTypeByInn(payee.Inn));
    return this.edit(contragent.toDto()).pipe(
      map((result) => {
        contragent.Id = getOrThrow(result);
        this.modalService.showSuccess('Контрагент добавлен.');
        return contragent;
      }),
    );
  }

  /** People have longer INNs than companies. */
  getContragentTypeByInn(inn?: string): ContragentType {
    if (!inn) {
      return ContragentType.FL;
    }
    return inn.length > 10 ? ContragentType.IP : ContragentType.UL;
  }

  /**
   * A change without an answer may have been made, and one is refused mostly where a colleague was first. The directory
   * is read anew, so that the user sees it. One that a logout has dropped may have been made, too.
   */
  private doubtUnanswered<T>(text: string): MonoTypeOperatorFunction<T> {
    return (change) =>
      change.pipe(
        throwIfEmpty(() => new ErrorModel()),
        catchError((error) => {
          this.setContragentListChange();
          throw ErrorModel.safeCast(error).explainUnanswered(text);
        }),
      );
  }
}

function readContragent(record: object): Contragent {
  const contragent = new Contragent(record);
  const offered = contragent.Actions.filter((action) => offeredActions.includes(action));
  contragent.Actions = 'actions' in record ? [...new Set([...offered, ...offeredActions])] : [];
  return contragent;
}

/** Only an id proves that the bank has saved the counterparty. */
function readId(saved: { id?: string | number } | null): string {
  if (!saved?.id) {
    throw new ErrorModel();
  }
  return `${saved.id}`;
}

function getOrThrow<T>(outcome: OperationResult<T>): T {
  if (!outcome.IsSuccess) {
    throw outcome.ErrorModel!;
  }
  return outcome.Result as T;
}
