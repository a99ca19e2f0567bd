/*
 * Checks the statement forms through what a user would change and what would then be sent: a test
 * builds a form, sets its controls and reads the result from `toModel` or from the controls. The
 * clock and the settings are shared by the tests, so both are set again before each one. A form
 * reads the settings while it is being built, so a test that needs other settings applies them
 * first.
 */
import { BuiltInConfig, applySettings } from '@/core/settings';
import { AccountModel } from '@/products';
import { DateRange } from '@/ui/forms';
import type { SelectControlModel } from '@/ui/forms';
import { StatementDepthModel, StatementSelectPrintFormModel } from '../statement-form';
import { StatementChecklistPrintFormModel } from './statement-checklist-print-form-model';

const accounts = ['1', '2', '3'].map((id) => new AccountModel({ id, number: `4070${id}`, currency: 'RUR' }));
/**
 * Only the first string of the entry's list is read as the depth.
 */
const depthOf = (days: string) => new StatementDepthModel([{ name: 'DOC_DATE_DEPTH', value: [days] }]);
const enabled = ({ ListItems }: SelectControlModel) =>
  ListItems.filter(({ IsDisabled }) => !IsDisabled).map(({ Value }) => Value);

beforeEach(() => {
  // The time has no zone, so it is local, as are the days counted from it. With a depth of 30 the
  // first allowed day is 29 days before 20 November, which is 22 October.
  vi.useFakeTimers({ now: new Date('2026-11-20T12:00') });
  applySettings(BuiltInConfig);
});
afterEach(() => vi.useRealTimers());

// A depth of 200 reaches back to 5 May: October can stay as the first period, and two of the four
// presets begin late enough. A depth of 30 reaches only 22 October, so October gives way to the
// longest allowed period. Zero and a word both mean no limit, and 1 still allows yesterday.
it.each([
  ['0', undefined, '2026100120261031', 4],
  ['много', undefined, '2026100120261031', 4],
  ['200', 199, '2026100120261031', 2],
  ['30', 29, '2026102220261120', 0],
  ['1', 1, '2026111920261120', 0],
])('keeps the period within a depth of "%s"', (days, MaxDepth, period, presets) => {
  const form = new StatementSelectPrintFormModel(accounts, depthOf(days));
  expect(depthOf(days).MaxDepth).toBe(MaxDepth);
  expect(`${form.toModel().DateRange}`).toBe(period);
  expect(form.period.Presets.filter(({ isDisabled }) => !isDisabled).length).toBe(presets);
  expect(form.period.accepts(new DateRange({ from: '2026-01-01', to: '2026-01-02' }))).toBe(!MaxDepth);
});

// Limits and presets are worked out when they are read. Once the clock shows 2 December, 29 days
// back is 3 November, and the last month is November.
it('offers in a form that stays open what can be chosen today', () => {
  const { period } = new StatementSelectPrintFormModel(accounts, depthOf('30'));
  vi.setSystemTime(new Date('2026-12-02T12:00'));
  expect(period.Presets[0].value.start).toEqual(new Date('2026-11-01T00:00'));
  expect(period.within(new DateRange({ from: '2026-01-01', to: '2027-01-01' })).toString()).toBe(
    '2026110320261202',
  );
});

it('asks for at least one ticked account, and keeps "Выбрать всё" in step', () => {
  const form = new StatementChecklistPrintFormModel(accounts);
  const chosen = () =>
    form
      .toModel()
      .Products.map(({ Id }) => Id)
      .join();
  expect(form.checkValid()).toBe(false);
  form.allSelected.setValue(true);
  expect([chosen(), form.checkValid()]).toEqual(['1,2,3', true]);
  form.boxes[1].control.setValue(false);
  expect([chosen(), form.allSelected.getValue()]).toEqual(['1,3', false]);
  form.fromModel({ Products: [accounts[1]] });
  expect(chosen()).toBe('2');
  // With a single account there is nothing to choose, so the form is valid without a tick.
  expect(new StatementChecklistPrintFormModel([accounts[0]]).checkValid()).toBe(true);
});

// Without the signature the format falls to PDF, because the built-in settings don't offer CSV by
// themselves.
it('signs only CSV, and goes back to a format that is offered', () => {
  const form = new StatementSelectPrintFormModel(accounts);
  form.sign.setValue(true);
  expect([enabled(form.format), form.signFormat.Visible]).toEqual([['csv'], true]);
  expect(form.toModel()).toMatchObject({ PrintType: 'csv', Sign: true, SignFormat: 'BINARY' });
  form.sign.setValue(false);
  expect(form.toModel()).toMatchObject({ PrintType: 'pdf', Sign: false });
});

it.each([
  ['docx', 'with_lines', false, 3],
  ['rtf', 'only_stmnt', false, 2],
  ['1CV2', 'only_stmnt', true, 3],
])('leaves as %s the content %s', (format, PrintMode, isLocked, choices) => {
  applySettings({ history: { historyFilter: { printTypes: ['pdf', format] } } });
  const form = new StatementChecklistPrintFormModel(accounts);
  // The content is chosen before the format, so that the change of format has to push out a
  // content it can't hold.
  form.content.setValue('with_lines');
  form.format.setValue(format);
  expect([form.toModel().PrintMode, form.content.Readonly, enabled(form.content).length]).toEqual([
    PrintMode,
    isLocked,
    choices,
  ]);
});

it('begins with the period of the settings', () => {
  applySettings({ history: { historyFilter: { presetRange: { From: '2026-03-01', To: '2026-03-15' } } } });
  expect(`${new StatementSelectPrintFormModel(accounts).toModel().DateRange}`).toBe('2026030120260315');
});
