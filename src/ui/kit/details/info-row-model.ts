/** What a fact about an operation is: its icon and its format follow from this. */
export enum OperationDetailRowKind {
  Info = 1,
  Number = 2,
  Acc = 3,
  Money = 4,
  Bank = 5,
  Commission = 6,
  Phone = 7,
  Card = 8,
  DepositClose = 9,
  DepositOpen = 10,
  DepositPeriod = 11,
  CommissionInfo = 12,
}

const icons: Readonly<Record<OperationDetailRowKind, string>> = {
  [OperationDetailRowKind.Info]: 'string',
  [OperationDetailRowKind.Number]: 'number',
  [OperationDetailRowKind.Acc]: 'acc',
  [OperationDetailRowKind.Money]: 'money',
  [OperationDetailRowKind.Bank]: 'bank',
  [OperationDetailRowKind.Commission]: 'commission',
  [OperationDetailRowKind.Phone]: 'phone',
  [OperationDetailRowKind.Card]: 'card',
  [OperationDetailRowKind.DepositClose]: 'deposit-close',
  [OperationDetailRowKind.DepositOpen]: 'deposit-open',
  [OperationDetailRowKind.DepositPeriod]: 'deposit-period',
  [OperationDetailRowKind.CommissionInfo]: 'commission-info',
};

/** The value of a row of the kinds `Money` and `Commission`. */
export interface InfoRowMoney {
  readonly Amount: number;
  readonly Currency?: string;
}

/** The value of a row of the kinds `Acc` and `Bank`. */
export interface InfoRowAccount {
  readonly Number: string;
  readonly Alias?: string;
  readonly Info?: string;
}

/** A fact in the summary of an operation. */
export class InfoRowModel {
  readonly IconType: OperationDetailRowKind;

  constructor(
    readonly Title: string,
    readonly Value: string | number | InfoRowMoney | InfoRowAccount | null | undefined,
    kind?: OperationDetailRowKind,
    readonly GroupName?: string,
  ) {
    const isNumber = this.text.trim() !== '' && Number.isFinite(Number(this.text));
    this.IconType = kind ?? (isNumber ? OperationDetailRowKind.Number : OperationDetailRowKind.Info);
  }

  get IconTypeValue(): string {
    return icons[this.IconType];
  }

  get money(): InfoRowMoney | undefined {
    return this.Value instanceof Object && 'Amount' in this.Value ? this.Value : undefined;
  }

  get account(): InfoRowAccount | undefined {
    return this.Value instanceof Object && 'Number' in this.Value ? this.Value : undefined;
  }

  /** The value, unless it is money or an account. */
  get text(): string {
    return typeof this.Value === 'object' ? '' : `${this.Value ?? ''}`;
  }
}
