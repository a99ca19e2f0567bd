import { ServerModel } from '@/core/utilities';

/** A movement of money under a minimum-balance agreement. */
export class NsoOperationModel extends ServerModel {
  readonly Amount = this.sent.text('amount');
  readonly CurrCode = this.sent.text('currCode');
  readonly Date = this.sent.date('operationDate');
  /** The number of a `DepositOperationType`, or the bank's own words. */
  readonly Type = this.sent.text('operationType') || 'Операция по НСО';
}
