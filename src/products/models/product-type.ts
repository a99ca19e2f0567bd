/**
 * Codes by which products and their states are told apart. `ProductType` counts from 1 to 5, so no
 * kind is falsy, and its values are keys of `listNames`.
 */
export enum ProductType {
  Account = 1,
  Card,
  Credit,
  Deposit,
  CreditLine,
}

export enum AccountSubType {
  Operating = 'Operating',
  Salary = 'Salary',
  Purchase = 'Purchase',
  Card = 'Card',
  TransitCurrency = 'TransitCurrency',
}

/** Of SMS about what happens on an account or card. */
export enum SwitchState {
  Off,
  On,
  Stop,
}

export enum CreditProductType {
  Usual = 'usual',
  Overdraft = 'overdraft',
  Tranche = 'tranche',
}

export enum CreditCode {
  Overdraft = 'overdraft',
  OverdraftV2 = 'overdraftV2',
  Loan = 'loan',
  Tranche = 'tranche',
  Line = 'line',
}
