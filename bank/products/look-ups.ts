/*
 * Answers who owns an account, card or phone, totals a company's money, and takes requests to send
 * requisites. The three owner look-ups search the products and users of the whole bank, whichever
 * company asks, and end in ownerOf, which turns a company id into a receiver record or refuses.
 * The finance and letter routes touch only products of the asking company. A letter is just
 * recorded in RequisitesLetters.
 */
import type { Bank } from '../bank.ts';
import { Refusal } from '../bank.ts';
import type { Handler, Routes } from '../core/area.ts';
import { ownBank } from '../core/requisites.ts';
import { Users } from '../core/users.ts';
import { Accounts } from './accounts.ts';

/** The letters with requisites that the bank was asked to send. */
export class RequisitesLetters {
  readonly sent: { productId: string; email?: string; phone?: string }[] = [];
}

/** Who owns an account, a card or a phone; a company's totals; requisites by mail. */
export const lookUpRoutes: Routes = {
  'GET rest/corp/other_corr/acc': ({ bank, query }) => {
    const account = bank.get(Accounts).accounts.find(({ number }) => number === query.get('account_number'));
    return ownerOf(bank, account?.companyId);
  },

  'GET rest/corp/other_corr/card': ({ bank, query }) => {
    // Cards are stored masked, so a full number must be masked before comparing: 2200701234564417
    // becomes 220070******4417. Input that isn't exactly 16 digits stays as it is.
    const masked = (query.get('card_number') ?? '').replace(/^(\d{6})\d{6}(\d{4})$/, '$1******$2');
    const card = bank.get(Accounts).cards.find(({ cardNumber }) => cardNumber === masked);
    return {
      ...ownerOf(bank, card?.companyId),
      corrAccNumber: card?.number,
      corrCardType: card?.cardTypeCaption,
    };
  },

  'GET rest/corp/other_corr/phone': ({ bank, query }) => {
    // Comparing the last ten digits ignores punctuation and the country prefix: 79990000000 and
    // 89990000000 both give 9990000000.
    const digits = (phone: string | null) => phone?.replace(/\D/g, '').slice(-10);
    const user = bank.get(Users).all.find(({ phone }) => digits(phone) === digits(query.get('phoneNumber')));
    // With no user found, company is undefined. The next line still works because ownerOf is
    // evaluated first and refuses before company.account is read.
    const [company] = user?.companies ?? [];
    return { ...ownerOf(bank, company?.id), corrAccNumber: company.account };
  },

  'GET rest/corp/my_finance': ({ bank, company }) => {
    const products = bank.get(Accounts);
    const own = [...products.accounts, ...products.deposits].filter(
      ({ companyId }) => companyId === company.id,
    );
    // Gives one total per currency, in the order the currencies first appear. A company without
    // accounts or deposits gets an empty list.
    return [...new Set(own.map(({ currency }) => currency))].map((currISOCode) => ({
      currISOCode,
      amount: own
        .filter(({ currency }) => currency === currISOCode)
        .reduce((sum, product) => sum + products.balance(product), 0)
        .toFixed(2),
    }));
  },

  'POST rest/corp/send/transfer_detail/product': ({ bank, company, body }) => {
    const { id, email, phone } = body as { id?: string; email?: string; phone?: string };
    const { accounts, cards, credits, deposits } = bank.get(Accounts);
    const product = [...accounts, ...cards, ...credits, ...deposits].find(
      (one) => one.id === id && one.companyId === company.id,
    );
    if (!product) {
      throw new Refusal('2203', 'Продукт не найден');
    }
    // A given email must look valid, even if there is a phone too. The phone is only required when
    // there is no email.
    if (email ? !/^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(email) : !phone) {
      throw new Refusal('2206', 'Укажите адрес электронной почты или телефон');
    }
    bank.get(RequisitesLetters).sent.push({ productId: product.id, email, phone });
    return {};
  },
};

/** The bank knows the first digits of its own cards only. */
export const cardDesigns: Handler = ({ query }) =>
  query.get('bin') === '220070'
    ? [
        {
          bin: '220070',
          bankBik: ownBank.bik,
          bankName: ownBank.name,
          owner: 'true',
          color: '#00798b',
          cardType: { code: 'BUSINESS', caption: 'Бизнес-карта' },
          intPaySystem: { code: 'MIR', name: 'МИР' },
        },
      ]
    : [];

/**
 * Callers pass undefined when their search found nothing, so the refusal for all three look-ups is
 * made here. The type follows the length of the tax number: 7709123453 has ten digits and gives
 * UL.
 */
function ownerOf(bank: Bank, companyId = '') {
  const company = bank.get(Users).company(companyId);
  if (!company) {
    throw new Refusal('2205', 'Получатель не найден');
  }
  return {
    corrType: company.inn.length === 10 ? 'UL' : 'IP',
    corrFullname: company.name,
    corrInn: company.inn,
    corrBankBik: ownBank.bik,
  };
}
