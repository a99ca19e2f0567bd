import * as everything from './index';

const { BuiltInConfig, applySettings } = everything;

/** Sections whose holders live with their features. */
const elsewhere = ['paymentOrder', 'atm', 'mail', 'salaryProject', 'currencyControl', 'banner'];

it('the built-in configuration names no setting that nobody takes', () => {
  const ignored: string[] = [];
  const check = watch(BuiltInConfig, '', ignored);
  applySettings(check.node as Record<string, unknown>);
  check.finish();
  expect(ignored.filter((path) => !elsewhere.includes(path.split('.')[0]))).toEqual([]);
});

/** Stands in for an object and lists, at the end, the entries that its readers passed by. */
function watch(object: object, path: string, ignored: string[]): { node: object; finish(): void } {
  const seen = new Map<PropertyKey, ReturnType<typeof watch> | undefined>();
  const node = new Proxy(object, {
    get(target, key) {
      const value: unknown = Reflect.get(target, key);
      if (typeof value !== 'object' || value === null || Array.isArray(value) || value instanceof Date) {
        seen.set(key, undefined);
        return value;
      }
      const inner = seen.get(key) ?? watch(value, `${path}${String(key)}.`, ignored);
      seen.set(key, inner);
      return inner.node;
    },
  });
  const finish = () => {
    const unread = seen.size ? Object.keys(object).filter((key) => !seen.has(key)) : [];
    ignored.push(...unread.map((key) => path + key));
    seen.forEach((inner) => inner?.finish());
  };
  return { node, finish };
}
