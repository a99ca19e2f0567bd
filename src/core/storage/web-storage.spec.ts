import { WebStorage } from '.';

const storage = new WebStorage();

beforeEach(() => {
  localStorage.clear();
  localStorage.setItem('loginTime', '1');
});

it('keeps values as JSON under its own prefix', () => {
  expect(storage.setValue('a', { b: 1 })).toBe(true);
  expect(localStorage.getItem('myApp_storage__a')).toBe('{"b":1}');
  expect(storage.getValue('a')).toEqual({ b: 1 });
  expect(storage.keys.sort()).toEqual(['a', 'loginTime']);
});

it('gives nothing for what is absent, empty or no JSON', () => {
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
  endless.self = endless;
  storage.setValue('a', 1);
  expect(storage.setValue('a', endless)).toBe(false);
  expect(storage.getValue('a')).toBe(1);
});

it('forgets its own values only', () => {
  storage.setValue('a', 1);
  storage.setValue('b', 2);
  storage.reset('a');
  expect(storage.getValue('a')).toBeUndefined();
  storage.resetAll();
  expect(storage.keys).toEqual(['loginTime']);
});

it('needs a key', () => expect(() => storage.getValue('')).toThrow('Key param is required'));
