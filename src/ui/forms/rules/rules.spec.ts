/*
 * Runs the validators on real form controls and compares the text a user would read, not the raw
 * error objects. `errorOf` builds a control around a rule and turns its first error into that
 * text, so one table can cover rules with quite different error shapes. Rules that change their
 * control, watch another one or wait for a timer have tests of their own below the table. The last
 * group calls `getValidatorErrorMessage` directly, with error keys and payloads written by hand.
 * Within the first group the clock stands still at `today`, as some rules compare with the current
 * date.
 */
import { FormControl } from '@angular/forms';
import type { ValidatorFn } from '@angular/forms';
import { PropertiesSettings } from '@/core/settings';
import { AppValidators as rules } from './app-validators';

/** What shows under a field named "Поле" with this value; the error's key where there is no text. */
function errorOf(rule: ValidatorFn, value: unknown): string {
  // Angular runs a validator as soon as the control is constructed, so the errors are there
  // without a `setValue`.
  const errors = new FormControl(value, rule).errors;
  // Only the first error counts. A valid control has null here, which leaves both `key` and
  // `error` undefined.
  const [key, error] = Object.entries(errors ?? {})[0] ?? [];
  // An empty result means that the value passed. An error without a text shows as its key: '123'
  // as a PIN gives 'invalidPinCode'.
  return key ? (rules.getValidatorErrorMessage('Поле', key, error) ?? key) : '';
}

const badFormat = 'Неверный формат';
const badEmail = 'Проверьте правильность ввода Email';
const badPhone = 'Телефон должен состоять из 11 цифр';
const badPassword = 'Пароль должен быть длиной не менее 8 символов и содержать латинские буквы и цифры';
/**
 * Months count from zero, so this is 15 March 2024, at midnight local time. The expected texts of
 * the date rules spell it as 15.03.2024.
 */
const today = new Date(2024, 2, 15);

