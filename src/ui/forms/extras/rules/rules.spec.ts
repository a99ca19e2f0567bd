/*
 * Runs the validators on real form controls and compares the outcome with an expected message or
 * validity. Plain validator functions are put straight on a FormControl, and messageOf turns the
 * resulting error into text. Rules that are directives need a template, so small host components
 * render them, and the tests reach the controls through NgModel, the instance's fields or the
 * model. Where a change travels through signals or rendering, the tests wait for whenStable before
 * they look.
 */
import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { By } from '@angular/platform-browser';
import { FormControl, FormsModule, NgModel, ReactiveFormsModule } from '@angular/forms';
import type { AbstractControl, ValidatorFn } from '@angular/forms';
import { PropertiesSettings } from '@/core/settings';
import { SelectControlComponent } from '../../controls/select-control';
import { SelectControlModel } from '../../models/select-control-model';
import { SelectItem } from '../../models/select-item';
import { getValidatorErrorMessage } from '../../rules/messages';
import { getValidatorAcc, getValidatorBik } from './account-side-rules';
import { OptionsValidatorDirective } from './options-validator';
import { checkUin, checkUip } from './plain-code-rules';
import { ArrayLengthDirective, EmailPatternDirective, ValidateEqualDirective } from './template-rules';

/**
 * Only the first error counts, in the order in which the keys were added. A key without a message
 * comes back as itself, and a valid control gives an empty text.
 */
function messageOf({ errors }: AbstractControl): string {
  const [key, error] = Object.entries(errors ?? {})[0] ?? [];
  return key ? (getValidatorErrorMessage('Поле', key, error) ?? key) : '';
}

// 1 × 1 + 1 × 9 = 10 by the first weights, 3 + 1 = 4 by the second.
const uin = '10000000100000000004';
/**
 * The second flag also admits twenty capitals, which the plain rule refuses as characters.
 */
const extended = checkUin(false, true);

// The pattern /^$/ stands for an accepted value. The three rows with a run of zeros are 25
// characters long, for example 3 + 16 + 6 with zeros at places 4 to 19. A letter in a UIP passes
// at place 17, after 2 + 14 digits, but not at place 1.
it.each<[string, ValidatorFn, string, RegExp]>([
  ['an optional UIN', checkUin(), '', /^$/],
  ['a required UIN', checkUin(true), '', /обязательно/],
  ['a fine wins over the police', checkUin(true, false, true, true), '', /постановления\(УИН\)/],
  ['a police fine', checkUin(true, false, false, true), '', /ГИБДД/],
  ['zero', checkUin(), '0', /^$/],
  ['zero refused', checkUin(false, false, false, false, false), '0', /контрольный разряд/],
  ['zeros', extended, '0'.repeat(20), /^Все знаки/],
  ['a right digit', checkUin(), uin, /^$/],
  ['a wrong digit', checkUin(), uin.replace(/4$/, '5'), /некорректен\. Необходимо/],
  ['letters', checkUin(), 'А'.repeat(20), /недопустимые/],
  ['twenty capitals', extended, 'А'.repeat(20), /^$/],
  ['twenty capitals in zero mode', checkUin(false, true, false, false, true), 'А'.repeat(20), /недопустимые/],
  ['zeros from 4', extended, `111${'0'.repeat(16)}111111`, /с 4 по 19/],
  ['zeros from 9', extended, `11111111${'0'.repeat(16)}1`, /с 9 по 24/],
  ['zeros from 20', extended, `${'1'.repeat(19)}000000`, /с 20 по 25/],
  ['no UIP', checkUip(), '', /^$/],
  ['a UIP of zero', checkUip(), '0', /25 символов/],
  ['a right UIP', checkUip(), `11${'0'.repeat(14)}Я00000000`, /^$/],
  ['a wrong UIP', checkUip(), `12${'0'.repeat(23)}`, /^Проверьте/],
  ['a UIP with letters', checkUip(), `Я${'0'.repeat(24)}`, /разрядах 1 - 16/],
])('the field "Код": %s', (_, rule, value, message) =>
  expect(messageOf(new FormControl(value, rule))).toMatch(message),
);

it('an account and a BIK are each checked again when the other changes', () => {
  const banks = ['044525225', '044525226'].map((Bik) => ({ Bik, TypeCode: '20' }));
  const bik = new FormControl('');
  const accountSide = getValidatorAcc('Не тот счет');
  const bikSide = getValidatorBik(undefined, () => bik.value !== '000000000');
  const account = new FormControl('', accountSide.validator);

  // Setting a validator doesn't run it: the BIK is first checked when a value is set below.
  bik.setValidators(bikSide.validator);
  accountSide.init(bik, banks);
  bikSide.init(account, banks);

  account.setValue('40702810200000000001');
  bik.setValue('044525225');
  expect([account, bik].map(messageOf)).toEqual(['', '']);
  // The BIK alone changes here, from 225 to 226 at its end, so the account can get its error only
  // by being checked again. Both banks are in the list, which leaves the checksum as the reason.
  bik.setValue('044525226');
  expect([account, bik].map(messageOf)).toEqual([
    'Не тот счет',
    'Ошибка контрольной суммы расчётного счёта и БИКа',
  ]);
  // Without an account there is nothing to compare, so the BIK that has just failed passes, though
  // nobody touched it.
  account.setValue('');
  expect(bik.valid).toBe(true);
  bik.setValue('000000000');
  expect(messageOf(bik)).toBe('Значение БИК отсутствует в справочнике Банков России');
});

