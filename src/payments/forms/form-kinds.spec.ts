import { Contragent, ContragentType } from '@/documents';
import { findOtherForm, offeredPayees, toFormKind } from './form-kinds';

const { UL, FL, NALOG, TAMOZH, GIS_GMP, MIXED, SELF } = ContragentType;

it.each([
  [undefined, UL],
  [MIXED, UL],
  [SELF, UL],
  [FL, FL],
  [GIS_GMP, NALOG],
  [TAMOZH, TAMOZH],
])('pays a payee of kind %s in the form %s', (kind, form) => expect(toFormKind(kind)).toBe(form));

it.each([
  [UL, '40702810900000000001', '20', undefined],
  [UL, '03100643000000018500', '52', NALOG],
  [UL, '40101810900000000001', '20', NALOG],
  [NALOG, '40702810900000000001', '20', UL],
  [TAMOZH, '40702810900000000001', '20', UL],
  [TAMOZH, '03100643000000018500', '51', undefined],
] as const)('form %s, account %s in a bank of kind %s: goes to %s', (kind, account, TypeCode, other) =>
  expect(findOtherForm(kind, account, { Bik: '044525000', TypeCode })).toBe(other),
);

it('offers each form its payees', () => {
  const treasury = { corrAccNumber: '40101810900000000001', corrBankBik: '044525000' };
  const ordinary = { corrAccNumber: '40702810900000000001', corrBankBik: '044525112' };
  const directory = [
    { fullname: 'Лес', corrType: 'UL', accList: ordinary },
    { fullname: 'ФНС', corrType: 'NALOG', accList: treasury },
    { fullname: 'Таможня', corrType: 'TAMOZH', accList: treasury },
    { fullname: 'Школа', corrType: 'MIXED', accList: [treasury, ordinary] },
  ].map((record) => new Contragent(record));
  const names = (kind: typeof UL | typeof NALOG | typeof TAMOZH) =>
    offeredPayees(kind, directory).map(({ Fullname }) => Fullname);
  expect(names(UL)).toEqual(['Лес', 'Школа']);
  expect(names(NALOG)).toEqual(['ФНС', 'Школа']);
  expect(names(TAMOZH)).toEqual(['Таможня', 'Школа']);
});
