import { Mask } from './mask';
import { retype } from './typing';

const phone = new Mask('+7 (999) 999-99-99', true);
const date = new Mask('99.99.9999');

/** Types, deletes and pastes as a browser does; "|" is the caret. */
function edit(mask: Mask, start: string, ...edits: string[]): string {
  let caret = start.indexOf('|');
  let shown = start.replace('|', '');
  for (const part of edits) {
    const deletes = part === '<';
    const text = deletes
      ? shown.slice(0, Math.max(0, caret - 1)) + shown.slice(caret)
      : shown.slice(0, caret) + part + shown.slice(caret);
    const typed = { text, caret: deletes ? Math.max(0, caret - 1) : caret + part.length };
    ({ text: shown, caret } = retype(shown, typed, mask, deletes ? 'deleteContentBackward' : 'insertText'));
  }
  return `${shown.slice(0, caret)}|${shown.slice(caret)}`;
}

describe('masks', () => {
  it.each([
    [phone, '|', ['9'], '+7 (9|'],
    [phone, '|', ['7'], '+7 (|'],
    [phone, '|', ['+', '7', '9'], '+7 (9|'],
    [phone, '|', ['a'], '|'],
    [phone, '|', ['9', '1', '6'], '+7 (916|)'],
    [phone, '+7 (916|)', ['1'], '+7 (916) 1|'],
    [phone, '+7 (916) |1', ['<'], '+7 (91|1)'],
    [phone, '+7 (9|', ['<'], '|'],
    [phone, '+7 (|', ['<'], '|'],
    [phone, '+7 (916) 123-45-67|', ['8'], '+7 (916) 123-45-67|'],
    [phone, '+7 (812) 123-45-67|', ['8'], '+7 (812) 123-45-67|'],
    [phone, '|', ['8', '9', '1', '6', '1', '2', '3', '4', '5', '6', '7'], '+7 (916) 123-45-67|'],
    [phone, '|', ['9161234567'], '+7 (916) 123-45-67|'],
    [phone, '|', ['+79161234567'], '+7 (916) 123-45-67|'],
    [phone, '+7 (9|16) 123-45', ['0'], '+7 (90|1) 612-34-5'],
    [phone, '+7 (9|16) 123-45-67', ['0'], '+7 (9|16) 123-45-67'],
    [date, '|05.12.2024', ['1'], '|05.12.2024'],
    [date, '|', ['1', '2'], '12|.'],
    [date, '12|.', ['3'], '12.3|'],
    [date, '12.|3', ['<'], '1|3.'],
    [date, '|', ['x'], '|'],
    [date, '|', ['01.02.2020'], '01.02.2020|'],
    [new Mask('aa-aa-aa'), '|', ['xy'], 'xy|-'],
  ])('%# from %s', (mask, start, edits, result) => expect(edit(mask, start, ...edits)).toBe(result));

  it.each([
    [phone, '79161234567', '+7 (916) 123-45-67'],
    [phone, '89161234567', '+7 (916) 123-45-67'],
    [phone, '77012345678', '+7 (701) 234-56-78'],
    [phone, '+7 916 123-45-67', '+7 (916) 123-45-67'],
    [phone, '791', '+7 (91'],
    [phone, '375291234567', '375291234567'],
    [date, '01022020', '01.02.2020'],
    [new Mask('9'.repeat(20), true), '40702810900000000001', '40702810900000000001'],
    [new Mask('99/99'), '12/2027', '12/2027'],
  ])('%# shows the form value %s as %s', (mask, value, shown) => expect(mask.write(value)).toBe(shown));

  it.each([
    [phone, '+7 (916) 123-45-67', '79161234567'],
    [phone, '+7 (', ''],
    [date, '01.02.2020', '01.02.2020'],
    [new Mask('99999999/9999/9999/9/9', true), '12345678/1234/1234/1/1', '123456781234123411'],
  ])('%# gives the form %s', (mask, shown, value) => expect(mask.value(shown)).toBe(value));
});
