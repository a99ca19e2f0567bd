/** The digits of a text; not a number for what is no digit, which makes every comparison with the sum fail. */
export function toDigits(text: string): number[] {
  return Array.from(text, (character) => (/\d/.test(character) ? Number(character) : NaN));
}

/** Each digit times its weight, added up. There are as many terms as weights. */
export function weightedSum(digits: readonly number[], weights: readonly number[]): number {
  return weights.reduce((sum, weight, place) => sum + weight * digits[place], 0);
}
