/*
 * Checks how a directory entry is read from the bank's record, judged by its accounts, written
 * back, and filled from the payee of a payment.
 */
import { BudgetPayeeDetails } from './budget-payee-details';
import { Contragent } from './contragent';
import { ContragentType } from './contragent-type';

/**
 * The first two pairs match a treasury pattern by both account and BIK: 03 with 18 more digits,
 * and 401 with 17. The third matches neither list.
 */
const budget = { corrAccNumber: '03100643000000018500', corrBankBik: '017003983' };
const formerBudget = { corrAccNumber: '40101810045250010041', corrBankBik: '044525000' };
const ordinary = { corrAccNumber: '40702810332000001107', corrBankBik: '044030702' };

// The form is replaced whatever its case or length, but the same letters within a surname, as in
// "Ипатов" and "Филиппов", must survive. Other kinds keep their name untouched.
it.each([
  ['IP', 'Петров Пётр', 'ИП Петров Пётр'],
  ['IP', 'индивидуальный предприниматель Петров Пётр', 'ИП Петров Пётр'],
  ['IP', 'ип Петров Пётр', 'ИП Петров Пётр'],
  ['IP', 'Ипатов Иван', 'ИП Ипатов Иван'],
  ['IP', 'Филиппов Иван', 'ИП Филиппов Иван'],
  ['UL', 'ИП Холдинг', 'ИП Холдинг'],
])('writes the %s "%s" as "%s"', (corrType, fullname, written) => {
  expect(new Contragent({ corrType, fullname }).toDto()).toMatchObject({ corrType, fullname: written });
});

// No accounts at all is UNKNOWN, and a single record in place of a list counts as one account.
it.each([
  ['UNKNOWN', undefined],
  ['NALOG', [budget, formerBudget]],
  ['UL', ordinary],
  ['MIXED', [budget, ordinary]],
] as const)('is %s by its accounts', (type, accList) => {
  expect(new Contragent({ accList }).CorrSubType).toBe(ContragentType[type]);
});

// Members that the record didn't have must not appear as empty keys with values, or the comparison
// would fail.
it('goes back to the bank as it came, but for the actions', () => {
  const account = { id: '5', ...ordinary, corrAccPrimary: true, deleted: false };
  const record = { id: '1', corrType: 'UL', fullname: 'ООО "Лес"', inn: '7802540116', accList: [account] };
  expect(new Contragent({ ...record, actions: ['delete'] }).toDto()).toEqual(record);
});

// `Firstname` holds the surname, so the words land in the members in the order in which they are
// written.
it('takes the name of a sole trader from a payment apart', () => {
  const contragent = new Contragent();
  const payee = Object.assign(new BudgetPayeeDetails(), { Fullname: 'ИП Мельник Ольга Викторовна' });
  contragent.fromRequisites(payee, undefined, ContragentType.IP);
  expect(contragent).toMatchObject({ Firstname: 'Мельник', Secondname: 'Ольга', Lastname: 'Викторовна' });
});
