import { WebStorage } from '.';

const storage = new WebStorage();

beforeEach(() => localStorage.clear());

it('keeps values as JSON under its own prefix', () => {
  expect(storage.setValue('a', { b: 1 })).toBe(true);
  expect(localStorage.getItem('myApp_storage__a')).toBe('{"b":1}');
  expect(storage.getValue('a')).toEqual({ b: 1 });
  storage.reset('a');
  expect(localStorage.length).toBe(0);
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

it('works in a browser that keeps nothing', () => {
  const refusal = vi.spyOn(window, 'localStorage', 'get').mockImplementation(() => {
    throw new DOMException('Access is denied', 'SecurityError');
  });
  const passing = new WebStorage();
  refusal.mockRestore();
  passing.setValue('a', 1);
  expect(passing.getValue('a')).toBe(1);
  expect(localStorage.length).toBe(0);
});

it('needs a key', () => expect(() => storage.getValue('')).toThrow('Key param is required'));
