/*
 * Reads an order that spreads money from one account over several cards, and sums the cards'
 * amounts for the history. The details start from the base table, into which a block for each card
 * is then inserted. Card digits and owners are read for display but not sent back.
 */
import { AmountValue } from '@/core/utilities';
import type { DocumentDetailRow, OperationSummary } from '@/documents';
import { offForCards } from './card-request';
import { rublesRow, tableRow, textRow } from './detail-rows';
import {
  Line,
  each,
  listOf,
  named,
  neverWritten,
  numberAsText,
  optional,
  text,
  withFields,
} from '@/documents/fields';
import { Order } from './order';

/**
 * With `cardId` 1, digits '*1' and amount '1 000,5' read, the written line is `cardId` '1' and
 * `amount` '1000.5'.
 */
export class CorpCardFundsLine extends withFields(Line, {
  Id: named('cardId', optional(text)),
  Amount: optional(numberAsText),
  CardNumber: named('cardVerifyDigits', neverWritten(text)),
  CardOwner: named('name', neverWritten(text)),
}) {}

/** Moves money from an account to the card account, and shares it out among the cards. */
export class CorpCardFundsRequest extends withFields(Order, {
  ...each(optional(text), 'AccId', 'AccCardId'),
  ...each(neverWritten(text), 'AccNumber', 'PlatPorId'),
  Cards: listOf(CorpCardFundsLine),
}) {
  protected override readonly offActions = offForCards;

  constructor() {
    super('corp_card_acc_repl', 'Заявка на распределение средств по картам');
  }

  override fromDto(record: object): void {
    super.fromDto(record);
    // Comes after the base reading, so this text replaces a description from the record.
    this.Description = 'Зачисление денежных средств на счет бизнес-карты, без НДС';
  }

  override createSummary(): OperationSummary {
    // Cards without an amount count as zero, and a missing list gives zero too.
    const total = (this.Cards ?? []).reduce((sum, { Amount = 0 }) => sum + Amount, 0);
    // Negative because the money leaves the account. A zero total gives a summary without an
    // amount.
    return total ? { amount: new AmountValue(-total, 'RUB') } : {};
  }

  /** The cards stand between the account and the signatures, the last one first. */
  override createDetailsTable(): DocumentDetailRow[] {
    const details = super.createDetailsTable(textRow('Счет списания', this.AccNumber));
    for (const { CardNumber, CardOwner, Amount } of this.Cards ?? []) {
      const rows = [
        ...textRow('Номер карты', CardNumber),
        ...textRow('Держатель', CardOwner),
        ...rublesRow('Сумма зачисления', Amount),
      ];
      // Index 1 is right after the account's block. Inserting there each time pushes the earlier
      // cards down, so cards 1 and 2 come out as 2, 1.
      details.splice(1, 0, ...tableRow('Корпоративная карта', rows));
    }
    return details;
  }
}
