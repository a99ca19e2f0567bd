/*
 * Checks how one text becomes a title and rows: a line splits at its first colon, and one without
 * a colon or named null gives no row.
 */
import { PayControlTransactionDocument } from './pay-control-transaction-document';

it('reads what the user confirms: a title and whole values, whatever stands in them', () => {
  const { Table, Title } = new PayControlTransactionDocument(
    '7',
    'Платёж № 7\r\nПолучатель: ООО «Лес: доски»\nВремя: 12:30\nnull: x\nПросто строка',
  );
  expect(Title).toBe('Платёж № 7');
  expect(Table).toEqual([
    { Name: 'Получатель', Value: 'ООО «Лес: доски»' },
    { Name: 'Время', Value: '12:30' },
  ]);
});
