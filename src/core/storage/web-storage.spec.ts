/*
 * Checks the storage classes against the browser's real storage objects, and `ObservableStore` by
 * what a subscriber hears. Most cases share one local `WebStorage` and rely on local storage being
 * emptied before each of them; cases about other storage types or cachers create their own
 * instance.
 */
import { CachingWebStorage, ObservableStore, StorageType, WebStorage } from '.';

const storage = new WebStorage();

// Session storage isn't emptied here; the case that writes to it cleans up with `resetAll`.
beforeEach(() => localStorage.clear());

it('keeps values as JSON under its own prefix', () => {
  expect(storage.setValue('a', { b: 1 })).toBe(true);
  expect(localStorage.getItem('myApp_storage__a')).toBe('{"b":1}');
  expect(storage.getValue('a')).toEqual({ b: 1 });
  storage.reset('a');
  expect(localStorage.length).toBe(0);
});

it('gives nothing for what is absent, empty or no JSON', () => {
  // `undefined` is written as the JSON text `null`, which `getValue` turns back into `undefined`.
  storage.setValue('empty', undefined);
  localStorage.setItem('myApp_storage__foreign', 'abc');
  expect(['none', 'empty', 'foreign'].map((key) => storage.getValue(key))).toEqual([
    undefined,
    undefined,
    undefined,
  ]);
});

it('keeps the old value when the new one cannot be written', () => {
  const endless: { self?: unknown } = {};
  // A circular object makes `JSON.stringify` throw before `setItem` is reached, so the stored 1
  // survives.
  endless.self = endless;
  storage.setValue('a', 1);
  expect(storage.setValue('a', endless)).toBe(false);
  expect(storage.getValue('a')).toBe(1);
});

it('works in a browser that keeps nothing', () => {
  const refusal = vi.spyOn(window, 'localStorage', 'get').mockImplementation(() => {
    throw new DOMException('Access is denied', 'SecurityError');
  });
  // The store is chosen in the constructor, so the refusal has to be in force only for this line.
  // The instance then stays with its memory store after the mock is restored.
  const passing = new WebStorage();
  refusal.mockRestore();
  passing.setValue('a', 1);
  expect(passing.getValue('a')).toBe(1);
  expect(localStorage.length).toBe(0);
});

it('needs a key', () => expect(() => storage.getValue('')).toThrow('Key param is required'));

it.each([
  [StorageType.Local, 1, 0],
  [StorageType.Session, 0, 1],
  [StorageType.Memory, 0, 0],
])('of type %i keeps its values in its own place', (type, local, session) => {
  const own = new CachingWebStorage(type);
  own.setValue('a', 1);
  expect([own.keys(), localStorage.length, sessionStorage.length]).toEqual([['a'], local, session]);
  own.resetAll();
  expect(own.keys()).toEqual([]);
});

it('refreshes a value by its latest getter until it is reset, and leaves the keys of others alone', () => {
  vi.useFakeTimers();
  const caching = new CachingWebStorage();
  localStorage.setItem('loginTime', '1');
  const stopFirst = caching.registerCacher('a', () => 'first');
  caching.registerCacher('a', () => 'second', 300);
  // Stopping a replaced cacher must not remove its successor's entry.
  stopFirst();
  // The second getter runs at 300, 600 and 900 ms. A surviving first timer would write last, at
  // 1000 ms, and the check would read `first`.
  vi.advanceTimersByTime(1000);
  expect(caching.getValue('a')).toBe('second');

  caching.reset('a');
  caching.registerCacher('b', () => 1);
  caching.resetAll();
  // Time for five more runs of `b`, which would bring its key back if its timer were still going.
  vi.advanceTimersByTime(5000);
  expect(caching.keys()).toEqual(['loginTime']);
  vi.useRealTimers();
});

it('a store counts as loaded only after `init`, and tells a late listener its value', () => {
  const store = new ObservableStore(0);
  const heard: [number, boolean][] = [];
  store.update(1);
  // `init` marks the store as loaded before it emits, so the listener already reads true along
  // with the 2.
  store.Storage.subscribe((value) => heard.push([value, store.Initialized]));
  store.init(2);
  expect(heard).toEqual([
    [1, false],
    [2, true],
  ]);
});
