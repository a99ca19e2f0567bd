import { DocumentSettings } from '@/documents';
import { DocDateControlModel } from './doc-date';

beforeEach(() => vi.useFakeTimers({ now: new Date(2027, 2, 15, 9) }));
afterEach(() => vi.useRealTimers());

it.each<[string, Date | undefined, number, Date]>([
  ['the first day that the bank accepts', new Date(2027, 2, 5), 10, new Date(2027, 2, 5)],
  ['the day before', new Date(2027, 2, 4, 23), 10, new Date(2027, 2, 15)],
  ['a later day', new Date(2027, 2, 20), 10, new Date(2027, 2, 20)],
  ['any day, where the bank names no limit', new Date(2026, 0, 9), 0, new Date(2026, 0, 9)],
  ['none', undefined, 10, new Date(2027, 2, 15)],
])('an order with %s can be sent from its form', (_, date, days, shown) => {
  const field = new DocDateControlModel({ DocAfterDays: days, DocBeforeDays: days } as DocumentSettings);
  field.fill(date);
  expect([field.CurrentValue, field.Control.valid]).toEqual([shown, true]);
});
