/*
 * Builds validators for payment codes out of a common first step and a list of further ones. The
 * common step settles empty values and zeros; what it leaves open goes to the list, whose entries
 * pair a test that is true for a wrong value with its message. `checkUin` also deals with a
 * required field and with codes that need no check digit before it hands over.
 */
import type { ValidatorFn } from '@angular/forms';
import { checkUipHashSum, hasUinCheckDigit, steps } from '../../rules/payment-code-rules';
import type { Step } from '../../rules/payment-code-rules';

// Rules for the field "Код" that let it stay empty or be "0". The forms use the stricter `checkUinV2` and `checkUipV2`.

const badCharacters = 'УИН в поле "Код" содержит недопустимые символы.';

/** The first step of both rules: true passes the value, a text refuses it, nothing leaves it to the further steps. */
export function checkCommonParams(value?: string | null, allowZero = true): true | string | undefined {
  if (!value || (value === '0' && allowZero)) {
    return true;
  }
  // Two zeros or more are refused here. A single "0" that isn't allowed gives undefined and is
  // left to the further steps, where its length fails.
  return /^00+$/.test(value)
    ? 'Все знаки УИН в поле "Код" не могут одновременно принимать значение"0".'
    : undefined;
}

/** A UIN. `zeroMode` false refuses "0"; true asks a check digit even of twenty capitals and digits. */
export function checkUin(
  required = false,
  extendedRules = false,
  isFine = false,
  isGibdd = false,
  zeroMode?: boolean,
): ValidatorFn {
  // Left out, `zeroMode` accepts "0" as true does, but below it counts as false and spares some
  // codes the check digit.
  const further = afterCommonStep(zeroMode ?? true, [
    ...(extendedRules ? extendedSteps : []),
    [(text) => /\D/.test(text), badCharacters],
    [
      (text) => (text.length !== 20 && text.length !== 25) || !hasUinCheckDigit(text),
      'Неверно заполнено поле "Код": контрольный разряд УИН некорректен. Необходимо ввести корректный УИН или значение "0". При отправке документа с неверным значением УИН информация о платеже не будет учтена в ГИС ГМП',
    ],
  ]);
  return (control) => {
    const text = String(control.value ?? '');
    // Must come before the common step, which passes an empty value.
    if (!text && required) {
      return { uin: { message: missingCode(isFine, isGibdd) } };
    }
    // Such a code passes without any of the steps. Twenty zeros are excluded by the lookahead, so
    // that they still reach the common step and get its message.
    const needsNoCheckDigit = extendedRules && !zeroMode && /^(?!0+$)[\dА-Я]{20}$/.test(text);
    return needsNoCheckDigit ? null : further(control);
  };
}

export function checkUip(): ValidatorFn {
  // An empty value passes, but "0" doesn't: it is one character long where 25 are asked.
  return afterCommonStep(false, [
    [(text) => text.length !== 25, 'Длина УИП в поле "Код" должна быть 25 символов'],
    [(text) => !/^\d{16}/.test(text), 'Значение УИП в поле "Код" должно содержать цифры в разрядах 1 - 16'],
    [(text) => !checkUipHashSum(text), 'Проверьте правильность значения УИП в поле "Код".'],
  ]);
}

/**
 * Positions count from one: three characters followed by sixteen zeros are places 4 to 19. The
 * first two patterns for zeros have no end mark, while the last one fits exactly 25 characters.
 */
const extendedSteps: readonly Step[] = [
  [(text) => text.length === 25 && /\D/.test(text), badCharacters],
  [
    (text) => /^.{3}0{16}/.test(text),
    'Знаки с 4 по 19 УИН в поле "Код" не могут одновременно принимать значение "0".',
  ],
  [
    (text) => /^.{8}0{16}/.test(text),
    'Знаки с 9 по 24 в поле Код не могут одновременно принимать значение "0".',
  ],
  [
    (text) => /^.{19}0{6}$/.test(text),
    'Знаки с 20 по 25 в поле Код не могут одновременно принимать значение "0".',
  ],
];

function afterCommonStep(allowZero: boolean, list: readonly Step[]): ValidatorFn {
  return (control) => {
    const verdict = checkCommonParams(String(control.value ?? ''), allowZero);
    // Compared with undefined because the other two verdicts, true and a text, are both final.
    if (verdict === undefined) {
      return steps(list)(control);
    }
    return verdict === true ? null : { uin: { message: verdict } };
  };
}

/**
 * `isFine` wins when both flags are set.
 */
function missingCode(isFine: boolean, isGibdd: boolean): string {
  if (isFine) {
    return 'Для оплаты штрафа укажите номер постановления(УИН) в поле "Код".';
  }
  return isGibdd
    ? 'Для оплаты штрафа ГИБДД укажите номер постановления в поле "Код".'
    : 'Поле "Код" обязательно для заполнения.';
}
