import { DocumentModelBase } from '@/documents';
import { PaymentOrderModelBase, RubPaymentViewModel } from '@/payments/orders';
import { TemplateModel } from '@/payments/templates';
import { ActionButtonModel, DetailRow, DetailRowKind } from '@/ui/kit';

/** What the page after a template or its payment tells. */
export interface TemplateResult {
  readonly heading: readonly string[];
  readonly view: RubPaymentViewModel;
  readonly detailsTitle: string;
  readonly details: readonly DetailRow[];
}

/** Of a template, of a payment, or of both; none when there is neither. */
export function describeResult(
  template?: TemplateModel,
  document?: DocumentModelBase,
): TemplateResult | undefined {
  const payment = document instanceof PaymentOrderModelBase ? new RubPaymentViewModel(document) : undefined;
  const view = template ? RubPaymentViewModel.fromTemplate(template) : payment;
  if (!view) {
    return undefined;
  }
  view.Actions = template
    ? [
        new ActionButtonModel('to_cabinet', 'История операций'),
        new ActionButtonModel('create_by_template', 'Новый платеж'),
      ]
    : [new ActionButtonModel('repeat', 'Повторить операцию')];
  return {
    view,
    heading: toHeading(view.TemplateName, payment),
    detailsTitle: payment ? 'Детали операции' : 'Информация о шаблоне',
    details: toDetails(view.SourceModel),
  };
}

function toHeading(name: string | undefined, payment?: RubPaymentViewModel): string[] {
  if (!payment) {
    return name ? [`Шаблон «${name}»`, 'сохранен'] : [];
  }
  const { Status } = payment.SourceModel;
  const state = Status?.IsTaken ? 'отправлен в банк' : payment.StatusCaption.toLowerCase();
  return name
    ? [`Платеж ${Status?.Complete ? 'проведен' : state},`, `шаблон «${name}» сохранен`]
    : [`Платеж ${state}`];
}

function toDetails(order: PaymentOrderModelBase): DetailRow[] {
  const { AccNumber, Amount = 0, CorrAccCurrIso, CorrDirection: payee, Description } = order;
  const known = (title: string, body?: string) => new DetailRow(title, body || 'Нет информации');
  const requisites = [
    known('ИНН', payee.CorrInn),
    known('Расчётный счёт', payee.CorrAccNumber),
    known('КПП', payee.CorrKpp),
    known('БИК Банка', payee.CorrBankBik),
    known('Название банка', payee.CorrBankName),
    known('Корр. счёт банка', payee.CorrBankCorrAccount),
  ];
  return [
    new DetailRow('Сумма', { amount: Amount, currencyISO: CorrAccCurrIso || 'RUB' }, DetailRowKind.Money),
    new DetailRow('Счёт списания', AccNumber),
    new DetailRow('За что', Description),
    new DetailRow('Реквизиты получателя', requisites, DetailRowKind.Table),
  ];
}
