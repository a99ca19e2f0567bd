import { AmountValue, CurrencyCodes, DateUtils, ServerRecord, cleanDto } from '@/core/utilities';
import { DocumentDetailRow } from '@/documents';
import type { OperationSummary } from '@/documents';
import { CreditClaimModel } from '../claims/credit-claim-model';

/** What a claim is about. */
export const CreditType = { CreditContract: '0', CreditLine: '1' } as const;

/** Asks the bank to take a part of a credit back before its term. */
export class EarlyRepaymentClaimModel extends CreditClaimModel {
  override Title = 'Заявка на досрочное погашение кредита';

  ContractNum = '';
  TrancheNum?: string;
  /** "0" all of it, "1" a part. */
  PayType = '1';
  PayDate?: Date;
  CreditType: string = CreditType.CreditContract;

  constructor() {
    super('qorsaul', 'request_close_cred_velk');
  }

  /** The claim names none: it is that of the account, which digits 6 to 8 of its number tell. */
  get Currency(): string {
    return this.CurrCodeIso || (CurrencyCodes.BaseCode[this.AccNumber?.slice(5, 8) ?? ''] ?? 'RUB');
  }

  override fromDto(record: object): void {
    super.fromDto(record);
    const sent = new ServerRecord(record);
    this.ContractNum = sent.text('contractNum');
    this.TrancheNum = sent.text('trancheNum') || undefined;
    this.PayType = sent.text('payType');
    this.Amount = sent.number('payAmount') ?? 0;
    this.PayDate = sent.date('payDate');
    this.CreditType = sent.text('creditType');
  }

  override toDto(): Record<string, unknown> {
    return cleanDto({
      id: this.Id,
      contractNum: this.ContractNum,
      trancheNum: this.TrancheNum,
      payType: this.PayType,
      payAmount: this.Amount,
      payDate: this.PayDate?.toISOString(),
      creditType: this.CreditType,
      accNumber: this.AccNumber,
    });
  }

  override createSummary(): OperationSummary {
    return { amount: new AmountValue(-this.Amount, this.Currency) };
  }

  override createDetailsTable(): DocumentDetailRow[] {
    return super.createDetailsTable([
      DocumentDetailRow.text('Номер Договора', this.ContractNum),
      DocumentDetailRow.text('Номер Счета', this.AccNumber),
      DocumentDetailRow.money('Сумма досрочного погашения', this.Amount, this.Currency),
      DocumentDetailRow.text('Дата досрочного погашения', DateUtils.toShortDate(this.PayDate)),
    ]);
  }
}
