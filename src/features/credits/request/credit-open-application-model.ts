/*
 * Carries a credit application between the server's record, the outgoing request and the texts
 * shown to the user. The base class handles the common document fields, and the overrides here add
 * the credit's own.
 */
import { AmountValue, ServerRecord, cleanDto, pluralForm, toNumber } from '@/core/utilities';
import { DocumentDetailRow, DocumentModelBase } from '@/documents';
import type { OperationSummary } from '@/documents';

/** Asks for a new credit; the bank answers by calling back. */
export class CreditOpenApplicationModel extends DocumentModelBase {
  override Title = 'Заявление на открытие кредита';
  override IsOrder = true;

  /**
   * Zero stands for an amount that is not given, both in a new form and in a record without one.
   */
  Amount = 0;
  /** Months. */
  CreditPeriod = '';
  CreditPurpose = '';
  CurrCode = 'RUB';
  /** The code of the program. */
  CreditProductType = '';
  /** The phone number to call. */
  Other = '';

  protected override readonly offActions = ['create', 'update', 'edit'];

  constructor() {
    super('qorsaul', 'request_open_credit_velk');
  }

  /**
   * The base reads its fields first. The currency default gives way to whatever the record holds.
   */
  override fromDto(record: object): void {
    super.fromDto(record);
    const sent = new ServerRecord(record);
    this.Amount = sent.number('amount') ?? 0;
    this.CreditPeriod = sent.text('creditPeriod');
    this.CreditPurpose = sent.text('creditPurpose');
    this.CurrCode = sent.text('currCode');
    this.CreditProductType = sent.text('creditProductType');
    this.Other = sent.text('other');
  }

  /**
   * Built without the base's version, so a field travels only if it is named here. The double
   * negation sends an unset consent as false.
   */
  override toDto(): Record<string, unknown> {
    return cleanDto({
      id: this.Id,
      amount: this.Amount,
      creditPeriod: this.CreditPeriod,
      creditPurpose: this.CreditPurpose,
      currCode: this.CurrCode,
      creditProductType: this.CreditProductType,
      other: this.Other,
      agreeRules: !!this.AgreeRules,
    });
  }

  override createSummary(): OperationSummary {
    return { amount: new AmountValue(this.Amount, 'RUB'), isRequested: true };
  }

  /**
   * The period is text, so it is turned into a number just to choose the word: "3" reads "3
   * месяца". An empty period stays empty and does not leave a lone word.
   */
  override createDetailsTable(): DocumentDetailRow[] {
    const months = pluralForm(toNumber(this.CreditPeriod), ['месяц', 'месяца', 'месяцев']);
    return super.createDetailsTable([
      new DocumentDetailRow({
        title: 'Кредит',
        loadExtraOptions: { creditNameByCode: this.CreditProductType },
        // Programs leave the catalogue.
        onlyIfFound: true,
      }),
      DocumentDetailRow.money('Сумма', this.Amount, 'RUB'),
      DocumentDetailRow.text('Срок', this.CreditPeriod && `${this.CreditPeriod} ${months}`),
      DocumentDetailRow.text('Цель кредита', this.CreditPurpose),
    ]);
  }
}