// The error holds a list, of which the first text is shown, with its angle brackets turned into
// character codes.
it("the server's text is never markup", () =>
  expect(getValidatorErrorMessage('', 'serverError', ['<a href=x>', 'второй'])).toBe('&#60;a href=x&#62;'));

@Component({
  imports: [
    ArrayLengthDirective,
    EmailPatternDirective,
    FormsModule,
    ReactiveFormsModule,
    ValidateEqualDirective,
  ],
  template: `
    <input id="email" ngModel emailPattern />
    <input id="bounded" ngModel arrayLength='{"min": 1, "max": 3}' />
    <input id="optional" ngModel arrayLength='{"allowNull": true}' />
    <input id="unreadable" ngModel arrayLength="{" />
    <input [formControl]="own" [validateEqual]="other()" />
  `,
})
class Fields {
  readonly own = new FormControl<unknown>('');
  readonly other = signal(new FormControl<unknown>(5));
}

// The domain needs two characters before its first point, so "b.ru" fails. With a minimum of 1 an
// empty list is too short, while null fails for want of `allowNull`. Unreadable lengths set no
// bounds, yet an empty text still counts as no value and is refused.
it.each<[string, unknown, boolean]>([
  ['email', '', true],
  ['email', 'i.van_1@mail.com', true],
  ['email', 'ivan@bank-24.spb.ru', true],
  ['email', 'ivan@b.ru', false],
  ['email', 'ivan@bank\\ru', false],
  ['email', 'иван@bank.ru', false],
  ['bounded', [1, 2], true],
  ['bounded', [1, 2, 3, 4], false],
  ['bounded', [], false],
  ['bounded', null, false],
  ['optional', null, true],
  ['optional', [], true],
  ['unreadable', 'а', true],
  ['unreadable', '', false],
])('a template rule: %s takes %j: %s', async (id, value, valid) => {
  const fixture = TestBed.createComponent(Fields);
  // NgModel writes its first value in a microtask. Without the wait that write would come after
  // setValue and replace the tested value.
  await fixture.whenStable();
  const { control } = fixture.debugElement.query(By.css(`#${id}`)).injector.get(NgModel);
  control.setValue(value);
  expect(control.valid).toBe(valid);
});

it('a repeated value is compared from the start, as a text, and whenever the first changes', async () => {
  const fixture = TestBed.createComponent(Fields);
  const { own, other } = fixture.componentInstance;
  await fixture.whenStable();
  // The error carries the other value as it is, the number 5 and not "5".
  expect(own.errors).toEqual({ validateEqual: 5 });
  own.setValue('5');
  expect(own.valid).toBe(true);
  // As numbers 5 and "05" would be equal; as texts they differ. The first control isn't touched,
  // so its new state comes from the directive's effect.
  other().setValue('05');
  await fixture.whenStable();
  expect(own.valid).toBe(false);
});

@Component({
  imports: [OptionsValidatorDirective, SelectControlComponent],
  template: `<select-control [model]="model" [optionsvalidator]="model" />`,
})
class Choice {
  readonly model = new SelectControlModel('Stat', null, [], { required: true });
}

it('a required choice says that it has no items, takes the only one, and is free again with two', async () => {
  vi.spyOn(PropertiesSettings, 'getProperties').mockReturnValue(true);
  const fixture = TestBed.createComponent(Choice);
  const { model } = fixture.componentInstance;
  // Replaces the items and tells what became of the value, the lock and the validity once the
  // effects have run.
  const offer = async (...values: string[]) => {
    model.ListItems = values.map((value) => new SelectItem(value, value));
    await fixture.whenStable();
    return [model.CurrentValue, model.Readonly, model.Control.valid];
  };
  await fixture.whenStable();
  model.replaceOptions({ label: 'Статус' });
  await fixture.whenStable();
  expect(fixture.nativeElement.textContent).toContain('Нет статусов для выбора');
  expect(await offer('01')).toEqual(['01', true, true]);
  // The second item lifts the lock but leaves the value that was chosen for the user.
  expect(await offer('01', '02')).toEqual(['01', false, true]);
  // The spy sits on a class shared with other tests, so it is taken off again.
  vi.restoreAllMocks();
});
