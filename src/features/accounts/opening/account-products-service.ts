import { Injectable, inject } from '@angular/core';
import { EMPTY, Observable, defer, finalize, map, mergeMap, switchMap, take } from 'rxjs';
import { ErrorModel, readData, requestService } from '@/core/http';
import { ProductSettings } from '@/core/settings';
import { asRecords } from '@/core/utilities';
import {
  AbstractConfirmationManager,
  DocumentIdentity,
  DocumentService,
  DocumentSetting,
  DocumentSettings,
} from '@/documents';
import { CacheType, DataService } from '@/user';
import {
  AccountProgramGroup,
  AccountProgramItem,
  DepositProgramModel,
  groupPrograms,
} from './account-programs';

const programsKey = 'PROG_ACCOUNT_LIST_KEY';

/** The programs under which the bank opens accounts, and the request to open one. */
@Injectable({ providedIn: 'root' })
export class AccountProductsService {
  private readonly requestService = inject(requestService);
  private readonly dataService = inject(DataService);
  private readonly documentService = inject(DocumentService);
  private readonly confirmation = inject(AbstractConfirmationManager);

  onProgAccountChange(): Observable<unknown> {
    return this.dataService.onDataChange(programsKey);
  }

  getProgAcc(): Observable<DepositProgramModel[]> {
    const url = ProductSettings.Instance.ProductEndPoints.GetProgAcc;
    return this.dataService.runCached({ key: programsKey, type: CacheType.Public }, () =>
      readData(this.requestService.get<object>(url)).pipe(
        map((data) => asRecords(data).map((record) => new DepositProgramModel(record))),
      ),
    );
  }

  /** The programs that can be asked for. */
  getAccountProducts(): Observable<DepositProgramModel[]> {
    return this.getProgAcc().pipe(map((programs) => programs.filter(({ Id }) => Id)));
  }

  getAccountById(id: string | number): Observable<DepositProgramModel> {
    return this.getAccountProducts().pipe(
      mergeMap((programs) => programs.filter(({ Id }) => Id === `${id}`)),
    );
  }

  /** All programs in their groups, or only the one with this id. */
  initializeModel(id?: string): Observable<AccountProgramGroup[]> {
    return this.getProgAcc().pipe(
      map((programs) => groupPrograms(programs.filter(({ Id }) => !id || Id === id))),
    );
  }

  /**
   * Asks the bank for an account. Delivers once when the request is confirmed; ends without a value when the user gives
   * up, or when the program's request is already on its way. With `mayGoWithoutCode` a request for which the bank wants
   * no code is saved only after the user's consent.
   */
  createDocument(program: AccountProgramItem, mayGoWithoutCode = false): Observable<void> {
    return defer(() => {
      if (program.Loading()) {
        return EMPTY;
      }
      program.Loading.set(true);
      return this.getDocInfoOpenAcc().pipe(
        switchMap(({ RequestKey }) =>
          mayGoWithoutCode && RequestKey === '0'
            ? this.sendWithoutCode(program)
            : this.requestOpenAcc(program).pipe(switchMap((id) => this.confirmation.openConfirm(id))),
        ),
        take(1),
        finalize(() => program.Loading.set(false)),
      );
    });
  }

  /** Confirms a request that was saved before. */
  confirmDocument({ DocId }: AccountProgramItem): Observable<void> {
    return DocId ? this.confirmation.openConfirm(DocId) : EMPTY;
  }

  private sendWithoutCode(program: AccountProgramItem): Observable<void> {
    return this.confirmation.showOnlySubmitConfirmation(null, true).pipe(
      switchMap(() => this.requestOpenAcc(program)),
      // The bank takes this question as the confirmation, so only its answer proves that the request went out.
      switchMap((id) => this.documentService.documentConfirmation(id)),
      map(() => undefined),
    );
  }

  private getDocInfoOpenAcc(): Observable<DocumentSettings> {
    return this.post<{ docSettings?: DocumentSetting[] }>({}).pipe(
      map((setup) => new DocumentSettings(setup?.docSettings)),
    );
  }

  /** Saves the request and delivers its id. */
  private requestOpenAcc(program: AccountProgramItem): Observable<string> {
    return this.post<object>({ progContrId: program.Id }).pipe(
      map((saved) => {
        const identity = DocumentIdentity.fromDto(saved ?? {});
        if (!identity.Id) {
          throw ErrorModel.create('Не удалось получить ответ банка.');
        }
        program.DocIdentity = identity;
        return identity.Id;
      }),
    );
  }

  private post<T>(body: object): Observable<T | null> {
    return readData(
      this.requestService.post<T | null>(ProductSettings.Instance.ProductEndPoints.RequestOpenAcc, body),
    );
  }
}
