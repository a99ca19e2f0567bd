import { ContragentType, DocumentSettings } from '@/documents';
import { OrganizationModel } from '@/user';
import { payerLine } from './payer-line';

const { UL, NALOG } = ContragentType;
const company = new OrganizationModel({ shortName: 'Сад', fullName: 'ООО "Сад"', lawAddress: 'Москва' });
const trader = '40802810900000000001';
const resident = '40702810900000000001';
const abroad = '30111810900000000001';

it.each([
  [{ kind: UL, from: resident, to: resident, amount: 99999 }, 'ООО "Сад"'],
  [{ kind: UL, from: resident, to: abroad, amount: 15000 }, 'ООО "Сад"'],
  [{ kind: UL, from: resident, to: abroad, amount: 15000.01 }, 'ООО "Сад" //Москва//'],
  [{ kind: NALOG, from: trader, to: resident, amount: 1 }, 'ООО "Сад"'],
  [{ kind: NALOG, from: trader, to: resident, amount: 1, stat: '01' }, 'ООО "Сад" (ИП) //Москва//'],
])('%j names the payer "%s"', (payment, line) =>
  expect(payerLine(company, new DocumentSettings(), payment)).toBe(line),
);

it('takes the short name where the bank wants it', () => {
  const settings = new DocumentSettings([{ name: 'FULLNAME/SOURCE_FIELD', value: 'ShortName' }]);
  expect(payerLine(company, settings, { kind: UL, amount: 1 })).toBe('Сад');
});
