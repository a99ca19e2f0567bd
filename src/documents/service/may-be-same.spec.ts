import { mayBeSame } from './may-be-same';

const payment = {
  docDate: '2026-12-27',
  amount: 1200.5,
  corrAccNumber: '40702810600000004821',
  corrFullname: 'ООО "Северный лес"',
  description: 'Оплата по счету № 17',
  payDate: '2026-12-28T06:30:00.000Z',
};

it.each<[name: string, stored: object, expected: boolean]>([
  ['the same', payment, true],
  [
    'the same with texts and a day of its own',
    { ...payment, docDate: '26.12.2026', amount: '1 200,50' },
    true,
  ],
  ['texts that were completed', { ...payment, description: 'ОПЛАТА ПО СЧЕТУ №17. Без НДС' }, true],
  ['a later hour', { ...payment, payDate: '2026-12-28T09:15:40.123Z' }, true],
  ['another day', { ...payment, payDate: '2026-12-29T06:30:00.000Z' }, false],
  ['less', { id: 7, amount: 1200.5 }, true],
  ['nothing', { id: 7, docDate: '2026-12-27' }, false],
  ['another sum', { ...payment, amount: 1200 }, false],
  ['an account that differs in its last digit', { ...payment, corrAccNumber: '40702810600000004822' }, false],
  ['another purpose', { ...payment, description: 'Оплата по счету № 18' }, false],
])('a stored document that tells %s may be the one that was sent: %#', (_, stored, expected) =>
  expect(mayBeSame(payment, stored)).toBe(expected),
);

it('compares lists line by line, one line coming without its list', () => {
  const sent = { lines: [{ id: 'new', account: '1' }] };
  expect(mayBeSame(sent, { lines: { id: '5', account: '1' } })).toBe(true);
  expect(mayBeSame(sent, { lines: [{ account: '1' }, { account: '2' }] })).toBe(false);
});
