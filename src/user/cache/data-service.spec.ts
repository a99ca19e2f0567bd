import { TestBed } from '@angular/core/testing';
import { NEVER, Subject, of, throwError } from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { DataLoadingScheduler } from './data-loading-scheduler';
import { CacheType, DataService } from './data-service';
import type { CacheKey } from './data-service';

const balances: CacheKey = { key: 'BALANCES', type: CacheType.Personal, tags: DataService.BALANCE_TAG };
const letters: CacheKey = { key: 'LETTERS', tags: DataService.DOCUMENT_TAG };
const countries: CacheKey = { key: 'COUNTRIES', type: CacheType.Public };

let data: DataService;
beforeEach(() => {
  vi.useFakeTimers();
  data = TestBed.inject(DataService);
  data.changePersonalKey('1');
});
afterEach(() => vi.useRealTimers());

/** Asks for the balances and answers when told to. */
function load(key = balances) {
  const answer = new Subject<string>();
  const loader = vi.fn(() => answer);
  const events: unknown[] = [];
  data.runCached(key, loader).subscribe({
    next: (value) => events.push(value),
    error: (error) => events.push(`failed: ${error}`),
  });
  return { answer, loader, events };
}

/** What a caller would get now; "new" when the bank has to be asked. */
function ask(key = balances): unknown {
  let result: unknown = 'waits';
  data.runCached(key, () => of('new')).subscribe((value) => (result = value));
  return result;
}

it('asks once for all who need the same, and keeps the answer', () => {
  const first = load();
  const second = load();
  first.answer.next('100');
  expect(second.loader).not.toHaveBeenCalled();
  expect([first.events, second.events, ask()]).toEqual([['100'], ['100'], '100']);
});

it('tells everybody of a failure, and asks again the next time', () => {
  const first = load();
  const second = load();
  first.answer.error('offline');
  expect([first.events, second.events, ask()]).toEqual([['failed: offline'], ['failed: offline'], 'new']);
});

it.each([
  ['the data has changed', () => data.dataChange('BALANCES')],
  ['money has moved', () => data.dataChangeTag(DataService.BALANCE_TAG)],
  ['the user has pulled the page down', () => TestBed.inject(DataLoadingScheduler).start()],
  ['another company is active', () => data.changePersonalKey('2')],
  [
    'the user has left',
    () => {
      TestBed.inject(GlobalEventService).unauthorizationEvent();
      vi.advanceTimersByTime(10);
    },
  ],
])('keeps no answer that was asked for before %s', (_, change) => {
  const { answer } = load();
  change();
  answer.next('old');
  expect(ask()).toBe('new');
});

it('asks anew for old balances and documents, and for nothing else', () => {
  [balances, letters, countries].forEach((key) => data.setCached(key, 'old'));
  const slow = load({ ...letters, key: 'SLOW' });
  data.renewOld();
  slow.answer.next('late');
  expect([balances, letters, countries, { key: 'SLOW' }].map(ask)).toEqual(['new', 'new', 'old', 'late']);
});

it.each([
  ['the bank fails', (answer: Subject<string>) => answer.error('offline')],
  ['the question is given up', (answer: Subject<string>) => answer.complete()],
])('goes on with what is old when %s, until the next renewal', (_, end) => {
  data.setCached(balances, 'old');
  data.renewOld();
  const failed = load();
  end(failed.answer);
  expect([failed.events, ask()]).toEqual([['old'], 'old']);
  data.renewOld();
  expect(ask()).toBe('new');
});

it('goes on with what is old while the bank is slow, asks it nothing else, and tells when that is over', () => {
  [balances, letters].forEach((key) => data.setCached(key, 'old'));
  data.renewOld();
  const slow = load();
  vi.advanceTimersByTime(999);
  expect([slow.events, data.getCached('BALANCES')]).toEqual([[], 'old']);
  vi.advanceTimersByTime(1);
  expect([slow.events, ask(), ask(letters)]).toEqual([['old'], 'old', 'old']);
  const heard = vi.fn();
  data.onDataChange('LETTERS').subscribe(heard);
  slow.answer.error('offline');
  vi.advanceTimersByTime(100);
  expect([heard.mock.calls.length, ask(), ask(letters)]).toEqual([1, 'old', 'new']);
});

it('tells once of late answers, when the last is there, also those who listen to other data of their kind', () => {
  const other = { ...balances, key: 'OTHER' };
  [balances, other, letters].forEach((key) => data.setCached(key, 'old'));
  data.renewOld();
  vi.advanceTimersByTime(100);
  const heard = vi.fn();
  data.onDataChange('SCHEDULE').subscribe(heard);
  data.setCached({ ...balances, key: 'SCHEDULE' }, 'known');
  vi.advanceTimersByTime(100);
  const [first, last] = [load(), load(other)];
  vi.advanceTimersByTime(1000);
  first.answer.next('new');
  vi.advanceTimersByTime(100);
  expect([heard.mock.calls.length, ask()]).toEqual([1, 'new']);
  last.answer.next('new');
  vi.advanceTimersByTime(1000);
  expect([heard.mock.calls.length, ask(other)]).toEqual([2, 'new']);
});

