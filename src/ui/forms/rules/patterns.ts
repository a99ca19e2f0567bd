/** Patterns that forms use by themselves too. */
export const regexpStorage = {
  inn: /^(\d{5}|\d{10}|\d{12})?$/,
  kpp: /^(0|(?!00)\d{9})?$/,
  /** DD.MM.YYYY of this century. */
  date: /^(0[1-9]|[12]\d|3[01])\.(0[1-9]|1[0-2])\.(20\d\d|2100)$/,
  onlyLatinLettersAndDigits: /[a-z]\d|\d[a-z]/i,
};
