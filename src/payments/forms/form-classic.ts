const key = 'formClassic';

/** Whether the pages that make templates open the classic form of a payment in rubles. */
export function isFormClassic(): boolean {
  return localStorage.getItem(key) === 'true';
}

export function setFormClassic(classic: boolean): void {
  localStorage.setItem(key, `${classic}`);
}
