import { Refusal, Warning } from '../bank.ts';
import type { Bank } from '../bank.ts';
import { Organizations } from '../companies/companies.ts';
import type { Fields } from '../core/documents.ts';
import { Users } from '../core/users.ts';
import { available } from '../payments/payment-orders.ts';
import type { Account } from '../products/accounts.ts';
import { ProductRecords } from '../products/products.ts';

export type Mistake = [isWrong: boolean, text: string];

export const lackOfMoney = 'Недостаточно средств на счете';

/** Reads the fields of a document as texts. */
export const textsOf = (fields: Fields) => (key: string) => `${fields[key] ?? ''}`.trim();

/** More than nothing, in whole kopecks or cents. */
export function isAmount(value: unknown): boolean {
  return /^\d+(\.\d{1,2})?$/.test(`${value}`) && Number(value) > 0;
}

/** The company's accounts for payments, as forms get them. */
export function paymentAccounts(bank: Bank, companyId: string) {
  const all = [new ProductRecords(bank, bank.get(Users).company(companyId)!).accounts()]
    .flat()
    .filter(({ subtype }) => subtype === '0');
  return {
    all,
    rubles: all.filter(({ currency }) => currency === 'RUR'),
    foreign: all.filter(({ currency }) => currency !== 'RUR'),
  };
}

/** Refuses a document of a blocked company, or for the first of its mistakes. */
export function refuseMistakes(bank: Bank, companyId: string, mistakes: readonly Mistake[]): void {
  if (bank.get(Organizations).get(companyId)?.blockInfos) {
    throw new Refusal('5101', 'Операции по счетам компании приостановлены');
  }
  const mistake = mistakes.find(([isWrong]) => isWrong);
  if (mistake) {
    throw new Refusal('5102', mistake[1]);
  }
}

export function warnOfLack(bank: Bank, account: Account, amount: number): void {
  if (amount > available(bank, account)) {
    throw new Warning('На счете недостаточно средств. Без пополнения счета документ будет отклонен.');
  }
}
