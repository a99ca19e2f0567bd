import { PayrollLineModel } from '../models/payroll-line-model';
import { PayrollLineFormModel } from './payroll-line-form-model';

const [account, other, card] = ['40817810000000000701', '40817810000000000702', '2200701234567890'];

it.each<[string, (form: PayrollLineFormModel) => void, string[]]>([
  ['a name', ({ fullName }) => fullName.setValue('Ким Анна'), [account, card]],
  ['another account', (form) => form.account.setValue(other), [other, '']],
  [
    'a detour to the card',
    (form) => {
      form.isCard.setValue(true);
      form.isCard.setValue(false);
      form.account.setValue(account);
    },
    [account, card],
  ],
  [
    'a card in place of the account',
    (form) => {
      form.isCard.setValue(true);
      form.card.setValue(card);
    },
    ['', card],
  ],
])('an employee with an account and its card has after %s …', (_change, change, numbers) => {
  const [employee] = PayrollLineModel.prepareEmployeesListData([
    { id: '1', firstName: 'Орлов', secondName: 'Иван', userAccNumber: account, userCardNumber: card },
  ]);
  const form = new PayrollLineFormModel(employee);
  change(form);
  const { userAccNumber, userCardNumber } = form.toModel()!.toEmployeesListItem();
  expect([userAccNumber, userCardNumber]).toEqual(numbers);
});
