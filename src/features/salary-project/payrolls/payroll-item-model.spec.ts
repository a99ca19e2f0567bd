import { PayrollDocumentModel } from '../models/payroll-document-model';
import { PayrollItemModel } from './payroll-item-model';

const actions = ['update', 'delete', 'send', 'sign_and_send', 'print', 'view'];

it.each([
  ['new', '0', true],
  ['new', '1', true],
  ['new', '2', false],
  ['end', '2', false],
])('a payroll that is %s with the signature %s waits for one: %s', (status, signStatus, waits) => {
  const payroll = new PayrollDocumentModel();
  payroll.fromDto({ status, signStatus });
  expect(new PayrollItemModel(payroll).AwaitsSignature).toBe(waits);
});

it.each([
  ['nobody has signed', '0', ['sign_on_client', 'sign_and_send'], 'Подписать и отправить'],
  ['a colleague has signed', '1', ['sign_on_client', 'delete_sign'], 'Подписать и отправить'],
  ['the user has signed, and a colleague has not', '1', ['delete_sign'], undefined],
  ['all have signed', '2', ['send', 'delete_sign'], 'Отправить'],
])('offers first what the user comes for when %s', (_, signStatus, actions, title) => {
  const payroll = new PayrollDocumentModel();
  payroll.fromDto({ status: 'new', signStatus, actions });
  expect(new PayrollItemModel(payroll).MainAction?.Title).toBe(title);
});

it.each([
  ['new', '0', 'Новый', 'сохранена', 'update delete sign_and_send print create_transfer'],
  ['imported', '1', 'Новый', 'сохранена', 'sign_and_send print create_transfer'],
  ['new', '2', 'Новый', 'сохранена', 'send print create_transfer'],
  ['for_send', '2', 'В обработке', 'отправлена в банк', 'print create_transfer cancel'],
  ['end', '2', 'Исполнен', 'отправлена в банк', 'print'],
  ['decline', '2', 'Отклонен', 'отправлена в банк', 'print'],
  ['cancel', '2', 'Отозван', 'отправлена в банк', 'print'],
  [undefined, undefined, '', 'создана', ''],
])(
  'tells of a payroll that is %s with the signature %s',
  (status, signStatus, statusCaption, title, offered) => {
    const payroll = new PayrollDocumentModel();
    payroll.fromDto({ status, signStatus, statusCaption, actions });
    const item = new PayrollItemModel(payroll);
    expect([item.StatusTitle, item.Actions.map(({ Action }) => Action).join(' ')]).toEqual([title, offered]);
  },
);