describe('rules', () => {
  // The table below is built while the tests are being collected, before this hook has run.
  // `cheCashDate()` and `checkDocDate(null, …)` are therefore created under the real clock, and
  // their rows hold only if the rules ask for the current date when they check a value.
  beforeEach(() => vi.useFakeTimers({ now: today }));
  // Gives the real clock back after each test, so that the frozen one doesn't reach the group of
  // messages.
  afterEach(() => vi.useRealTimers());

  // Each row has a name for the title, a rule, a value and the expected text, '' for a value that
  // passes; `%#` adds the row's index, since names repeat. Some values differ in ways that are
  // hard to see: 'ёлкa' ends in a Latin letter, and the doubled blank in 'Иванов  Иван Иванович'
  // splits into an empty word, which fails. With a prefill of 2, 'аб' counts as 4 characters and
  // exceeds 3. 23:00 on 20 March still passes a period that ends on 20 March, so the last day
  // counts as a whole.
  it.each<[string, ValidatorFn, unknown, string]>([
    ['minMaxLength', rules.minMaxLength(0, 3), 'абвг', 'Поле "Поле" должно быть не больше 3 символов'],
    [
      'minMaxLength',
      rules.minMaxLength(4, 4),
      'аб',
      'Поле "Поле" должно быть не менее 4 и не больше 4 символов',
    ],
    ['minMaxLength', rules.minMaxLength(0, 3), null, ''],
    [
      'minMaxLengthForPrefillControl',
      rules.minMaxLengthForPrefillControl(0, 3, () => 2),
      'аб',
      'Поле "Поле" должно быть не больше 3 символов',
    ],
    ['checkWithoutRu', rules.checkWithoutRu(), 'Ёlka', badFormat],
    ['checkWithoutRu', rules.checkWithoutRu(), 'elka 1', ''],
    ['onlyRu', rules.onlyRu(), 'ёлка 1', ''],
    ['onlyRu', rules.onlyRu(), 'ёлкa', badFormat],
    ['onlyRuWidthoutDigits', rules.onlyRuWidthoutDigits(), 'Анна-Мария', ''],
    ['onlyRuWidthoutDigits', rules.onlyRuWidthoutDigits(), 'Анна 2', badFormat],
    ['onlyDigits', rules.onlyDigits(), '12-34 (5)', ''],
    ['onlyDigits', rules.onlyDigits(), '12,5', badFormat],
    ['disallowSpecialChars', rules.disallowSpecialChars(), 'а-б', ''],
    ['disallowSpecialChars', rules.disallowSpecialChars(), 'а|б', badFormat],
    ['validRegExp', rules.validRegExp('^[a-z]+$', 'Латиница'), 'ABC', ''],
    ['validRegExp', rules.validRegExp('^[a-z]+$', 'Латиница'), null, 'Латиница'],
    ['uniqueValue', rules.uniqueValue(['а']), 'а', 'Значение должно быть уникальным'],
    ['uniqueValue', rules.uniqueValue(null), 'а', ''],
    ['checkFio', rules.checkFio(), 'Иванов Иван Иванович', ''],
    ['checkFio', rules.checkFio(), 'Алиев Али Вели оглы', ''],
    ['checkFio', rules.checkFio(), 'Иванов Иван', badFormat],
    ['checkFio', rules.checkFio(), 'Иванов  Иван Иванович', badFormat],
    ['checkFioInternational', rules.checkFioInternational(), 'Li Wei ', ''],
    ['checkFioInternational', rules.checkFioInternational(), ['Li', ''], badFormat],
    ['validDpNum', rules.validDpNum(), '12345678/1234/1234/1/1', ''],
    ['validDpNum', rules.validDpNum(), '', badFormat],
    ['getEqualsValidator', rules.getEqualsValidator('а', 'Не то'), 'б', 'Не то'],
    ['getEqualsValidator', rules.getEqualsValidator('а', 'Не то'), false, 'Не то'],
    ['getEqualsValidator', rules.getEqualsValidator('а', 'Не то'), 0, ''],

    ['emailValidator', rules.emailValidator, 'ivan.petrov@mail-1.bank.ru', ''],
    ['emailValidator', rules.emailValidator, 'ivan@bank', badEmail],
    ['emailValidator', rules.emailValidator, 'иван@почта.рф', badEmail],
    ['emailValidator', rules.emailValidator, 'a@-b.ru', badEmail],
    ['emailCyrillicValidator', rules.emailCyrillicValidator, 'иван@почта.рф', ''],
    ['denyEmailLogin', rules.denyEmailLogin(), 'a@b.ru', 'Email адрес недоступен для ввода в поле "Логин"'],
    ['denyEmailLogin', rules.denyEmailLogin(), 'anna', ''],
    ['validatePhone', rules.validatePhone(), '+89161234567', ''],
    ['validatePhone', rules.validatePhone(), '9161234567', badPhone],
    ['validatePhone', rules.validatePhone(), '791612345678', badPhone],
    ['validatePhone', rules.validatePhone(true), '89161234567', `${badPhone} и начинаться с 7`],
    ['validatePhone', rules.validatePhone(true, '', '+7'), '9161234567', ''],
    [
      'validatePhone',
      rules.validatePhone(false, '7916', '', '7 916'),
      '79171234567',
      `${badPhone} и начинаться с "7 916"`,
    ],
    ['VnIdpClientId', rules.VnIdpClientId, 'client-1', 'допустимо 0-50 латинских символов'],

    ['passwordValidator', rules.passwordValidator, 'abcdefgh', badPassword],
    ['passwordValidator', rules.passwordValidator, 'abc123', badPassword],
    ['passwordValidator', rules.passwordValidator, 'abcde123 ', badPassword],
    ['passwordValidator', rules.passwordValidator, 'abcde123', ''],
    ['passwordValidator', rules.passwordValidator, 'a1!@#$%^&*()_-+=[]{};:<>|./?"\'\\,`~', ''],
    ['pinCodeValidator', rules.pinCodeValidator, '123', 'invalidPinCode'],

    ['minNumber', rules.minNumber(5000), '100 000,00', ''],
    ['minNumber', rules.minNumber(5000), '4 999,99', 'Поле "Поле" должно быть больше или равно 5000'],
    ['maxNumber', rules.maxNumber(5000), '100 000,00', 'Поле "Поле" должно быть меньше или равно 5000'],
    ['maxNumber', rules.maxNumber(5000), '', ''],
    [
      'minAmountCashOrder',
      rules.minAmountCashOrder(100000),
      '99 999,00',
      'Минимальная сумма заявки 100 000,00 руб., сумма меньше выдается без предварительной заявки.',
    ],
    ['minAmountPay', rules.minAmountPay(), '', 'Сумма списания должна быть больше 0'],
    ['minAmountPay', rules.minAmountPay(), '1 000,00', ''],
    ['minAmountPay', rules.minAmountPay(), '0,50', ''],
    [
      'positiveNumberValidatior',
      rules.positiveNumberValidatior(),
      '0',
      'Значение должно быть положительным целым числом',
    ],
    ['positiveNumberValidatior', rules.positiveNumberValidatior(), '10', ''],
    ['checkRatingQty', rules.checkRatingQty(5), '6', 'Максимальное количество мешков/корешков 5'],
    ['numberOnlyValidator', rules.numberOnlyValidator, '12 345,67', ''],
    ['numberOnlyValidator', rules.numberOnlyValidator, ',5', ''],
    ['numberOnlyValidator', rules.numberOnlyValidator, 'abc', 'numberOnly'],

    ['cheCashDate', rules.cheCashDate(), new Date(2024, 2, 15), ''],
    ['cheCashDate', rules.cheCashDate(), new Date(2024, 2, 14), 'Укажите дату начиная  с 15.03.2024 '],
    [
      'checkDocDate',
      rules.checkDocDate(null, new Date(2024, 2, 20)),
      new Date(2024, 2, 21),
      'Дата документа не принадлежит периоду с 15.03.2024 по 20.03.2024 ',
    ],
    ['checkDocDate', rules.checkDocDate(null, new Date(2024, 2, 20)), new Date(2024, 2, 20, 23), ''],
    ['checkDate', rules.checkDate(), '31.02.2024', 'Несуществующая дата'],
    ['checkDate', rules.checkDate(), '29.02.2024', ''],
    ['checkDate', rules.checkDate(), '1.2', ''],

    ['checkDocNumber', rules.checkDocNumber(), '0', 'Номер документа равен нулю.'],
    ['checkDocNumber', rules.checkDocNumber(), '1000', 'Номер документа не должен завершаться на 000.'],
    ['checkDocNumber', rules.checkDocNumber(), '000', 'Номер документа не должен завершаться на 000.'],
    ['checkDocNumber', rules.checkDocNumber(), '100', ''],
    ['checkDocNumber', rules.checkDocNumber(), '00', ''],

    ['boolValidator', rules.boolValidator(true), false, 'Ошибка'],
    ['checkForTrue', rules.checkForTrue(), false, 'Вы должны дать согласие, чтобы продолжить'],
    ['checkForTrue', rules.checkForTrue(), null, ''],
    ['regexpSelectItem', rules.regexpSelectItem(/^\d+$/), { Value: 'а' }, 'Неверный формат поля "Поле"'],
    ['regexpSelectItem', rules.regexpSelectItem(/^\d+$/), { Value: '' }, ''],
    ['checkAutocomplteItems', rules.checkAutocomplteItems(['а']), 'б', 'Значение не из списка'],
    ['checkAutocomplteItems', rules.checkAutocomplteItems(['а'], '', 'own'), 'б', 'own'],
    ['groundListEmptyValidator', rules.groundListEmptyValidator([]), 'а', 'Нет доступных значений'],
    [
      'checkAccId',
      rules.checkAccId('1'),
      { Number: '1' },
      'Счет списания совпадает со счетом, к которому привязана введенная карта',
    ],
    ['checkAccMinAmount', rules.checkAccMinAmount(10), { BalanceWithoutLimit: 9 }, 'Недостаточно средств'],
    ['checkAccMinAmount', rules.checkAccMinAmount(10), null, ''],
    [
      'checkInitialInstalmentPossibleValuesAmount',
      rules.checkInitialInstalmentPossibleValuesAmount(10),
      { Value: 11 },
      'Сумма вклада должна быть больше суммы неснижаемого остатка',
    ],
    [
      'checkAccCorrAcc',
      rules.checkAccCorrAcc('1'),
      '1',
      'Счёт зачисления не может быть равен счёту списания',
    ],
    [
      'checkAccCorrCardAcc',
      rules.checkAccCorrCardAcc('1', [{ Number: '1', Cards: [{ CardNumber: '42' }] }]),
      '42',
      'Эта карта привязана к счету списания. Проверьте правильность ввода номера карты зачисления',
    ],
  ])('%s: %#', (_, rule, value, message) => expect(errorOf(rule, value)).toBe(message));

  it('a PIN loses what is no digit', () => {
    // Nothing but the rule is attached to this control, so it must be the rule itself that
    // rewrites the value while it checks it.
    const control = new FormControl('', rules.pinCodeValidator);
    control.setValue('12a34');
    // Validity has to be that of the cleaned text: '12a34' turns into '1234', which passes, while
    // three digits fail in the table above.
    expect([control.value, control.valid]).toEqual(['1234', true]);
  });

  // Covers a pair of rules that share state: each end needs the other's value, and a change of one
  // has to refresh the errors of both.
  it('the ends of a range are checked together, as the amounts that they show', () => {
    const pair = rules.checkMoreOrEqual();
    const [from, to] = [
      new FormControl('9 000,00', pair.minValidator),
      new FormControl('', pair.maxValidator),
    ];
    // The validators are needed to construct the controls, so the pair can learn of the controls
    // only afterwards. Before this call neither rule has been given the other end.
    pair.init(from, to);
    to.setValue('1 000,00');
    // Only `to` was changed, yet `from` has an error as well: 9 000 is more than 1 000, and both
    // ends are marked, each under its own key.
    expect([from.errors, to.errors]).toEqual([{ minValidator: true }, { maxValidator: true }]);
    // Compared as texts, '10 000,00' would come before '9 000,00', because '1' sorts before '9'.
    // The range is valid only if both are read as numbers.
    to.setValue('10 000,00');
    expect([from.valid, to.valid]).toEqual([true, true]);
  });

  it('a field that has to equal another one is checked when that changes', () => {
    const other = new FormControl('а');
    // The rule is handed just the other control. It meets its own one when Angular first calls it,
    // here in the constructor.
    const control = new FormControl('а', rules.getControlCompareValidator(other));
    // Nothing is called on `control` itself, so the new error proves that a change of `other`
    // makes the rule run again.
    other.setValue('б');
    expect(control.errors).toEqual({ equals: { message: 'Значения отличаются' } });
  });

  describe('a required choice', () => {
    // A plain replacement for a required rule, so that the exact set of errors below depends on
    // `selectOptions` alone.
    const required: ValidatorFn = ({ value }) => (value ? null : { required: true });
    // The control starts empty, with as many options as the test passes. 'Kbk' becomes the end of
    // the error key, `optionsvalidator_Kbk`.
    const choice = (...options: string[]) =>
      new FormControl('', [required, rules.selectOptions('Kbk', options)]);

    it('is not looked after unless the settings say so', () => {
      // There are no options at all, and still the only error is that of the local `required`
      // rule: without the setting `selectOptions` adds none.
      expect(choice().errors).toEqual({ required: true });
    });

    it('takes the only option, and says at once that there is none', () => {
      // Has to come before the controls are made, since their rules already run in the
      // constructor. Whichever property is asked for, the answer is true.
      vi.spyOn(PropertiesSettings, 'getProperties').mockReturnValue(true);
      const [single, none, several] = [choice('а'), choice(), choice('а', 'б')];
      // Checked before any timer has run: the error about missing options must not wait for one.
      expect(none.errors).toEqual({ required: true, optionsvalidator_Kbk: true });
      // Lets whatever the rule has put off happen now. This works only with the fake timers that
      // `beforeEach` has installed.
      vi.runAllTimers();
      // The only option has been chosen, the control without options counts as touched though
      // nobody visited it, and two options leave the choice to the user.
      expect([single.value, none.touched, several.value]).toEqual(['а', true, '']);
      // The spy sits on an object that other tests share, and `useRealTimers` doesn't remove it.
      vi.restoreAllMocks();
    });
  });
});

