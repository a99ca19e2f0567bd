/** Precious metals have codes such as "A98"; "AUD" and "AED" are currencies. */
export function isMetalCode(currency: string): boolean {
  return /^A\d\d$/i.test(currency);
}
