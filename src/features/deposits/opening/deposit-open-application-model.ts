import { AmountValue, CurrencyCodes, DateUtils, ServerRecord, cleanDto } from '@/core/utilities';
import { DocumentDetailRow, DocumentModelBase } from '@/documents';
import type { OperationSummary } from '@/documents';
import {
  each,
  named,
  neverWritten,
  number,
  numberAsText,
  optional,
  text,
  withFields,
} from '@/documents/fields';
import type { Field } from '@/documents/fields';
import { lookUpRow, textRow } from '@/requests/orders';

/** Left out of the body while it is absent; "" goes out. */
const given: Field<string> = { ...text, write: (value) => value };
const boolean: Field<boolean> = {
  read: (sent, key) => (sent.has(key) ? sent.flag(key) : undefined),
  write: (value) => value,
};

/** What only an account at another bank brings with it. */
const passing = { endAccNumber: '', endBankBik: '', percentAccNumber: '', percentBankBik: '' };

/** Asks the bank to open a deposit under one of its programs. */
export class DepositOpenApplicationModel extends withFields(DocumentModelBase, {
  ...each(
    given,
    'ProgContrId',
    'AccId',
    'AccNumber',
    'ClientText',
    'AccContractNumber',
    'PercentPaymentType',
  ),
  ...each(
    given,
    'EndAccId',
    'EndAccNumber',
    'EndBankBik',
    'PercentAccId',
    'PercentAccNumber',
    'PercentBankBik',
  ),
  ...each(boolean, 'EndAccOtherBank', 'PercentAccOtherBank'),
  ...each(neverWritten(text), 'ProgCode', 'ProgCaption', 'TimePeriodValue', 'PercentValue', 'AddRateText'),
  ...each(neverWritten(boolean), 'Move', 'Remove', 'Prolong'),
  Amount: number,
  AccContractDate: optional(text),
  /** In days. */
  Term: named('progValidDay', numberAsText),
}) {
  override readonly IsOrder = true;
  override readonly Title = 'Заявление на открытие депозита';
  protected override readonly offActions = ['create', 'update'];

  /** The bank's record names none, but the number of the account that pays holds its code. */
  Currency?: string;

  constructor() {
    super('qorsaul', 'request_open_contr');
  }

  override fromDto(record: object): void {
    super.fromDto(record);
    this.CorrAccNumber = new ServerRecord(record).text('resAccNumber') || undefined;
    this.Currency = CurrencyCodes.BaseCode[this.AccNumber?.slice(5, 8) ?? ''];
  }

  /** The term begins on the day of writing. */
  override toDto(): Record<string, unknown> {
    const endDate = this.Term ? DateUtils.toIsoDate(DateUtils.addDays(new Date(), this.Term)) : undefined;
    // An application that is saved anew keeps what it leaves out, so what it says no more goes out empty.
    return cleanDto({ ...(this.Id && passing), ...super.toDto(), endDate });
  }

  /** The money leaves the account that the row names. */
  override createSummary(): OperationSummary {
    return this.Amount ? { amount: new AmountValue(-this.Amount, this.Currency ?? '') } : {};
  }

  override createDetailsTable(): DocumentDetailRow[] {
    return super.createDetailsTable([
      ...lookUpRow('Наименование продукта', 'depositNameById', this.ProgContrId),
      ...lookUpRow('Валюта депозита', 'depositCurrencyById', this.ProgContrId),
      ...this.amountRow('Сумма'),
      ...textRow('Счёт списания', this.AccNumber),
      ...textRow('Счёт перечисления по окончанию срока', this.EndAccNumber),
      ...textRow('Срок в днях', this.Term),
      ...textRow('Депозитный счет', this.CorrAccNumber),
    ]);
  }

  protected amountRow(title: string): DocumentDetailRow[] {
    return this.Amount ? [DocumentDetailRow.money(title, this.Amount, this.Currency)] : [];
  }
}
