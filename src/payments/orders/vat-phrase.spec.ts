/*
 * Checks the sentence about VAT in two steps: the first table works it out from an amount, the
 * second puts it into a purpose in place of the one already there. The second uses the result of
 * the first, for a sum of 1200.
 */
import { NdsDictionaryItem } from '@/user';
import { replaceVatPhrase, vatPhrase } from './vat-phrase';

const kind = (ndsRate: string, ndsTemplate: string, ndsInAmount = true) =>
  new NdsDictionaryItem({ ndsRate, ndsTemplate, ndsInAmount });

const vat20 = kind('20', 'В том числе НДС 20% {NDS}');
const vat10 = kind('10', 'В том числе НДС 10% {NDS}');
const none = kind('0', 'НДС не облагается');
const silent = kind('0', '');
/**
 * Begins with the whole text of `none`, which stands before it in `kinds`. Unless the longest
 * phrase is tried first, a replacement would leave " (УСН)" behind.
 */
const simplified = kind('0', 'НДС не облагается (УСН)');
const kinds = [vat20, vat10, none, simplified, silent];

// 12288.81 with 20% inside holds a tax of exactly 2048.135, the half kopeck that needs rounding
// twice to become 2048.14.
it.each([
  [vat20, 1200, 'В том числе НДС 20% 200.00 р.'],
  [kind('20', 'НДС {NDS} сверху', false), 1000, 'НДС 200.00 р. сверху'],
  [vat20, 100, 'В том числе НДС 20% 16.67 р.'],
  [vat20, 12_288.81, 'В том числе НДС 20% 2048.14 р.'],
  [none, 1200, 'НДС не облагается'],
  [silent, 1200, ''],
  [undefined, 1200, ''],
])('%o of %s is "%s"', (vat, amount, phrase) => expect(vatPhrase(vat, amount, ' р.')).toBe(phrase));

it.each([
  ['Оплата по счету 7', vat20, 'Оплата по счету 7 В том числе НДС 20% 200.00 р.'],
  ['', none, 'НДС не облагается'],
  ['Аренда В том числе НДС 20% 5.00 р.', vat10, 'Аренда В том числе НДС 10% 109.09 р.'],
  ['Аренда В том числе НДС 20% 1 200,50', vat20, 'Аренда В том числе НДС 20% 200.00 р.'],
  ['Аренда, в том числе НДС 20% 5.00', vat10, 'Аренда, В том числе НДС 10% 109.09 р.'],
  ['Аренда. В том числе НДС 20%', vat10, 'Аренда. В том числе НДС 10% 109.09 р.'],
  ['Аренда НДС не облагается, срочно', vat20, 'Аренда В том числе НДС 20% 200.00 р., срочно'],
  ['Аренда НДС не облагается (УСН)', none, 'Аренда НДС не облагается'],
  ['Аренда В том числе НДС 20% 5.00 р.', silent, 'Аренда'],
])('"%s" with another VAT becomes "%s"', (purpose, vat, result) =>
  expect(replaceVatPhrase(purpose, vatPhrase(vat, 1200, ' р.'), kinds)).toBe(result),
);
