import { AmountValue, DateUtils, ServerRecord, cleanDto } from '@/core/utilities';
import { DocumentDetailRow } from '@/documents';
import type { OperationSummary } from '@/documents';
import { CreditClaimModel } from '../claims/credit-claim-model';

/** Asks for a tranche under a credit line. */
export class CreditTrancheClaimModel extends CreditClaimModel {
  override Title = 'Заявка на получение транша';

  /** The account to which the tranche is paid. */
  Account = '';
  AccountBIK = '';
  /** The line's contract. */
  CreditLineNumber = '';
  ProvidingDate?: Date;
  ReturnDate?: Date;
  InterestRate?: string;
  /** The codes of the purposes, joined by ";". */
  TranchePurpose = '';
  /** The ids of the payment orders that the tranche is to pay. */
  PayDocs: readonly string[] = [];

  constructor() {
    super('qorsaul', 'request_credit_tranche_velk');
  }

  override fromDto(record: object): void {
    super.fromDto(record);
    const sent = new ServerRecord(record);
    this.Account = sent.text('account') || sent.text('Account');
    this.AccountBIK = sent.text('accountBIK') || sent.text('AccountBIK');
    this.CreditLineNumber = sent.text('creditLineNumber');
    this.ProvidingDate = sent.date('providingDate');
    this.ReturnDate = sent.date('returnDate');
    this.InterestRate = sent.text('interestRate') || undefined;
    this.TranchePurpose = sent.text('tranchePurpose');
    this.PayDocs = sent
      .list('payDocs')
      .map((order) => new ServerRecord(order).text('payDocId'))
      .filter(Boolean);
  }

  /** Files are uploaded on their own, once the claim has its id. */
  override toDto(): Record<string, unknown> {
    return cleanDto({
      id: this.Id,
      docDate: DateUtils.toIsoDate(this.DocDate),
      docNumber: this.DocNumber,
      amount: `${this.Amount}`,
      account: this.Account,
      accountBIK: this.AccountBIK,
      creditLineNumber: this.CreditLineNumber,
      providingDate: DateUtils.toIsoDate(this.ProvidingDate),
      returnDate: DateUtils.toIsoDate(this.ReturnDate),
      interestRate: this.InterestRate,
      tranchePurpose: this.TranchePurpose,
      // A claim that is saved anew keeps its former orders unless it says that there are none.
      payDocs: this.PayDocs.length || this.Id ? this.PayDocs.map((payDocId) => ({ payDocId })) : undefined,
    });
  }

  /** The money is asked for, not spent. */
  override createSummary(): OperationSummary {
    return { ...super.createSummary(), amount: new AmountValue(this.Amount, 'RUR'), isRequested: true };
  }

  override createDetailsTable(): DocumentDetailRow[] {
    return super.createDetailsTable([
      DocumentDetailRow.text('№ кредитной линии', this.CreditLineNumber),
      DocumentDetailRow.money('Сумма', this.Amount, 'RUR'),
      new DocumentDetailRow({
        title: 'Назначение',
        loadExtraOptions: this.TranchePurpose ? { creditPurposesByCodes: this.TranchePurpose } : undefined,
      }),
    ]);
  }
}