describe('messages', () => {
  // A message inside the error wins over the built-in text for its key. For `optionsvalidator_`
  // the whole rest of the key is the name, so 'My_Own' keeps its underscore. `undefined` means
  // that there is no text, the case in which `errorOf` falls back to the key.
  it.each<[string, unknown, string | undefined]>([
    ['required', true, 'Поле "Номер" обязательно для заполнения'],
    ['pattern', { message: 'Своё' }, 'Своё'],
    ['maxlength', { requiredLength: 3, actualLength: 5 }, 'Максимальная длина 3, текущее значение 5'],
    ['optionsvalidator_Kbk', true, '<div>Нет КБК для выбора</div>'],
    ['optionsvalidator_My_Own', true, '<div>Нет вариантов для выбора (My_Own)</div>'],
    ['validateEqual', undefined, undefined],
  ])('for %s with %j', (key, error, message) =>
    expect(rules.getValidatorErrorMessage('Номер', key, error)).toBe(message),
  );

  // The last argument, false, drops the name: 'Поле "Номер" обязательно…' becomes 'Поле
  // обязательно…'. An unknown key still gives `undefined`.
  it.each([
    ['required', 'Поле обязательно для заполнения'],
    ['uinEqualKbk', 'Значения полей не могут быть одинаковыми'],
    ['unknown', undefined],
  ])('may leave out the field’s name: %s', (key, message) =>
    expect(rules.getValidatorErrorMessage('Номер', key, true, false)).toBe(message),
  );
});
