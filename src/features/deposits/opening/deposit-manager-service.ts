import { Injectable, inject } from '@angular/core';
import { Observable, catchError, defaultIfEmpty, forkJoin, map, of, switchMap } from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { ErrorModel, readData, requestService } from '@/core/http';
import { DocumentEndpoints } from '@/core/settings';
import { DateUtils } from '@/core/utilities';
import { DocumentFormManagerBase, DocumentProductsSetup } from '@/documents';
import type { ActionOutcome, FormAction, OutcomeTexts } from '@/documents';
import { AccountSubType, ProductService } from '@/products';
import type { AccountModel, ProductListModel } from '@/products';
import { BankService } from '@/user';
import { DepositProgramGroup } from '../catalogue/deposit-program-group';
import { DepositProgramService } from '../catalogue/deposit-program-service';
import type { SelectedParams } from '../deposit-container';
import { normalizeCurrency } from '../deposit-texts';
import { OpenDepositFormModel } from './open-deposit-form-model';

/** Makes the form of an application for a deposit, and files it. */
@Injectable({ providedIn: 'root' })
export class DepositManagerService extends DocumentFormManagerBase<OpenDepositFormModel> {
  protected override readonly UseDeleteOnCancel = true;

  private readonly programService = inject(DepositProgramService);
  private readonly productService = inject(ProductService);
  private readonly bankService = inject(BankService);
  private readonly requestService = inject(requestService);
  private readonly events = inject(GlobalEventService);

  createForm(programId: string, selectedParams?: SelectedParams): Observable<OpenDepositFormModel> {
    return forkJoin([
      this.programService.getDepositProgram(),
      this.getProductsInfo(),
      this.productService.getAccountList(),
      this.bankService.getBanksRu(),
    ]).pipe(
      switchMap(([programs, info, accounts, banks]) => {
        const program = programs.find(({ Id }) => Id === Number(programId));
        if (!program) {
          throw ErrorModel.notFound('Депозит не найден');
        }
        const offered = (list: ProductListModel) =>
          chooseAccounts(list.Accounts, accounts, program.CurrIsoCode);
        const form = new OpenDepositFormModel({
          program,
          group: DepositProgramGroup.prepareData(programs).find(({ Programs }) =>
            Programs.includes(program),
          )!,
          selectedParams,
          banks,
          srcProducts: offered(info.AccIdProducts),
          repaymentProducts: offered(info.EndAccIdProducts),
          percentProducts: offered(info.PercentAccIdProducts),
        });
        return this.initialize(form);
      }),
    );
  }

  override async applyAndTell(
    form: OpenDepositFormModel,
    action: FormAction,
    texts?: OutcomeTexts,
  ): Promise<ActionOutcome | undefined> {
    const outcome = await super.applyAndTell(form, action, texts);
    if (outcome) {
      this.events.endChangeHistoryByDocType(form.DocType);
    }
    return outcome;
  }

  /** Asks the bank whether it gives deposits back on the form's day, and moves that if it doesn't. */
  checkReturnDate(form: OpenDepositFormModel): Observable<OpenDepositFormModel> {
    return this.documentService
      .checkTrancheDate('check_tranche_date', DateUtils.toIsoDate(form.DepositReturnDate()))
      .pipe(
        map(({ Offered }) => {
          if (Offered) {
            form.correctReturnDate(Offered);
          }
          return form;
        }),
        catchError(() => of(form)),
        defaultIfEmpty(form),
      );
  }

  /** Before the form shows, so that its figures don't change under the user's finger. */
  protected override fillModel(form: OpenDepositFormModel): Observable<OpenDepositFormModel> {
    return this.checkReturnDate(form);
  }

  /** The deposit is among the products only when the bank has decided, so the application is watched until then. */
  protected override onConfirmComplete(form: OpenDepositFormModel, isSent: boolean): void {
    if (isSent) {
      this.historyService.checkStatusChange({
        docIdentity: form.toIdentity(),
        checkBalance: true,
        untilDecided: true,
      });
    } else {
      super.onConfirmComplete(form, isSent);
    }
  }

  private getProductsInfo(): Observable<DocumentProductsSetup> {
    const url = DocumentEndpoints.Instance.EndPoints.CreateDepositInfo;
    return readData(this.requestService.getLocked<object>(url)).pipe(
      map((info) => new DocumentProductsSetup(info)),
    );
  }
}

/** The accounts in the deposit's currency: of those that the bank names, or else of the company's operating ones. */
function chooseAccounts(
  named: readonly AccountModel[],
  all: readonly AccountModel[],
  currency: string,
): AccountModel[] {
  const candidates = named.length ? named : all.filter(({ SubType }) => SubType === AccountSubType.Operating);
  return candidates.filter(({ Currency }) => normalizeCurrency(Currency) === currency);
}
