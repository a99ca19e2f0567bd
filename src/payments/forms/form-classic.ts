import { withStorage } from '@/core/storage';

const key = 'formClassic';

/** Whether the pages that make templates open the classic form of a payment in rubles. */
export function isFormClassic(): boolean {
  return withStorage('localStorage', (storage) => storage.getItem(key)) === 'true';
}

export function setFormClassic(classic: boolean): void {
  withStorage('localStorage', (storage) => storage.setItem(key, `${classic}`));
}
