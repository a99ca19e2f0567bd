/*
 * Builds the templates that company 1001 starts with, from its own accounts and the fixed
 * counterparties. The accounts are looked up first, then a local helper makes the rouble orders,
 * while the two currency templates are written out in full because their documents have other
 * fields. The list goes to the constructor of Templates, which adds the id and the company.
 */
import type { Bank } from '../bank.ts';
import { counterparties } from '../core/counterparties.ts';
import type { Party } from '../core/ledger.ts';
import { requisites } from '../core/parties.ts';
import { ownBank } from '../core/requisites.ts';
import { Accounts } from '../products/accounts.ts';
import type { Template } from './template.ts';

/**
 * Lacks the two fields that the constructor of Templates fills in, so that numbering stays in one
 * place.
 */
type FirstTemplate = Omit<Template, 'id' | 'companyId'>;

/** The templates that the first company has at the start. */
export function firstTemplates(bank: Bank): FirstTemplate[] {
  const accounts = bank.get(Accounts).accounts.filter(({ companyId }) => companyId === '1001');
  // Rests on the order of the accounts: the first one pays, the second one is the tax account.
  // With fewer than two, reading their numbers below would throw.
  const [main, taxes] = accounts;
  // The company must have an account in USD and one in EUR; otherwise find gives undefined, and
  // reading its id below would throw.
  const [dollars, euros] = ['USD', 'EUR'].map((iso) => accounts.find(({ currency }) => currency === iso)!);
  const owner = { name: 'ООО "Ромашка"', inn: '7709123453', kpp: '770901001', account: main.number };
  // The description is itself JSON, with the amount as text: the rent begins with
  // {"amount":"145000","currency":"RUB".
  const described = (amount: number, currency: string, description: string) =>
    JSON.stringify({ amount: `${amount}`, currency, description });
  // What is in `more` comes last and wins: the tax order turns corrType from UL into NALOG. The
  // choice of ndsTypeId hangs on the wording of the description: with "НДС 22%" in it the value is
  // 4081, otherwise 4084, so rewording a description can change the document.
  const order = (name: string, payee: Party, amount: number, description: string, more = {}) => ({
    name,
    description: described(amount, 'RUB', payee.name),
    document: {
      ...requisites(owner, payee, main.id),
      docModule: 'qorsaul',
      docType: 'doc_platpor',
      corrType: 'UL',
      ndsTypeId: description.includes('НДС 22%') ? '4081' : '4084',
      urgenttype: '5',
      sendtype: '1',
      amount,
      description,
      ...more,
    },
  });
  const { holland, landlord, taxOffice, telecom, transport } = counterparties;

  // The order matters: ids are given in it, from 900001 for the rent, and the tests pick templates
  // by their place. The fourth has an errorMessage from the start, so it is listed with the status
  // of an error.
  return [
    {
      ...order(
        'Аренда помещения',
        landlord,
        145_000,
        'Аренда помещения по договору № 17-А. В том числе НДС 22%',
      ),
      plan: { triggerType: 'month', day: '5', hour: '11', notifyCount: '1', notifyType: 'day' },
    },
    order('Связь и интернет', telecom, 3_990, 'Услуги связи. В том числе НДС 22%'),
    order('Единый налоговый платеж', taxOffice, 86_400, 'Единый налоговый платеж', {
      corrType: 'NALOG',
      stat: '01',
      kbk: '18201061201010000510',
      okato: '45381000',
      ground: '0',
      tax1: '0',
      taxdocnum: '0',
      taxdocdate: '0',
      uin: '0',
    }),
    {
      ...order('Доставка саженцев', transport, 12_350, 'Доставка по договору № 44. НДС не облагается', {
        corrType: 'IP',
      }),
      errorMessage: 'Недостаточно средств на счете',
    },
    order(
      'На налоговый счет',
      { ...owner, account: taxes.number, bankBik: ownBank.bik },
      50_000,
      'Перевод собственных средств. НДС не облагается',
      { corrType: 'SELF', corrAccId: taxes.id },
    ),
    {
      name: 'Тюльпаны из Голландии',
      description: described(900, 'EUR', holland.name),
      document: {
        docModule: 'qorsaul_curr',
        docType: 'doc_platpor_curr',
        accId: euros.id,
        accCurrIso: 'EUR',
        payAmount: 900,
        corrFullname: holland.name,
        corrAccNumber: holland.account,
        corrBankSwift: 'TULPNL2A',
        corrCountryCode: '528',
        corrPlace: 'Lisse',
        corrAddress: 'Heereweg 120',
        description: 'PAYMENT FOR TULIP BULBS',
        urgenttype: 'NORMAL',
        chargesType: 'BEN',
        chargesCurrControlAccNumber: main.number,
        employeeFio: 'Anna Ivanova',
        employeePhone: '79161234567',
        uniqueContractNumberList: [
          { uniqueContractNumber: '261200011481000021', operList: [{ operCode: '11200' }] },
        ],
      },
    },
    {
      name: 'Покупка долларов',
      description: described(500, 'USD', 'Для расчетов с поставщиками'),
      document: {
        docModule: 'qorsaul_curr',
        docType: 'doc_currbuy',
        debitAccId: main.id,
        creditAccId: dollars.id,
        amountCredit: 500,
        employee: 'Иванова Анна',
        employeePhone: '79161234567',
      },
    },
  ];
}
