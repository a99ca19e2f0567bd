/** The bank that all of this stands in for. */
export const ownBank = {
  bik: '044525881',
  name: 'АО "Банк Ворнет"',
  place: 'г. Москва',
  corrAccount: '30101810445250000881',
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
