/*
 * Checks which rows the details table of a recall request ends with, from the bank's record
 * through fromDto to createDetailsTable.
 */
import { DocumentRevokeRequest } from './document-revoke-request';

const money = { fieldType: 'MONEY', caption: 'Сумма', value: '100' };
const currency = (value: string) => ({ fieldType: 'VIRTUAL_CURR_ISO_CODE', caption: 'Валюта', value });
const secret = { fieldType: 'INTERNAL', caption: 'Код', value: '1' };

it.each([
  ['with the amount in its currency', [money, currency('USD')], [{ amount: '100', currencyISO: 'USD' }]],
  [
    'with all currencies when there are several',
    [money, currency('USD'), currency('EUR')],
    ['100', 'USD', 'EUR'],
  ],
  ['with the only one of several fields', { ...money }, ['100']],
])('tells of the recalled document %s', (_, fields, shown) => {
  const request = new DocumentRevokeRequest();
  // The INTERNAL field goes first in the lists to prove that it gets no row; the third case passes
  // a bare object as `list`, which must count as a list of one.
  request.fromDto({
    cause: 'Ошибка',
    cancelDocNumber: '12',
    displayedFields: { list: Array.isArray(fields) ? [secret, ...fields] : fields },
  });
  const [{ Body: rows }] = request.createDetailsTable();
  expect(rows).toMatchObject(['Ошибка', '№ 12', ...shown].map((Body) => ({ Body })));
});
