/*
 * Checks the wording where it is easiest to get wrong: no whole rubles, feminine thousands, teens
 * that end in eleven, an empty last group.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { inWords } from './words.ts';

test('a sum is written as people say it', () => {
  const sums = {
    0.01: 'Ноль рублей 01 копейка',
    2021.5: 'Две тысячи двадцать один рубль 50 копеек',
    11011.12: 'Одиннадцать тысяч одиннадцать рублей 12 копеек',
    1_002_000.22: 'Один миллион две тысячи рублей 22 копейки',
  };
  for (const [sum, words] of Object.entries(sums)) {
    assert.equal(inWords(Number(sum)), words);
  }
});
