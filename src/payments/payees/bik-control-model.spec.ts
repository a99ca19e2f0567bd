import { AccountBikPairValidator } from '@/ui/forms';
import { RussianBankItem } from '@/user';
import { BikControlModel } from './bik-control-model';

const banks = [
  { Bik: '044525112', Name: 'ПАО "Столичный кредит"', CorrAccount: '30101810500000000112' },
  { Bik: '044030702', Name: 'АО "Невский банк"', CorrAccount: '30101810600000000702' },
  { Bik: '017003983', Name: 'УФК по Тульской области' },
] as RussianBankItem[];

it.each([
  ['столич', ['044525112']],
  ['0440', ['044030702']],
  ['3010181', ['044525112', '044030702']],
])('finds banks by "%s", and offers all the next time', (query, biks) => {
  const field = new BikControlModel('Bik', banks, new AccountBikPairValidator());
  field.onChageQuery.next(query);
  expect(field.ShownItems.map(({ Value }) => Value)).toEqual(biks);
  field.itemsUpdated.next('');
  expect(field.ShownItems).toHaveLength(banks.length);
});
