import { Refusal } from '../bank.ts';
import type { Fields } from '../core/documents.ts';

export const isSet = (flag: unknown) => `${flag}` === 'true';

/** Refuses a record that lacks one of these keys. */
export function need(fields: Fields, ...keys: string[]): void {
  const missing = keys.find((key) => (fields[key] ?? '') === '');
  if (missing) {
    throw new Refusal('5301', `Не заполнено обязательное поле ${missing}`);
  }
}

/** The lines under a key, of which there has to be one at least, each with these keys. */
export function needLines(fields: Fields, key: string, ...keys: string[]): Fields[] {
  const lines = [fields[key] ?? []].flat() as Fields[];
  need({ [key]: lines[0] }, key);
  lines.forEach((line) => need(line, ...keys));
  return lines;
}

export function needUniqueNumber(number: unknown): void {
  if (!/^\d{18}$/.test(`${number}`.replaceAll('/', ''))) {
    throw new Refusal('5302', 'Уникальный номер контракта должен состоять из 18 цифр');
  }
}
