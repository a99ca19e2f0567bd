import { amountTyping } from './amount-field';
import { retype } from './typing';

const rubles = amountTyping({ MaxLengthInteger: 12, FractionSize: 2, WithSeparator: true });

describe('typing an amount', () => {
  // "|" is the caret; "<" is Backspace, ">" is Delete.
  it.each([
    ['|', '1234567', '1 234 567|'],
    ['|', ',', '0,|'],
    ['|', '.5', '0,5|'],
    ['|', '05', '5|'],
    ['12,34|', '5', '12,34|'],
    ['12|3', '4', '1 24|3'],
    ['1 |234', '9', '19| 234'],
    ['12 |345', '<', '1| 345'],
    ['12| 345', '>', '1 2|45'],
    ['1 234|', '<', '123|'],
    ['|5', '0', '|5'],
    ['123 456 789 012|', '345', '123 456 789 012,45|'],
  ])('%s and then %s gives %s', (start, keys, result) => {
    let caret = start.indexOf('|');
    let shown = start.replace('|', '');
    for (const key of keys) {
      const from = key === '<' ? caret - 1 : caret;
      const to = key === '>' ? caret + 1 : caret;
      const added = '<>'.includes(key) ? '' : key;
      const typed = { text: shown.slice(0, from) + added + shown.slice(to), caret: from + added.length };
      const inputType = { '<': 'deleteContentBackward', '>': 'deleteContentForward' }[key];
      ({ text: shown, caret } = retype(shown, typed, rubles, inputType));
    }
    expect(`${shown.slice(0, caret)}|${shown.slice(caret)}`).toBe(result);
  });
});
