import { DateUtils } from '@/core/utilities';
import { BudgetPayeeDetails, DocumentModelBase, MoneyDocumentModel } from '@/documents';
import { StatementLine, StatementParty } from '@/history';
import { PaymentOrderModelBase } from '@/payments/orders';

/** What stands in the boxes of a payment order on paper, form 0401060. */
export interface Receipt {
  readonly Id?: string;
  readonly DocNumber?: string;
  readonly DocDate?: Date;
  readonly RegisterDateBank?: Date;
  readonly ExecuteDateBank?: Date;
  readonly Amount?: number;
  readonly Payer: Partial<StatementParty>;
  readonly Payee: Partial<StatementParty>;
  readonly PayerStatus?: string;
  readonly OperationType?: string;
  readonly UrgentType?: string;
  /** The seven cells of a payment to the budget, from left to right. */
  readonly Tax: readonly string[];
  readonly Details?: string;
  readonly Status?: string;
}

const noBudget = toBudgetCells(new BudgetPayeeDetails());

export function toReceipt(source: DocumentModelBase | StatementLine | undefined): Receipt {
  if (source instanceof StatementLine) {
    const { Tax: tax } = source;
    const cells = tax && [
      tax.CbcCode,
      tax.OktmoCode,
      tax.PayGrndParam,
      tax.TaxPeriodParam,
      tax.DocNumParam,
      toDay(tax.DocDateParam),
      tax.PayTypeParam,
    ];
    return { ...source, PayerStatus: tax?.Stat, Tax: cells ?? noBudget };
  }
  if (!(source instanceof MoneyDocumentModel)) {
    return { Id: source?.Id, Payer: {}, Payee: {}, Tax: noBudget };
  }
  const { Contragent, CorrDirection, Status } = source;
  const order = source instanceof PaymentOrderModelBase ? source : undefined;
  const { Description = '', NdsText = '' } = source;
  return {
    Id: source.Id,
    DocNumber: source.DocNumber,
    DocDate: source.DocDate,
    RegisterDateBank: Status?.RegisterStamp,
    ExecuteDateBank: Status?.ExecuteStamp,
    Amount: Math.abs(source.Amount),
    Payer: {
      Name: source.FullName,
      Inn: source.Inn,
      Kpp: source.Kpp,
      AccountNumber: source.AccNumber,
      BankName: source.BankName,
      BankBik: source.BankBik,
      BankAccount: source.BankCorrAccount,
    },
    Payee: {
      Name: Contragent.Fullname,
      Inn: Contragent.Inn,
      Kpp: Contragent.Kpp,
      AccountNumber: CorrDirection.CorrAccNumber,
      BankName: CorrDirection.CorrBankName,
      BankBik: CorrDirection.CorrBankBik,
      BankAccount: CorrDirection.CorrBankCorrAccount,
    },
    PayerStatus: Contragent.Stat,
    OperationType: order?.Opertype,
    UrgentType: order?.Urgenttype,
    Tax: toBudgetCells(Contragent),
    Details: Description.includes(NdsText) ? Description : `${Description} ${NdsText}`,
    Status: Status?.StatusCaption,
  };
}

function toBudgetCells(payee: BudgetPayeeDetails): string[] {
  const { Kbk, Okato, Ground, Tax1, Tax2, Tax3, TaxCodeNum, TaxCodeDate, TaxType } = payee;
  const period = Tax1 && Tax2 && Tax1 !== '0' ? [Tax1, Tax2, Tax3].filter(Boolean).join('.') : Tax1;
  return [Kbk, Okato, Ground, period, TaxCodeNum, toDay(TaxCodeDate), TaxType].map((cell) => cell ?? '');
}

/** The date of a budget cell may also be a plain "0", or have its dots already. */
function toDay(text = ''): string {
  return /^\d{4}-/.test(text) ? DateUtils.toShortDate(new Date(`${text.slice(0, 10)}T00:00`)) : text;
}
