/** The bank that all of this stands in for. */
export const ownBank = {
  bik: '044525881',
  name: 'АО "Банк Ворнет"',
  place: 'г. Москва',
  corrAccount: '30101810200000000881',
};

/** Sum of the digits times 7, 1, 3, which ends in 0 for a right account number behind the end of its BIK. */
function checkSum(bik: string, account: string): number {
  const digits = [...bik.slice(-3), ...account].map(Number);
  return digits.reduce((sum, digit, index) => sum + digit * [7, 1, 3][index % 3], 0) % 10;
}

/** An account number with its right check digit: balance account, numeric currency, and the last digits. */
export function accountNumber(kind: string, currency: string, serial: string, bik = ownBank.bik): string {
  const withKey = (key: number) => `${kind}${currency}${key}${serial.padStart(11, '0')}`;
  const key = [0, 1, 2, 3, 4, 5, 6, 7, 8, 9].find((digit) => checkSum(bik, withKey(digit)) === 0);
  return withKey(key ?? 0);
}

export function isAccountOf(bik: string, account: string): boolean {
  return /^\d{20}$/.test(account) && checkSum(bik, account) === 0;
}

/** The account at the central bank through which a bank is paid. */
export function corrAccountOf(bik: string): string {
  const withKey = (key: number) => `30101810${key}00000000${bik.slice(-3)}`;
  const office = `0${bik.slice(4, 6)}`;
  return withKey([0, 1, 2, 3, 4, 5, 6, 7, 8, 9].find((key) => checkSum(office, withKey(key)) === 0) ?? 0);
}

/** A tax number with its check digits: one for companies (of 9 digits), two for people (of 10). */
export function taxNumber(digits: string): string {
  const key = (text: string, weights: number[]) =>
    ([...text].reduce((sum, digit, index) => sum + Number(digit) * weights[index], 0) % 11) % 10;
  const weights = [3, 7, 2, 4, 10, 3, 5, 9, 4, 6, 8];
  if (digits.length === 9) {
    return digits + key(digits, weights.slice(2));
  }
  const eleven = digits + key(digits, weights.slice(1));
  return eleven + key(eleven, weights);
}
