import { pluralForm } from '@/core/utilities';

/** "Осталось 3 попытки", or nothing when the bank doesn't count them. */
export function describeAttempts(count: number): string {
  if (!count) {
    return '';
  }
  const verb = pluralForm(count, ['Осталась', 'Осталось', 'Осталось']);
  return `${verb} ${count} ${pluralForm(count, ['попытка', 'попытки', 'попыток'])}`;
}
