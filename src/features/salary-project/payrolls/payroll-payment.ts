import type { AccountModel } from '@/products';
import type { PayrollItemModel } from './payroll-item-model';

/** Salaries are paid in the third place of the queue. */
const urgentType = '3';

/** The form that brings a payroll's money to the account from which the bank pays it out. */
export function getPaymentPage(
  { Model: payroll, SalarySum: amount }: PayrollItemModel,
  salaryAccount?: Pick<AccountModel, 'Id' | 'Number'>,
): { url: string; query: object } {
  const [tgtNumber, tgtBankBik] =
    !payroll.ReceiverAccNumber && payroll.IsSocialPayment
      ? [payroll.SocialPaymentAccNumber, payroll.SocialPaymentBikBank]
      : [payroll.ReceiverAccNumber, payroll.ReceiverBankBik];
  return salaryAccount && salaryAccount.Number === tgtNumber
    ? {
        url: '/cabinet/operations/my-accounts',
        query: { amount, tgtId: salaryAccount.Id, urgentType, includeSalaryAccs: true },
      }
    : { url: '/cabinet/operations/payment-order-rub', query: { amount, tgtNumber, tgtBankBik, urgentType } };
}
