import { Injectable, inject } from '@angular/core';
import {
  EMPTY,
  Observable,
  catchError,
  distinctUntilChanged,
  forkJoin,
  map,
  of,
  startWith,
  switchMap,
} from 'rxjs';
import { DocumentIdentity, PaymentDocumentFormManager } from '@/documents';
import type { PaymentFormParams } from '@/documents';
import { HistoryService, StatementService } from '@/history';
import type { ProductDepositModel } from '@/products';
import { DictionaryService, DictionaryType, UserService } from '@/user';
import type { BankSearchMode, ForeignBank } from '../../foreign-banks';
import { BeneficiaryModel, CurrencyTransferModel } from '../document';
import { CurrencyTransferFormModel } from './currency-transfer-form-model';

export interface CurrencyTransferParams extends PaymentFormParams {
  /** The line of a statement that the transfer answers. It has to exist, and fills in nothing. */
  transactionId?: string;
  /** The deposit that the transfer adds to. */
  deposit?: ProductDepositModel;
  /** The unique number of the contract that is paid. */
  dpNum?: string;
  /** The saved beneficiaries are offered. */
  useBeneficiary?: boolean;
  /** The saved beneficiary who is paid. */
  benId?: string;
  /** What the user has begun in another form. */
  doc?: CurrencyTransferModel;
}

/** Fills the form of currency transfers, finds banks for it, and carries out its buttons. */
@Injectable({ providedIn: 'root' })
export class TransferPaymentOrderCurrFormManagerService extends PaymentDocumentFormManager<
  CurrencyTransferFormModel,
  CurrencyTransferParams
> {
  private readonly dictionaryService = inject(DictionaryService);
  private readonly history = inject(HistoryService);
  private readonly statementService = inject(StatementService);
  private readonly userService = inject(UserService);

  searchSwift(query: string, mode: BankSearchMode): Observable<readonly ForeignBank[]> {
    return mode === 'swift'
      ? this.dictionaryService.getBanksInt(query)
      : this.dictionaryService.getBanksInt('', query);
  }

  protected override fillModel(
    form: CurrencyTransferFormModel,
    { benId, deposit, doc, dpNum, srcId, transactionId, useBeneficiary }: CurrencyTransferParams,
  ): Observable<CurrencyTransferFormModel> {
    const nothing = of(undefined);
    return forkJoin({
      affordable: this.documentService.getAffordableProducts(form.DocType),
      organizationInfo: this.userService.getOrganization(),
      urgentTypes: this.dictionaryService.getDictionary(DictionaryType.cur_rko_urgent_type),
      commissionTypes: this.dictionaryService.getDictionary(DictionaryType.cur_rko_commissiontype),
      operCodeItem: this.dictionaryService.getDictionary(DictionaryType.curr_oper_type_181),
      countries: this.dictionaryService.getDictionary(DictionaryType.country),
      beneficiaries: useBeneficiary ? this.getBeneficiaries() : nothing,
      paid: benId ? this.history.getDocument(beneficiaryIdentity(benId), false) : nothing,
      line: transactionId ? this.statementService.getStatementLineById(transactionId) : nothing,
    }).pipe(
      map(({ affordable, paid, ...lists }) => {
        const {
          DebitAccounts: products,
          ChargeAccounts: chargeProducts,
          DocSettings: docSettings,
        } = affordable;
        form.initialize({ ...lists, products, chargeProducts, docSettings, deposit });
        form.setAccId(srcId, true);
        if (dpNum) {
          form.setContractDpNum(dpNum);
        }
        if (paid instanceof BeneficiaryModel) {
          form.setBeneficiary(paid);
        }
        if (doc) {
          form.fromModel(doc, true);
        }
        this.setSubscriptions(form);
        return form;
      }),
    );
  }

  private setSubscriptions(form: CurrencyTransferFormModel): void {
    for (const field of [form.banks.bank, form.banks.intermediary]) {
      field.searchWith((query, mode) => this.searchSwift(query, mode));
    }
    form.account.ValueChanges.pipe(
      startWith(undefined),
      map(() => form.SrcProduct?.CurrencyCode),
      distinctUntilChanged(),
      switchMap((currency) => this.getCutOffTime(currency).pipe(startWith(''))),
    ).subscribe((time) => form.AdviceTime.set(time));
  }

  private getCutOffTime(currency?: string): Observable<string> {
    return (currency ? this.dictionaryService.getCurrTimePay(currency) : EMPTY).pipe(
      map((times) => times.at(0)?.SendTime ?? ''),
      catchError(() => EMPTY),
    );
  }

  private getBeneficiaries(): Observable<BeneficiaryModel[]> {
    return this.history
      .getDocumentVisualList(beneficiaryIdentity())
      .pipe(map((documents) => documents.filter((document) => document instanceof BeneficiaryModel)));
  }
}

function beneficiaryIdentity(id?: string): DocumentIdentity {
  return new DocumentIdentity('qorsafl', 'beneficiary', id);
}
