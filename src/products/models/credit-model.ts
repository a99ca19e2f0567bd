import { ProductSettings } from '@/core/settings';
import { AmountValue, ServerRecord } from '@/core/utilities';
import { ProductBaseModel } from './product-base-model';
import { CreditCode, CreditProductType, ProductType } from './product-type';

/** A credit, an overdraft of an account, or a tranche of a credit line. */
export class CreditModel extends ProductBaseModel {
  readonly GroupName = 'credit';
  readonly ProductType = ProductType.Credit;

  /** For a tranche: the contract of its credit line. */
  readonly TypeId = this.sent.text('creditProductType');
  readonly CreditProductType = readProductType(this.TypeId);
  readonly ParsedProductCode = readCode(this.ProductCode);
  readonly IsOverdraftCorporate = [CreditCode.Overdraft, CreditCode.OverdraftV2].includes(
    this.ParsedProductCode,
  );
  readonly IsTranche = this.ParsedProductCode === CreditCode.Tranche;

  readonly InterestRate = this.sent.number('interestRate');
  readonly OutstandingCommission = this.sent.number('outstandingCommission') ?? 0;
  readonly CreditLineContract = this.sent.text('creditLineContract');
  /** The number by which an order names the credit that pays it. */
  readonly ContractNumber = this.CreditInformation?.ContractNum || this.Number;

  readonly RepaymentAccountNumber = this.informationText('repaymentAccount');
  readonly IsClosed = this.hasStatus('closed');
  /** A payment is overdue. */
  readonly IsOutstanding = this.hasStatus('outstanding');

  /** The repayment account; set by the list of products. */
  Account?: ProductBaseModel & { readonly Overdrafts: readonly CreditModel[] };

  /** The next planned payment; set from the payment schedule. */
  NextPaymentAmount?: number;
  /** "5 марта". */
  NextPaymentFormattedDate = '';

  RepaymentAccountMoney?: AmountValue;
  LackMoneyForNextPayment?: AmountValue;
  LackForNextPayment = false;
  EnoughForNextPayment = false;

  /** Tells whether the money on the repayment account is enough for the next payment. */
  setAvailableMoneys(money: AmountValue): void {
    const lack = (this.CreditInformation?.NextPaymentAmount ?? 0) - money.Amount;
    this.RepaymentAccountMoney = money;
    this.LackMoneyForNextPayment = new AmountValue(lack, this.Currency);
    this.LackForNextPayment = lack > 0;
    this.EnoughForNextPayment = lack <= 0;
  }

  private hasStatus(status: 'closed' | 'outstanding'): boolean {
    const code = ProductSettings.Instance.ProductBasicOptions.CreditStatuses?.[status];
    return !!code && this.informationText('creditStatus') === code;
  }

  /** Read from the record, as an overdraft that was never drawn has no opening date and so no `CreditInformation`. */
  private informationText(key: string): string {
    return new ServerRecord(this.sent.record('creditInformation')).text(key);
  }
}

type CreditNames = Partial<Pick<CreditModel, 'ContractNumber' | 'Number' | 'Id'>>;

/** The credit that another record names: some use the contract's number, others the product's number or id. */
export function findCredit<Credit extends CreditNames>(
  credits: readonly Credit[],
  name: string | undefined,
): Credit | undefined {
  return (['ContractNumber', 'Number', 'Id'] as const)
    .map((field) => credits.find((credit) => name && credit[field] === name))
    .find(Boolean);
}

function readProductType(typeId: string): CreditProductType {
  const types = ProductSettings.Instance.ProductBasicOptions.CreditTypes;
  if (!typeId || types?.loan.includes(typeId)) {
    return CreditProductType.Usual;
  }
  return typeId === types?.overdraft ? CreditProductType.Overdraft : CreditProductType.Tranche;
}

function readCode(productCode: string): CreditCode {
  const codes = ProductSettings.Instance.ProductBasicOptions.CreditCodes;
  return Object.values(CreditCode).find((name) => codes?.[name] === productCode) ?? CreditCode.Loan;
}
