import { DocumentDetailRow, DocumentRowKind, PaymentFormSettings } from '@/documents';
import { PaymentOrderModelBase, futureContract } from '@/payments/orders';

/** What the page of a payment tells about it: to whom, how much and for what. */
export function describeOrder(order: PaymentOrderModelBase): readonly DocumentDetailRow[] {
  const { Amount, Contragent, CorrAccCurrIso, CorrDirection, Description, NdsText } = order;
  return [
    table('Кому', [
      row('Наименование получателя', Contragent.Fullname),
      row('ИНН', CorrDirection.CorrInn),
      row('КПП', CorrDirection.CorrKpp),
      row('Расчетный счёт', CorrDirection.CorrAccNumber),
      row('БИК Банка', CorrDirection.CorrBankBik),
      row('Название банка', CorrDirection.CorrBankName),
      row('Корр. счёт банка', CorrDirection.CorrBankCorrAccount),
    ]),
    table('Сколько', [
      new DocumentDetailRow({
        title: 'Сумма',
        body: { amount: Amount, currencyISO: CorrAccCurrIso },
        type: DocumentRowKind.Money,
      }),
      describeSource(order),
      // A dash would deny the tax that the purpose names.
      ...(NdsText ? [row('НДС', NdsText)] : []),
    ]),
    table('За что', [row('Назначение платежа', Description)]),
  ];
}

/** What paid: an account, a credit, or one that is still to be taken. */
function describeSource({ AccNumber, CreditContractNum }: PaymentOrderModelBase): DocumentDetailRow {
  if (!PaymentFormSettings.Instance.Form.UsePaymentByCredit || !CreditContractNum) {
    return row('Счёт списания', AccNumber);
  }
  return CreditContractNum === futureContract
    ? row('За счет кредитных средств', 'Да')
    : row('За счет кредита', CreditContractNum);
}

function row(title: string, body?: string): DocumentDetailRow {
  return new DocumentDetailRow({ title, body });
}

function table(title: string, body: readonly DocumentDetailRow[]): DocumentDetailRow {
  return new DocumentDetailRow({ title, body, type: DocumentRowKind.Table });
}
