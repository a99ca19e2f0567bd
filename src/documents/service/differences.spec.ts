import { findDifferences } from './differences';

it('finds what two records tell differently, however they are written', () => {
  const before = {
    amount: 48_600,
    email: null,
    description: 'Оплата  по счету',
    account: '40702810600000004821',
    lines: [{ name: 'Орлов', amount: '100' }],
  };
  const same = { ...before, amount: '48600.00', email: '', description: 'Оплата по счету ' };
  expect(findDifferences(before, same)).toEqual([]);
  const parts = [{ id: '9' }, { id: '10' }, { name: 'new' }];
  expect(findDifferences(parts, [parts[1], parts[2], parts[0]])).toEqual([]);

  const now = {
    amount: 480_600,
    email: 'les@example.org',
    account: '40702810600000004822',
    lines: [{ name: 'Орлов', amount: '250' }, { name: 'Лебедев' }],
  };
  expect(findDifferences(before, now).map(({ place, now: value }) => [place, value])).toEqual([
    ['amount', '480600'],
    ['description', undefined],
    ['account', '40702810600000004822'],
    ['lines.length', '2'],
    ['lines.0.amount', '250'],
    ['email', 'les@example.org'],
    ['lines.1.name', 'Лебедев'],
  ]);
});
