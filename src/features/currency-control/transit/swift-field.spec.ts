import { Subject } from 'rxjs';
import { DictionaryItem } from '@/user';
import { SwiftField } from './swift-field';

function setUp() {
  vi.useFakeTimers();
  const field = new SwiftField('Swift');
  const asked = new Map<string, Subject<DictionaryItem[]>>();
  field.searchWith((query) => asked.set(query, new Subject()).get(query)!);
  const type = (query: string) => {
    field.onChageQuery.next(query);
    vi.advanceTimersByTime(200);
  };
  const answer = (query: string, ...codes: string[]) => {
    asked.get(query)!.next(codes.map((swift) => new DictionaryItem({ swift })));
    asked.get(query)!.complete();
  };
  return { field, asked, type, answer, shown: () => field.ShownItems.map(({ Value }) => Value) };
}

afterEach(() => vi.useRealTimers());

it('shows the answer to the latest text, and narrows it without asking again', () => {
  const { asked, type, answer, shown } = setUp();
  ['CB', 'ЦБР', 'CBA', 'TIE'].forEach(type);
  answer('TIE', 'TIENKZKX', 'TIEXKZKX');
  answer('CBA', 'CBALKZKA');
  type('tien');
  expect([[...asked.keys()], shown()]).toEqual([['CBA', 'TIE'], ['TIENKZKX']]);
});

it('stops waiting when a search fails, and searches again', () => {
  const { field, asked, type, answer, shown } = setUp();
  type('CBA');
  expect(field.Loading).toBe(true);
  asked.get('CBA')!.error(new Error());
  expect(field.Loading).toBe(false);
  type('CBAL');
  answer('CBAL', 'CBALKZKA');
  expect(shown()).toEqual(['CBALKZKA']);
});
