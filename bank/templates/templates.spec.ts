/*
 * Checks templates from the reckoning of dates up to payments made by a timer. The first two tests
 * call the plan functions directly; the others open a bank of their own, so what one test saves
 * isn't counted in another. Where the hour matters, the clock is mocked before anything reads it.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Call } from '../core/area.ts';
import { Documents } from '../core/documents.ts';
import { openBank } from '../open-bank.ts';
import { savingWithTemplates } from './saving-with-templates.ts';
import { nextPayment, writeRhythm } from './template-plans.ts';
import { Templates, templateRoutes } from './templates.ts';

test('a plan names the next day on which it pays', (context) => {
  // Wednesday, 13 May 2026, at noon: months count from 0. So 9 o'clock has passed today and 15
  // o'clock is still to come, which tells the first two cases apart.
  context.mock.timers.enable({ apis: ['Date'], now: new Date(2026, 4, 13, 12) });
  // In a quarterly plan the month is counted within the quarter: month 1, day 20 means 20 April,
  // then 20 July. The monthly plan that ends on 31 May has no payment, because its next day would
  // be 5 June.
  const cases: [plan: Partial<Parameters<typeof nextPayment>[0]>, expected: Date | undefined][] = [
    [{ triggerType: 'day', hour: '9' }, new Date(2026, 4, 14, 9)],
    [{ triggerType: 'day', hour: '15' }, new Date(2026, 4, 13, 15)],
    [{ triggerType: 'week', day: '7', hour: '9' }, new Date(2026, 4, 17, 9)],
    [{ triggerType: 'month', day: '5', hour: '9' }, new Date(2026, 5, 5, 9)],
    [{ triggerType: 'quarter', month: '1', day: '20', hour: '9' }, new Date(2026, 6, 20, 9)],
    [{ triggerType: 'month', day: '5', hour: '9', endDate: '2026-05-31' }, undefined],
    [{ triggerType: 'month', day: '5', hour: '9', beginDate: '2026-08-01' }, new Date(2026, 7, 5, 9)],
    [{ triggerType: 'onetime', hour: '9', endDate: '2026-05-20' }, new Date(2026, 4, 20, 9)],
  ];
  for (const [plan, expected] of cases) {
    assert.deepEqual(nextPayment(plan as Parameters<typeof nextPayment>[0]), expected, JSON.stringify(plan));
  }
});

test('a plan tells its rhythm', () => {
  const rhythms = [
    { triggerType: 'week', day: '3', hour: '9' },
    { triggerType: 'quarter', month: '2', day: '20', hour: '15' },
    { triggerType: 'onetime', hour: '9', endDate: '2026-05-20' },
  ].map(writeRhythm);
  assert.deepEqual(rhythms, [
    'еженедельно, по средам, в 9:00',
    'ежеквартально, 20-го числа 2-го месяца, в 15:00',
    'один раз, 20.05.2026, в 9:00',
  ]);
});

test('saving a template, new or changed, makes no payment', () => {
  const bank = openBank();
  const [template] = bank.get(Templates).of('1001');
  // Counts payments and templates together, so that a check sees both what was added and what
  // wasn't.
  const count = () => [bank.get(Documents).of('1001').length, bank.get(Templates).of('1001').length];
  const [documents, templates] = count();
  const save = (body: object) =>
    savingWithTemplates('doc_platpor')({ bank, company: { id: '1001' }, params: {}, body } as Call) as {
      id: string;
    };

  const payment = template.document;
  const created = save({ ...payment, createDoc: 'false', template: { name: 'Аренда склада' } });
  assert.deepEqual(count(), [documents, templates + 1]);

  // The id belongs to a template, so its document is changed in place, and no payment is made
  // although createDoc is absent.
  assert.equal(save({ ...payment, id: created.id, amount: 7 }).id, created.id);
  assert.equal(bank.get(Templates).get('1001', created.id).document['amount'], 7);
  assert.deepEqual(count(), [documents, templates + 1]);

  // Without createDoc both are saved, the template and the payment.
  save({ ...payment, docDate: new Date().toISOString().slice(0, 10), template: { name: 'И платеж' } });
  assert.deepEqual(count(), [documents + 1, templates + 2]);
});

test('who only prepares payments starts no regular one', () => {
  const bank = openBank();
  const [{ id }] = bank.get(Templates).of('1001');
  // Calls the handler directly and returns the number of messages, since a filed request shows
  // itself by the code that it sends.
  const ask = (mayNotSign: boolean) => {
    const user = { phone: '+79121234589', mayNotSign };
    const body = { templateId: id, triggerType: 'day', hour: '9' };
    templateRoutes['POST rest/corp/template/plan/request/v2']({
      bank,
      body,
      company: { id: '1001' },
      user,
    } as Call);
    return bank.messages.length;
  };
  // The refused attempt goes first: the single message counted after it also proves that the
  // refusal sent none.
  assert.throws(() => ask(true), /тот, кто подписывает/);
  assert.equal(ask(false), 1);
});

test('a confirmed plan pays at its hour, until it ends or is cancelled', (context) => {
  // Timers are mocked with the clock, and before a plan starts, so that the ticks below drive
  // them.
  context.mock.timers.enable({ apis: ['Date', 'setTimeout'], now: new Date(2026, 4, 13, 12) });
  const bank = openBank();
  const templates = bank.get(Templates);
  const [, ending, cancelled] = templates.of('1001');
  templates.startPlan(ending, { triggerType: 'day', hour: '9', endDate: '2026-05-15' });
  templates.startPlan(cancelled, { triggerType: 'day', hour: '9' });
  // Only the plan is removed. The timer still fires, and has to notice this by itself.
  cancelled.plan = undefined;
  const known = bank.get(Documents).of('1001');
  // A hundred hours lead to 16:00 on 17 May, well past the end of the first plan.
  for (let hour = 0; hour < 100; hour++) {
    context.mock.timers.tick(3_600_000);
  }
  const made = bank
    .get(Documents)
    .of('1001')
    .filter((document) => !known.includes(document));
  // Nothing for the 13th, when 9 o'clock had passed, and nothing from the cancelled plan. The
  // newer payment is expected first.
  assert.deepEqual(
    made.map(({ docDate, originTemplateId, status }) => [docDate, originTemplateId, status]),
    ['2026-05-15', '2026-05-14'].map((day) => [day, ending.id, 'end']),
  );
  // After the payment of the 15th no further hour is left, and the plan is removed.
  assert.equal(ending.plan, undefined);
});