it.each([
  ['the data has changed', () => data.dataChange('LETTERS')],
  ['somebody knows better', () => data.setCached(letters, 'new')],
  [
    'the user was with another company',
    () => {
      data.changePersonalKey('2');
      data.changePersonalKey('1');
    },
  ],
])('takes no late answer for new after %s', (_, change) => {
  data.setCached(letters, 'old');
  data.renewOld();
  const slow = load(letters);
  vi.advanceTimersByTime(1000);
  change();
  slow.answer.next('outdated');
  expect(ask(letters)).toBe('new');
});

it('gives nobody what is old when it has changed meanwhile', () => {
  data.setCached(balances, 'old');
  data.renewOld();
  const outdated = load();
  data.dataChange('BALANCES');
  vi.advanceTimersByTime(1000);
  outdated.answer.error('offline');
  expect(outdated.events).toEqual(['failed: offline']);
});

it('keeps each company its own data but the balances, and all of them the common one', () => {
  data.setCached(letters, 'of 1');
  data.setCached(balances, 'of 1');
  data.setCached(countries, 'common');
  data.changePersonalKey('2');
  expect([ask(letters), ask(countries)]).toEqual(['new', 'common']);
  data.changePersonalKey('1');
  expect([ask(letters), ask(balances)]).toEqual(['of 1', 'new']);
});

it('lets personal data wait until it is known for which company the user acts', () => {
  const company = new Subject<void>();
  data.setPersonalKeySource(() => company);
  data.changePersonalKey(undefined);
  data.setCached(balances, 'of nobody');
  const { loader, answer, events } = load();
  expect(loader).not.toHaveBeenCalled();

  data.changePersonalKey('2');
  company.next();
  answer.next('of 2');
  expect([events, data.getCached('BALANCES')]).toEqual([['of 2'], 'of 2']);
});

it('tells listeners once for each burst of changes, also those who came before the first load', () => {
  const heard: string[] = [];
  data.onDataChange(['BALANCES', 'COUNTRIES']).subscribe((value) => heard.push(`key ${value}`));
  data.onDataChangeTag(DataService.BALANCE_TAG).subscribe((value) => heard.push(`tag ${value}`));
  data.setCached(balances, 1);
  data.setCached(balances, 2);
  vi.advanceTimersByTime(99);
  data.setCached(balances, 3);
  vi.advanceTimersByTime(99);
  expect(heard).toEqual([]);
  vi.advanceTimersByTime(1);
  expect(heard).toEqual(['key 3', 'tag 3']);

  data.setCached(countries, 'all');
  vi.advanceTimersByTime(100);
  data.changePersonalKey('2');
  vi.advanceTimersByTime(100);
  expect(heard.slice(2)).toEqual(['key all', 'key undefined', 'tag undefined']);
});

it('tells of a change to those who listen before there is any data', () => {
  const heard = vi.fn();
  data.onDataChangeTag(DataService.DOCUMENT_TAG).subscribe(heard);
  data.dataChangeTag(DataService.DOCUMENT_TAG);
  vi.advanceTimersByTime(100);
  expect(heard).toHaveBeenCalledTimes(1);
});

it('finds those items of a list that it has', () => {
  const keyOf = (id: string) => `LETTER_${id}`;
  data.setCachedFor(CacheType.Personal, ['a', 'b'], keyOf, DataService.DOCUMENT_TAG);
  expect(data.getCachedFor(['a', 'c'], keyOf)).toEqual(new Map([['a', 'a']]));
  data.dataChangeTag(DataService.DOCUMENT_TAG);
  expect(data.getCachedFor(['a', 'b'], keyOf)).toEqual(new Map());
});

it('is done with a refresh when every load has ended, well or badly', () => {
  const scheduler = TestBed.inject(DataLoadingScheduler);
  const done = vi.fn();
  scheduler.register(() => throwError(() => 'offline'));
  const unregister = scheduler.register(() => NEVER);
  scheduler.start().subscribe(done);
  expect(done).not.toHaveBeenCalled();
  unregister();
  scheduler.start().subscribe(done);
  expect(done).toHaveBeenCalledOnce();
});

it("finds the active company's newest key by its beginning", () => {
  data.setCached({ key: 'LIST_a' }, 1);
  data.setCached({ key: 'LIST_b' }, 2);
  data.changePersonalKey('2');
  expect(data.getExactKey('LIST_')).toBe('');
  data.setCached({ key: 'LIST_c' }, 3);
  data.changePersonalKey('1');
  expect(data.getExactKey('LIST_')).toBe('LIST_b');
});

it('forgets at once and tells later when asked to', () => {
  const heard = vi.fn();
  data.setCached(letters, 'old');
  data.onDataChange('LETTERS').subscribe(heard);
  const tell = data.dataChangeReset('LETTERS');
  vi.advanceTimersByTime(100);
  expect([ask(letters), heard.mock.calls]).toEqual(['new', []]);
  tell('sent');
  vi.advanceTimersByTime(100);
  expect(heard.mock.calls).toEqual([['sent']]);
});

it('is active while all components of the page have registered', () => {
  const scheduler = TestBed.inject(DataLoadingScheduler);
  const states: boolean[] = [];
  scheduler.Activated.subscribe((state) => states.push(state));
  const register = (own: string) =>
    scheduler.register(
      () => NEVER,
      ['history', 'plates'].map((component) => ({ component, isSame: component === own })),
    );
  const leave = register('history');
  expect(states).toEqual([]);
  register('plates');
  leave();
  expect(states).toEqual([true, false]);
});
