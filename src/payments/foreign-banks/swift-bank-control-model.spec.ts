import { Subject } from 'rxjs';
import { ForeignBank, SwiftBankControlModel } from './swift-bank-control-model';

const hansa = { Swift: 'HNSADEHH', Name: 'Hansa Handelsbank' };
const gulf = { Swift: 'GULFAEAD', Name: 'Gulf Exchange Bank' };

let field: SwiftBankControlModel;
let searches: Map<string, Subject<ForeignBank[]>>;

function type(query: string, found?: ForeignBank[]): void {
  field.onChageQuery.next(query);
  vi.advanceTimersByTime(200);
  if (found) {
    searches.get(query)!.next(found);
    searches.get(query)!.complete();
  }
}

const shown = () => field.ShownItems.map(({ Name }) => Name);

beforeEach(() => {
  vi.useFakeTimers();
  searches = new Map();
  field = new SwiftBankControlModel('Bank', { swift: 'Код', name: 'Название' }, true);
  field.searchWith((query) => searches.set(query, new Subject()).get(query)!);
});
afterEach(() => vi.useRealTimers());

it('asks at the third letter, and again only when the text leaves the list behind', () => {
  ['HN', 'БАНК', 'HN-S'].forEach((query) => type(query));
  type('HNS', [hansa]);
  type('HNSA');
  expect(shown()).toEqual(['HNSADEHH']);
  type('');
  expect(shown()).toEqual([]);
  type('HNSX');
  expect([...searches.keys()]).toEqual(['HNS', 'HNSX']);
});

it('takes only the latest answer, and keeps a chosen bank through later searches', () => {
  type('HNS', [hansa]);
  field.setValue(hansa.Swift);
  type('TIE');
  type('GUL', [gulf]);
  searches.get('TIE')!.next([]);
  expect([shown(), field.Loading, field.Control.valid]).toEqual([['GULFAEAD'], false, true]);
  field.setValue('NOSUCHXX');
  expect(field.Control.valid).toBe(false);
});

it('takes a typed code only when it is whole, until the directory has spoken', () => {
  const accepts = (code: string) => {
    field.setValue(code);
    return field.Control.valid;
  };
  expect(['HNS', 'HNSADEH', 'HNSADEHHX', 'HNSADEHH', 'HNSADEHHXXX'].map(accepts)).toEqual([
    false,
    false,
    false,
    true,
    true,
  ]);
  field.setSwift('HNS');
  expect(field.Control.valid).toBe(true);
  expect(field.read(' hnsa de hh ')).toBe('HNSADEHH');
});

it('finds a head office by its code with "XXX", and takes what is applied before the answer', () => {
  type('NOSUCHXX', []);
  expect(field.read('HNSA DE HH XXX')).toBe('HNSADEHH');
  field.onChageQuery.next('HNSADEHH');
  field.setValue('HNSADEHH');
  expect(field.Control.valid).toBe(true);
  vi.advanceTimersByTime(200);
  searches.get('HNSADEHH')!.next([hansa]);
  field.setValue('HNSADEHHXXX');
  expect([field.Control.valid, field.Swift, field.Description]).toEqual([true, 'HNSADEHH', hansa.Name]);
});

it('sends the code of a bank that was chosen by name, and refuses a name that was only typed', () => {
  field.setMode('name');
  field.setValue('Hansa');
  expect(field.Control.valid).toBe(false);
  type('Han', [hansa]);
  field.setValue(hansa.Name);
  expect([field.Control.valid, field.Swift]).toEqual([true, hansa.Swift]);
  field.setMode('swift');
  expect([field.CurrentValue, field.Description]).toEqual([hansa.Swift, hansa.Name]);
});
