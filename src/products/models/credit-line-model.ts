/*
 * Describes a credit line in two stages. The constructor reads the bank's record, and at that
 * point the line carries its own account as its number and has no tranches. Later the list of
 * products hands over the tranches through `setCredits`, which changes the number, currency and
 * payee to match them. Code that reads those three fields therefore gets different answers before
 * and after that call.
 */
import { ServerModel } from '@/core/utilities';
import type { CreditModel } from './credit-model';
import { ProductBaseModel } from './product-base-model';
import { ProductType } from './product-type';

/**
 * Amounts, rates and dates stay text as sent, here and in the limits below, so they need parsing
 * before any arithmetic or sorting.
 */
export class CreditLineCommissionModel extends ServerModel {
  readonly CommissionAmount = this.sent.text('commissionAmount');
  readonly CommissionDate = this.sent.text('commissionDate');
  readonly CommissionFrequency = this.sent.text('commissionFrequency');
  readonly CommissionRate = this.sent.text('commissionRate');
}

export class CreditLineLimitModel extends ServerModel {
  readonly LimitDate = this.sent.text('limitDate');
  readonly LimitAmount = this.sent.text('limitAmount');
  readonly LimitRequirement = this.sent.text('limitRequirement');
  readonly LimitType = this.sent.text('limitType');
}

/** The right to borrow up to a limit, a tranche at a time. */
export class CreditLineModel extends ProductBaseModel {
  readonly GroupName = 'creditline';
  readonly ProductType = ProductType.CreditLine;

  /**
   * Falls back to the account number, so a line sent without an id can still be told from others.
   */
  override readonly Id = this.sent.text('id') || this.sent.text('accountNumber');
  override readonly Name = 'Кредитная линия';
  override readonly Info = this.sent.text('lineName') || this.Name;
  /**
   * The user's alias wins, then the bank's name for the line, then the general name. `Name`,
   * `Info` and `Title` build on one another, so their order matters.
   */
  override readonly Title = this.Alias || this.Info;
  /**
   * The key ends in a capital "ID", unlike `contractId` in other records. A tranche names its line
   * by this value in `creditProductType`.
   */
  override readonly ContractId = this.sent.text('contractID');
  readonly Account = this.sent.text('account');
  /**
   * Keeps the line's own account even after `setCredits` has put another value into `Number`.
   */
  override readonly FormattedNumber = this.Account;
  override Number = this.Account;
  override Currency = 'RUB';
  /** The account on which the debt stands; shown as the line's number once there are tranches. */
  readonly CreditLoanAccount = this.sent.text('creditLoanAccount');
  override readonly CurrencyCode = this.sent.text('currcode');
  override readonly IsCurrency = false;

  readonly UnusedLimit = this.sent.number('unusedLimit');
  /** What can still be borrowed; nothing when the bank doesn't say it, whatever part of the limit is unused. */
  readonly FreeLimit = this.sent.number('freeLimit');
  /**
   * A missing free limit shows as 0 here, while `FreeLimit` itself still tells that it wasn't
   * sent.
   */
  override readonly Balance = this.FreeLimit ?? 0;
  readonly CreditSum = this.sent.number('creditSum');
  readonly DebtSum = this.sent.number('debtSum');
  readonly AmountDebt = this.sent.number('amountDebt');
  readonly Percent = this.sent.text('percentInfo');
  readonly InterestRate = this.sent.text('interestRate');
  readonly OutstandingCredit = this.sent.number('outstandingCredit');
  readonly OutstandingPercent = this.sent.number('outstandingPercent');
  readonly Fine = this.sent.number('fine');

  readonly ContractNumber = this.sent.text('contractNumber');
  readonly ContractDate = this.sent.text('contractDate');
  /**
   * Trimming removes the space left over when the contract number or the product type is empty.
   */
  readonly CreditLineTitle = `${this.ContractNumber} ${this.sent.text('productType')}`.trim();
  readonly CreditDocNumber = this.sent.text('creditDocNumber');
  readonly CreditDocStatus = this.sent.text('creditDocStatus');
  override readonly BeginDate = this.sent.date('creditDocDate');
  override readonly EndDate = this.sent.date('endDate') ?? this.sent.date('creditEndDocDate');
  override readonly OpenDate = this.sent.date('issueDate');
  readonly MaturityDate = this.sent.text('maturityDate');

  /** "Возобновляемая" or "Невозобновляемая". */
  readonly CreditLineType = this.sent.text('creditLineType');
  readonly CreditGoal = this.sent.text('creditGoal');
  readonly LastUsedDate = this.sent.date('lastUsedDate');
  readonly IssueConditions = this.sent.text('issueConditions');
  readonly TurnoverTerm = this.sent.text('turnoverTerm');
  readonly TrancheNumbers = this.sent.text('trancheNumbers');
  readonly AccountNumber = this.sent.text('accountNumber');
  /** The account to which tranches are paid. */
  readonly PaymentAccNumber = this.sent.text('paymentAccNumber');
  readonly CreditLineExtRef = this.sent.text('creditLineExtRef');
  readonly LineComissions = this.sent
    .list('lineComissions')
    .map((record) => new CreditLineCommissionModel(record));
  readonly LineLimits = this.sent.list('lineLimits').map((record) => new CreditLineLimitModel(record));

  /** The line's tranches; set by the list of products. */
  Credits: readonly CreditModel[] = [];

  /**
   * Computed at each reading, because the tranches arrive after construction.
   */
  get HasTranches(): boolean {
    return this.Credits.length > 0;
  }

  /**
   * Replaces the earlier tranches instead of adding to them, so it can be called again for a
   * reloaded list. Currency and payee come from the first tranche alone, which makes the order of
   * the list matter. An empty list leaves `Number` and `Payee` empty and the currency "RUB".
   */
  setCredits(tranches: readonly CreditModel[]): void {
    const [first] = tranches;
    this.Credits = tranches;
    this.Number = first ? this.CreditLoanAccount : '';
    this.Currency = first?.Currency || 'RUB';
    this.Payee = first?.Payee ?? '';
  }
}
