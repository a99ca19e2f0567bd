/*
 * Turns an error of a form control into the text shown under its field. The error's own message
 * comes first, then the texts for empty choice lists, and last the table by error key, whose
 * entries may be functions that put in the label and limits. The password text takes its length
 * from the constant that the rule itself uses, so the two stay in step.
 */
import { asList, escapeHtml } from '@/core/utilities';
import { passwordDefaultMinimumLength } from './password-rules';

/**
 * The parts of an error that the texts use. All are optional, since each rule fills in only its
 * own, and some errors are just `true`.
 */
interface ErrorValue {
  message?: string;
  requiredLength?: number;
  actualLength?: number;
  minLength?: number;
  maxLength?: number;
}

/** Texts of errors that bring no message of their own. */
const messages: Readonly<Record<string, string | ((label: string, error: ErrorValue) => string)>> = {
  required: (label) => `Поле "${label}" обязательно для заполнения`,
  invalidEmailAddress: 'Проверьте правильность ввода Email',
  denyEmailLogin: 'Email адрес недоступен для ввода в поле "Логин"',
  invalidPasswordDefault: `Пароль должен быть длиной не менее ${passwordDefaultMinimumLength} символов и содержать латинские буквы и цифры`,
  // The lower limit is left out when it is missing or 0; with 3 and 20 the text says "не менее 3 и
  // не больше 20".
  invalidMinMaxLength: (label, { minLength, maxLength }) =>
    `Поле "${label}" должно быть${minLength ? ` не менее ${minLength} и` : ''} не больше ${maxLength} символов`,
  minlength: (_, { requiredLength }) => `Минимальная длина ${requiredLength}`,
  maxlength: (_, { requiredLength, actualLength }) =>
    `Максимальная длина ${requiredLength}, текущее значение ${actualLength}`,
  pattern: (label) => `Неверный формат поля "${label}"`,
  email: "Поле 'Email' не корректно",
  // `requiredLength` is the limit itself here, not a length: `minNumber(5)` reports `{
  // requiredLength: 5 }`.
  minNumber: (label, { requiredLength }) => `Поле "${label}" должно быть больше или равно ${requiredLength}`,
  maxNumber: (label, { requiredLength }) => `Поле "${label}" должно быть меньше или равно ${requiredLength}`,
  // Used only for an error without a message; `limitValidators` brings its own under the same key.
  minValue: (label, { requiredLength }) => `Поле "${label}" должно быть больше или равно ${requiredLength}`,
  arrayLength: (label) => ` Поле ${label} обязательно для заполнения`,
  // Here the error is the server's text or a list of them. Only the first is shown, escaped
  // because the result is HTML.
  serverError: (_, texts) => escapeHtml(String(asList<unknown>(texts)[0] ?? '')),
  bikExist: 'Значение БИК отсутствует в справочнике Банков России',
  boolError: 'Ошибка',
  innCheckSum: 'Неверный формат ИНН',
  P2PcheckLuhn: 'Неверный формат номера карты',
  bikacc: 'Ошибка контрольной суммы расчётного счёта и БИКа',
  minValidator: 'Минимальное значение должно быть меньше максимального',
  maxValidator: 'Максимальное значение должно быть больше минимального',
  checkForTrue: 'Вы должны дать согласие, чтобы продолжить',
  accCorrAcc: 'Счёт зачисления не может быть равен счёту списания',
  accCorrCardAcc:
    'Эта карта привязана к счету списания. Проверьте правильность ввода номера карты зачисления',
  accCorrPhoneAcc: 'Этот телефон привязан к счету списания. Проверьте правильность ввода номера телефона',
  passwordsNotEqual: 'Пароли должны совпадать',
  uinEqualKbk: 'Значения полей "УИН" и "КБК" не могут быть одинаковыми',
  innEqualThirdPartyInn: 'Значения полей "ИНН плательщика" и "ИНН третьего лица" не могут быть одинаковыми',
  invalidAmountRange: 'Значение поля "Сумма от" должно быть меньше, чем значение поля "До"',
  fileExist: 'Необходимо загрузить хотя бы один файл',
  checkDescr: 'Укажите информацию о НДС',
};

const noProducts = 'Нет продуктов для выбора';
const noBranches = 'Нет отделений банка для выбора';
/**
 * Not an empty string but an element without text, so the message exists while nothing can be read
 * in it.
 */
const markedOnly = '<span></span>';

/** What a required choice says when there is nothing to choose from, by the field's name. */
const emptyLists: Readonly<Record<string, string>> = {
  ProductNumber: noProducts,
  PercentProductNumber: noProducts,
  EndProductNumber: noProducts,
  AccId: noProducts,
  ACC_ID: noProducts,
  CorrAccId: noProducts,
  Acc: noProducts,
  AccIdProducts: noProducts,
  EndAccIdProducts: noProducts,
  CreditAccId: noProducts,
  EndAcc: noProducts,
  CorrBankBik: noBranches,
  GiveBranchCode: noBranches,
  Ground: 'Нет оснований платежа для выбора',
  Tax1: 'Нет налогового периода для выбора',
  Stat: 'Нет статусов для выбора',
  Kbk: 'Нет КБК для выбора',
  RecipientNotFound: markedOnly,
  CurrentRecipient: markedOnly,
};

/**
 * The text under a field for one of its errors, as HTML; nothing for an error that only marks the field. Without
 * `showLabel` the text doesn't name the field.
 */
export function getValidatorErrorMessage(
  label: string,
  key: string,
  error?: unknown,
  showLabel = true,
): string | undefined {
  // For `true` or a plain string `message` is simply undefined, and the search goes on below.
  const value = (error ?? {}) as ErrorValue;
  // An own message is returned whole, so `showLabel` has no effect on it.
  if (value.message) {
    return key === 'serverError' ? escapeHtml(value.message) : value.message;
  }
  if (key.startsWith('optionsvalidator_')) {
    // Cuts at the first underscore only, so `optionsvalidator_ACC_ID` gives `ACC_ID` with its own
    // underscore kept.
    const name = key.slice(key.indexOf('_') + 1);
    return `<div>${emptyLists[name] ?? `Нет вариантов для выбора (${name})`}</div>`;
  }
  // A key that is not in the table gives undefined, and so no text.
  const text = messages[key];
  const message = typeof text === 'function' ? text(label, value) : text;
  // The match runs from the first quote to the last, so a text with two quoted names loses both
  // and what stands between: 'Значения полей "УИН" и "КБК" не могут…' becomes 'Значения полей не
  // могут…'.
  return showLabel ? message : message?.replace(/\s(?:".*"|'.*')/, '');
}
