import { ErrorModel } from '@/core/http';
import { ContragentType } from '../payees/contragent-type';
import { DocumentModelBase } from '../models/document-model-base';

/** What a form does with the document that it is opened for. */
export type FormMode = 'repeat' | 'update' | 'template';

/** The form page of a ruble payment, below /cabinet/operations and /cabinet/template/create. */
export function paymentOrderPage(payee?: ContragentType): string {
  switch (payee) {
    case ContragentType.SELF:
      return 'my-accounts';
    case ContragentType.TAMOZH:
      return 'payment-order-budget/tamozh';
    case ContragentType.NALOG:
    case ContragentType.BUDGET:
    case ContragentType.GIS_GMP:
    case ContragentType.NALOG_THIRD_PARTY:
      return 'payment-order-budget/nalog';
    default:
      return 'payment-order-rub';
  }
}

/** The page with the form of a document; none for kinds that can't be opened in a form. */
export function getPaymentParams(
  { formPage, Id }: DocumentModelBase,
  mode: FormMode = 'repeat',
  id = Id,
): string[] | undefined {
  return formPage && id ? ['/cabinet', ...formPage.split('/'), mode, id] : undefined;
}

/** The page on which the user pays by a template. Fails for kinds of payment that this app has no form for. */
export function getTemplatePaymentPage(payment: DocumentModelBase | undefined, templateId: string): string[] {
  const page = payment && getPaymentParams(payment, 'template', templateId);
  if (!page) {
    throw ErrorModel.create('Платеж по этому шаблону нельзя создать в приложении');
  }
  return page;
}
