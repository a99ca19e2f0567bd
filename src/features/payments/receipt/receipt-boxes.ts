import { DateUtils, sumToWords } from '@/core/utilities';
import { NumberFormatPipe } from '@/ui/kit';
import { Receipt } from './receipt';

/** A box of form 0401060, and how much of a line it takes at least. */
export interface ReceiptBox {
  readonly number: number;
  readonly caption: string;
  readonly value?: string;
  readonly size: 'whole' | 'half' | 'third';
}

/** The boxes with a caption, in the order in which they are read: the sum, who pays, and who is paid. */
export function toBoxes(order: Receipt): ReceiptBox[] {
  const { Amount, Payee, Payer } = order;
  const [whole, half, third] = (['whole', 'half', 'third'] as const).map(
    (size) => (number: number, caption: string, value?: string) => ({ number, caption, value, size }),
  );
  const bankOf = ({ BankName, BankPlace }: Receipt['Payer']) =>
    [BankName, BankPlace].filter(Boolean).join(' ');
  return [
    half(4, 'Дата', DateUtils.toShortDate(order.DocDate)),
    half(5, 'Вид платежа', 'Электронно'),
    half(62, 'Поступ. в банк плат.', DateUtils.toShortDate(order.RegisterDateBank)),
    half(71, 'Списано со сч. плат.', DateUtils.toShortDate(order.ExecuteDateBank)),
    whole(7, 'Сумма', new NumberFormatPipe().transform(Amount, true, '-')),
    whole(6, 'Сумма прописью', Amount === undefined ? '' : sumToWords(Amount, 'RUR')),

    whole(8, 'Плательщик', Payer.Name),
    half(60, 'ИНН', Payer.Inn),
    half(102, 'КПП', Payer.Kpp),
    whole(9, 'Сч. №', Payer.AccountNumber),
    whole(10, 'Банк плательщика', bankOf(Payer)),
    whole(11, 'БИК', Payer.BankBik),
    whole(12, 'Сч. №', Payer.BankAccount),

    whole(16, 'Получатель', Payee.Name),
    half(61, 'ИНН', Payee.Inn),
    half(103, 'КПП', Payee.Kpp),
    whole(17, 'Сч. №', Payee.AccountNumber),
    whole(13, 'Банк получателя', bankOf(Payee)),
    whole(14, 'БИК', Payee.BankBik),
    whole(15, 'Сч. №', Payee.BankAccount),

    third(18, 'Вид оп.', order.OperationType),
    third(19, 'Срок плат.'),
    third(20, 'Наз. пл.'),
    third(21, 'Очер. плат.', order.UrgentType),
    third(22, 'Код'),
    third(23, 'Рез. поле'),
  ];
}
