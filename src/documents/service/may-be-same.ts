import { asList } from '@/core/utilities';

/**
 * What a body says besides what the document is about. The bank's day and numbers may differ from the phone's, and
 * companies are known by their accounts: their names come back shortened or in full.
 */
const formalities: readonly string[] = [
  'id',
  'docModule',
  'docType',
  'docDate',
  'docNumber',
  'agreeRules',
  'ignoreWarnings',
  'template',
  'originTemplateId',
  'createDoc',
  'fullname',
  'corrFullname',
  'employee',
];

/**
 * Whether a document at the bank may be the one that was sent: something in both agrees, and nothing contradicts. Banks
 * leave parts out, add others, and rewrite texts.
 */
export function mayBeSame(sent: object, stored: object): boolean {
  const verdicts = compare(sent, stored);
  return verdicts.length > 0 && verdicts.every(Boolean);
}

/** For each thing that both tell, whether they agree on it. */
function compare(sent: unknown, stored: unknown): boolean[] {
  if (isSilent(sent) || isSilent(stored)) {
    return [];
  }
  if (typeof sent !== 'object') {
    return typeof stored === 'object' ? [] : [agree(`${sent}`, `${stored}`)];
  }
  const others = (Array.isArray(sent) ? asList(stored) : stored) as Record<string, unknown>;
  const verdicts = Object.entries(sent as object).flatMap(([key, part]) =>
    formalities.includes(key) ? [] : compare(part, others[key]),
  );
  return Array.isArray(sent) ? [sent.length === Object.keys(others).length, ...verdicts] : verdicts;
}

/** Flags don't count: each bank writes them its own way. */
function isSilent(value: unknown): boolean {
  return value == null || value === '' || /^(true|false)$/.test(`${value as string}`);
}

function agree(one: string, other: string): boolean {
  const numbers = [one, other].map((text) => text.replace(/\s/g, '').replace(',', '.'));
  if (numbers.every((text) => /^\d+(\.\d+)?$/.test(text))) {
    const [number, otherNumber] = numbers;
    // Longer ones are accounts, which a number can't hold.
    return number === otherNumber || (number.length < 16 && Number(number) === Number(otherNumber));
  }
  const [words, otherWords] = [wordsOf(one), wordsOf(other)];
  return words.every((word) => otherWords.includes(word)) || otherWords.every((word) => words.includes(word));
}

/** Of a moment only its day: the rest is when a form was opened. */
function wordsOf(text: string): readonly string[] {
  const content = text.replace(/^(\d{4}-\d\d-\d\d)T.*/, '$1');
  return content.toLowerCase().match(/\d+|\p{L}+/gu) ?? [];
}
