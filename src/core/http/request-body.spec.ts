/*
 * Compares query strings and bodies with the exact text or form parts that should leave the app.
 */
import { addUrlParams, serializeBody } from './request-body';
import { ContentType } from './request-options';

// Only null and undefined drop out; false, 0 and an empty string stay. encodeURIComponent leaves
// an apostrophe alone, so %27 shows the extra replacement.
it.each([
  ['a/b', { id: 5, q: 'x y' }, 'a/b?id=5&q=x%20y'],
  ['a/b?c=1', { id: 5 }, 'a/b?c=1&id=5'],
  ['a/b', { off: false, zero: 0, empty: '', absent: undefined, none: null }, 'a/b?off=false&zero=0&empty='],
  ['a/b', { text: 'а&b=c' }, 'a/b?text=%D0%B0%26b%3Dc'],
  ['a/b', { name: "O'Neil" }, 'a/b?name=O%27Neil'],
  ['a/b', undefined, 'a/b'],
])('adds to %s the parameters %o', (url, params, expected) => {
  expect(addUrlParams(url, params)).toBe(expected);
});

it('writes each kind of body', () => {
  expect(serializeBody({ a: 'я' })).toBe('{"a":"я"}');
  expect(serializeBody({ a: 'x y', b: null, c: 1 }, ContentType.FormUrlEncoded)).toBe('a=x%20y&c=1');
  expect(serializeBody('<a/>', ContentType.Raw)).toBe('<a/>');
  expect(serializeBody('')).toBe('');

  const scan = new File(['content'], 'скан.pdf');
  const form = serializeBody(
    { scans: [scan], note: 'n', no: null },
    ContentType.MultipartFormData,
  ) as FormData;
  // The list with one file gives one part, the null field none.
  expect([...form.keys()]).toEqual(['scans', 'note']);
  expect((form.get('scans') as File).name).toBe('скан.pdf');
});

it('never sends a body without what it should hold', () => {
  // JSON.stringify throws on an object that holds itself, and that error has to reach the caller.
  const circle: Record<string, unknown> = {};
  circle['self'] = circle;
  expect(() => serializeBody(circle)).toThrow();
});
