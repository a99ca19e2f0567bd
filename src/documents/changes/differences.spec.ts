import { Fields, findDifferences, keepSameLines } from './differences';

it('finds what two records tell differently, however they are written', () => {
  const said = { amount: 48_600, description: 'Оплата  по счету', account: '40702810600000004821' };
  const before = { ...said, email: null, kpp: '0', isUrgent: 'false' };
  const same = { ...said, amount: '48600.00', email: '', description: 'ОПЛАТА по «счету» ' };
  expect(findDifferences(before, same)).toEqual([]);

  const now = { amount: 480_600, email: 'les@example.org', account: '40702810600000004822' };
  expect(findDifferences(before, now).map(({ key, now: value }) => [key, value])).toEqual([
    ['amount', '480600'],
    ['description', undefined],
    ['account', '40702810600000004822'],
    ['email', 'les@example.org'],
  ]);
});

describe('among the parts of a record', () => {
  const orlov = { id: '1', name: 'Орлов', amount: '100' };
  const lebedev = { id: '2', name: 'Лебедев', amount: '200' };

  it.each<[name: string, before: object[], now: object[], expected: (string | undefined)[][]]>([
    ['another order and other ids', [orlov, lebedev], [lebedev, { ...orlov, id: '9' }], []],
    ['capitals', [orlov], [{ ...orlov, name: 'ОРЛОВ' }], []],
    [
      'another value',
      [orlov, lebedev],
      [orlov, { ...lebedev, amount: '250' }],
      [
        ['name', undefined],
        ['amount', undefined],
        ['name', 'Лебедев'],
        ['amount', '250'],
      ],
    ],
    [
      'one of two that are alike',
      [orlov, orlov],
      [orlov],
      [
        ['name', undefined],
        ['amount', undefined],
      ],
    ],
  ])('finds what is new: %s', (_, before, now, expected) => {
    const differences = findDifferences({ lines: before }, { lines: now });
    expect(differences.map((one) => [one.key, one.now])).toEqual(expected);
  });

  const bic = '044525225';
  const card = { name: 'Орлов', cardNumber: '2200', amount: '100' };

  it.each<[name: string, before: object[], now: object[], isSame: boolean]>([
    [
      'that the bank has completed',
      [orlov, lebedev],
      [
        { ...lebedev, bic },
        { ...orlov, bic },
      ],
      true,
    ],
    [
      'of which one had been complete',
      [orlov, { ...orlov, bic }],
      [
        { ...orlov, bic },
        { ...orlov, bic },
      ],
      true,
    ],
    [
      'of which one was there twice',
      [orlov, lebedev],
      [
        { ...orlov, bic },
        { ...orlov, bic },
      ],
      false,
    ],
    ['of which one is gone', [orlov, lebedev], [{ ...orlov, bic }], false],
    [
      'whose sums were swapped',
      [orlov, lebedev],
      [
        { ...orlov, amount: '200' },
        { ...lebedev, amount: '100' },
      ],
      false,
    ],
    ['that pay an account, too', [card], [{ ...card, account: '408' }], false],
    ['that pay a card instead', [{ ...orlov, account: '408' }], [card], false],
  ])('knows lines %s', (_, before, now, isSame) => {
    const lines = keepSameLines(before as Fields[], now as Fields[]);
    expect(findDifferences({ lines: before }, { lines }).length === 0).toBe(isSame);
  });
});
