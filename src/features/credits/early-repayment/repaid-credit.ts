import { CreditLineModel, CreditModel } from '@/products';

/** What is repaid early: a credit, or a line through its first tranche. */
export interface RepaidCredit {
  readonly product: CreditModel | CreditLineModel;
  readonly title: string;
  readonly number: string;
  readonly debt?: number;
  readonly currency: string;
  readonly beginDate?: Date | string;
  /** The contract that the claim names. */
  readonly contract: string;
  /** The number of the account from which it is repaid. */
  readonly account: string;
}

export function describeRepaid(product: CreditModel | CreditLineModel): RepaidCredit {
  if (product instanceof CreditModel) {
    return {
      product,
      title: product.Title,
      number: product.Number,
      debt: product.Balance,
      currency: product.Currency || 'RUR',
      beginDate: product.BeginDate ?? product.CreditInformation?.OpenDate,
      contract: product.CreditInformation?.ContractNum ?? '',
      account: product.RepaymentAccountNumber,
    };
  }
  const tranche = product.Credits.at(0);
  const contract = product.ContractNumber;
  return tranche
    ? { ...describeRepaid(tranche), product, contract }
    : {
        product,
        title: product.Title,
        number: product.AccountNumber,
        debt: product.AmountDebt,
        currency: product.Currency,
        beginDate: product.ContractDate,
        contract,
        account: product.PaymentAccNumber,
      };
}
