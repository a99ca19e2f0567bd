import type { ValidatorFn } from '@angular/forms';
import { toDigits, weightedSum } from './check-digits';

// Field 22 of a payment order, "Код", holds a UIN (what is paid for) or a UIP (the payment itself).

const uipWeights = [3, 7, 1, 3, 7, 3, 7, 1, 3, 7, 3, 7, 1, 3, 7, 3];

const allZeros = /^0+$/;
const digitsOnly = /^\d+$/;
const startsWithDigits = /^\d{16}/;

/** The weighted sum of all digits but the last; the weights run from 1 to 10 over and over, beginning at `start`. */
export function checkUinValue(text: string, start: number): number {
  const weights = Array.from(text.slice(1), (_, place) => ((place + start - 1) % 10) + 1);
  return weightedSum(toDigits(text), weights) % 11;
}

/** The check digit of a UIP is right. */
export function checkUipHashSum(text: string): boolean {
  return weightedSum(toDigits(text), uipWeights) % 10 === 0;
}

export function hasUinCheckDigit(text: string): boolean {
  const last = Number(text.at(-1));
  const second = checkUinValue(text, 3);
  return last === checkUinValue(text, 1) || last === second || (last === 0 && second === 10);
}

/** What is wrong with a text, if it fails. */
export type Step = readonly [fails: (text: string) => boolean, message: string];

/** Shows the message of the first step that fails. */
export function steps(list: readonly Step[]): ValidatorFn {
  return ({ value }) => {
    const text = String(value ?? '');
    const failed = list.find(([fails]) => fails(text));
    return failed ? { uin: { message: failed[1] } } : null;
  };
}

const onlyZeros: Step = [
  (text) => allZeros.test(text),
  'Все знаки в поле "Код" не могут одновременно принимать значение "0"',
];

/** A UIN; payments of fines explain differently what is missing. */
export function checkUinV2(isFine = false, isGibdd = false): ValidatorFn {
  return steps([
    [(text) => !text, missingCode(isFine, isGibdd)],
    [
      (text) => text.length !== 20 && text.length !== 25,
      'УИН в поле "Код" должен быть 20 или 25 символов, либо принимать значение "0"',
    ],
    [(text) => !digitsOnly.test(text), 'УИН в поле "Код" содержит недопустимые символы.'],
    onlyZeros,
    [
      (text) => allZeros.test(text.slice(3, 19)),
      'Знаки с 4 по 19 УИН в поле "Код" не могут одновременно принимать значение "0"',
    ],
    [
      (text) => /^.{8}0{16}/.test(text),
      'Знаки с 9 по 24 в поле "Код" не могут одновременно принимать значение "0"',
    ],
    [
      (text) => !hasUinCheckDigit(text),
      'Неверно заполнено поле "Код": контрольный разряд УИН некорректен.Необходимо ввести корректный УИН или значение "0".При отправке документа с неверным значением УИН информация о платеже не будет учтена в ГИС ГМП',
    ],
  ]);
}

export function checkUipV2(): ValidatorFn {
  return steps([
    [(text) => !text, missingCode(false, false)],
    [(text) => text.length !== 25, 'Длина УИП в поле "Код" должна быть 25 символов'],
    onlyZeros,
    [
      (text) => !startsWithDigits.test(text),
      'Значение УИП в поле "Код" должно содержать цифры в разрядах 1 - 16',
    ],
    [
      (text) => !checkUipHashSum(text),
      'Неверно заполнено поле "Код": контрольный разряд УИП некорректен.Проверьте правильность значения УИП',
    ],
  ]);
}

/** The length of a UIN that may also have four characters. */
export function checkUinWithConto(): ValidatorFn {
  return steps([
    [(text) => text.trim() === '0000', 'Недопустимое значение поля Код.'],
    [
      (text) => text !== '0' && ![4, 20, 25].includes(text.length),
      'УИН в поле "Код" должен быть 4, 20 или 25 символов, либо принимать значение "0"',
    ],
  ]);
}

function missingCode(isFine: boolean, isGibdd: boolean): string {
  if (isGibdd) {
    return 'Для оплаты штрафа ГИБДД укажите номер постановления в поле "Код"';
  }
  return isFine
    ? 'Для оплаты штрафа укажите номер постановления(УИН) в поле "Код"'
    : 'Поле "Код" обязательно для заполнения.';
}
